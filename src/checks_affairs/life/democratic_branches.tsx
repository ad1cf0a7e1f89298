/*
 * Lists the branches of one meeting with the number of files each has handed in per stage, against
 * the number required. The meeting comes whole from the list before it, and a tap passes the
 * chosen branch on whole to its detail screen. Searching writes the text into the request fields
 * and loads again.
 */
import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Badge } from '../../core/kit/display/state_badge'
import { InnerList } from '../../core/kit/lists/inner_list'
import { useServerSearch } from '../../core/kit/lists/server_search'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import {
  branchLabel,
  chip,
  type DemocraticMeeting,
  fileColour,
  type MeetingBranch,
  type RecordParams,
} from './democratic_record'

/** The branches of a meeting, and how many files each stage requires of them. */
interface Answer {
  list?: MeetingBranch[]
  /**
   * These three hold for the whole meeting: every branch is measured against the same numbers.
   */
  allOneNum: number
  allTwoNum: number
  allThreeNum: number
}

/** How far each branch is in a democratic-life meeting. */
export default defineComponent(() => {
  const vek = useVek()
  const { dataObj: meeting } = vek.params<RecordParams<DemocraticMeeting>>()
  // This one object is both the request's fields and the place where the search leaves its text,
  // so it must be changed in place, not replaced.
  const fields = { meetingId: meeting?._id, bumenName: '' }
  const found = useRecord<Answer>(vek, 'meetingOfDemocraticLife/getMeetingBumen', fields)
  const search = useServerSearch(() => {
    // Has to come before the load, which takes no arguments and would otherwise ask with the
    // previous text.
    fields.bumenName = search.text()
    found.load()
  })

  const row = (branch: MeetingBranch, { allOneNum, allTwoNum, allThreeNum }: Answer) => {
    const { _id, bumenName, bumenState, oneNum, twoNum, threeNum } = branch
    // The order matters: the position, 0 to 2, is handed to fileColour as the stage. In a branch
    // of state 4, a count of 2 out of 3 turns its line to the warning colour for missing files.
    const files = [
      ['会前文件：', oneNum, allOneNum],
      ['会中文件：', twoNum, allTwoNum],
      ['会后文件：', threeNum, allThreeNum],
    ] as const
    return (
      <button
        key={_id}
        type="button"
        class="mx-3 mt-3 block w-[calc(100%-24px)] rounded-xl bg-white px-4 py-3 text-left"
        onClick={() => vek.open('detail.html', { dataObj: branch } satisfies RecordParams<MeetingBranch>)}
      >
        <span class="flex flex-wrap items-baseline justify-between gap-x-3 pb-1">
          <span class="font-medium wrap-anywhere">{bumenName}</span>
          <span class="text-sm text-[#2198F1]">{branchLabel(branch)}</span>
        </span>
        <span class="flex items-end justify-between">
          <span>
            {files.map(([label, count, required], stage) => (
              <span key={label} class="block py-0.5" style={{ color: fileColour(bumenState, stage, count, required) }}>
                {label}
                {count}/{required}
              </span>
            ))}
          </span>
          <Badge look={chip(bumenState)} />
        </span>
      </button>
    )
  }
  const content = (answer: Answer) =>
    answer.list?.length ? (
      <InnerList class="pb-3" items={answer.list} row={branch => row(branch, answer)} />
    ) : (
      <Empty description="暂无部门" />
    )
  // The scrolling box is keyed by the searched name, so a new search builds a fresh one that
  // starts at the top.
  return () => (
    <Page title="民主生活会" fixed ground missing={!found.value}>
      {search.bar('搜索', '搜索')}
      <div key={fields.bumenName} class="min-h-0 flex-1 overflow-y-auto">
        {found.value && content(found.value)}
      </div>
    </Page>
  )
})
