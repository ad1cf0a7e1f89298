/*
 * Maps each route path to a loader for the module that draws it. Where one module serves several
 * routes, the second argument of `screen` carries a key such as `list` or `form` that tells them
 * apart. The imports sit inside arrow functions, so listing a route here does not load its module.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * These five loaders have names because several routes share each of them. A dynamic import
 * evaluates its module once, so routes with the same loader share one module instance.
 */
const menu = () => import('./menus')
const planList = () => import('./plans/plan_lists')
const planDetail = () => import('./plans/plan_details')
const journalList = () => import('./journal/journal_lists')
const journalForm = () => import('./journal/journal_forms')

/**
 * `satisfies` checks the table against `Screens` yet keeps the literal keys in its type.
 * 'finishWait' and 'overFinish', for example, both load the plan lists and differ only in
 * 'pending' and 'completed'. In the journal, a list and its form are two routes: 'appointTalk'
 * with the list 'talks', and 'appointTalkInput' with the form 'talk'.
 */
export default {
  'dy/theme/proposal/list': screen(() => import('./instance_list')),
  'dy/theme/proposal/webview': screen(() => import('./process_sheet')),
  'dy/theme/proposal/detail': screen(() => import('./node/node_screen')),
  'dy/theme/proposal/launch': screen(() => import('./node/start_form')),
  'dy/theme/proposal/alone': screen(() => import('./pickers/executor_picker')),
  'dy/theme/proposal/branch': screen(() => import('./pickers/people_summary')),
  'dy/theme/proposal/more': screen(() => import('./node/parallel_log')),
  'dy/theme/proposal/log': screen(() => import('./node/workflow_log')),
  // Work plans
  'gaiban/manage/workPlan/workPlanList': screen(menu, { menu: 'plans' }),
  'gaiban/manage/workPlan/allWork': screen(planList, { list: 'own' }),
  'gaiban/manage/workPlan/finishWait': screen(planList, { list: 'pending' }),
  'gaiban/manage/workPlan/overFinish': screen(planList, { list: 'completed' }),
  'gaiban/manage/workPlan/worklist': screen(planList, { list: 'branch' }),
  'gaiban/manage/workPlan/allWorkDetail': screen(planDetail, { detail: 'own' }),
  'gaiban/manage/workPlan/bumenWorkDetail': screen(planDetail, { detail: 'branch' }),
  'gaiban/manage/workPlan/finishedDetail': screen(planDetail, { detail: 'term' }),
  'gaiban/manage/workPlan/taskDetail': screen(() => import('./plans/term_form'), { form: 'term' }),

  // The journal of party work in a police unit
  'gaiban/manage/publicSecurity/workJi': screen(menu, { menu: 'journal' }),
  'gaiban/manage/publicSecurity/teamAnalysis': screen(journalList, { list: 'officerChecks' }),
  'gaiban/manage/publicSecurity/teamAnalysisInput': screen(journalForm, { form: 'officerCheck' }),
  'gaiban/manage/publicSecurity/buildConstruction': screen(journalList, { list: 'monthlyReports' }),
  'gaiban/manage/publicSecurity/buildConstructionInput': screen(journalForm, { form: 'monthlyReport' }),
  'gaiban/manage/publicSecurity/superviseCheck': screen(journalList, { list: 'supervisions' }),
  'gaiban/manage/publicSecurity/superviseCheckInput': screen(journalForm, { form: 'supervision' }),
  'gaiban/manage/publicSecurity/appointTalk': screen(journalList, { list: 'talks' }),
  'gaiban/manage/publicSecurity/appointTalkInput': screen(journalForm, { form: 'talk' }),
  'gaiban/manage/publicSecurity/studyEducation': screen(journalList, { list: 'works' }),
  'gaiban/manage/publicSecurity/studyEducationInput': screen(journalForm, { form: 'work' }),
} satisfies Screens
