/*
 * Draws the table in which evaluations are listed: a head and rows that share one set of grid
 * columns, so that their cells line up. The words for class and state are looked up by numeric
 * codes, and the sort completes the class and three of the head's titles.
 */
import { cutText } from '../../core/client/texts'
import type { ListedEvaluation } from './evaluation_record'

export type EvaluationSort = '考核' | '评议'

/** Who is assessed, by organisation system: persons and organisations. */
const assessed: Record<number, [person: string, organization: string]> = {
  0: ['党员', '党组织'],
  1: ['会员', '工会组织'],
  2: ['团员', '团组织'],
  3: ['人员', '行政组织'],
}

/**
 * A frameworkType of 1 with a checkType of 2 and the sort 评议 gives 工会组织评议, since anything but 1
 * counts as an organisation. An unknown frameworkType gives an empty text.
 */
export function evaluationClass({ frameworkType, checkType }: ListedEvaluation, sort: EvaluationSort): string {
  const who = assessed[Number(frameworkType)]
  return who ? who[Number(checkType) === 1 ? 0 : 1] + sort : ''
}

const finishStates: Record<number, { text: string; color: string }> = {
  0: { text: '未开始', color: '#f34838' },
  1: { text: '进行中', color: '#67b9ee' },
  2: { text: '已结束', color: '#21a018' },
}

/**
 * Five widths for five cells: a column added here needs a cell in both the head and the row.
 */
const columns =
  'grid w-full grid-cols-[28px_1fr_1.2fr_56px_56px] items-center gap-1.5 border-b border-line px-2 text-center text-cell text-balance'

/**
 * Returns a function that renders the head, so a caller that wants it in place has to call twice.
 */
export const evaluationHead = (sort: EvaluationSort) => () => (
  <div class={[columns, 'sticky top-0 z-1 min-h-11 bg-ground font-medium *:text-xs']}>
    {['序号', '分类', `${sort}名称`, `${sort}状态`, `${sort}结果`].map(title => (
      <span key={title}>{title}</span>
    ))}
  </div>
)

interface Props {
  evaluation: ListedEvaluation
  sort: EvaluationSort
  number: number
  onTap: () => void
}

/**
 * An unknown finishState falls back to an empty object, which leaves the state's cell blank. The
 * state only changes the colour of 查看; the whole row is one button and can be tapped in each
 * state.
 */
export function EvaluationRow({ evaluation, sort, number, onTap }: Props) {
  const finish = Number(evaluation.finishState)
  const { text, color } = finishStates[finish] ?? {}
  return (
    <button type="button" class={[columns, 'min-h-[52px] py-2']} onClick={onTap}>
      <span class="text-muted">{number}</span>
      <span>{evaluationClass(evaluation, sort)}</span>
      <span>{cutText(evaluation.name, 6)}</span>
      <span style={{ color }}>{text}</span>
      <span class={finish === 2 ? 'text-[#1989fa]' : 'text-muted'}>查看</span>
    </button>
  )
}
