/*
 * Shows two paged lists over the same query, split by the state of each attendance record: one for
 * those who have not read the notice, one for those who have. Both load separately, and their
 * totals feed the tab counts and the headings. The organiser also gets a reminder button above the
 * unread list, which posts the meeting's id once for everybody rather than per person.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { type Pages, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type AttendanceRecord, isOrganiser, isRecord, type MeetingParams, revisedMeetings } from '../meeting_record'

/** Who has read the notice of a meeting and who has not; its organiser can remind them. */
export default defineComponent(() => {
  const vek = useVek()
  const { meetid: conferId, launchuser } = vek.params<MeetingParams>()
  const organiser = isOrganiser(vek, launchuser)
  // The filter is spread in after the meeting's id, so the two lists differ in nothing but their
  // state condition.
  const list = (state: Record<string, unknown>) =>
    usePages<AttendanceRecord>(vek, `${revisedMeetings}detail/queryByConfer`, () => ({
      'conference._id': conferId,
      ...state,
    }))
  // State 0 means unread; the states 1 to 7 below all count as read, whatever the member did
  // afterwards.
  const unread = list({ 'state|integer': 0 })
  const read = list({ 'in:state|array-integer': '1,2,3,4,5,6,7' })

  // Judged by the conference attached to the unread rows loaded so far. The button is therefore
  // absent until a row has arrived, when everybody has read the notice, and when isRecord holds
  // for the meeting.
  const canRemind = () => organiser && unread.items.some(({ conference }) => conference && !isRecord(conference))
  const remind = () => submit(vek, `${revisedMeetings}sedNotice`, { conferId }, () => vek.toast('提醒成功'))

  const row = ({ _id, userName, bumenName, avatar }: AttendanceRecord) => (
    <PersonRow key={_id} person={{ name: userName, avatar }} line={bumenName} />
  )
  // Returns a render function, which is what a tab takes as its content. The action is built anew
  // on each render of the page, so it follows the rows as they load.
  const readers = (heading: string, pages: Pages<AttendanceRecord>, empty: string, action?: unknown) => () => (
    <div class="flex min-h-full flex-col">
      <div class="flex min-h-13 items-center justify-between px-4 text-muted">
        {heading}：{pages.total}
        {action}
      </div>
      <PagedList pages={pages} row={row} empty={empty} />
    </div>
  )
  return () => {
    const reminder = canRemind() && (
      <Button size="small" type="primary" plain onClick={remind}>
        再次提醒
      </Button>
    )
    return (
      <Page title="会议通知" fixed>
        <TabPages
          pages={[
            {
              title: '未阅读',
              count: unread.total,
              content: readers('未阅读人数', unread, '都已阅读', reminder),
            },
            { title: '已阅读', count: read.total, content: readers('已阅读人数', read, '还没有人阅读') },
          ]}
        />
      </Page>
    )
  }
})
