/*
 * Draws one question under its number and loads its options by the question's id. How an option
 * looks is left to the function that the caller passes in, so answering and statistics share the
 * loading, the heading and the notes for a failed or empty answer.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { usePages } from '../../core/kit/lists/pages'
import { RetryLine } from '../../core/kit/page/retry'
import { isSingle, type PaperOption, type PaperQuestion } from './paper_record'

interface Props {
  question: PaperQuestion
  at: number
  /** Draws one option with its letter; `all` are those of the question. */
  option: (option: PaperOption, at: number, all: PaperOption[]) => unknown
}

/** A question of a paper, and its options once they have come. */
export const QuestionBlock = defineComponent((props: Props) => {
  const options = usePages<PaperOption>(
    useVek(),
    'app/paper/queryOptionByQuestionId',
    () => ({ qsId: props.question._id }),
    { once: true, nowait: false },
  )
  const content = () => {
    // The order matters: options that are there are shown even if failed is set, and the note
    // about missing options waits for ready. Until one of the three applies, nothing is drawn
    // below the heading.
    if (options.items.length) return options.items.map((option, at) => props.option(option, at, options.items))
    if (options.failed) return <RetryLine onTap={options.load} />
    return options.ready && <p class="py-3 text-sm text-muted">该题未设置选项</p>
  }
  return () => (
    <section class="border-b-8 border-ground px-4 pt-4 pb-3" aria-label={`第${props.at + 1}题`}>
      <h2 class="mb-2 font-medium wrap-anywhere">
        {props.at + 1}、{props.question.qstTitle}
        <span class="ml-2 inline-block rounded bg-theme-soft px-1.5 text-xs leading-5 font-normal text-theme">
          {isSingle(props.question) ? '单选题' : '多选题'}
        </span>
      </h2>
      {content()}
    </section>
  )
})
