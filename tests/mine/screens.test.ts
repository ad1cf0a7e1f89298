/*
 * Runs the shared screen test over this set of screens and supplies the parameters that some of
 * them take, built from a single demo account.
 */
import screens from '../../src/mine/screens'
import { testScreens } from '../every_screen'
import { account } from '../phone'

testScreens(screens, {
  // A talk that goes on.
  drafts: ['dy/manage/IntelligentQA/'],
  params(demo) {
    // Renamed on the way out because an account carries _id and name, while the screens take
    // userId and userName.
    const { _id: userId, name: userName } = account(demo, '13800000003')
    const branch = { bumenId: '2003', bumenName: '办公室党支部' }
    return {
      'gaiban/rebmform': branch,
      'gaiban/mine/branchShaft': { bumenId: account(demo, '13800000003').bumenId },
      'dy/mine/userSelf': { userId },
      'gaiban/mine/userSelf': { userId },
      'dy/mine/scoreDetailBumen': branch,
      'gaiban/mine/scoreDetailBumen': branch,
      'dy/mine/scoreDetailUser': { userId, userName },
      'gaiban/mine/scoreDetailUser': { userId, userName },
      'dy/mine/historyrecords': { userId, userName: '学习积分' },
      'gaiban/mine/historyrecords': { userId, userName: '学习积分' },
    }
  },
})
