/*
 * Describes three detail screens to detailScreen: a plan with the reader's own terms, a plan with
 * those of a branch, and a single filled term. For each, `reads` names the requests, `record`
 * decides whether their answers suffice, and `pages` lays out the blocks. The two plan screens
 * come from one function and differ in title, in the endpoint of the terms and in `all`.
 */
import { type DataResult, recordOf } from '../../core/client/records'
import { timeRange } from '../../core/client/texts'
import type { DetailKind, DetailPage } from '../../core/kit/details/detail_kind'
import { detailScreen } from '../../core/kit/details/detail_screen'
import { readPage } from '../../core/kit/lists/pages'
import { isFilled, type PlanTerm, type WorkPlan } from './plan_record'
import { filledTerm, termCard } from './term_views'

interface PlanAnswers {
  plan: DataResult<WorkPlan>
  terms: PlanTerm[]
}

/** A plan with the terms that an endpoint answers; `all` shows those of others, which can only be read. */
const plan = (title: string, terms: string, all = false): DetailKind<WorkPlan, PlanAnswers> => ({
  title,
  param: 'perId',
  // Both requests take the same id, which arrives as perId. Their keys are the names under which
  // `record` and `pages` find the answers.
  reads: basicId => ({ plan: ['planBasic/findPlanStatsById', { basicId }], terms: [terms, { basicId }] }),
  // Without its terms a plan would look as if there were nothing to do.
  record: ({ plan, terms }) => (readPage(terms) ? recordOf<WorkPlan>(plan) : undefined),
  // With `all` set, a card leads on only if its term is filled: states 1 and 3 open, 0 and 2 do
  // not, since those lead to the form. In the reader's own plan these open as well.
  pages: ({ title, bumenName, formStarPlanDate, formEndPlanDate, subSum, sum, passed }, { answers }): DetailPage[] => [
    {
      blocks: [
        { heading: title },
        {
          facts: [
            ['flag', bumenName],
            ['calendar', timeRange(formStarPlanDate, formEndPlanDate)],
          ],
        },
        {
          counts: [
            ['已完成', subSum],
            ['共', sum],
            ['已越期', passed],
          ],
          unit: '项',
        },
        {
          title: all ? '全部工作' : '我的工作',
          cards: readPage<PlanTerm>(answers.terms)?.items.map(term =>
            termCard(term, { opens: !all || isFilled(term) }),
          ),
          none: '暂无工作内容',
        },
      ],
    },
  ],
})

const term: DetailKind<PlanTerm, { term: DataResult<PlanTerm> }> = {
  title: '工作详情',
  param: 'perId',
  reads: planTermId => ({ term: ['planTerm/findRuleById', { planTermId }] }),
  record: ({ term }) => recordOf<PlanTerm>(term),
  pages: (term): DetailPage[] => [{ blocks: filledTerm(term) }],
}

export default detailScreen({
  own: plan('计划详情', 'planTerm/findPlanByIdu'),
  branch: plan('支部计划详情', 'planTerm/findPlanById', true),
  term,
})
