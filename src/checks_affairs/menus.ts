/*
 * Builds the menus of this area from small helpers that fill in what the entries have in common.
 * Each key of the object at the end is a menu, which the screen table asks for by that name. Some
 * entries lead to another of these menus, others straight to a list, told by its parameters what
 * to show.
 */
import { type Menu, type MenuEntry, menuScreen } from '../core/kit/modules/menu_screen'
import { type AffairModule, affairModules } from './affairs/affair_record'
import type { KindParams } from './checks/check_record'
import type { MeetingListParams } from './life/life_record'

/**
 * Every menu here is a single group laid out as a list.
 */
const menu = (title: string, ...tiles: MenuEntry[]): Menu => ({ title, groups: [{ layout: 'list', tiles }] })

/**
 * Adds `.html` to the page. `more` is spread last, so it can replace any of the other fields.
 */
const entry = (label: string, icon: MenuEntry['icon'], page: string, more?: Partial<MenuEntry>): MenuEntry => ({
  label,
  icon,
  page: `${page}.html`,
  ...more,
})

/** Checks of organisations and of members; those of organisations may need a role. */
const bothKinds = (what: string, page: string, role?: string) => [
  entry(`党组织考核${what}`, 'organization', page, { role, params: { type: 1 } satisfies KindParams }),
  entry(`党员考核${what}`, 'people', page, { params: { type: 2 } satisfies KindParams }),
]

/**
 * All these entries open the same `meetList` screen; `type` selects one of the kinds described in
 * the meeting lists. An entry without a role passes undefined.
 */
const meetings = (label: string, icon: MenuEntry['icon'], type: MeetingListParams['type'], role?: string) =>
  entry(label, icon, 'meetList', { role, params: { type } satisfies MeetingListParams })

/**
 * Label and folder come from the affair's module. The id is the module's code unless another is
 * given: `appeal` has the id `joinApplyer.html` but still sends `appeal` as its `moduleCode`. Here
 * `.html` belongs to the id and not to the page.
 */
const affairs = (code: AffairModule, icon: MenuEntry['icon'], id: string = code): MenuEntry => ({
  label: affairModules[code].entry,
  icon,
  page: `${affairModules[code].folder}/index`,
  id: `${id}.html`,
  params: { moduleCode: code },
})

/**
 * The role of the checks goes to the organisation entry alone, as `bothKinds` gives none to the
 * members' entry.
 */
export default menuScreen({
  checks: menu(
    '党建检查',
    entry('考核填报', 'checklist', 'checkFillList'),
    entry('考核结果', 'report', 'checkScores'),
    entry('考核评分', 'ballot', 'checkExam'),
  ),
  filling: menu('考核填报', ...bothKinds('填报', 'filling', 'PartyCheckFill')),
  scoring: menu('考核评分', ...bothKinds('评分', 'checkingState')),
  results: menu('考核结果', ...bothKinds('结果查询', 'checkResult', 'PartyCheckFill')),
  life: menu(
    '组织生活会/民主评议',
    meetings('组织生活会', 'assembly', 0, 'MeetingOfOrganizationLifePubli'),
    meetings('组织生活会管理', 'settings', 1, 'MeetingOfOrganizationLifeManag'),
    entry('民主评议', 'discussion', 'appraiseMenu'),
    meetings('民主评议管理', 'checklist', 2, 'MeetingEvaluationManag'),
  ),
  appraisal: menu('民主评议', meetings('党员互评', 'discussion', 3), meetings('民主评议结果', 'report', 4)),
  affairs: menu(
    '红色直通车',
    affairs('leadbespeak', 'calendar'),
    affairs('partyExperice', 'mail'),
    affairs('appeal', 'message', 'joinApplyer'),
  ),
})
