import { defineComponent, onBeforeUnmount, onMounted } from 'vue'
import { type AppWindow, createWindow } from '../../../platform/windows/windows'
import { useVek } from '../../client/vek'

/** Another screen inside the page of this one. Screens that it opens come back to it, not to this one. */
export const ScreenFrame = defineComponent({
  props: {
    /** Of the element; the screen inside may look for it. */
    id: { type: String, required: true },
    address: { type: String, required: true },
  },
  setup(props) {
    const { window } = useVek()
    let inside: AppWindow | undefined
    onMounted(() => {
      inside = createWindow(props.address, { opener: window, style: { frame: props.id, swipeBack: 'none' } })
      window.append(inside)
      inside.show()
    })
    onBeforeUnmount(() => inside?.close())
    return () => <div id={props.id} />
  },
})
