/*
 * Lists the meeting rooms with a badge for their state; a tap opens a room's details, and a
 * floating button leads to the search by time. Whether a room can be opened rests on the handler
 * alone, since RoomRow disables itself when it gets none.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { type RoomParams, type RoomRecord, roomStates } from './room_record'
import { RoomRow } from './room_row'

/** All meeting rooms; those that are out of use can only be seen. */
export default defineComponent(() => {
  const vek = useVek()
  const rooms = usePages<RoomRecord>(vek, 'app/meetingRoom/query', () => ({ size: 10 }))
  const row = (room: RoomRecord) => {
    const open = () => vek.open('roomdetail.html', { detailId: room._id } satisfies RoomParams)
    // A state without an entry leaves the row without badge and colours, yet it can still be
    // opened.
    const look = roomStates[Number(room.state)]
    return <RoomRow key={room._id} room={room} look={look} onTap={same(room.state, 3) ? undefined : open} />
  }
  return () => (
    <Page title="会议室" ground>
      <PagedList pages={rooms} row={row} />
      <FloatButtons buttons={[{ label: '按时间找空闲', icon: 'search', onTap: () => vek.open('applyOne.html') }]} />
    </Page>
  )
})
