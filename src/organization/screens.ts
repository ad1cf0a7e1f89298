/*
 * Maps the paths under which windows are opened to the screens of the organisation area. Each
 * entry pairs a loader with, where needed, fixed settings for the component. The loaders are
 * dynamic imports, so a module is loaded only once its function is called. Many paths lead to few
 * components: the pickers for people and branches serve whole groups of paths and learn from their
 * setting which variant to be.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Named because two paths, the detail of a member and that of an organisation, open the same
 * component, and neither passes a setting to tell them apart.
 */
const memberCard = () => import('./member_card')

/**
 * These four loaders stand apart from the table since several paths use each of them. The first
 * and the tree are told their variant by `picker`, the chain by `chain`, and the list of persons
 * by the flag `ofBranch`, which one of its two paths leaves out.
 */
const peoplePicker = () => import('./pickers/people_picker')
const branchChain = () => import('./pickers/branch_chain')
const branchTree = () => import('./pickers/branch_tree')
const personList = () => import('./pickers/person_list')

/**
 * The keys are matched as text, so their odd spellings have to stay as the callers write them:
 * `bumByCodeList`, `bumCodeList` and `bumenList` are three different entries. Some paths are
 * deliberate twins, such as the two ending in `connectionTransfer/bumenList`, which both get the
 * chain `transferTarget`; a change to that variant shows under both. `satisfies` checks the
 * entries against `Screens` while the export keeps its exact keys.
 */
export default {
  'dy/manage/inform/joinpeople': screen(peoplePicker, { picker: 'notice' }),
  'dy/manage/organizationTranser/joinpeople': screen(peoplePicker, { picker: 'transfer' }),
  'dy/theme/activity/joinpeople': screen(peoplePicker, { picker: 'activity' }),
  'dy/theme/meets/joinpeople': screen(peoplePicker, { picker: 'classicMeeting' }),
  'dy/theme/proposal/joinpeople': screen(peoplePicker, { picker: 'workflow' }),
  'gaiban/funmodule/conferActivities/meeting/joinpeople': screen(peoplePicker, { picker: 'revisedMeeting' }),
  'gaiban/manage/room/joinpeople': screen(peoplePicker, { picker: 'room' }),
  'dy/theme/summary/people': screen(() => import('./pickers/single_person_picker')),
  'dy/theme/meets/generalBranch': screen(branchTree, { picker: 'meeting' }),
  'dy/manage/inform/generalBranch': screen(branchTree, { picker: 'meeting' }),
  'dy/theme/activity/generalBranch': screen(branchTree, { picker: 'activity' }),
  'dy/manage/organizationTranser/generalBranch': screen(branchTree, { picker: 'transfer' }),
  'gaiban/funmodule/conferActivities/meeting/generalBranch': screen(branchTree, { picker: 'revisedMeeting' }),
  'gaiban/funmodule/conferActivities/bumenmeeting/generalBranch': screen(branchTree, { picker: 'branchMeetings' }),
  'gaiban/manage/workPlan/generalBranch': screen(branchTree, { picker: 'workPlans' }),
  'dy/theme/search/generalBranch': screen(branchTree, { picker: 'queryCondition' }),
  'dy/theme/workflowdata/generalBranch': screen(branchTree, { picker: 'queryCondition' }),
  'dy/manage/partyMember/generalBranch': screen(() => import('./pickers/branch_outline')),
  'dy/manage/connectionTransfer/bumenList': screen(branchChain, { chain: 'transferTarget' }),
  'dy/manage/connectionTransfer/bumenListByCode': screen(branchChain, { chain: 'transferTargetByRole' }),
  'gaiban/manage/connectionTransfer/bumenList': screen(branchChain, { chain: 'transferTarget' }),
  'gaiban/manage/connectionTransfer/bumenListByCode': screen(branchChain, { chain: 'transferTargetByRole' }),
  'gaiban/manage/trans/bumenList': screen(branchChain, { chain: 'simpleTransferTarget' }),
  'gaiban/manage/notice/abumByCodeList': screen(branchChain, { chain: 'publisherByRole' }),
  'gaiban/manage/notice/abumCodeList': screen(branchChain, { chain: 'publisher' }),
  'gaiban/manage/notice/bumByCodeList': screen(branchChain, { chain: 'recipientsByRole' }),
  'gaiban/manage/notice/bumCodeList': screen(branchChain, { chain: 'recipients' }),
  'gaiban/manage/notice/bumenList': screen(branchChain, { chain: 'recipientsFromTop' }),
  'gaiban/manage/notice/person-List-select': screen(personList, { ofBranch: true }),
  'gaiban/manage/person-List-select': screen(personList),
  'gaiban/manage/bumByCodeList': screen(branchChain, { chain: 'directoryByRole' }),
  'gaiban/manage/bumCodeList': screen(branchChain, { chain: 'directory' }),
  'gaiban/manage/bumenList': screen(branchChain, { chain: 'branchNews' }),
  'gaiban/manage/bumen-list-select': screen(() => import('./pickers/leaf_branches')),
  'gaiban/rebmList': screen(branchChain, { chain: 'application' }),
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
