/*
 * Maps the paths of pages to the screens that show them. Each entry wraps a function that imports
 * a module, so this table itself loads none of them up front, and some entries add props. Where
 * paths share a module, the props can tell them apart, as with the two lists of papers. The
 * closing satisfies checks the table against Screens and still keeps the exact keys in its type.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Used under three paths: one shows the cockpit, and two show the same member dashboard.
 */
const dashboard = () => import('./dashboard')
const sharedCode = () => import('./integrity/shared_code')
/**
 * The type given with it decides which papers the list keeps, 1 for questionnaires and 2 for
 * votes, so title and type have to be changed together.
 */
const paperList = () => import('./papers/paper_list')

/**
 * The keys must keep their spelling, however odd, because pages open one another by these names: a
 * row of the paper list opens inTheAnswer.html or questionStatistics.html, and the keys with those
 * endings stand for them.
 */
export default {
  'dy/manage/staticData/indexData': screen(dashboard, { dashboard: 'cockpit' }),
  'dy/manage/staticData/selectBumen': screen(() => import('../organization/pickers/branch_tree'), {
    picker: 'statistics',
  }),
  'dy/manage/staticData/everyEcharts': screen(() => import('./meeting_counts')),
  'dy/manage/staticData/List': screen(() => import('./meetings_held')),
  'dy/manage/staticData/coutent': screen(() => import('./meeting_text')),
  'gaiban/manage/statistic/statistics': screen(dashboard, { dashboard: 'memberDashboard' }),
  'gaiban/manage/statistic/newstatistics': screen(dashboard, { dashboard: 'memberDashboard' }),
  'dy/index/raisingNationalFlag': screen(() => import('./flag/flag_raising')),
  'dy/manage/tripartiteSystem/qyxl': screen(() => import('./counselling')),

  'gaiban/manage/questionnaireSurvey/questionnaireSurveyList': screen(paperList, { title: '问卷调查', type: 1 }),
  'gaiban/manage/questionnaireSurvey/vote': screen(paperList, { title: '投票管理', type: 2 }),
  'gaiban/manage/questionnaireSurvey/inTheAnswer': screen(() => import('./papers/paper_answering')),
  'gaiban/manage/questionnaireSurvey/questionStatistics': screen(() => import('./papers/paper_statistics')),

  'gaiban/manage/researchList': screen(() => import('../courses/forms/form_list'), { title: '调研问卷', type: 1 }),
  'gaiban/formDetail': screen(() => import('./forms/timed_form')),

  'dy/manage/highlaw_R/birthday-list': screen(() => import('./integrity/birthday_list')),
  'dy/manage/highlaw_R/birthday-index': screen(() => import('./integrity/birthday')),
  'dy/manage/highlaw_R/cyGovernment': screen(() => import('./integrity/proposal_letters')),
  'dy/manage/highlaw_R/question': screen(sharedCode, { code: 'questionnaire' }),
  'dy/manage/highlaw_R/secrecyLetter': screen(sharedCode, { code: 'pledge' }),
  'dy/manage/highlaw_R/TongZhi': screen(() => import('./integrity/notices')),

  'gaiban/manage/maps/map': screen(() => import('./maps/map_list')),
  'gaiban/manage/maps/mapSt': screen(() => import('./maps/branch_map')),
  'gaiban/manage/maps_map': screen(() => import('./maps/address_picker')),
  'gaiban/manage/maps/newMap': screen(() => import('./maps/map_trial')),
  'gaiban/manage/maps/new2': screen(() => import('./maps/copy_trial')),

  'dy/manage/option/up': screen(() => import('./opinions/opinion_form')),
} satisfies Screens
