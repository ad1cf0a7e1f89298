import { plans } from '../../demo/workflow/work_plans'
import screens from '../../src/workflow/screens'
import { testScreens } from '../every_screen'
import { account } from '../phone'

testScreens(screens, {
  params(demo) {
    const { _id, bumenId, bumenName } = account(demo, '13800000003')
    const plan = plans(demo.tenant).find(({ branch }) => branch._id === bumenId)!
    const own = plan.items.flatMap(({ terms }) => terms).filter(({ userId }) => userId === _id)
    const term = (done: boolean) => ({ perId: own.find(({ filled }) => !!filled === done)!._id })
    return {
      'gaiban/manage/workPlan/': { perId: plan._id, peoplesectionid: bumenId, sectionname: bumenName },
      'gaiban/manage/workPlan/finishedDetail': term(true),
      'gaiban/manage/workPlan/taskDetail': term(false),
      'gaiban/manage/publicSecurity/studyEducation': { type: 6 },
    }
  },
})
