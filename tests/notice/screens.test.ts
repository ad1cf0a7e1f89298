import { activities } from '../../demo/notice/activities'
import screens from '../../src/notice/screens'
import { testScreens } from '../every_screen'
import { account, moduleOf } from '../phone'

testScreens(screens, {
  params(demo) {
    // Each is shown to whoever has launched it, with a record written about it.
    const recorded = (phone: string) => {
      const { _id } = account(demo, phone)
      return activities(demo.tenant).find(({ userId, activitRecoud }) => userId === _id && activitRecoud)!
    }
    const [classic, revised] = ['13800000001', '13800000003'].map(recorded)
    const { _id: pIds, name: pname } = moduleOf(demo, 'zhuanTiHuoDong')
    return {
      'dy/theme/activity/': { activityid: classic._id, activityId: classic._id, pIds, pname, functionType: 6 },
      'gaiban/manage/activity': { activityId: revised._id, title: revised.title },
    }
  },
})
