/*
 * Describes a menu of one group, whose two tiles share one page and id and differ in label, icon
 * and the `type` they carry.
 */
import { type MenuEntry, menuScreen } from '../../core/kit/modules/menu_screen'

const meetings = { page: 'meeting/myagenda.html', id: 'myagenda.html' } satisfies Partial<MenuEntry>

export default menuScreen({
  organizationLife: {
    title: '组织生活',
    groups: [
      {
        layout: 'list',
        tiles: [
          { label: '三会一课', icon: 'assembly', ...meetings, params: { type: 1 } },
          { label: '其他会议', icon: 'presentation', ...meetings, params: { type: 2 } },
        ],
      },
    ],
  },
})
