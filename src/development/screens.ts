/*
 * Maps the paths of the development screens to the modules that draw them and the props they start
 * with. The loaders wrap dynamic imports, so evaluating this map fetches none of those modules;
 * that happens when a loader is called. Many paths share a loader and differ only in props. Paths
 * begin with `dy/` or `gaiban/`, the latter with a further `promotion/` branch, and the same last
 * segment may get other props in each.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * One module for six menus, told apart by `menu`. The same segment can differ:
 * `developPartymanage` gets `stages`, but `fastTrack` under `promotion/`.
 */
const menu = () => import('./lists/development_menus')
/**
 * Lists people by `stage`, or by `fastTrack` under `promotion/`.
 */
const people = () => import('./lists/stage_lists')
/**
 * Takes no props, so both editions get the same screen.
 */
const approvalLists = () => import('./lists/approval_lists')
const counts = () => import('./lists/branch_counts')
/**
 * Both `add` paths pass the same `form`, so a change here reaches both editions.
 */
const newRecord = () => import('./lists/new_record')
/**
 * Lives in the organization folder, so changes there reach these screens too. `bumenListByCode`
 * uses it under `gaiban/` only; under `dy/` that segment loads the branch tree instead.
 */
const branchChain = () => import('../organization/pickers/branch_chain')
/**
 * Writes documents; `form` picks the kind. `addThoughtReport` is the one segment whose form
 * depends on the edition: `report` under `dy/`, `revisedReport` under `gaiban/` and `promotion/`.
 */
const materialForm = () => import('./materials/material_forms')
/**
 * Shows a single document, as opposed to the lists below; `view` is either `report` or `training`.
 */
const material = () => import('./materials/material_view')

/**
 * `list` picks what is listed. `ownSeveral` is registered under `dy/` only, as `mymultiterData`,
 * and `promotion/` has no path for `trainings`.
 */
const materials = () => import('./materials/material_lists')
/**
 * Both props are optional: `signed` goes with the opinions, `book` with `joinPart_yzsList`, and
 * `transferFormalShulist` passes neither.
 */
const materialText = () => import('./materials/material_text')

/**
 * The editions share the module; `edition` carries the difference.
 */
const application = () => import('./application/application_form')
const applicationCheck = () => import('./application/application_check')
const baseInfo = () => import('./application/base_info')
/**
 * `lessons` is the last segment of a screen in the same edition. `gaiban/` has no
 * `mymultiterData`, so it must name `multitermData`.
 */
const progress = () => import('./progress/own_progress')
/**
 * `stage` is a stage code and not a position: 5 comes first on the way, followed by 1, 2 and 3.
 * The component looks the code up without a fallback, so a code missing from its tables would
 * throw while the screen is set up.
 */
const summary = () => import('./progress/stage_summary')
/**
 * Serves four paths in each edition: two parts, each as a plain list and, with `edits`, as the
 * list that opens over the form.
 */
const resumeEntries = () => import('./resume/resume_entries')
/**
 * `form` is `experience` or `member`, while the lists call the same parts `experiences` and
 * `memberships`; the two sets of names are not interchangeable.
 */
const resumeEntry = () => import('./resume/resume_entry_form')
/**
 * The module keeps typed texts by resume id at its top level. They outlast a closed screen as long
 * as the loaded module lives, and are gone after a full reload.
 */
const resumeText = () => import('./resume/resume_text')
/**
 * Needs `resId` and `content` from the text screen; opened without them it has no resume to ask
 * for and no text to hand in.
 */
const resumePreview = () => import('./resume/resume_preview')
/**
 * Two segments lead to the same reading screen, `personResumeList_Last` and `resumeList`;
 * `personResumeList` without the suffix is the preview, which can still hand in.
 */
const resume = () => import('./resume/resume_view')
/**
 * Five paths share it; only the one under `promotion/` sets `fast`.
 */
const caseFile = () => import('./case_file/case_file')

/**
 * Keys are addresses, so their odd spellings have to stay. The resume screens open each other by
 * last segment: `go('addFamilyMemmber')` asks for `addFamilyMemmber.html`, which matches the key
 * ending in `addFamilyMemmber`. Those names are plain strings, so renaming a key here raises no
 * type error there. `satisfies` checks the entries against `Screens` while keeping the exact keys
 * in the type. A screen meant for both editions needs an entry under each prefix, since nothing
 * here falls back from one to the other.
 */
export default {
  'dy/manage/partyMemberDeveloper/joinApperList': screen(caseFile),
  'dy/manage/partyMemberDeveloper/shenPiList': screen(caseFile),
  'gaiban/manage/partyMemberDeveloper/joinApperList': screen(caseFile),
  'gaiban/manage/partyMemberDeveloper/shenPiList': screen(caseFile),
  'gaiban/manage/partyMemberDeveloper/promotion/joinApperList': screen(caseFile, { fast: true }),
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
  'gaiban/manage/partyMemberDeveloper/addThoughtReport': screen(materialForm, { form: 'revisedReport' }),
  'gaiban/manage/partyMemberDeveloper/transferFormalShu': screen(materialForm, { form: 'text' }),
  'gaiban/manage/partyMemberDeveloper/joinPart_yzs': screen(materialForm, { form: 'book' }),
  'gaiban/manage/partyMemberDeveloper/thoughtRecordFJ': screen(material, { view: 'report' }),
  'gaiban/manage/partyMemberDeveloper/partyLessonRecord': screen(material, { view: 'training' }),
  'gaiban/manage/partyMemberDeveloper/promotion/uploadBranchYIJI': screen(materialForm, { form: 'opinion' }),
  'gaiban/manage/partyMemberDeveloper/promotion/uploadTalkRecord': screen(materialForm, { form: 'talk' }),
  'gaiban/manage/partyMemberDeveloper/promotion/uoloadPartyRecord': screen(materialForm, { form: 'training' }),
  'gaiban/manage/partyMemberDeveloper/promotion/addThoughtReport': screen(materialForm, { form: 'revisedReport' }),
  'gaiban/manage/partyMemberDeveloper/promotion/transferFormalShu': screen(materialForm, { form: 'text' }),
  'gaiban/manage/partyMemberDeveloper/promotion/thoughtRecordFJ': screen(material, { view: 'report' }),
  'gaiban/manage/partyMemberDeveloper/promotion/partyLessonRecord': screen(material, { view: 'training' }),

  // Documents that have been written
  'dy/manage/partyMemberDeveloper/multitermData': screen(materials, { list: 'several' }),
  'dy/manage/partyMemberDeveloper/mymultiterData': screen(materials, { list: 'ownSeveral' }),
  'dy/manage/partyMemberDeveloper/talkRecod': screen(materials, { list: 'talks' }),
  'dy/manage/partyMemberDeveloper/togetherDevelopRecord': screen(materials, { list: 'trainings' }),
  'dy/manage/partyMemberDeveloper/thoughtReport': screen(materials, { list: 'reports' }),
  'dy/manage/partyMemberDeveloper/branchYIjlist': screen(materialText, { signed: true }),
  'dy/manage/partyMemberDeveloper/transferFormalShulist': screen(materialText),
  'dy/manage/partyMemberDeveloper/joinPart_yzsList': screen(materialText, { book: true }),
  'gaiban/manage/partyMemberDeveloper/multitermData': screen(materials, { list: 'several' }),
  'gaiban/manage/partyMemberDeveloper/talkRecod': screen(materials, { list: 'talks' }),
  'gaiban/manage/partyMemberDeveloper/togetherDevelopRecord': screen(materials, { list: 'trainings' }),
  'gaiban/manage/partyMemberDeveloper/thoughtReport': screen(materials, { list: 'reports' }),
  'gaiban/manage/partyMemberDeveloper/branchYIjlist': screen(materialText, { signed: true }),
  'gaiban/manage/partyMemberDeveloper/transferFormalShulist': screen(materialText),
  'gaiban/manage/partyMemberDeveloper/joinPart_yzsList': screen(materialText, { book: true }),
  'gaiban/manage/partyMemberDeveloper/promotion/multitermData': screen(materials, { list: 'several' }),
  'gaiban/manage/partyMemberDeveloper/promotion/talkRecod': screen(materials, { list: 'talks' }),
  'gaiban/manage/partyMemberDeveloper/promotion/thoughtReport': screen(materials, { list: 'reports' }),
  'gaiban/manage/partyMemberDeveloper/promotion/branchYIjlist': screen(materialText, { signed: true }),
  'gaiban/manage/partyMemberDeveloper/promotion/transferFormalShulist': screen(materialText),

  // Somebody's own way to membership
  'dy/manage/partyMemberDeveloper/applyJoinParty': screen(application, { edition: 'classic' }),
  'dy/manage/partyMemberDeveloper/InformationCheck': screen(applicationCheck),
  'dy/manage/partyMemberDeveloper/baseInfo': screen(baseInfo),
  'dy/manage/partyMemberDeveloper/myjoinExperise': screen(progress, { lessons: 'mymultiterData' }),
  'dy/manage/partyMemberDeveloper/joinPartyexperice': screen(summary, { stage: 5 }),
  'dy/manage/partyMemberDeveloper/myjoinProgress': screen(summary, { stage: 1 }),
  'dy/manage/partyMemberDeveloper/myjoinProgress2': screen(summary, { stage: 2 }),
  'dy/manage/partyMemberDeveloper/myjoinProgress3': screen(summary, { stage: 3 }),
  'dy/manage/partyMemberDeveloper/expericeList': screen(resumeEntries, { part: 'experiences' }),
  'dy/manage/partyMemberDeveloper/addpersonDetailR': screen(resumeEntry, { form: 'experience' }),
  'dy/manage/partyMemberDeveloper/personResumeAdd_edit': screen(resumeEntries, { part: 'experiences', edits: true }),
  'dy/manage/partyMemberDeveloper/personResumeAdd': screen(resumeEntries, { part: 'memberships' }),
  'dy/manage/partyMemberDeveloper/addFamilyMemmber': screen(resumeEntry, { form: 'member' }),
  'dy/manage/partyMemberDeveloper/personResumeEdit_family': screen(resumeEntries, { part: 'memberships', edits: true }),
  'dy/manage/partyMemberDeveloper/personResume': screen(resumeText),
  'dy/manage/partyMemberDeveloper/personResumeList': screen(resumePreview),
  'dy/manage/partyMemberDeveloper/personResumeList_Last': screen(resume),
  'dy/manage/partyMemberDeveloper/resumeList': screen(resume),
  'gaiban/manage/partyMemberDeveloper/applyJoinParty': screen(application, { edition: 'revised' }),
  'gaiban/manage/partyMemberDeveloper/InformationCheck': screen(applicationCheck),
  'gaiban/manage/partyMemberDeveloper/baseInfo': screen(baseInfo),
  'gaiban/manage/partyMemberDeveloper/myjoinExperise': screen(progress, { lessons: 'multitermData' }),
  'gaiban/manage/partyMemberDeveloper/joinPartyexperice': screen(summary, { stage: 5 }),
  'gaiban/manage/partyMemberDeveloper/myjoinProgress': screen(summary, { stage: 1 }),
  'gaiban/manage/partyMemberDeveloper/myjoinProgress2': screen(summary, { stage: 2 }),
  'gaiban/manage/partyMemberDeveloper/myjoinProgress3': screen(summary, { stage: 3 }),
  'gaiban/manage/partyMemberDeveloper/expericeList': screen(resumeEntries, { part: 'experiences' }),
  'gaiban/manage/partyMemberDeveloper/addpersonDetailR': screen(resumeEntry, { form: 'experience' }),
  'gaiban/manage/partyMemberDeveloper/personResumeAdd_edit': screen(resumeEntries, {
    part: 'experiences',
    edits: true,
  }),
  'gaiban/manage/partyMemberDeveloper/personResumeAdd': screen(resumeEntries, { part: 'memberships' }),
  'gaiban/manage/partyMemberDeveloper/addFamilyMemmber': screen(resumeEntry, { form: 'member' }),
  'gaiban/manage/partyMemberDeveloper/personResumeEdit_family': screen(resumeEntries, {
    part: 'memberships',
    edits: true,
  }),
  'gaiban/manage/partyMemberDeveloper/personResume': screen(resumeText),
  'gaiban/manage/partyMemberDeveloper/personResumeList': screen(resumePreview),
  'gaiban/manage/partyMemberDeveloper/personResumeList_Last': screen(resume),
  'gaiban/manage/partyMemberDeveloper/resumeList': screen(resume),
} satisfies Screens
