import { heldMeetings } from '../../demo/meets/held_meetings'
import { papers } from '../../demo/statistic/papers'
import screens from '../../src/statistic/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  // Asks before it is left, and again.
  bottom: ['gaiban/manage/questionnaireSurvey/inTheAnswer'],
  async params(demo) {
    const [{ _id: conferId, forBumenId: bumenid, start, meetType: categoryId, meetTypeName: titleName }] = heldMeetings(
      demo.tenant,
    )
    const name = start.slice(0, 4)
    const [{ _id: thisIds, paperTitle: names, answers }] = papers(demo.tenant)
    return {
      'dy/manage/staticData/everyEcharts': { bumenid, name, titleName: '办公室党支部' },
      'dy/manage/staticData/List': { bumenid, name, categoryId, titleName },
      'dy/manage/staticData/coutent': { conferId },
      'gaiban/manage/questionnaireSurvey/inTheAnswer': { thisIds, names },
      'gaiban/manage/questionnaireSurvey/questionStatistics': { thisIds, names, count: answers.size },
    }
  },
})
