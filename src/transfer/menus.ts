/*
 * Lays out three menus for transfers. What sets them apart from plain lists of links is `apply`,
 * which asks the server before it opens the application form.
 */
import type { Vek } from '../core/client/vek'
import { type MenuEntry, type MenuGroup, menuScreen } from '../core/kit/modules/menu_screen'
import { showAlert } from '../platform/windows/dialogs'

/** Who has a transfer under way cannot apply for another. `screen` opens otherwise. */
const apply = (screen: string, where: string) => (vek: Vek) => (): void => {
  // On `success` the form opens; any other answer names the list to look in, and no answer does
  // nothing.
  vek.ajax<{ success?: boolean }>('organParty/judgeOrgan', {}, answer => {
    if (answer?.success) vek.open(`${screen}.html`)
    else if (answer) showAlert(`还有未完成的流程，请在'${where}'中查看`, ' ')
  })
}

const entry = (label: string, icon: MenuEntry['icon'], page: string, role?: string): MenuEntry => ({
  label,
  icon,
  page: `${page}.html`,
  role,
})

const handlers = 'Transoforganrelations'
const intake = entry('系统外转入信息填报', 'join', 'OutofSystem', 'InPartyOrganization')

const list = (...tiles: MenuEntry[]): MenuGroup[] => [{ layout: 'list', tiles }]

/**
 * The second argument of `apply` has to match the label of a tile in the same menu, as the message
 * sends the user there: 查看审批结果 in `classic`, 我的组织关系转接 in the others.
 */
export default menuScreen({
  transfers: {
    title: '党组织关系转接',
    use: apply('applying', '我的组织关系转接'),
    groups: list(
      { label: '组织关系转接申请', icon: 'transfer' },
      entry('我的组织关系转接', 'flag', 'myorganizationZjother'),
      entry('组织关系转接办理', 'checklist', 'myorganizationZj', handlers),
      intake,
    ),
  },
  classic: {
    title: '党组织关系接转',
    use: apply('applying', '查看审批结果'),
    groups: list(
      { label: '组织关系接转个人申请', icon: 'transfer' },
      entry('组织关系接转审批', 'checklist', 'transferApproval', handlers),
      entry('查看审批结果', 'flag', 'transferResult'),
      entry('打印介绍信', 'file', 'printing'),
      intake,
    ),
  },
  simple: {
    title: '党组织关系转接',
    use: apply('transferApplication', '我的组织关系转接'),
    groups: list({ label: '组织关系转接申请', icon: 'transfer' }, entry('我的组织关系转接', 'flag', 'transferHander')),
  },
})
