/*
 * Shows how a paper was answered, or a list to choose from when no paper id was given.
 * PaperResults loads the questions and mounts Results once there are some; Results asks for the
 * counts of the whole paper in a single request. Each question block then loads its own options
 * and draws them through optionOf, which turns counts into bars and percentages. A row chosen from
 * the list opens the statistics with the id, title and count of its paper.
 */
import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { recordOf, same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { Page } from '../../core/kit/page/page'
import { useAnswer, useList } from '../../core/kit/page/record'
import { part, Retry } from '../../core/kit/page/retry'
import { letterOf } from '../../courses/exams/exam_record'
import { paperRow, usePapers } from './paper_pages'
import {
  countOf,
  type OptionCounts,
  type PaperOption,
  type PaperParams,
  type PaperQuestion,
  participants,
  percentText,
} from './paper_record'
import { QuestionBlock } from './question_block'

/** Each option has the colour of its place. */
const colors = ['#eb2627', '#fd861e', '#f7f30b', '#32e815', '#2676fa', '#6905c5']

/** Bright letters can be read on white. */
const edged = 'flex-none [text-shadow:0_0_1px_rgb(0_0_0/0.6)]'

/** A paper that nobody has answered has no numbers. */
const readCounts = (answer: unknown): OptionCounts | undefined =>
  typeof answer === 'object' && answer && 'data' in answer ? (recordOf<OptionCounts>(answer) ?? {}) : undefined

interface Props {
  paperId: string
  questions: PaperQuestion[]
  /** How many members had answered when the list came. */
  count: number
}

/** For each option how many chose it. */
const Results = defineComponent((props: Props) => {
  const counts = useAnswer(useVek(), 'app/questionRecord/queryByPaperId', { paperId: props.paperId }, readCounts)

  const optionOf = (question: PaperQuestion) => (option: PaperOption, at: number) => {
    // The assertion holds as long as part calls content only after the counts have come. An option
    // without an entry counts as 0.
    const chosen = countOf(counts.value!, question, option)
    // The whole is taken over all questions, so every option is measured against the same number.
    // With a known count of 3 and one single-choice question with 3 and 5 votes, the whole is the
    // larger of 3 and 8, and the first option gets 37.50. Where several options may be chosen, the
    // shares of a question can add up to more than 100.
    const percent = percentText(chosen, participants(props.count, counts.value!, props.questions))
    // The colours start over after the sixth option: place 6 gives 6 % 6 = 0, the first colour
    // again.
    const color = colors[at % colors.length]
    return (
      <div key={option._id} class="py-2">
        <p class="flex items-baseline gap-3">
          <span class={[edged, 'text-lg font-bold']} style={{ color }}>
            {letterOf(at + 1)}
          </span>
          <span class="min-w-0 flex-1 wrap-anywhere">{option.content}</span>
          {chosen > 0 ? (
            <span class={[edged, 'text-sm font-medium']} style={{ color }}>
              {chosen}人({percent}%)
            </span>
          ) : (
            <span class="flex-none text-sm text-muted">0人</span>
          )}
        </p>
        <div class="mt-1 h-2 overflow-clip rounded-full bg-ground">
          {chosen > 0 && <div class="h-full rounded-full" style={{ width: `${percent}%`, background: color }} />}
        </div>
      </div>
    )
  }
  const content = () =>
    props.questions.map((question, at) => (
      <QuestionBlock key={question._id} {...{ question, at }} option={optionOf(question)} />
    ))
  return () => <>{part(counts, content, Retry)}</>
})

const PaperResults = defineComponent(({ paper }: { paper: PaperParams }) => {
  // Without a count the known number is 0, and the whole then rests on the loaded counts alone.
  const { thisIds: paperId = '', names, count = 0 } = paper
  const questions = useList<PaperQuestion>(useVek(), 'app/paper/queryQuestionBypaperId', { paperId })
  return () => (
    <Page title={names} missing={!questions.value}>
      {questions.value?.length ? (
        <Results {...{ paperId, count: Number(count) }} questions={questions.value} />
      ) : (
        <Empty description="暂无内容" />
      )}
    </Page>
  )
})

/** Opened without a paper, the member chooses one. */
const AnsweredPapers = defineComponent(() => {
  const vek = useVek()
  // This is the opposite of the test by which a row opens the answering page, so the rows listed
  // here lead to statistics.
  const papers = usePapers(vek, ({ selfStatus }) => !same(selfStatus, 0))
  const row = paperRow(vek)
  return () => (
    <Page title="统计">
      <PagedList pages={papers} row={row} empty="参与问卷或投票后，可以在这里查看统计" />
    </Page>
  )
})

/** How all who took part have answered a paper. */
export default defineComponent(() => {
  const paper = useVek().params<PaperParams>()
  return () => (paper.thisIds ? <PaperResults paper={paper} /> : <AnsweredPapers />)
})
