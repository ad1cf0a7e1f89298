import { type Screens, screen } from '../core/kit/screens'
import * as chains from './pickers/branch_chains'
import * as trees from './pickers/branch_pickers'
import * as pickers from './pickers/people_pickers'

const memberCard = () => import('./member_card')

const peoplePicker = () => import('./pickers/people_picker')
const branchChain = () => import('./pickers/branch_chain')
const branchTree = () => import('./pickers/branch_tree')
const personList = () => import('./pickers/person_list')

export default {
  'dy/organization/trial': screen(() => import('./pickers/trial')),
  'dy/manage/inform/joinpeople': screen(peoplePicker, { picker: pickers.notice }),
  'dy/manage/organizationTranser/joinpeople': screen(peoplePicker, { picker: pickers.transfer }),
  'dy/theme/activity/joinpeople': screen(peoplePicker, { picker: pickers.activity }),
  'dy/theme/meets/joinpeople': screen(peoplePicker, { picker: pickers.classicMeeting }),
  'gaiban/funmodule/conferActivities/meeting/joinpeople': screen(peoplePicker, { picker: pickers.revisedMeeting }),
  'gaiban/manage/room/joinpeople': screen(peoplePicker, { picker: pickers.room }),
  'dy/theme/summary/people': screen(() => import('./pickers/single_person_picker')),
  'dy/theme/meets/generalBranch': screen(branchTree, { picker: trees.meeting }),
  'dy/manage/inform/generalBranch': screen(branchTree, { picker: trees.meeting }),
  'dy/theme/activity/generalBranch': screen(branchTree, { picker: trees.activity }),
  'dy/manage/organizationTranser/generalBranch': screen(branchTree, { picker: trees.transfer }),
  'gaiban/funmodule/conferActivities/meeting/generalBranch': screen(branchTree, { picker: trees.revisedMeeting }),
  'gaiban/funmodule/conferActivities/bumenmeeting/generalBranch': screen(branchTree, { picker: trees.branchMeetings }),
  'dy/theme/search/generalBranch': screen(branchTree, { picker: trees.queryCondition }),
  'dy/manage/partyMember/generalBranch': screen(() => import('./pickers/branch_outline')),
  'dy/manage/connectionTransfer/bumenList': screen(branchChain, { chain: chains.transferTarget }),
  'dy/manage/connectionTransfer/bumenListByCode': screen(branchChain, { chain: chains.transferTargetByRole }),
  'gaiban/manage/connectionTransfer/bumenList': screen(branchChain, { chain: chains.transferTarget }),
  'gaiban/manage/connectionTransfer/bumenListByCode': screen(branchChain, { chain: chains.transferTargetByRole }),
  'gaiban/manage/trans/bumenList': screen(branchChain, { chain: chains.simpleTransferTarget }),
  'gaiban/manage/notice/abumByCodeList': screen(branchChain, { chain: chains.publisherByRole }),
  'gaiban/manage/notice/abumCodeList': screen(branchChain, { chain: chains.publisher }),
  'gaiban/manage/notice/bumByCodeList': screen(branchChain, { chain: chains.recipientsByRole }),
  'gaiban/manage/notice/bumCodeList': screen(branchChain, { chain: chains.recipients }),
  'gaiban/manage/notice/bumenList': screen(branchChain, { chain: chains.recipientsFromTop }),
  'gaiban/manage/notice/person-List-select': screen(personList, { ofBranch: true }),
  'gaiban/manage/person-List-select': screen(personList),
  'gaiban/manage/bumByCodeList': screen(branchChain, { chain: chains.directoryByRole }),
  'gaiban/manage/bumCodeList': screen(branchChain, { chain: chains.directory }),
  'gaiban/manage/bumenList': screen(branchChain, { chain: chains.branchNews }),
  'gaiban/manage/bumen-list-select': screen(() => import('./pickers/leaf_branches')),
  'gaiban/rebmList': screen(branchChain, { chain: chains.application }),
  'dy/manage/organizationTranser/index': screen(() => import('./batch_transfer')),
  'dy/manage/organizationTranser/historyList': screen(() => import('./transfer_history')),
  'dy/manage/partyMember/list': screen(() => import('./member_search')),
  'dy/manage/partyMember/detail': screen(memberCard),
  'dy/manage/organization/detail': screen(memberCard),
  'dy/manage/organization/memberleague': screen(() => import('./organization_lists')),
  'dy/manage/organization/organizationBuild': screen(() => import('./leadership_tree')),
  'dy/manage/organization/userList': screen(() => import('./branch_people')),
  'gaiban/manage/vote': screen(() => import('./leadership_team')),
} satisfies Screens
