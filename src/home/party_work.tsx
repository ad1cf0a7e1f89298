import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { type TileGroup, TileGroups } from '../core/kit/display/tile_menu'
import { Page } from '../core/kit/page/page'
import type { Entry } from './party_work_menus'
import { useVideoMeeting } from './video_meeting'

/** Entries that lead to each kind of party work; one of them starts a video meeting. */
export default defineComponent({
  props: { title: String, groups: { type: Array as () => TileGroup<Entry>[], required: true }, columns: Number },
  setup(props) {
    const vek = useVek()
    const startMeeting = useVideoMeeting(vek)
    const tap = ({ page, id, params }: Entry) => (page ? vek.open(page, id, params) : startMeeting())
    return () => (
      <Page title={props.title} ground>
        <TileGroups groups={props.groups} columns={props.columns} onTap={tap} />
      </Page>
    )
  },
})
