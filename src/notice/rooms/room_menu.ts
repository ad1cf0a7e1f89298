/*
 * Declares the meeting room menu as data for menuScreen: one list of three tiles, two of which
 * carry the manager role.
 */
import { menuScreen } from '../../core/kit/modules/menu_screen'

const manager = 'meetingManager'

export default menuScreen({
  rooms: {
    title: '会议室预约',
    groups: [
      {
        layout: 'list',
        tiles: [
          { label: '申请会议室', icon: 'calendar', page: 'RoomList.html' },
          { label: '预约审批', icon: 'checklist', page: 'mangelist.html', role: manager },
          { label: '添加会议室', icon: 'plus', page: 'addRoom.html', role: manager },
        ],
      },
    ],
  },
})
