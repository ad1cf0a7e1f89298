import { Popup } from 'vant'
import { defineComponent, onMounted, type PropType, shallowRef } from 'vue'
import { useVek } from '../../client/vek'

/** A panel at the foot of the whole screen, also when it is asked for inside pages that swipe. */
export const FootSheet = defineComponent({
  props: {
    show: Boolean,
    /** Has a mark that closes it. */
    closeable: Boolean,
    /** A tap beside it does not close it. */
    firm: Boolean,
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
          position="bottom"
          round
          closeable={props.closeable}
          closeOnClickOverlay={!props.firm}
          safeAreaInsetBottom
          closeOnPopstate={false}
          teleport={`[data-window="${vek.window.serial}"]`}
          onUpdate:show={props.onLeave}
        >
          {slots.default?.()}
        </Popup>
      )
  },
})
