import screens from '../../src/organization/screens'
import { testScreens } from '../every_screen'

const people = [{ id: '30001', name: '陈建国' }]

testScreens(screens, {
  params: () => ({
    '': { peoplesectionid: '2002', myid: '30001', bumenId: '2003' },
    'dy/theme/summary/people': { peopleType: 1, selectArr: people },
    'dy/theme/search/generalBranch': { userScope: '2003' },
    'dy/manage/organizationTranser/index': '?actCode=organizationTranser&frameworkType=0',
    'dy/manage/organization/memberleague': { frameworkType: 2, actCode: 'youthUnionLook' },
    'dy/manage/organization/userList': { pageid: '2003', pagename: '办公室党支部' },
  }),
  bare: ['dy/manage/organizationTranser/historyList'],
  stillOdd: [
    'dy/manage/connectionTransfer/bumenList',
    'dy/manage/connectionTransfer/bumenListByCode',
    'dy/manage/inform/joinpeople',
    'dy/manage/organizationTranser/joinpeople',
    'dy/manage/partyMember/generalBranch',
    'dy/theme/activity/joinpeople',
    'dy/theme/meets/joinpeople',
    'gaiban/funmodule/conferActivities/meeting/joinpeople',
    'gaiban/manage/bumByCodeList',
    'gaiban/manage/bumCodeList',
    'gaiban/manage/bumen-list-select',
    'gaiban/manage/bumenList',
    'gaiban/manage/connectionTransfer/bumenList',
    'gaiban/manage/connectionTransfer/bumenListByCode',
    'gaiban/manage/notice/abumByCodeList',
    'gaiban/manage/notice/abumCodeList',
    'gaiban/manage/notice/bumByCodeList',
    'gaiban/manage/notice/bumCodeList',
    'gaiban/manage/notice/bumenList',
    'gaiban/manage/notice/person-List-select',
    'gaiban/manage/person-List-select',
    'gaiban/manage/room/joinpeople',
    'gaiban/manage/trans/bumenList',
    'gaiban/rebmList',
  ],
})
