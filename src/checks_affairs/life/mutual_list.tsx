/*
 * Lists the members whom the user is to evaluate in a meeting, with counts of what is done.
 * Tapping one opens the score form with the scores given so far; the button in the title hands in
 * the evaluations of the whole meeting. Searching is done by the server: the typed name is written
 * into `fields` and the record is loaded again. `meeting` holds the bare id and is used both for
 * the request and for handing in.
 */
import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { submit } from '../../core/kit/forms/submission'
import { InnerList } from '../../core/kit/lists/inner_list'
import { useServerSearch } from '../../core/kit/lists/server_search'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import type { ScoreParams } from './life_forms'
import { type LifeMeetingParams, type Scores, starsOf } from './life_record'

/** Somebody whom the user evaluates. */
interface Entry extends Scores {
  /** Absent until it has been done once. */
  _id?: string
  /**
   * The member to be evaluated. It keys the row and becomes `userid` of the score form.
   */
  byEvaluationUserId: string
  userName: string
  userBumenName: string
  rank?: number
}

interface Answer {
  /**
   * The counts are shown as the server gives them, not worked out from `list`.
   */
  allNum: number
  finishNum: number
  noFinishNum: number
  list?: Entry[]
}

/** Whom the user evaluates in a meeting, and the button that hands all of it in. */
export default defineComponent(() => {
  const vek = useVek()
  const { meetid = '' } = vek.params<LifeMeetingParams>()
  const meeting = { meetingOfOrganizationLifeId: meetid }
  // Kept as one object, because the search changes `userName` in it. The empty name at the start
  // asks for everybody.
  const fields = { ...meeting, userName: '' }
  const found = useRecord<Answer>(vek, 'userMutualEvaluation/getEvaluationList', fields)
  // The name has to be set before `load`, which takes no arguments here.
  const search = useServerSearch(() => {
    fields.userName = search.text()
    found.load()
  })

  // Sends only the meeting's id, without the name being searched for, so the search does not
  // narrow what is handed in.
  const handIn = () => submit(vek, 'userMutualEvaluation/saveEvaluation', meeting, () => vek.toast('提交成功'))
  // `_id` becomes `editorid`: if it is absent, the score form starts empty, otherwise it takes
  // over the scores. The five scores are picked one by one, since the rest of the entry also holds
  // `rank`, which is no part of `ScoreParams`.
  const evaluate = ({ _id, byEvaluationUserId, userName, userBumenName, ...scores }: Entry) => {
    const { oneScore, twoScore, threeScore, fourScore, fiveScore } = scores
    vek.open('score.html', {
      userid: byEvaluationUserId,
      editorid: _id,
      username: userName,
      userbumen: userBumenName,
      meetid,
      oneScore,
      twoScore,
      threeScore,
      fourScore,
      fiveScore,
    } satisfies ScoreParams)
  }
  // `_id` decides between evaluated and not evaluated. The stars appear only in the first case,
  // and stay blank if there is no rank yet.
  const row = (entry: Entry) => (
    <button
      key={entry.byEvaluationUserId}
      type="button"
      class="flex min-h-14 w-full items-center gap-3 border-b border-line px-4 text-left"
      onClick={() => evaluate(entry)}
    >
      <span class="min-w-0 flex-1 wrap-anywhere">{entry.userName}</span>
      {entry._id ? (
        <>
          <span class="text-[#CE0000]">{starsOf(entry)}</span>
          <span class="text-[#999999]">已评价</span>
        </>
      ) : (
        <span class="text-[#f37d51]">未评价</span>
      )}
      <Icon name="next" class="flex-none text-faint" />
    </button>
  )
  // The scrolling box is keyed by the searched name, so another name builds a new box that starts
  // at the top; loading again with the same name keeps the place.
  const content = ({ allNum, finishNum, noFinishNum, list = [] }: Answer) => (
    <>
      <p class="flex flex-none flex-wrap justify-between gap-x-3 bg-ground px-4 py-2 text-sm">
        <span>总数：{allNum}人</span>
        <span>已完成：{finishNum}人</span>
        <span>未评价：{noFinishNum}人</span>
      </p>
      <div key={fields.userName} class="min-h-0 flex-1 overflow-y-auto">
        {list.length ? <InnerList items={list} row={row} /> : <Empty description="暂无数据" />}
      </div>
    </>
  )
  const actions = () => <TitleButton text="提交" onTap={handIn} />
  return () => (
    <Page title="党员互评" fixed missing={!found.value} v-slots={{ actions }}>
      {search.bar('请输入')}
      {found.value && content(found.value)}
    </Page>
  )
})
