/*
 * Hands the shared screen test the parameters that the meeting and summary screens need to open.
 * They are read from a prepared demo tenant, so the ids belong to records that exist there. Keys
 * ending in a slash name a folder, the others a single screen.
 */
import { meetingRecord } from '../../demo/meets/meetings'
import screens from '../../src/meets/screens'
import { testScreens } from '../every_screen'
import { account, askAs, meetingCalled, moduleOf, partOf } from '../phone'

const people = [{ id: '30001', name: '陈建国' }]

testScreens(screens, {
  async params(demo) {
    const classic = meetingCalled(demo, '党课：廉洁从家出发')
    const revised = meetingCalled(demo, '党课：读懂高质量发展')
    const leave = {
      leaveState: 'asked',
      leave: [{ title: '', userName: '', bumenName: '', content: '出差', formatCreateTime: '' }],
    } as const
    // Both first attendances get a leave request that is still unanswered. mymeetid and the
    // revised detailId below point at these same attendances.
    for (const meeting of [classic, revised]) Object.assign(meeting.attendances[0], leave)
    const { _id: allid, frameworkType } = moduleOf(demo, 'threeLessons')
    // The summary's id is taken from the server's answer to an officer's request, and the
    // template's id from the call after it.
    const { data } = await askAs(demo, '13800000001', 'summary/getConferenceMaterial', { conferenceId: classic._id })
    const templates = await askAs(demo, '13800000001', 'summary/getSummaryTemplateList')
    // The screens expect the same meeting id under different parameter names, so it is repeated
    // under each of them, as is the organiser's id under two.
    const ids = ({ _id, userId, title }: typeof classic) => ({
      detaillsId: _id,
      meetid: _id,
      upmeetid: _id,
      conferId: _id,
      detailsid: _id,
      userId,
      launchuser: userId,
      title,
    })
    const conference = meetingRecord(demo.tenant, revised, '/')
    return {
      'dy/': {
        ...ids(classic),
        allid,
        alname: '三会一课',
        frameworkType,
        modelType: 1,
        mymeetid: classic.attendances[0]._id,
      },
      'dy/theme/meets/addoldmeets/joinpeople': { selectArr: people },
      'dy/theme/meets/selectMeet': { selectArr: [{ _id: classic._id, name: classic.title }] },
      'dy/theme/summary/': { detailId: data.summary._id },
      'dy/theme/summary/second': { pageId: templates.data.data[0]._id },
      'gaiban/': { ...ids(revised), type: 1, conference, selectArr: people, detailId: revised.attendances[0]._id },
      'gaiban/funmodule/conferActivities/meeting/askforleave': { detailsid: partOf(demo, revised, '13800000003')._id },
      'gaiban/funmodule/conferActivities/bumenmeeting/meetlist': {
        peoplesectionid: account(demo, '13800000003').bumenId,
      },
    }
  },
  // Each has a list of materials that is still empty.
  bare: [
    'dy/theme/summary/detail',
    ...[
      'meetingdetails',
      'myjoinmeetingdetails',
      'meetinglaunch',
      'changemsgdetails',
      'recordlaunch',
      'recordupmeetingdata',
    ].map(name => `gaiban/funmodule/conferActivities/meeting/${name}`),
  ],
})
