import type { Screens } from '../core/kit/screens'
import * as chains from './pickers/branch_chains'
import * as trees from './pickers/branch_pickers'
import * as pickers from './pickers/people_pickers'

const memberCard = () => import('./member_card')

const peoplePicker = () => import('./pickers/people_picker')
const branchChain = () => import('./pickers/branch_chain')
const branchTree = () => import('./pickers/branch_tree')
const personList = () => import('./pickers/person_list')

export default {
  'dy/organization/trial': [() => import('./pickers/trial')],
  'dy/manage/inform/joinpeople': [peoplePicker, { picker: pickers.notice }],
  'dy/manage/organizationTranser/joinpeople': [peoplePicker, { picker: pickers.transfer }],
  'dy/theme/activity/joinpeople': [peoplePicker, { picker: pickers.activity }],
  'dy/theme/meets/joinpeople': [peoplePicker, { picker: pickers.classicMeeting }],
  'gaiban/funmodule/conferActivities/meeting/joinpeople': [peoplePicker, { picker: pickers.revisedMeeting }],
  'gaiban/manage/room/joinpeople': [peoplePicker, { picker: pickers.room }],
  'dy/theme/summary/people': [() => import('./pickers/single_person_picker')],
  'dy/theme/meets/generalBranch': [branchTree, { picker: trees.meeting }],
  'dy/manage/inform/generalBranch': [branchTree, { picker: trees.meeting }],
  'dy/theme/activity/generalBranch': [branchTree, { picker: trees.activity }],
  'dy/manage/organizationTranser/generalBranch': [branchTree, { picker: trees.transfer }],
  'gaiban/funmodule/conferActivities/meeting/generalBranch': [branchTree, { picker: trees.revisedMeeting }],
  'gaiban/funmodule/conferActivities/bumenmeeting/generalBranch': [branchTree, { picker: trees.branchMeetings }],
  'dy/theme/search/generalBranch': [branchTree, { picker: trees.queryCondition }],
  'dy/manage/partyMember/generalBranch': [() => import('./pickers/branch_outline')],
  'dy/manage/connectionTransfer/bumenList': [branchChain, { chain: chains.transferTarget }],
  'dy/manage/connectionTransfer/bumenListByCode': [branchChain, { chain: chains.transferTargetByRole }],
  'gaiban/manage/connectionTransfer/bumenList': [branchChain, { chain: chains.transferTarget }],
  'gaiban/manage/connectionTransfer/bumenListByCode': [branchChain, { chain: chains.transferTargetByRole }],
  'gaiban/manage/trans/bumenList': [branchChain, { chain: chains.simpleTransferTarget }],
  'gaiban/manage/notice/abumByCodeList': [branchChain, { chain: chains.publisherByRole }],
  'gaiban/manage/notice/abumCodeList': [branchChain, { chain: chains.publisher }],
  'gaiban/manage/notice/bumByCodeList': [branchChain, { chain: chains.recipientsByRole }],
  'gaiban/manage/notice/bumCodeList': [branchChain, { chain: chains.recipients }],
  'gaiban/manage/notice/bumenList': [branchChain, { chain: chains.recipientsFromTop }],
  'gaiban/manage/notice/person-List-select': [personList, { ofBranch: true }],
  'gaiban/manage/person-List-select': [personList],
  'gaiban/manage/bumByCodeList': [branchChain, { chain: chains.directoryByRole }],
  'gaiban/manage/bumCodeList': [branchChain, { chain: chains.directory }],
  'gaiban/manage/bumenList': [branchChain, { chain: chains.branchNews }],
  'gaiban/manage/bumen-list-select': [() => import('./pickers/leaf_branches')],
  'gaiban/rebmList': [branchChain, { chain: chains.application }],
  'dy/manage/organizationTranser/index': [() => import('./batch_transfer')],
  'dy/manage/organizationTranser/historyList': [() => import('./transfer_history')],
  'dy/manage/partyMember/list': [() => import('./member_search')],
  'dy/manage/partyMember/detail': [memberCard],
  'dy/manage/organization/detail': [memberCard],
  'dy/manage/organization/memberleague': [() => import('./organization_lists')],
  'dy/manage/organization/organizationBuild': [() => import('./leadership_tree')],
  'dy/manage/organization/userList': [() => import('./branch_people')],
  'gaiban/manage/vote': [() => import('./leadership_team')],
} satisfies Screens
