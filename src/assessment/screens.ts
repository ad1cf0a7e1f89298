/*
 * Maps the paths of the assessment section to the modules that draw them, with options where one
 * module serves several paths in different ways. Each loader wraps a dynamic import in a function,
 * so reading this table loads none of these modules; a module is requested once its loader is
 * called. Paths under `dy/manage` and `gaiban/manage` share the rule modules, while `dy/theme`
 * holds two families, `partyAssess` and `partyCommit`, that share the evaluation modules.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * A loader gets a name here when two or more paths use it; one that serves a single path is
 * written inline in the table.
 */
const list = () => import('./lists/assessment_list')
const detail = () => import('./lists/assessment_page')
const own = () => import('./lists/own_lists')
/**
 * The `sheet` option takes the key names of `sheets`, whose two entries build the same `Sheet`
 * shape, so one page can serve filling and scoring alike.
 */
const rules = () => import('./rules/rule_page')
/**
 * Filling is where the two manage prefixes part: `gaiban` passes 'explainedFill' and `dy` passes
 * 'fill', while both score with the same form.
 */
const rule = () => import('./rules/rule_forms')

const evaluation = () => import('./evaluations/evaluation_page')
/**
 * The `kind` joins whose answers are meant with the family: `partyCommit/scoredetail` gets
 * 'othersAppraisal', `partyAssess/filldetail` gets 'ownAssessment'.
 */
const quotas = () => import('./evaluations/quota_page')
const quotaResults = () => import('./evaluations/quota_results')
const quotaForm = () => import('./evaluations/quota_forms')
/**
 * Only `fills` tells filling from scoring here; both families pass the same options, so these do
 * not say which family is open.
 */
const quotaAnswer = () => import('./evaluations/quota_answer')
const people = () => import('./evaluations/people_results')
const appealLists = () => import('./appeals/appeal_lists')
const appealForm = () => import('./appeals/appeal_forms')

/**
 * An empty object marks a path that goes without the option another path gives the same module,
 * such as `menu`, `fills` or `verifies`. `satisfies` checks the table against `Screens` and still
 * leaves its exact keys in the exported type.
 */
export default {
  'dy/manage/partyAssess/list': screen(list, {}),
  'dy/manage/partyAssess/detail': screen(detail),
  'dy/manage/partyAssess/filldetail': screen(rules, { sheet: 'filling' }),
  'dy/manage/partyAssess/fill': screen(rule, { form: 'fill' }),
  'dy/manage/partyAssess/scoredetail': screen(rules, { sheet: 'scoring' }),
  'dy/manage/partyAssess/score': screen(rule, { form: 'score' }),
  'gaiban/manage/partyAssess/list': screen(list, { menu: '党员考核' }),
  'gaiban/manage/partyAssess/detail': screen(detail),
  'gaiban/manage/partyAssess/filldetail': screen(rules, { sheet: 'filling' }),
  'gaiban/manage/partyAssess/fill': screen(rule, { form: 'explainedFill' }),
  'gaiban/manage/partyAssess/scoredetail': screen(rules, { sheet: 'scoring' }),
  'gaiban/manage/partyAssess/score': screen(rule, { form: 'score' }),
  'gaiban/manage/partyAssess/menu': screen(() => import('./menus'), { menu: 'own' }),
  'gaiban/manage/partyAssess/fillList': screen(own, { list: 'filling' }),
  'gaiban/manage/partyAssess/hulist': screen(own, { list: 'mutual' }),
  'gaiban/manage/partyAssess/scorelist': screen(own, { list: 'scoring' }),
  'gaiban/manage/partyAssess/gradelist': screen(own, { list: 'results' }),
  'gaiban/manage/partyAssess/gradedetail': screen(() => import('./rules/result_page')),
  // Members assess themselves and one another
  'dy/theme/partyAssess/detail': screen(evaluation, { flavour: 'assessment' }),
  'dy/theme/partyAssess/filldetail': screen(quotas, { kind: 'ownAssessment' }),
  'dy/theme/partyAssess/scoredetail': screen(quotas, { kind: 'othersAssessment' }),
  'dy/theme/partyAssess/partydetail': screen(quotaResults),
  'dy/theme/partyAssess/fill': screen(quotaAnswer, { fills: true }),
  'dy/theme/partyAssess/score': screen(quotaAnswer, {}),
  'dy/theme/partyAssess/partysScore': screen(quotaForm, { form: 'verdict' }),
  'dy/theme/partyAssess/publish': screen(appealLists, { list: 'publications' }),
  'dy/theme/partyAssess/publishList': screen(() => import('./appeals/publication_page')),
  'dy/theme/partyAssess/appeal': screen(() => import('./appeals/appeal_menu')),
  'dy/theme/partyAssess/appealContent': screen(appealLists, { list: 'appeals' }),
  'dy/theme/partyAssess/appealForm': screen(appealForm, { form: 'appeal' }),
  'dy/theme/partyAssess/appealSee': screen(appealForm, { form: 'decide' }),
  'dy/theme/partyCommit/list': screen(() => import('./evaluations/appraisal_list')),
  'dy/theme/partyCommit/detail': screen(evaluation, { flavour: 'appraisal' }),
  'dy/theme/partyCommit/filldetail': screen(quotas, { kind: 'ownAppraisal' }),
  'dy/theme/partyCommit/scoredetail': screen(quotas, { kind: 'othersAppraisal' }),
  'dy/theme/partyCommit/partydetail': screen(quotaResults),
  'dy/theme/partyCommit/fill': screen(quotaAnswer, { fills: true }),
  'dy/theme/partyCommit/score': screen(quotaAnswer, {}),
  'dy/theme/partyCommit/partysScore': screen(quotaForm, { form: 'appraisalVerdict' }),
  'dy/theme/partyCommit/partyPeopleList': screen(people, { verifies: true }),
  'dy/theme/partyCommit/resultPeoplelist': screen(people, {}),
  'dy/theme/partyCommit/selectBumen': screen(() => import('../organization/pickers/branch_tree'), {
    picker: 'evaluation',
  }),
} satisfies Screens
