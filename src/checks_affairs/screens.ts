/*
 * Maps the page addresses of this area to the modules that draw them. The loaders at the top are
 * functions around `import()`, so a module is fetched when its loader is called and not when this
 * table is read. Many addresses share one module, and the second argument of `screen` tells it
 * which of its variants to show. Pages open one another by the last part of these keys with
 * `.html` added, so a key and the places that open it have to be changed together.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Serves seven addresses; the `menu` value must be a key of the object that the menus module hands
 * to `menuScreen`.
 */
const menu = () => import('./menus')

/**
 * Six lists come from this module. Their names do not follow the addresses: `checkSearch` shows
 * `records`, and `checksearchList` shows `scores`.
 */
const checkList = () => import('./checks/check_lists')
/**
 * One record page in four modes; `looking` has no counterpart among the modes of the term list.
 */
const record = () => import('./checks/record_page')
/**
 * The same three modes as the record page has, without `looking`.
 */
const terms = () => import('./checks/term_list')
/**
 * Only filling and scoring have a form. Looking at a term goes through `term_view`, which is
 * imported in its own entry.
 */
const termForm = () => import('./checks/term_forms')

/**
 * Holds `launch` and `score`, which are the keys given to `formScreen`.
 */
const lifeForm = () => import('./life/life_forms')
/**
 * The value of `picker` picks the entry in the picker's own table, and with it the endpoint and
 * the event that is sent back.
 */
const lifePicker = () => import('./life/life_picker')
/**
 * Two addresses lead here. `appraiseDetail` is opened from the list of managed appraisals and sets
 * `manages`; `seeappraise` is opened from a meeting's page and does not.
 */
const appraisal = () => import('./life/appraisal_page')

/**
 * The `module` values are the same codes that the affairs menu sends as `moduleCode`. Only
 * `leadbespeak` is given `slots`.
 */
const affairs = () => import('./affairs/affair_index')
/**
 * Each of the three affairs has its flow page in the same folder as its index, with the same
 * `module` value.
 */
const flow = () => import('./affairs/affair_flow')
/**
 * Three forms, all of them under the `bespeak` folder, which is that of `leadbespeak`.
 */
const slot = () => import('./affairs/slot_forms')
/**
 * Four notices share this module and differ by the `notice` value alone; `proposal` is the address
 * of `opinion`.
 */
const notice = () => import('./affairs/petition_notice')

/**
 * `satisfies` checks the entries but keeps the literal keys in the type. The keys carry no
 * `.html`, and a blank at the end of one is part of it: the meeting list opens the star results by
 * a name with that same blank, so trimming one side alone would break the match.
 */
export default {
  // Organisations and members are checked against rules
  'gaiban/manage/partyorganizationCheck/check': screen(menu, { menu: 'checks' }),
  'gaiban/manage/partyorganizationCheck/checkFillList': screen(menu, { menu: 'filling' }),
  'gaiban/manage/partyorganizationCheck/checkExam': screen(menu, { menu: 'scoring' }),
  'gaiban/manage/partyorganizationCheck/checkScores': screen(menu, { menu: 'results' }),
  'gaiban/manage/partyorganizationCheck/filling': screen(checkList, { list: 'filling' }),
  'gaiban/manage/partyorganizationCheck/checkingState': screen(checkList, { list: 'scoring' }),
  'gaiban/manage/partyorganizationCheck/checkSearch': screen(checkList, { list: 'records' }),
  'gaiban/manage/partyorganizationCheck/checkSearchResult': screen(checkList, { list: 'ranking' }),
  'gaiban/manage/partyorganizationCheck/checkResult': screen(checkList, { list: 'results' }),
  'gaiban/manage/partyorganizationCheck/checksearchList': screen(checkList, { list: 'scores' }),
  'gaiban/manage/partyorganizationCheck/fillbranchCheck': screen(record, { mode: 'filling' }),
  'gaiban/manage/partyorganizationCheck/checkbranchCheck': screen(record, { mode: 'scoring' }),
  'gaiban/manage/partyorganizationCheck/branchCheck': screen(record, { mode: 'results' }),
  'gaiban/manage/partyorganizationCheck/checkScore': screen(record, { mode: 'looking' }),
  'gaiban/manage/partyorganizationCheck/fillsolocheckList': screen(terms, { mode: 'filling' }),
  'gaiban/manage/partyorganizationCheck/checksolocheckList': screen(terms, { mode: 'scoring' }),
  'gaiban/manage/partyorganizationCheck/solocheckList': screen(terms, { mode: 'results' }),
  'gaiban/manage/partyorganizationCheck/filltianContent': screen(termForm, { form: 'filling' }),
  'gaiban/manage/partyorganizationCheck/checktianContent': screen(termForm, { form: 'scoring' }),
  'gaiban/manage/partyorganizationCheck/checkingLook': screen(() => import('./checks/term_view')),
  // Organisational life, its appraisal, and democratic life
  'gaiban/funmodule/organization/menu': screen(menu, { menu: 'life' }),
  'gaiban/funmodule/organization/appraiseMenu': screen(menu, { menu: 'appraisal' }),
  'gaiban/funmodule/organization/meetList': screen(() => import('./life/meeting_lists'), { list: 'meetings' }),
  'gaiban/funmodule/organization/meetinglaunch': screen(lifeForm, { form: 'launch' }),
  'gaiban/funmodule/organization/bumenlist': screen(lifePicker, { picker: 'branch' }),
  'gaiban/funmodule/organization/peoplelist': screen(lifePicker, { picker: 'people' }),
  'gaiban/funmodule/organization/meetDetail': screen(() => import('./life/meeting_page')),
  'gaiban/funmodule/organization/appraiseDetail': screen(appraisal, { manages: true }),
  'gaiban/funmodule/organization/seeappraise': screen(appraisal, {}),
  'gaiban/funmodule/organization/mutualList': screen(() => import('./life/mutual_list')),
  'gaiban/funmodule/organization/score': screen(lifeForm, { form: 'score' }),
  // The blank belongs to the name.
  'gaiban/funmodule/organization/appraiseResult ': screen(() => import('./life/star_results')),
  'gaiban/funmodule/democraticMeeting/democraticMeetingList': screen(() => import('./life/democratic_list'), {
    list: 'democratic',
  }),
  'gaiban/funmodule/democraticMeeting/list': screen(() => import('./life/democratic_branches')),
  'gaiban/funmodule/democraticMeeting/detail': screen(() => import('./life/democratic_page')),
  // Affairs that members bring to the office
  'gaiban/funmodule/affair/menu': screen(menu, { menu: 'affairs' }),
  'gaiban/funmodule/affair/bespeak/index': screen(affairs, { module: 'leadbespeak', slots: true }),
  'gaiban/funmodule/affair/simpleone/index': screen(affairs, { module: 'partyExperice' }),
  'gaiban/funmodule/affair/simpletwo/index': screen(affairs, { module: 'appeal' }),
  'gaiban/funmodule/affair/bespeak/flowPath': screen(flow, { module: 'leadbespeak' }),
  'gaiban/funmodule/affair/simpleone/flowPath': screen(flow, { module: 'partyExperice' }),
  'gaiban/funmodule/affair/simpletwo/flowPath': screen(flow, { module: 'appeal' }),
  'gaiban/funmodule/affair/bespeak/editOption': screen(slot, { form: 'slot' }),
  'gaiban/funmodule/affair/bespeak/appointmentDetaile': screen(slot, { form: 'slotDetail' }),
  'gaiban/funmodule/affair/bespeak/publish': screen(slot, { form: 'meeting' }),
  'gaiban/funmodule/affair/table/acceptanceNotification': screen(notice, { notice: 'acceptance' }),
  'gaiban/funmodule/affair/table/inadmissibilityNotification': screen(notice, { notice: 'refusal' }),
  'gaiban/funmodule/affair/table/extensionNotification': screen(notice, { notice: 'extension' }),
  'gaiban/funmodule/affair/table/proposal': screen(notice, { notice: 'opinion' }),
} satisfies Screens
