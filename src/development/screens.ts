import { type Screens, screen } from '../core/kit/screens'

const menu = () => import('./lists/development_menus')
const people = () => import('./lists/stage_lists')
const approvalLists = () => import('./lists/approval_lists')
const counts = () => import('./lists/branch_counts')
const newRecord = () => import('./lists/new_record')
const branchChain = () => import('../organization/pickers/branch_chain')
const materialForm = () => import('./materials/material_forms')
const material = () => import('./materials/material_view')

export default {
  'dy/manage/partyMemberDeveloper/partyMemberDeveloping': screen(menu, { menu: 'classic' }),
  'dy/manage/partyMemberDeveloper/partyMemberManage': screen(menu, { menu: 'short' }),
  'dy/manage/partyMemberDeveloper/developPartymanage': screen(menu, { menu: 'stages' }),
  'dy/manage/partyMemberDeveloper/developMemberList': screen(menu, { menu: 'approvals' }),
  'dy/manage/partyMemberDeveloper/joinApplyer': screen(people, { list: 'stage' }),
  'dy/manage/partyMemberDeveloper/developSpTotal': screen(approvalLists),
  'dy/manage/partyMemberDeveloper/partyManage': screen(() => import('./lists/administration')),
  'dy/manage/partyMemberDeveloper/developCount': screen(counts, { counting: 'stages' }),
  'dy/manage/partyMemberDeveloper/add': screen(newRecord, { form: 'new' }),
  'gaiban/manage/partyMemberDeveloper/partyMemberDeveloping': screen(menu, { menu: 'revised' }),
  'gaiban/manage/partyMemberDeveloper/developPartymanage': screen(menu, { menu: 'stages' }),
  'gaiban/manage/partyMemberDeveloper/developMemberList': screen(menu, { menu: 'approvals' }),
  'gaiban/manage/partyMemberDeveloper/joinApplyer': screen(people, { list: 'stage' }),
  'gaiban/manage/partyMemberDeveloper/developSpTotal': screen(approvalLists),
  'gaiban/manage/partyMemberDeveloper/developCount': screen(counts, { counting: 'stages' }),
  'gaiban/manage/partyMemberDeveloper/add': screen(newRecord, { form: 'new' }),
  'gaiban/manage/partyMemberDeveloper/promotion/developPartymanage': screen(menu, { menu: 'fastTrack' }),
  'gaiban/manage/partyMemberDeveloper/promotion/joinApplyer': screen(people, { list: 'fastTrack' }),
  'dy/manage/partyMemberDeveloper/bumenList': screen(branchChain, { chain: 'developmentLeaf' }),
  'dy/manage/partyMemberDeveloper/bumenList1': screen(branchChain, { chain: 'development' }),
  'dy/manage/partyMemberDeveloper/bumenListByCode': screen(() => import('../organization/pickers/branch_tree'), {
    picker: 'development',
  }),
  'gaiban/manage/partyMemberDeveloper/bumenList': screen(branchChain, { chain: 'developmentLeaf' }),
  'gaiban/manage/partyMemberDeveloper/bumenList1': screen(branchChain, { chain: 'development' }),
  'gaiban/manage/partyMemberDeveloper/bumenListByCode': screen(branchChain, { chain: 'developmentByRole' }),
  // Documents: those of the classic edition serve the configured process as well
  'dy/manage/partyMemberDeveloper/uploadBranchYIJI': screen(materialForm, { form: 'opinion' }),
  'dy/manage/partyMemberDeveloper/uploadTalkRecord': screen(materialForm, { form: 'talk' }),
  'dy/manage/partyMemberDeveloper/uoloadPartyRecord': screen(materialForm, { form: 'training' }),
  'dy/manage/partyMemberDeveloper/addThoughtReport': screen(materialForm, { form: 'report' }),
  'dy/manage/partyMemberDeveloper/transferFormalShu': screen(materialForm, { form: 'text' }),
  'dy/manage/partyMemberDeveloper/joinPart_yzs': screen(materialForm, { form: 'book' }),
  'dy/manage/partyMemberDeveloper/thoughtRecordFJ': screen(material, { view: 'report' }),
  'dy/manage/partyMemberDeveloper/partyLessonRecord': screen(material, { view: 'training' }),
  'gaiban/manage/partyMemberDeveloper/uploadBranchYIJI': screen(materialForm, { form: 'opinion' }),
  'gaiban/manage/partyMemberDeveloper/uploadTalkRecord': screen(materialForm, { form: 'talk' }),
  'gaiban/manage/partyMemberDeveloper/uoloadPartyRecord': screen(materialForm, { form: 'training' }),
  'gaiban/manage/partyMemberDeveloper/addThoughtReport': screen(materialForm, { form: 'report' }),
  'gaiban/manage/partyMemberDeveloper/transferFormalShu': screen(materialForm, { form: 'text' }),
  'gaiban/manage/partyMemberDeveloper/joinPart_yzs': screen(materialForm, { form: 'book' }),
  'gaiban/manage/partyMemberDeveloper/thoughtRecordFJ': screen(material, { view: 'report' }),
  'gaiban/manage/partyMemberDeveloper/partyLessonRecord': screen(material, { view: 'training' }),
  'gaiban/manage/partyMemberDeveloper/promotion/uploadBranchYIJI': screen(materialForm, { form: 'opinion' }),
  'gaiban/manage/partyMemberDeveloper/promotion/uploadTalkRecord': screen(materialForm, { form: 'talk' }),
  'gaiban/manage/partyMemberDeveloper/promotion/uoloadPartyRecord': screen(materialForm, { form: 'training' }),
  'gaiban/manage/partyMemberDeveloper/promotion/addThoughtReport': screen(materialForm, { form: 'report' }),
  'gaiban/manage/partyMemberDeveloper/promotion/transferFormalShu': screen(materialForm, { form: 'text' }),
  'gaiban/manage/partyMemberDeveloper/promotion/thoughtRecordFJ': screen(material, { view: 'report' }),
  'gaiban/manage/partyMemberDeveloper/promotion/partyLessonRecord': screen(material, { view: 'training' }),
} satisfies Screens
