import { type Screens, screen } from '../core/kit/screens'

const list = () => import('./lists/assessment_list')
const detail = () => import('./lists/assessment_page')
const own = () => import('./lists/own_lists')
const rules = () => import('./rules/rule_page')
const rule = () => import('./rules/rule_forms')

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
} satisfies Screens
