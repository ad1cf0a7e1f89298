/*
 * Gives testScreens the fields for the screens of checks, meetings and affairs. The ids are asked
 * of the demo server as the officer, some of them one after another, because the parts of a check
 * and the branches of a meeting need the id of the record before. The result is keyed by folders
 * or by single screens.
 */
import screens from '../../src/checks_affairs/screens'
import { testScreens } from '../every_screen'
import { account, askAs } from '../phone'

testScreens(screens, {
  async params(demo) {
    const officer = '13800000003'
    const { bumenId, bumenName } = account(demo, officer)
    const ask = async (endpoint: string, fields: Record<string, string> = {}) => {
      const answer = await askAs(demo, officer, endpoint, fields)
      // Some answers keep their rows one level deeper, so the inner data is preferred where there
      // is one.
      return answer.data.data ?? answer.data
    }
    const checks = 'gaiban/manage/partyorganizationCheck/'
    const [own] = await ask('checkRecord/queryFill', { 'fill|integer': '0' })
    // This answer is itself a list. ask would read data from it, get undefined and throw on the
    // next step.
    const rules = await askAs(demo, officer, 'checkReule/checkRules', { checkId: own.partyCheck._id })
    const part = rules.find(({ type }: { type: number }) => type === 2)
    // A term belongs to a part through parentId, so ruleId and parentId fit together.
    const term = rules.find(({ parentId }: { parentId: string }) => parentId === part._id)
    const [meeting] = await ask('meetingOfOrganizationLife/getMeetingList', { type: '3' })
    const [democratic] = await ask('meetingOfDemocraticLife/getMeetingList')
    const { list } = await ask('meetingOfDemocraticLife/getMeetingBumen', { meetingId: democratic._id })
    const [slot] = await ask('app/affair/option/query')
    // Returns an object with one entry, ready to be spread into the result.
    const affair = (folder: string, moduleCode: string, affairId: string) => ({
      [`gaiban/funmodule/affair/${folder}/`]: { moduleCode, affairId },
    })
    return {
      [checks]: { type: 1, recordId: own._id, parentId: part._id, ruleId: term._id, checkId: own.partyCheck._id },
      'gaiban/funmodule/organization/': {
        type: 0,
        meetid: meeting._id,
        meetname: meeting.title,
        userid: '1',
        username: '张伟',
        userbumen: bumenName,
        peoplesectionid: bumenId,
        peoplesection: bumenName,
      },
      'gaiban/funmodule/democraticMeeting/list': { dataObj: democratic },
      'gaiban/funmodule/democraticMeeting/detail': { dataObj: list[0] },
      ...affair('bespeak', 'leadbespeak', '1'),
      ...affair('simpleone', 'partyExperice', '2'),
      ...affair('simpletwo', 'appeal', '3'),
      'gaiban/funmodule/affair/bespeak/appointmentDetaile': { optionId: slot._id },
      'gaiban/funmodule/affair/table/': { affairId: '1' },
    }
  },
})
