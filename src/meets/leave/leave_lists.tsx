/*
 * Lists the people who asked leave of one meeting in two tabs, split by the state of their
 * attendance record. Each entry of `tabs` drives both its query and its rows: the states to ask
 * for, the screen a tap opens and the parameter that carries the id. The paged lists are created
 * once in setup, while the tab descriptions are rebuilt on every render from their totals.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { StateBadge } from '../../core/kit/display/state_badge'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type AttendanceRecord, type MeetingParams, revisedMeetings } from '../meeting_record'
import { leaveStates } from './leave_record'

interface Tab {
  title: string
  /** The states of whoever asked. */
  states: string
  /**
   * The two screens expect the record's `_id` under different names, so `screen` and `param` have
   * to be changed together.
   */
  screen: string
  param: keyof MeetingParams
  badge?: true
}

const tabs: Tab[] = [
  { title: '待审批', states: '6', screen: 'leavedetail.html', param: 'detailId' },
  { title: '已审批', states: '4,7', screen: 'askforleave.html', param: 'detailsid', badge: true },
]

/** Who asked leave of a meeting: requests that wait, and those that have been decided. */
export default defineComponent(() => {
  const vek = useVek()
  // Both lists ask the same endpoint for the same meeting and differ only in the state filter: '6'
  // for the first tab, '4,7' for the second.
  const lists = tabs.map(tab => ({
    ...tab,
    people: usePages<AttendanceRecord>(vek, `${revisedMeetings}detail/queryByConfer`, () => ({
      'conference._id': vek.params<MeetingParams>().meetid,
      'in:state|array-integer': tab.states,
    })),
  }))

  // Called inside the render function so that a changed `people.total` reaches the tab count; a
  // list built once in setup would keep the first number.
  const pages = () =>
    lists.map(({ title, people, screen, param, badge }) => ({
      title,
      count: people.total,
      content: () => (
        <div class="flex min-h-full flex-col">
          <p class="bg-ground px-4 py-2 text-sm text-muted">
            {title}人数：{people.total}
          </p>
          <PagedList
            pages={people}
            empty="暂无请假申请"
            row={({ _id, userName, bumenName, avatar, state }) => (
              <PersonRow
                key={_id}
                person={{ name: userName, avatar }}
                line={bumenName}
                onTap={() => vek.open(screen, { [param]: _id })}
              >
                {badge && <StateBadge table={leaveStates} state={state} />}
              </PersonRow>
            )}
          />
        </div>
      ),
    }))
  return () => (
    <Page title="会议通知" fixed>
      <TabPages pages={pages()} />
    </Page>
  )
})
