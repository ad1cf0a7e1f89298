/*
 * The shared screen check is run over the transfer screens with parameters taken from the demo's
 * own flows. Two lookups find a flow waiting at a person's branch and an intake that reached it,
 * and their ids are combined into what a screen is opened with.
 */
import { flows, isRunning, lastOf } from '../../demo/transfer/engine'
import screens from '../../src/transfer/screens'
import { testScreens } from '../every_screen'
import { account } from '../phone'

testScreens(screens, {
  // Nobody who looks at them has a transfer under way.
  bare: [
    'dy/manage/league/partyPayMange',
    'dy/manage/league/partyPayBumen',
    'dy/manage/league/party_pay',
    'dy/manage/connectionTransfer/myorganizationZjother',
    'gaiban/manage/connectionTransfer/myorganizationZjother',
    'gaiban/manage/trans/transferHander',
  ],
  params(demo) {
    // The last node of a running flow is where it waits now. The first node is returned because
    // the flow id is read from it.
    const waits = (phone: string) => {
      const { bumenId } = account(demo, phone)
      return flows(demo.tenant).find(flow => isRunning(flow) && lastOf(flow).at === bumenId)!.nodes[0]
    }
    // The ids come from two searches that may hit different flows: flowUUid from the one waiting,
    // applicant and organ from one that began with orgType 3 and whose second node is at the
    // branch. If the demo data holds no such flow, this throws before a screen is tested.
    const opened = (phone: string) => {
      const { bumenId } = account(demo, phone)
      const { nodes } = flows(demo.tenant).find(({ nodes }) => nodes[0].orgType === 3 && nodes[1].at === bumenId)!
      return {
        flowUUid: waits(phone).flowUUid,
        shenState: '1',
        flag: 1,
        applyUserId: nodes[0].applyUserId,
        organId: nodes[0]._id,
      }
    }
    const { bumenId } = account(demo, '13800000001')
    return {
      'dy/': opened('13800000001'),
      'gaiban/': opened('13800000003'),
      'dy/manage/membership/': { bumenId, monthtime: '2026-01', yeartime: '2026' },
    }
  },
})
