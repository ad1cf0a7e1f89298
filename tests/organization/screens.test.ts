/*
 * Hands the organization screens to the shared `testScreens`, with opening params keyed by path;
 * these are objects except for one query string.
 */
import screens from '../../src/organization/screens'
import { testScreens } from '../every_screen'

/**
 * Same shape of id and name that the people pickers take as `selectArr`.
 */
const people = [{ id: '30001', name: '陈建国' }]

testScreens(screens, {
  params: () => ({
    '': { peoplesectionid: '2002', myid: '30001', bumenId: '2003' },
    'dy/theme/summary/people': { peopleType: 1, selectArr: people },
    'dy/theme/search/generalBranch': { userScope: '2003' },
    'dy/theme/workflowdata/generalBranch': { userScope: '2003' },
    'dy/theme/proposal/joinpeople': { branchid: '3' },
    'dy/manage/organizationTranser/index': '?actCode=organizationTranser&frameworkType=0',
    'dy/manage/organization/memberleague': { frameworkType: 2, actCode: 'youthUnionLook' },
    'dy/manage/organization/userList': { pageid: '2003', pagename: '办公室党支部' },
  }),
  bare: ['dy/manage/organizationTranser/historyList'],
})
