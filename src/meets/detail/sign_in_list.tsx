/*
 * Lists the invited people of one meeting page by page, each with a badge for their attendance
 * state. A filter button narrows the list: the chosen label is looked up in a table, and the value
 * found goes into the query. Choosing another label starts the list over.
 */
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { StateBadge } from '../../core/kit/display/state_badge'
import { FilterButton } from '../../core/kit/lists/filter_button'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import {
  type AttendanceRecord,
  attendanceStates,
  type MeetingParams,
  ownStates,
  revisedMeetings,
} from '../meeting_record'

/**
 * The keys serve twice, as labels in the filter button and as lookup for the query, so the initial
 * choice below must be one of them.
 */
const items: Record<string, string> = { 全部: '', ...ownStates }

/** Everybody who was invited to a meeting, with what has become of them. */
export default defineComponent(() => {
  const vek = useVek()
  const chosen = shallowRef('全部')
  // The parameters are given as a function so that the current choice is read when they are
  // needed, not once during setup.
  const people = usePages<AttendanceRecord>(vek, `${revisedMeetings}detail/queryByConfer`, () => ({
    'conference._id': vek.params<MeetingParams>().meetid,
    'in:state|array-integer': items[chosen.value],
  }))
  // The choice has to be set before the restart, or the list would be asked for with the previous
  // filter.
  const choose = (item: string) => {
    chosen.value = item
    people.restart()
  }
  const row = ({ _id, userName, bumenName, avatar, state }: AttendanceRecord) => (
    <PersonRow key={_id} person={{ name: userName, avatar }} line={bumenName}>
      <StateBadge table={attendanceStates} state={state} />
    </PersonRow>
  )
  // The total is compared with undefined, so a count of 0 is still shown as (0) while an unknown
  // one shows nothing.
  return () => (
    <Page title="会议签到" fixed>
      <div class="flex flex-none items-center justify-between border-b border-line pr-1 pl-4">
        <p>
          签到情况: <span class="text-theme">全部{people.total !== undefined && `(${people.total})`}</span>
        </p>
        <FilterButton items={Object.keys(items)} chosen={chosen.value} onChoose={choose} />
      </div>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={people} row={row} empty="没有符合条件的人员" />
      </div>
    </Page>
  )
})
