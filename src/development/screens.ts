import { type Screens, screen } from '../core/kit/screens'

const materialForm = () => import('./materials/material_forms')
const material = () => import('./materials/material_view')
const caseFile = () => import('./case_file/case_file')

export default {
  'dy/manage/partyMemberDeveloper/joinApperList': screen(caseFile),
  'dy/manage/partyMemberDeveloper/shenPiList': screen(caseFile),
  'gaiban/manage/partyMemberDeveloper/joinApperList': screen(caseFile),
  'gaiban/manage/partyMemberDeveloper/shenPiList': screen(caseFile),
  'gaiban/manage/partyMemberDeveloper/promotion/joinApperList': screen(caseFile, { fast: true }),
  'dy/manage/partyMemberDeveloper/bumenListByCode': screen(() => import('../organization/pickers/branch_tree'), {
    picker: 'development',
  }),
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
