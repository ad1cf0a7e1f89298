import { rooms } from '../../demo/notice/rooms'
import screens from '../../src/notice/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params: demo => ({
    'gaiban/manage/room/': { detailId: rooms(demo.tenant)[1]._id },
  }),
})
