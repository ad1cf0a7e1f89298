/*
 * Wraps the browser's own dialog element, with a title bar above whatever the default slot gives.
 * The parent owns the open state: the × only calls onClose, and the dialog closes once the parent
 * has changed the prop.
 */
import { defineComponent, shallowRef, watch } from 'vue'

interface Props {
  open: boolean
  title: string
  onClose: () => void
}

/** A box over the page. It keeps what it shows until it has faded out. */
export const Modal = defineComponent((props: Props, { slots }) => {
  const dialog = shallowRef<HTMLDialogElement>()
  // Only a change of open moves the dialog, so it has to be mounted closed. Escape closes it
  // natively, and the close event then tells the parent, which brings the prop back in line.
  watch(
    () => props.open,
    open => (open ? dialog.value?.showModal() : dialog.value?.close()),
  )
  return () => (
    <dialog ref={dialog} class="modal" aria-label={props.title} onClose={props.onClose}>
      <header class="flex items-center justify-between border-b border-line py-3 pr-3 pl-5">
        <h2 class="text-lg font-medium">{props.title}</h2>
        <button type="button" class="icon-button text-2xl" aria-label="关闭" onClick={props.onClose}>
          ×
        </button>
      </header>
      {slots.default?.()}
    </dialog>
  )
})
