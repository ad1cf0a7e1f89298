/*
 * Hands the workflow screens to the shared screen tests, with parameters taken from the demo's own
 * records. Instances, nodes and plan terms are searched by their properties, so the ids need not
 * be known beforehand.
 */
import { instances } from '../../demo/workflow/instances'
import { plans } from '../../demo/workflow/work_plans'
import screens from '../../src/workflow/screens'
import { testScreens } from '../every_screen'
import { account } from '../phone'

testScreens(screens, {
  params(demo) {
    const officer = account(demo, '13800000001')._id
    const all = instances(demo.tenant)
    // An instance in state 0 whose latest visit includes the officer, so the officer has a node of
    // their own to open it at.
    const own = all.find(
      ({ state, visits }) => state === 0 && visits.at(-1)!.parts.some(part => part.userId === officer),
    )!
    const [{ _id: workflowNodeId }] = own.visits.at(-1)!.parts.filter(({ userId }) => userId === officer)
    const { title, state, _id: workflowId } = own
    // Serves two screens at once: its second visit has three handlers to list, and its third names
    // the officer as the one who chooses.
    const shared = all.find(({ visits }) => visits[1]?.parts.length === 3 && visits[2]?.chooserId === officer)!

    const { _id, bumenId, bumenName } = account(demo, '13800000003')
    const plan = plans(demo.tenant).find(({ branch }) => branch._id === bumenId)!
    const terms = plan.items.flatMap(({ terms }) => terms).filter(({ userId }) => userId === _id)
    // Picks one of the person's terms by whether it is filled; the plan needs one of each kind, or
    // reading the id throws.
    const term = (done: boolean) => ({ perId: terms.find(({ filled }) => !!filled === done)!._id })
    return {
      'dy/theme/proposal/': { workflowId, workflowNodeId, title, flowTitle: title, pageId: '8001', state },
      'dy/theme/proposal/alone': { workflowNodeId: shared.visits[2].parts[0]._id },
      'dy/theme/proposal/more': { workflowId: shared._id, nodeId: shared.visits[1]._id, worknodetitle: '部门会签' },
      'gaiban/manage/workPlan/': { perId: plan._id, peoplesectionid: bumenId, sectionname: bumenName },
      'gaiban/manage/workPlan/finishedDetail': term(true),
      'gaiban/manage/workPlan/taskDetail': term(false),
      'gaiban/manage/publicSecurity/studyEducation': { type: 6 },
    }
  },
})
