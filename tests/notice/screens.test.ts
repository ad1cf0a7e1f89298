import { notices } from '../../demo/notice/notices'
import screens from '../../src/notice/screens'
import { testScreens } from '../every_screen'
import { askAs } from '../phone'

testScreens(screens, {
  async params(demo) {
    const called = (title: string) => notices(demo.tenant).find(notice => notice.title === title)!._id
    const { data: timed } = await askAs(demo, '13800000003', 'timingNotice/query')
    const ended = { noticeId: called('新员工见面会') }
    return {
      'gaiban/manage/': { noticeId: called('机房停电检修公告'), timId: timed[0]._id, title: '数据安全培训' },
      ...Object.fromEntries(['AnnouncDetail', 'mettingP'].map(name => [`gaiban/manage/${name}`, ended])),
      'dy/manage/inform/': { detailid: called('关于开展党员信息核对的通知') },
    }
  },
})
