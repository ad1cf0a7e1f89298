import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { TileGroups } from '../core/kit/display/tile_menu'
import { Page } from '../core/kit/page/page'
import { type Entry, type Menu, menus } from './party_work_menus'
import { useVideoMeeting } from './video_meeting'

/** Entries that lead to each kind of party work; one of them starts a video meeting. */
export default defineComponent((props: { menu: keyof typeof menus }) => {
  const { title, groups, columns }: Menu = menus[props.menu]
  const vek = useVek()
  const startMeeting = useVideoMeeting(vek)
  const tap = ({ page, id, params }: Entry) => (page ? vek.open(page, id, params) : startMeeting())
  return () => (
    <Page title={title} ground>
      <TileGroups groups={groups} columns={columns} onTap={tap} />
    </Page>
  )
})
