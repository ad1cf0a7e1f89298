import { assessments } from '../../demo/assessment/assessments'
import screens from '../../src/assessment/screens'
import { testScreens } from '../every_screen'
import { account } from '../phone'

testScreens(screens, {
  // Each looks at what is already over.
  bare: ['gaiban/manage/partyAssess/hulist', 'gaiban/manage/partyAssess/scorelist'],
  params(demo) {
    const running = assessments(demo.tenant)[0]
    const opened = (phone: string) => {
      const { _id: ckid, name: ckname } = account(demo, phone)
      return {
        ...{ pageid: running._id, relubigid: running._id, title: running.title, ckid, ckname, type: 1, fill: 0 },
        ...{ tianBao: 1, pingYi: 1, jieGuo: 1, guanLi: 1, editor: '编辑', assessType: 1 },
        goid: `${running._id}-${ckid}-${running.rules[0]._id}`,
      }
    }
    return { 'dy/': opened('13800000001'), 'gaiban/': opened('13800000003') }
  },
})
