/*
 * Sorts the invited people of a meeting into three lists and sends them in one request. Each row
 * opens a picker window with its own people and the shared remainder, and the joinpeople event
 * brings both back changed. The request goes out only when the remainder is empty, and the record
 * it answers with is passed on to the next screen.
 */
import { Button, Cell } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { relayBack } from '../../core/kit/page/leave_to_opener'
import { Page } from '../../core/kit/page/page'
import type { Chosen } from '../../organization/organization_record'
import { type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'

export type Invited = Chosen & { bumenName?: string }

/** What the list of one row hands back: its people, and those who are left in no list. */
export interface SortedPeople {
  title: string
  selectArr: Invited[]
  surplus: Invited[]
}

/** What the list of one row is opened with. */
export type ListParams = SortedPeople & Pick<MeetingParams, 'conference'>

/** The lists and the fields in which the request names their people. */
const lists = { 出席人员: 'toUserIds', 请假人员: 'levaUserIds', 缺勤人员: 'noUserIds' }
type List = keyof typeof lists
/**
 * Object.keys keeps the order in which the lists are written, so the rows appear in that order
 * too.
 */
const titles = Object.keys(lists) as List[]

/** Puts everybody who was invited into one of the lists: there, on leave or absent. */
export default defineComponent(() => {
  const vek = useVek()
  const { conference } = vek.params<MeetingParams>()
  const invited: Invited[] = conference?.toConferUser ?? []
  const state = shallowReactive({
    people: { 出席人员: [], 请假人员: [], 缺勤人员: [] } as Record<List, Invited[]>,
    remaining: invited,
  })

  vek.window.on('joinpeople', ({ title, selectArr, surplus }: SortedPeople) => {
    // The whole object is replaced, because shallowReactive does not notice a write inside people.
    // The title serves as the key, so the picker has to return it unchanged.
    state.people = { ...state.people, [title]: selectArr }
    // The remainder is taken over, not reckoned here. With five invited, ticking three leaves two;
    // unticking one of them later brings back three.
    state.remaining = surplus
  })
  relayBack(vek)

  const sort = (title: List) =>
    vek.open('recordjoinpeople.html', {
      conference,
      title,
      selectArr: state.people[title],
      surplus: state.remaining,
    } satisfies ListParams)

  function next(): void {
    if (state.remaining.length) return vek.toast('还有人员未被选择', 3500)
    // Pairs each request field with its ids joined by commas, such as toUserIds with "a,b". A list
    // without people still sends its field, as an empty text.
    const ids = titles.map(title => [lists[title], state.people[title].map(({ id }) => id).join()])
    submit<DataResult<MeetingRecord>>(
      vek,
      `${revisedMeetings}upUserRecoud`,
      { conferId: conference?._id, ...Object.fromEntries(ids) },
      (_, { data }) => vek.open('recordupmeetingdata.html', { conference: data } satisfies MeetingParams),
      { record: true, failed: '发布失败', voice: 'long' },
    )
  }

  const parts = {
    default: () => (
      <>
        <div class="p-4">
          <h2 class="text-lg font-medium">会议出席情况</h2>
          <p class="mt-1 text-sm text-muted">
            应出席人员{invited.length}人，已选择{invited.length - state.remaining.length}人
          </p>
        </div>
        {titles.map(title => (
          <Cell
            key={title}
            title={title}
            value={`${state.people[title].length}人`}
            isLink
            clickable
            onClick={() => sort(title)}
          />
        ))}
      </>
    ),
    foot: () => (
      <div class="flex gap-3">
        <Button class="flex-1" onClick={vek.closeMe}>
          上一步
        </Button>
        <Button class="flex-1" type="primary" onClick={next}>
          下一步
        </Button>
      </div>
    ),
  }
  return () => <Page title="发起" v-slots={parts} />
})
