/*
 * Hands the notice screens to a shared test run, together with a function that builds parameters
 * by screen path. The ids are read from the demo tenant's notices, activities and rooms, or asked
 * of the demo server under one account's phone.
 */
import { activities } from '../../demo/notice/activities'
import { notices } from '../../demo/notice/notices'
import { rooms } from '../../demo/notice/rooms'
import screens from '../../src/notice/screens'
import { testScreens } from '../every_screen'
import { account, askAs, moduleOf } from '../phone'

testScreens(screens, {
  async params(demo) {
    // Titles must match exactly: without a match, reading `_id` of undefined throws here.
    const called = (title: string) => notices(demo.tenant).find(notice => notice.title === title)!._id
    const { data: timed } = await askAs(demo, '13800000003', 'timingNotice/query')
    const ended = { noticeId: called('新员工见面会') }
    // Each is shown to whoever has launched it, with a record written about it.
    const recorded = (phone: string) => {
      const { _id } = account(demo, phone)
      return activities(demo.tenant).find(({ userId, activitRecoud }) => userId === _id && activitRecoud)!
    }
    // The order of the phones is kept, so `classic` is the record of 13800000001 and `revised`
    // that of 13800000003.
    const [classic, revised] = ['13800000001', '13800000003'].map(recorded)
    const { _id: pIds, name: pname } = moduleOf(demo, 'zhuanTiHuoDong')
    return {
      'gaiban/manage/': { noticeId: called('机房停电检修公告'), timId: timed[0]._id, title: '数据安全培训' },
      ...Object.fromEntries(['AnnouncDetail', 'mettingP'].map(name => [`gaiban/manage/${name}`, ended])),
      'dy/manage/inform/': { detailid: called('关于开展党员信息核对的通知') },
      'dy/theme/activity/': { activityid: classic._id, activityId: classic._id, pIds, pname, functionType: 6 },
      'gaiban/manage/activity': { activityId: revised._id, title: revised.title },
      'gaiban/manage/room/': { detailId: rooms(demo.tenant)[1]._id },
    }
  },
})
