import { Popup } from 'vant'
import { defineComponent, onMounted, type SetupContext, shallowRef } from 'vue'
import { useVek } from '../../client/vek'
import { Page } from './page'

interface Props {
  show: boolean
  title: string
  onLeave: () => void
}

/** A page over the whole screen that fades in and belongs to what lies below it, such as a long list to choose from. */
export const FullSheet = defineComponent((props: Props, { slots }: SetupContext) => {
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
        duration={0.5}
        class="top-0! m-0! size-full! max-w-none! transform-none!"
        closeOnPopstate={false}
        teleport={`[data-window="${vek.window.serial}"]`}
        onUpdate:show={props.onLeave}
      >
        <div class="flex h-full flex-col">
          <Page title={props.title} back={props.onLeave} fixed v-slots={slots} />
        </div>
      </Popup>
    )
})
