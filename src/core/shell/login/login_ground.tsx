import { defineComponent, shallowRef, watch } from 'vue'
import { display } from '../../../platform/display'

/** The picture behind a login. It keeps its height when the keyboard takes room; the field in use then moves up. */
export const LoginGround = defineComponent({
  props: {
    picture: { type: String, required: true },
    /** The picture keeps its proportions instead of being stretched to those of the screen. */
    whole: Boolean,
  },
  setup(props, { slots }) {
    const { height } = display
    const view = shallowRef<HTMLElement>()
    const liftField = () => setTimeout(() => view.value?.querySelector('input:focus')?.scrollIntoView(), 1)
    watch(() => display.height, liftField, { flush: 'post' })
    return () => (
      <main ref={view} class="flex-1 scroll-pt-4 overflow-y-auto" onFocusin={liftField}>
        <div
          class={['relative bg-top', props.whole ? 'bg-cover' : 'bg-size-[100%_100%]']}
          style={{
            minHeight: `max(100%, ${height}px, 36rem)`,
            backgroundImage: `url(${JSON.stringify(props.picture)})`,
          }}
        >
          {slots.default?.()}
        </div>
      </main>
    )
  },
})
