import { defineComponent } from 'vue'
import { pressBack } from '../../../platform/windows/back_key'
import { useVek } from '../../client/vek'
import { Retry } from './retry'
import { scrollArea } from './scroll_area'

/**
 * A page with a title bar: a back button unless the screen is a tab, room for actions at the right, the content,
 * which scrolls, and a bar at the foot. `lead` stands in place of the back button, `bar` in place of the title, and
 * `header` in place of the whole title bar.
 */
export const Page = defineComponent({
  props: {
    title: String,
    /** The content does not scroll by itself. */
    fixed: Boolean,
    /** The title bar lies clear over the content. */
    clear: Boolean,
    /** A grey ground for content that stands in white blocks. */
    ground: Boolean,
    /** The record that the page is about has not come; once nothing is waited for any more, it can be asked for anew. */
    missing: Boolean,
  },
  setup(props, { slots }) {
    const vek = useVek()
    const isTab = !!vek.getParam('noback') || !!vek.window.parent
    const again = () => vek.window.idle && <Retry onTap={() => vek.window.reload()} />
    return () => (
      <>
        {slots.header ? (
          slots.header()
        ) : (
          <header class={['title-bar', props.clear && 'clear']}>
            {slots.lead?.()}
            {!isTab && !slots.lead && (
              <button type="button" class="title-back" aria-label="返回" onClick={pressBack}>
                <svg viewBox="0 0 24 24" aria-hidden="true">
                  <path d="M15 4 7 12l8 8" />
                </svg>
              </button>
            )}
            {slots.bar?.() ?? <h1>{slots.title?.() ?? props.title}</h1>}
            <div class="title-actions">{slots.actions?.()}</div>
          </header>
        )}
        <main
          {...(props.fixed ? {} : scrollArea)}
          class={[
            'min-h-0 flex-1',
            props.fixed ? 'flex flex-col' : 'overflow-y-auto',
            props.ground && 'bg-ground',
            // The last line stays clear of the strip at the foot of the phone.
            !isTab && !slots.foot && 'pb-[env(safe-area-inset-bottom)]',
          ]}
        >
          {props.missing ? again() : slots.default?.()}
        </main>
        {slots.foot && <footer class="page-foot">{slots.foot()}</footer>}
      </>
    )
  },
})
