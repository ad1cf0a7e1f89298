/*
 * Runs the shared screen tests over the screens of the statistics part. Some of them need
 * parameters, and these are read from the demo's own data so that their ids exist on the server
 * the screen asks. Each key of the returned object is the path of the screen that gets the value.
 */
import { heldMeetings } from '../../demo/meets/held_meetings'
import { birthdays } from '../../demo/statistic/integrity'
import { maps } from '../../demo/statistic/maps'
import { papers } from '../../demo/statistic/papers'
import screens from '../../src/statistic/screens'
import { testScreens } from '../every_screen'
import { askAs } from '../phone'

testScreens(screens, {
  bare: ['dy/manage/highlaw_R/TongZhi'],
  // Asks before it is left, and again.
  bottom: ['gaiban/manage/questionnaireSurvey/inTheAnswer'],
  drafts: ['dy/manage/staticData/selectBumen'],
  async params(demo) {
    // The first held meeting serves three screens: its organisation and type narrow the lists, and
    // its id opens the detail.
    const [{ _id: conferId, forBumenId: bumenid, start, meetType: categoryId, meetTypeName: titleName }] = heldMeetings(
      demo.tenant,
    )
    // The start begins with the year, and its four digits are what the screens take as name.
    const name = start.slice(0, 4)
    const [{ _id: thisIds, paperTitle: names, answers }] = papers(demo.tenant)
    const { data: forms } = await askAs(demo, '13800000003', 'form/queryFormList', { 'type|integer': '1' })
    return {
      'dy/manage/staticData/everyEcharts': { bumenid, name, titleName: '办公室党支部' },
      'dy/manage/staticData/List': { bumenid, name, categoryId, titleName },
      'dy/manage/staticData/coutent': { conferId },
      'gaiban/manage/maps/mapSt': { mapId: maps(demo.tenant)[0]._id },
      'dy/manage/highlaw_R/birthday-index': { name: birthdays(demo.tenant)[0]._id },
      'gaiban/formDetail': { form: forms[0] },
      'gaiban/manage/questionnaireSurvey/inTheAnswer': { thisIds, names },
      'gaiban/manage/questionnaireSurvey/questionStatistics': { thisIds, names, count: answers.size },
    }
  },
})
