/*
 * Describes the menus of member development as data and hands them to `menuScreen`. Entries are
 * grouped by whom they serve and combined differently for each variant, while the stage and
 * approval lists are derived from `stages` and `approvals`, so a change there reaches the menus
 * too. An entry can depend on a role, on `suits`, or on a further request given as `orElse`.
 */
import { same } from '../../core/client/records'
import type { Roles } from '../../core/client/roles'
import { type MenuEntry, type MenuGroup, menuScreen } from '../../core/kit/modules/menu_screen'
import { approvals } from '../approvals'
import { type DevelopmentParams, type StageCode, stages } from '../development_record'

/** Neither on the way to membership nor at its end. */
const isBeginner = ({ type }: Roles) => same(type, 0) || same(type, 6)

const own: MenuEntry[] = [
  { label: '申请入党', icon: 'join', page: 'applyJoinParty.html', suits: isBeginner },
  {
    label: '我的入党历程',
    icon: 'flag',
    page: 'myjoinExperise.html',
    // The exact opposite of the entry above, so one of the two suits any given user.
    suits: user => !isBeginner(user),
  },
]

/** Some lead the people of their branch without a role that says so. */
export const orElse = {
  endpoint: 'recruit/memberAudit',
  // Missing, null, empty text and the number 0 already fail the first test. The second is for
  // values that are truthy and may still mean zero, such as '0'.
  grants: ({ adsum }: { adsum?: unknown }) => !!adsum && !same(adsum, 0),
} satisfies MenuEntry['orElse']

const offices: MenuEntry[] = [
  {
    label: '发展党员统计',
    icon: 'report',
    page: 'developCount.html',
    role: 'DPartyMemberStatistics',
  },
  {
    label: '发展党员管理',
    icon: 'people',
    page: 'developPartymanage.html',
    role: 'DPartyMemberAdmin',
    orElse,
  },
  {
    label: '发展党员审批',
    icon: 'checklist',
    page: 'developMemberList.html',
    role: 'DPartyMemberAudit',
  },
]

const fastTrack: MenuEntry = {
  label: '火线入党管理',
  icon: 'flash',
  page: 'promotion/developPartymanage.html',
  role: 'DPartyMemberAdmin',
}

/**
 * Takes the place of the separate `offices` in the short menu. Its roles are the three that the
 * tabs in administration.tsx ask for one by one, so a role added there belongs here too.
 */
const administration: MenuEntry = {
  label: '党员发展管理',
  icon: 'people',
  page: 'partyManage.html',
  orElse,
  role: ['DPartyMemberAdmin', 'DPartyMemberAudit', 'DPartyMemberStatistics'],
}

/**
 * The type demands an icon for each stage code. `approvalLists` borrows from the same table.
 */
const icons: Record<StageCode, MenuEntry['icon']> = { 5: 'mail', 1: 'star', 2: 'person', 3: 'flag', 4: 'award' }

/**
 * The count uses the endpoint of the archive list but asks for page 0 with a size of 1, so hardly
 * any records have to travel for it.
 */
const stageLists: MenuEntry[] = stages.map(
  ({ code, name }): MenuEntry => ({
    label: name,
    icon: icons[code],
    page: 'joinApplyer.html',
    params: { type: code } satisfies DevelopmentParams,
    counts: { endpoint: 'recruit/queryAdmin', fields: { page: 0, 'type|integer': code, size: 1 } },
  }),
)

/**
 * The icon is that of a stage: kind 1 takes code 2, 'person', kind 2 takes code 3, 'flag', and any
 * other kind takes code 4, 'award'. Only waiting states are counted, not decided ones.
 */
const approvalLists: MenuEntry[] = approvals.map(
  ({ kind, name, field, waiting }): MenuEntry => ({
    label: name,
    icon: icons[kind === 1 ? 2 : kind === 2 ? 3 : 4],
    page: 'developSpTotal.html',
    params: { type: kind } satisfies DevelopmentParams,
    counts: { endpoint: 'recruit/queryAudit', fields: { [`in:${field}|array-integer`]: waiting } },
  }),
)

/**
 * The first list spans two stages, activists and development candidates, and therefore passes its
 * type as the text '1,2' instead of a single code.
 */
const fastTrackLists: MenuEntry[] = [
  { label: '可火线入党人员管理', icon: 'people', page: 'joinApplyer.html', params: { type: '1,2' } },
  { label: '已火线入党人员管理', icon: 'flag', page: 'joinApplyer.html', params: { type: 3 } },
]

const list = (tiles: MenuEntry[]): MenuGroup[] => [{ layout: 'list', tiles }]

/**
 * The keys name the variants of the menu. The first three differ in how they offer the offices;
 * the others are the lists one level down.
 */
export default menuScreen({
  classic: { title: '发展党员', groups: list([...own, ...offices]) },
  revised: { title: '发展党员', groups: list([...own, ...offices, fastTrack]) },
  short: { title: '党员发展', groups: list([...own, administration]) },
  stages: {
    title: '发展党员管理',
    action: { label: '添加', page: 'add.html' },
    groups: list(stageLists),
  },
  approvals: { title: '发展党员审批', groups: list(approvalLists) },
  fastTrack: { title: '火线入党管理', groups: list(fastTrackLists) },
})
