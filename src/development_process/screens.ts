/*
 * Maps page addresses to screens that are imported on demand, some with props that choose a
 * variant. Several addresses share the material lists and the people lists and differ only in the
 * list prop.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Being a function, it starts the import only when called, and later calls get the same module.
 */
const materials = () => import('./material_lists')
const people = () => import('./people_lists')

/**
 * The last part of a key matches the page name used when opening it, such as stagedetail for
 * stagedetail.html, so the two have to be renamed together.
 */
export default {
  'dy/manage/partyMemberDeveloper/partyMemberProcessManage': screen(() => import('./process_menu'), {
    menu: 'process',
  }),
  'dy/manage/partyMemberDeveloper/joinPartyProcess': screen(() => import('./process_view')),
  'dy/manage/partyMemberDeveloper/materialUploadSin': screen(() => import('../development/materials/material_forms'), {
    form: 'single',
  }),
  'dy/manage/partyMemberDeveloper/materialUploadSinMore': screen(materials, { list: 'talks' }),
  'dy/manage/partyMemberDeveloper/materialUploadSinMore2': screen(materials, { list: 'reports' }),
  'dy/manage/partyMemberDeveloper/materialUploadSinMore3': screen(materials, { list: 'trainings' }),
  'dy/manage/partyMemberDeveloper/stageList': screen(materials, { list: 'all' }),
  'dy/manage/partyMemberDeveloper/stagedetail': screen(() => import('./material_detail')),
  'dy/manage/partyMemberDeveloper/partyManageActcode': screen(people, { list: 'managed' }),
  'dy/manage/partyMemberDeveloper/partyManageExamine': screen(people, { list: 'audits' }),
  'dy/manage/partyMemberDeveloper/partyManageStatic': screen(() => import('../development/lists/branch_counts'), {
    counting: 'process',
  }),
} satisfies Screens
