/*
 * Keeps the state behind a paper in the making: the draft, the progress of its release and three
 * lists from the server. Classifications and banks are loaded at once; in mode 1 each answer with
 * banks goes on to load the first page of the first bank's questions.
 */
import { reactive } from 'vue'
import { dropFailure, say, sayFailed } from './notice'
import { type QuestionPage, Refusal, readBanks, readClassifications, readQuestions, savePaper } from './office'
import { useOfficeAnswer } from './office_answer'
import { changeMode, newDraft, paperFields, problemOf } from './paper_draft'

const noQuestions: QuestionPage = { rows: [], page: 1, pages: 1 }

export type Composer = ReturnType<typeof useComposer>

/** The paper that is being put together, and the lists that it is chosen from. */
export function useComposer() {
  const draft = reactive(newDraft())
  const state = reactive({ saving: false, problem: '', warns: false })
  const classifications = useOfficeAnswer((_: object) => readClassifications())
  // If no bank is found, the id is undefined and the questions load as `noQuestions`, which clears
  // those of the previous bank. `textPagerFun` is declared further down, but this runs only once
  // an answer is there.
  const banks = useOfficeAnswer(
    ({ classification }: { classification?: string }) => readBanks(classification),
    found => draft.mode === 1 && textPagerFun(found[0]?._id, 1),
  )
  const questions = useOfficeAnswer(async ({ bankId, page }: { bankId?: string; page: number }) =>
    bankId ? readQuestions(bankId, page) : noQuestions,
  )

  const allclass = () => classifications.load({})
  const textPagerFun = (bankId: string | undefined, page: number) => questions.load({ bankId, page })
  const classQuestionBank = (classification?: string) => banks.load({ classification })
  const allQuestionBank = () => classQuestionBank()

  /** Begins a paper of the other mode. */
  function textPargerType(mode: number): void {
    // The mode has to be set before the banks answer, because their callback reads it to decide
    // whether questions are needed.
    changeMode(draft, mode)
    allQuestionBank()
  }

  async function release(): Promise<void> {
    const problem = problemOf(draft)
    if (problem) Object.assign(state, { problem, warns: true })
    // A problem is shown even while a save is running, but a second save is not begun.
    if (problem || state.saving) return
    state.saving = true
    dropFailure(state)
    say('')
    try {
      await savePaper(paperFields(draft))
      say('试卷已发布')
    } catch (error) {
      console.warn(error)
      // Only a `Refusal` brings its own words. After any other error it is unknown whether the
      // paper was saved, and the message says so.
      const reason = error instanceof Refusal && error.message
      sayFailed(state, { text: reason || '没有收到服务器的确认，试卷可能没有发布', again: release })
    } finally {
      state.saving = false
    }
  }

  allclass()
  allQuestionBank()
  return { draft, state, classifications, banks, questions, classQuestionBank, textPagerFun, textPargerType, release }
}
