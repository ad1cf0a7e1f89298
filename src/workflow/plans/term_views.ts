import { storedAddress } from '../../core/client/stored_files'
import { timeRange } from '../../core/client/texts'
import { type Block, to } from '../../core/kit/details/detail_kind'
import type { Card } from '../../core/kit/display/record_card'
import { type PlanParams, type PlanTerm, termBadge, termStates, type WorkItem } from './plan_record'

interface Look {
  /** Names the plan that it belongs to. */
  withPlan?: boolean
  /** A tap leads on to the term. */
  opens?: boolean
}

/** A term where it stands among others. */
export function termCard(term: PlanTerm, { withPlan, opens = true }: Look = {}): Card {
  const { planRule: item } = term
  const state = termStates[Number(term.vail)]
  const plan: Card['rows'] = [
    ['所属计划', item?.planBasic?.title],
    ['所属支部', item?.planBasic?.bumenName],
  ]
  return {
    title: item?.content,
    badge: termBadge(term, 'listed'),
    rows: [
      ...(withPlan ? plan : []),
      ['工作类型', item?.taskName],
      ['工作时间', timeRange(item?.formStarPlanDate, item?.formEndPlanDate)],
    ],
    open: opens && state ? to(state.opens, { perId: term._id } satisfies PlanParams) : undefined,
  }
}

/** What a term is about, and how it stands, on a page of its own. */
export const termHead = (term: PlanTerm): Block[] => {
  const { content = '', taskName, formStarPlanDate, formEndPlanDate } = term.planRule ?? ({} as Partial<WorkItem>)
  return [
    { heading: content, badge: termBadge(term, 'alone') },
    {
      facts: [
        ['checklist', taskName],
        ['calendar', timeRange(formStarPlanDate, formEndPlanDate)],
      ],
    },
  ]
}

/** The same with what has been done, once it has been filled in. */
export const filledTerm = ({ content, imgDatas, ...term }: PlanTerm): (Block | false)[] => [
  ...termHead(term),
  { title: '完成内容', lines: content ? [content] : [], none: '暂无内容' },
  !!imgDatas?.length && {
    title: '图片',
    pictures: imgDatas.map(({ fileId }) => storedAddress(fileId)),
    group: true,
  },
]
