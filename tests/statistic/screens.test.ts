import { heldMeetings } from '../../demo/meets/held_meetings'
import screens from '../../src/statistic/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params(demo) {
    const [{ _id: conferId, forBumenId: bumenid, start, meetType: categoryId, meetTypeName: titleName }] = heldMeetings(
      demo.tenant,
    )
    const name = start.slice(0, 4)
    return {
      'dy/manage/staticData/everyEcharts': { bumenid, name, titleName: '办公室党支部' },
      'dy/manage/staticData/List': { bumenid, name, categoryId, titleName },
      'dy/manage/staticData/coutent': { conferId },
    }
  },
})
