/*
 * Lists the meetings of the branch named in the window's parameters, with a text search and a
 * state filter. Search box and filter write to `state`, the body function of `usePages` reads it,
 * and `restart` begins the list anew with the current values. A tap on a row opens the details of
 * that meeting.
 */
import { defineComponent, reactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { StateBadge, type StateLook } from '../../core/kit/display/state_badge'
import { FilterButton } from '../../core/kit/lists/filter_button'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { Page } from '../../core/kit/page/page'
import { type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'

/**
 * Looked up with the `type` parameter, whose default of 1 gives 三会一课; the same value goes into the
 * query, so title and contents agree.
 */
const titles: Record<string, string> = { 1: '三会一课', 2: '其他会议' }

/**
 * The labels double as the items of the filter button, in the order written, and as keys for the
 * code to send: choosing 进行中 sends '2'. The initial filter in `state` must be one of these keys.
 */
const filters: Record<string, string> = { 全部: '', 未开始: '1', 进行中: '2', 已结束: '3', 已取消: '-1' }

/**
 * Fixes the white text, so the looks below differ only in wording and background.
 */
const look = (text: string, background: string): StateLook => ({ text, color: '#fff', background })
const waiting = look('未开始', '#40A9FF')
const ended = look('已结束', '#73D13D')
/**
 * Several codes share one look: 0 and 1 both show as 未开始, and 3, 4 and 5 as 已结束. The brackets are
 * needed because a negative number cannot stand bare as a key.
 */
const states = {
  [-1]: look('已取消', '#F5222D'),
  0: waiting,
  1: waiting,
  2: look('进行中', '#40A9FF'),
  3: ended,
  4: ended,
  5: ended,
}

/** The meetings of one branch, for whoever may look at those of others. */
export default defineComponent(() => {
  const vek = useVek()
  const { type = 1, peoplesectionid: bumenId } = vek.params<MeetingParams>()
  const state = reactive({ text: '', filter: '全部' })
  const meetings = usePages<MeetingRecord>(vek, `${revisedMeetings}queryByBumenId`, () => ({
    title: state.text,
    state: filters[state.filter],
    bumenId,
    type,
  }))
  // The filter is set before the restart, so that a request built by it already carries the new
  // choice.
  function choose(filter: string): void {
    state.filter = filter
    meetings.restart()
  }

  const row = ({ _id, title, meetTypeName, address, formatAttendtime, state }: MeetingRecord) => (
    <button
      key={_id}
      type="button"
      class="flex w-full items-start gap-3 border-b border-line px-4 py-3 text-left"
      onClick={() =>
        vek.open('../meeting/meetingdetails', 'meetingdetails.html', { detaillsId: _id } satisfies MeetingParams)
      }
    >
      <span class="min-w-0 flex-1 text-sm text-muted wrap-anywhere">
        <span class="block text-base font-medium text-ink">{title}</span>
        <span class="mt-1 block">{meetTypeName}</span>
        <span class="block">{address}</span>
        <span class="block">{formatAttendtime}</span>
      </span>
      <StateBadge table={states} state={state} />
    </button>
  )
  return () => (
    <Page title={titles[type]} fixed>
      <SearchBar v-model={state.text} placeholder="搜索" onSearch={meetings.restart}>
        <FilterButton items={Object.keys(filters)} chosen={state.filter} onChoose={choose} />
      </SearchBar>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={meetings} empty="暂无会议" row={row} />
      </div>
    </Page>
  )
})
