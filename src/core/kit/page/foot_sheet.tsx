import { Popup } from 'vant'
import { defineComponent, onMounted, type PropType, shallowRef } from 'vue'
import { useVek } from '../../client/vek'

const wholeScreen = {
  position: 'center',
  duration: 0.5,
  class: 'top-0! m-0! size-full! max-w-none! transform-none!',
} as const

/** A popup with these has the focus as soon as it opens. The ground beside it is for fingers: keys have Escape. */
export const takesFocus = { tabindex: 0, overlayProps: { role: undefined, tabindex: undefined } as object }

/** A panel at the foot of the whole screen, or over all of it, also when it is asked for inside pages that swipe. */
export const FootSheet = defineComponent({
  props: {
    show: Boolean,
    /** What a screen reader calls it. */
    label: { type: String, required: true },
    /** Has a mark that closes it. */
    closeable: Boolean,
    /** A tap beside it does not close it. */
    firm: Boolean,
    /** Fades in over the whole screen. */
    whole: Boolean,
    onLeave: { type: Function as PropType<() => void>, required: true },
  },
  setup(props, { slots }) {
    const vek = useVek()
    // It goes into the window's element, which a screen seen before is built together with.
    const placed = shallowRef(false)
    onMounted(() => {
      placed.value = true
    })
    return () =>
      placed.value && (
        <Popup
          show={props.show}
          aria-label={props.label}
          {...takesFocus}
          {...(props.whole ? wholeScreen : { position: 'bottom', round: true })}
          closeable={props.closeable}
          transitionAppear
          closeOnClickOverlay={!props.firm}
          // No finger: the back key closes every sheet.
          onClickOverlay={(event: MouseEvent) => event.detail > 0 || !props.firm || props.onLeave()}
          safeAreaInsetBottom={!props.whole}
          closeOnPopstate={false}
          teleport={`[data-window="${vek.window.serial}"]`}
          onUpdate:show={props.onLeave}
        >
          {slots.default?.()}
        </Popup>
      )
  },
})
