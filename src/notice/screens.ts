import { type Screens, screen } from '../core/kit/screens'

const roomForm = () => import('./rooms/room_forms')

export default {
  // Meeting rooms
  'gaiban/manage/room/applyRoom': screen(() => import('./rooms/room_menu'), { menu: 'rooms' }),
  'gaiban/manage/room/RoomList': screen(() => import('./rooms/room_list')),
  'gaiban/manage/room/applyOne': screen(() => import('./rooms/free_rooms')),
  'gaiban/manage/room/roomdetail': screen(() => import('./rooms/room_detail'), { detail: 'room' }),
  'gaiban/manage/room/upRoom': screen(roomForm, { form: 'booking' }),
  'gaiban/manage/room/addRoom': screen(roomForm, { form: 'room' }),
  'gaiban/manage/room/mangelist': screen(() => import('./rooms/booking_approval')),
} satisfies Screens
