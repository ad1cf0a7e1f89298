import { shallowReactive } from 'vue'
import { useCountdown } from '../../core/client/countdown'
import { recordOf } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { leaveToOpener, relayBack } from '../../core/kit/page/leave_to_opener'
import { type AttemptRecord, type DayStanding, type ExamPaper, type ExamResult, keyMapOf, paperOf } from './exam_record'
import type { Exam } from './exams'

/** What the screen may be opened with: the attempt itself, or what begins one, which may stand in the address too. */
export interface AnsweringParams {
  data?: AttemptRecord
  curriclumId?: string
  /** The paper's title. */
  userName?: string
}

interface Question {
  ask: (text: string, yes: () => void) => void
  leave: () => void
}

/** One attempt at a paper, from its first question until its answers are taken. */
export function useAnswering(vek: Vek, exam: Exam, question: Question) {
  const { data, curriclumId } = vek.params<AnsweringParams>()
  let recordId = ''
  let sending = false
  let taken = false
  /** The time ran out while answers were on their way; they go again if that fails. */
  let overdue = false

  const attempt = shallowReactive({
    paper: undefined as ExamPaper | undefined,
    /** For each question what is chosen, or the one text. */
    answers: [] as string[][],
    answer(at: number, answer: string[]) {
      attempt.answers = attempt.answers.map((other, place) => (place === at ? answer : other))
    },
    /** Nothing leads out of a paper but handing it in. */
    handIn: () => question.ask('提交后将不能继续答题或修改答案。是否确认提交？', () => send()),
  })

  /** Whoever hands in to get away is let go when the server takes nothing. */
  function send({ leaving = false } = {}): void {
    if (sending || taken || !attempt.paper) return
    sending = true
    if (exam.stopsClockAtOnce) countdown.stop()
    const keyMap = JSON.stringify(keyMapOf(attempt.paper.examQuestions, attempt.answers))
    const done = (_: Vek, answer: { data?: ExamResult }) => {
      taken = true
      countdown.stop()
      // Should the result be closed by others, nobody comes back to answer once more.
      leaveToOpener(vek)
      exam.showResult(vek, recordId, answer)
    }
    submit(vek, `${exam.api}submitExamRecord`, { recordId, keyMap }, done, {
      voice: 'alert',
      ended() {
        sending = false
        if (overdue) {
          overdue = false
          send({ leaving })
        } else if (leaving && !taken) {
          // The time may run out over the question, and the result stand above this screen by then.
          const leave = () => taken || vek.closeMe()
          vek.confirm('试卷可能没有提交成功，仍要离开吗？没有提交的答案不会保留。', leave)
        }
      },
    })
  }

  const countdown = useCountdown(vek, () => {
    question.leave()
    overdue = sending
    send()
  })

  function begin(record: AttemptRecord | undefined, day?: DayStanding): void {
    const paper = record && paperOf(record, day)
    if (!record || !paper?.examQuestions.length) return
    recordId = record._id
    attempt.answers = paper.examQuestions.map(() => [])
    attempt.paper = paper
    vek.window.backKey = () => question.ask('返回将自动提交试卷，请问是否确认提交？', () => send({ leaving: true }))
    const minutes = Number(paper.answerTime)
    if (minutes > 0) countdown.start(minutes * 60_000)
  }

  relayBack(vek)
  if (data) begin(data)
  else {
    const genId = vek.getParam('id') || curriclumId
    vek.ajax<{ entity?: DayStanding }>(`${exam.api}startAnswer`, { genId }, answer =>
      begin(recordOf<AttemptRecord>(answer), answer?.entity),
    )
  }
  return { attempt, countdown }
}
