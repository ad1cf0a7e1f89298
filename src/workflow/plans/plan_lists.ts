/*
 * Describes four searchable lists to listScreen: the user's plans, the plans of a chosen branch,
 * and the user's terms still to do or already done. The plan lists share planCard and add the
 * screen to open; the term lists come from one function that differs by title, states and the
 * words for an empty list.
 */
import { timeRange } from '../../core/client/texts'
import { to } from '../../core/kit/details/detail_kind'
import type { Card } from '../../core/kit/display/record_card'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import type { PickerParams } from '../../organization/organization_record'
import type { PlanParams, PlanTerm, WorkPlan } from './plan_record'
import { termCard } from './term_views'

/** Servers send numbers as digits too, which would be joined and not added. */
const sum = (...counts: unknown[]) => counts.reduce<number>((all, count) => all + (Number(count) || 0), 0)

/**
 * Terms that came in late are counted apart here, so both counts are added: subSum "3" and passSum
 * 2 give 5. A missing passSum counts as 0.
 */
const planCard = (plan: WorkPlan): Card => ({
  title: plan.title,
  rows: [
    ['所属支部', plan.bumenName],
    ['计划时间', timeRange(plan.formStarPlanDate, plan.formEndPlanDate)],
    ['完成情况', `已完成${sum(plan.subSum, plan.passSum)}项，共${sum(plan.sum)}项`],
    ['已越期', `${sum(plan.passed)}项`],
  ],
})

const ownPlans = (): RecordList<WorkPlan> => ({
  title: '全部计划',
  endpoint: 'planBasic/queryAllByUser',
  search: '搜索计划名称',
  fields: search => ({ 'regex:title': search.trim() }),
  card: (plan): Card => ({
    ...planCard(plan),
    open: to('allWorkDetail.html', { perId: plan._id } satisfies PlanParams),
  }),
  empty: '暂无工作计划',
})

/** Those of the branch that was chosen. */
function branchPlans(sectionname: string | undefined, bumenId: string | undefined): RecordList<WorkPlan> {
  return {
    title: sectionname,
    endpoint: 'planBasic/queryByBumen',
    search: '搜索计划名称',
    // The text goes out as it was typed and under a plain name, unlike the trimmed 'regex:' fields
    // of the other lists.
    fields: title => ({ bumenId, title }),
    clears: true,
    card: (plan): Card => ({
      ...planCard(plan),
      open: to('bumenWorkDetail.html', { perId: plan._id } satisfies PlanParams),
    }),
    empty: '该支部暂无工作计划',
  }
}

/**
 * The states are codes of termStates joined by commas: '0,2' are the terms that open the form,
 * '1,3' those already filled in. As these terms stand outside their plan, withPlan adds its title
 * and branch.
 */
const terms = (title: string, states: string, empty: string) => (): RecordList<PlanTerm> => ({
  title,
  endpoint: 'planTerm/queryAllByUser',
  search: '搜索工作内容',
  fields: search => ({ 'in:vail|array-integer': states, 'regex:planRule.content': search.trim() }),
  card: term => termCard(term, { withPlan: true }),
  empty,
})

export default listScreen({
  own: ownPlans,
  // The branch is known only from the window's parameters, so this list is built with `vek`;
  // peoplesectionid becomes the bumenId of the request.
  branch(vek) {
    const { sectionname, peoplesectionid } = vek.params<PickerParams>()
    return branchPlans(sectionname, peoplesectionid)
  },
  pending: terms('待完成工作', '0,2', '没有待完成的工作'),
  completed: terms('已完成工作', '1,3', '还没有已完成的工作'),
})
