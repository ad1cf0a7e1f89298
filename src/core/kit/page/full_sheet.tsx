import { defineComponent, type SetupContext } from 'vue'
import { FootSheet } from './foot_sheet'
import { Page } from './page'

interface Props {
  show: boolean
  title: string
  onLeave: () => void
}

/** A page that fades in over the screen and belongs to it, such as a long list to choose from. */
export const FullSheet = defineComponent((props: Props, { slots }: SetupContext) => {
  // While it fades out, another tap on its arrow would leave the screen beneath.
  const guard = { onClickCapture: (event: MouseEvent) => props.show || event.stopPropagation() }
  return () => (
    <FootSheet whole label={props.title} show={props.show} onLeave={props.onLeave}>
      <div {...guard} class="flex h-full flex-col">
        <Page title={props.title} fixed v-slots={slots} />
      </div>
    </FootSheet>
  )
})
