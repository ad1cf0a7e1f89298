/*
 * Shows a finished paper question by question, with the member's answer, the right answer and the
 * analysis. The record comes from the window's parameters or is fetched by the id in the address.
 * `paperOf` finds the paper in it, and `block` joins each question with its answer from `keyMap`
 * by the question's id.
 */
import { defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import {
  chosenIn,
  type ExamPaper,
  letterOf,
  optionsOf,
  paperOf,
  type Question,
  questionKinds,
  type ReviewRecord,
} from './exam_record'
import { type ExamName, useExam } from './exams'

/** A question with its options, those of the member marked. */
function Answered({ question, answer }: { question: Question; answer?: string }) {
  const kind = questionKinds[question.type]
  // Text answers are shown as they stand and must not reach `chosenIn`, which would split them at
  // semicolons.
  if (kind?.text)
    return <p class="min-h-11 rounded-lg bg-ground px-3 py-2.5 wrap-anywhere whitespace-pre-wrap">{answer}</p>
  // Holds option numbers as strings: "1;3" becomes "1" and "3", which match the string keys that
  // `optionsOf` returns.
  const chosen = chosenIn(answer)
  return (
    <ul class="grid gap-2">
      {optionsOf(question).map(({ number, letter, text }) => (
        <li key={number} class="flex gap-2.5">
          <input
            type={kind?.several ? 'checkbox' : 'radio'}
            class="tick pointer-events-none mt-0.5"
            checked={chosen.includes(number)}
            aria-label={`${letter}，${chosen.includes(number) ? '已选' : '未选'}`}
            tabindex="-1"
          />
          <span class="min-w-0 flex-1 wrap-anywhere">
            {letter}.{text}
          </span>
        </li>
      ))}
    </ul>
  )
}

/** Every question of a paper with the member's answer, the right one and why it is right. */
export default defineComponent((props: { exam: ExamName }) => {
  const vek = useVek()
  const exam = useExam(vek, props.exam)
  const { data } = vek.params<{ data: ReviewRecord }>()
  const recordId = vek.getParam('id')
  // A record that was handed over wins and saves the request; the id from the address matters only
  // without one. The wrapper gives both cases the same `value`.
  const review = data ? { value: data } : useRecord<ReviewRecord>(vek, `${exam.api}findhistory`, { recordId })

  // Binds the paper and the answers first and returns the callback for `map`. The paper is needed
  // because points are set per kind of question, not on the question itself.
  const block = (paper: ExamPaper, answers: ReviewRecord['keyMap']) => (question: Question, at: number) => {
    const { _id, type, title, keys, analysis } = question
    // A type without an entry leaves this undefined: the heading then has no bracket with kind and
    // points, and the list of options is empty. For kinds with options, keys "1;3" are told as
    // 【A】【C】.
    const kind = questionKinds[type]
    return (
      <li key={_id} class="border-b-8 border-ground p-4">
        <h2 class="mb-3 font-medium wrap-anywhere whitespace-pre-wrap">
          {at + 1}、{title}
          {kind && <span class="font-normal text-muted">{`${kind.review}${paper[kind.points]}分)`}</span>}
        </h2>
        <Answered question={question} answer={answers[_id]} />
        <p class="mt-4 font-medium text-good wrap-anywhere">
          {kind?.text
            ? `正确答案：${textOf(keys)}`
            : `正确答案${chosenIn(keys)
                .map(key => `【${letterOf(key)}】`)
                .join('')}`}
        </p>
        <p class="mt-2 rounded-lg bg-ground px-3 py-2 text-sm wrap-anywhere">
          <span class="mr-2 text-muted">解析</span>
          {analysis || '暂无答案解析'}
        </p>
      </li>
    )
  }
  return () => {
    const { value } = review
    // Gives nothing when the record lacks a paper or an array of questions, and the page then
    // counts as missing. Questions without an id are already dropped, so the numbering runs
    // without gaps over those that remain.
    const paper = value && paperOf(value)
    return (
      <Page title={exam.titles.review ?? paper?.title} missing={!paper}>
        {paper && <ol>{paper.examQuestions.map(block(paper, value.keyMap ?? {}))}</ol>}
      </Page>
    )
  }
})
