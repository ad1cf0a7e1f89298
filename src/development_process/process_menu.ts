/*
 * Describes a menu of four list tiles, three of which name the right they depend on, while the one
 * for a person's own process names none.
 */
import { menuScreen } from '../core/kit/modules/menu_screen'

export default menuScreen({
  process: {
    title: '党员发展',
    rights: 'partyMenberProgress/getRole',
    groups: [
      {
        layout: 'list',
        tiles: [
          { label: '我的入党历程', icon: 'flag', page: 'joinPartyProcess.html' },
          { label: '党员发展管理', icon: 'people', page: 'partyManageActcode', right: 'manage' },
          { label: '党员发展审批', icon: 'checklist', page: 'partyManageExamine', right: 'audit' },
          { label: '党员发展统计', icon: 'report', page: 'partyManageStatic', right: 'statistics' },
        ],
      },
    ],
  },
})
