/*
 * Asks for a start and an end time and lists the rooms that the server returns for that span. The
 * query function copies the span at each call, so a new end time has to be stored before the list
 * is restarted. The limits for the end come from afterStart, which needs a start first. The list
 * is on the page only while an end time is set.
 */
import { CellGroup } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { MomentField } from '../../core/kit/forms/moment_field'
import { endBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { say } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { RoomParams, RoomRecord } from './room_record'
import { RoomRow } from './room_row'

/** They tell neighbours apart, and nothing about a room. */
const colours = [
  { color: '#2468c9', background: '#e6effc' },
  { color: '#c21f19', background: '#fdebea' },
  { color: '#c72f83', background: '#fde9f3' },
]

/** Looks for rooms that are free from one time to another. */
export default defineComponent(() => {
  const vek = useVek()
  const span = shallowReactive({ startTime: '', endTime: '' })
  const endpoint = 'app/meetingApplyFor/getCanUserAppointmentList'
  const rooms = usePages<RoomRecord>(vek, endpoint, () => ({ ...span }), { once: true, later: true })

  // Gives null, along with a message, while no start is chosen; after that the limits follow from
  // the start.
  function afterStart() {
    if (span.startTime) return endBounds(span.startTime)
    say(vek, '请选择会议开始时间', 'long')
    return null
  }
  // Colours go by place, so with three of them the fourth room (3 % 3 = 0) wears the first one
  // again. They carry no text, and RoomRow therefore adds no badge.
  const row = (room: RoomRecord, at: number) => (
    <RoomRow
      key={room._id}
      room={room}
      look={colours[at % colours.length]}
      onTap={() => vek.open('roomdetail.html', { detailId: room._id } satisfies RoomParams)}
    />
  )
  return () => (
    <Page title="空闲会议室" ground>
      <div class="flex min-h-full flex-col">
        <CellGroup inset class="mx-3! mt-3! flex-none overflow-clip!">
          <MomentField
            label="开始时间"
            value={span.startTime}
            bounds={() => ({ earliest: momentText() })}
            onChange={time => {
              span.startTime = time
            }}
          />
          <MomentField
            label="结束时间"
            value={span.endTime}
            bounds={afterStart}
            onChange={time => {
              span.endTime = time
              rooms.restart()
            }}
          />
        </CellGroup>
        {span.endTime && <PagedList pages={rooms} row={row} empty="" />}
      </div>
    </Page>
  )
})
