/*
 * Builds two menus of two tiles each, for union dues and league fees, which differ in their words
 * but lead to the same pages.
 */
import { type Menu, type MenuEntry, menuScreen } from '../../core/kit/modules/menu_screen'

const tile = (label: string, icon: MenuEntry['icon'], page: string): MenuEntry => ({
  label,
  icon,
  page: `${page}.html`,
})

const fees = (title: string, own: string): Menu => ({
  title,
  groups: [{ columns: 2, tiles: [tile(own, 'fee', 'party_pay'), tile(title, 'organization', 'partyPayMange')] }],
})

export default menuScreen({ union: fees('会费管理', '会费缴纳'), league: fees('团费管理', '团费缴纳') })
