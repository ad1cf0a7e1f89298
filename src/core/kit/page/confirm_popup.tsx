import { Button, Popup } from 'vant'
import { shallowReactive } from 'vue'
import { IconButton } from '../display/icon_button'
import { takesFocus } from './foot_sheet'

/** A question inside a screen: the screen draws `<ConfirmPopup />` once, and asks with `initPoper`. */
export function useConfirmPopup({ yes = '确定', no = '取消' } = {}) {
  const popup = shallowReactive({ show: false, title: '', content: '', action: () => {}, refuse: () => {} })

  const leave = () => {
    popup.show = false
  }
  const confirm = () => {
    // While the box fades out a second tap may come.
    if (!popup.show) return
    leave()
    popup.action()
  }

  const refuse = () => {
    if (!popup.show) return
    leave()
    popup.refuse()
  }

  /** Takes a click handler for taps anywhere on the box. */
  const ConfirmPopup = (_: { onClick?: () => void }) => (
    <Popup
      show={popup.show}
      aria-label={popup.title}
      {...takesFocus}
      round
      class="w-[300px]"
      onUpdate:show={leave}
      onClick={(event: Event) => event.stopPropagation()}
    >
      <header class="flex items-center border-b border-line pl-4">
        <h2 class="flex-1 text-lg font-medium">{popup.title}</h2>
        <IconButton class="size-12! text-muted" icon="close" label="关闭" onTap={leave} />
      </header>
      <p class="px-4 py-6 text-center whitespace-pre-line">{popup.content}</p>
      <div class="flex gap-3 px-4 pb-4">
        <Button class="flex-1" onClick={refuse}>
          {no}
        </Button>
        <Button class="flex-1" type="primary" onClick={confirm}>
          {yes}
        </Button>
      </div>
    </Popup>
  )

  return {
    ConfirmPopup,
    leave,
    /** Asks; the action runs once when the answer is yes. A no may do something as well; leaving does nothing. */
    initPoper: (title: string, content: string, action: () => void, refuse = () => {}) =>
      void Object.assign(popup, { title, content, action, refuse, show: true }),
  }
}
