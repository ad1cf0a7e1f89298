import { tasks } from '../../demo/workflow/tasks'
import screens from '../../src/workflow/screens'
import { testScreens } from '../every_screen'
import { askAs } from '../phone'

testScreens(screens, {
  async params(demo) {
    const task = tasks(demo.tenant).find(({ isAudited, age }) => isAudited && age > 20)!
    const [{ _id: missionExecuteId }] = task.executions
    const { data } = await askAs(demo, '13800000001', 'mission/getMissionDetailExecute', { missionExecuteId })
    const handedIn = { ids: data.list[1].missionExecuteSonId }
    return {
      'dy/theme/task/': { dId: task._id, ids: missionExecuteId },
      'dy/theme/task/examineSeeDetail': handedIn,
      'dy/theme/task/filldetail': handedIn,
      'dy/theme/task/examinedetail': { ...handedIn, missionScoreUp: 10, missionScoreDown: -5 },
    }
  },
})
