/*
 * Maps page paths to the components that draw them, with the props that choose a variant. One
 * component serves many paths: those under `dy` and `gaiban` mostly repeat each other, and where a
 * screen takes an edition the former get `classic` and the latter `revised`. Other modules open
 * pages by the last part of the path plus `.html`, so a key renamed here must be renamed in those
 * calls as well.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * These are functions, so a module is loaded when its screen is first asked for and not along with
 * this table. A static import of the same module elsewhere in the bundle would undo that.
 */
const menu = () => import('./menus')
const application = () => import('./applications/application_form')
const baseInfo = () => import('./applications/base_info_form')
const intake = () => import('./applications/intake_form')
const intakeDetail = () => import('./applications/intake_detail')
const list = () => import('./flows/flow_lists')
/**
 * The `tabs` prop must be a key of the table in that module: `handling`, `own` or `simple`.
 */
const tabs = () => import('./flows/flow_tabs')
/**
 * Serves both sides of a transfer. Only the two `transferAuditInput` paths set `handles`, which
 * brings the form for a decision; the others, `transferShaft` included, show the applicant's view.
 */
const flow = () => import('./flows/flow_screen')
/**
 * Takes nothing but a title, so its paths differ only in what stands at the top.
 */
const summary = () => import('./flows/flow_summary')
/**
 * Opened by the decision form as `hangItroduceXin.html`, which is why both families need this
 * page: without it, a decision that requires a letter could not be sent.
 */
const letter = () => import('./letter_form')
const fees = () => import('./fees/fee_table')
const receipt = () => import('./fees/receipt')
const standard = () => import('./fees/fee_standard')
const feeMenu = () => import('./fees/fee_menus')
/**
 * One component for three pages, told apart by `title` and `by`; the page that leaves `by` out
 * relies on what the component does without it.
 */
const leagueFees = () => import('./fees/league_fees')

/**
 * `satisfies` checks the entries against `Screens` but keeps the exact paths in the type. The
 * menus fit these groups: `classic` links to `transferApproval`, `transferResult` and `printing`,
 * which exist under `dy` alone, and `simple` links to `transferApplication` and `transferHander`,
 * which exist under `gaiban/manage/trans` alone. A menu moved to another group needs its target
 * pages there too.
 */
export default {
  'dy/manage/connectionTransfer/TransferPage': screen(menu, { menu: 'transfers' }),
  'dy/manage/connectionTransfer/transferManage': screen(menu, { menu: 'classic' }),
  'dy/manage/connectionTransfer/transferResult': screen(list, { list: 'results' }),
  'dy/manage/connectionTransfer/transferApproval': screen(list, { list: 'approvals' }),
  'dy/manage/connectionTransfer/printing': screen(list, { list: 'letters' }),
  'dy/manage/connectionTransfer/applying': screen(application, { edition: 'classic' }),
  'dy/manage/connectionTransfer/changeBaseInfo': screen(baseInfo, { form: 'member' }),
  'dy/manage/connectionTransfer/OutofSystem': screen(intake, { form: 'intake' }),
  'dy/manage/connectionTransfer/fillHistory': screen(list, { list: 'intakes' }),
  'dy/manage/connectionTransfer/fillDetails': screen(intakeDetail),
  'dy/manage/connectionTransfer/myorganizationZj': screen(tabs, { tabs: 'handling' }),
  'dy/manage/connectionTransfer/myorganizationZjother': screen(tabs, { tabs: 'own' }),
  'dy/manage/connectionTransfer/transferAuditInput': screen(flow, { edition: 'classic', handles: true }),
  'dy/manage/connectionTransfer/myTransferProcessHanding': screen(flow, { edition: 'classic' }),
  'dy/manage/connectionTransfer/hangItroduceXin': screen(letter, { form: 'letter' }),
  'dy/manage/connectionTransfer/myTransferProcess': screen(summary, { title: '组织关系转接审核' }),
  'dy/manage/connectionTransfer/transferAudit': screen(summary, { title: '组织关系转接审核' }),
  'dy/manage/connectionTransfer/myTransferProcessSc': screen(summary, { title: '我的组织关系转接' }),
  'gaiban/manage/connectionTransfer/TransferPage': screen(menu, { menu: 'transfers' }),
  'gaiban/manage/connectionTransfer/applying': screen(application, { edition: 'revised' }),
  'gaiban/manage/connectionTransfer/changeBaseInfo': screen(baseInfo, { form: 'member' }),
  'gaiban/manage/connectionTransfer/OutofSystem': screen(intake, { form: 'intake' }),
  'gaiban/manage/connectionTransfer/fillHistory': screen(list, { list: 'intakes' }),
  'gaiban/manage/connectionTransfer/fillDetails': screen(intakeDetail),
  'gaiban/manage/connectionTransfer/myorganizationZj': screen(tabs, { tabs: 'handling' }),
  'gaiban/manage/connectionTransfer/myorganizationZjother': screen(tabs, { tabs: 'own' }),
  'gaiban/manage/connectionTransfer/transferAuditInput': screen(flow, { edition: 'revised', handles: true }),
  'gaiban/manage/connectionTransfer/myTransferProcessHanding': screen(flow, { edition: 'revised' }),
  'gaiban/manage/connectionTransfer/hangItroduceXin': screen(letter, { form: 'letter' }),
  'gaiban/manage/connectionTransfer/myTransferProcess': screen(summary, { title: '组织关系转接审核' }),
  'gaiban/manage/connectionTransfer/transferAudit': screen(summary, { title: '组织关系转接审核' }),
  'gaiban/manage/connectionTransfer/myTransferProcessSc': screen(summary, { title: '我的组织关系转接' }),
  // An earlier family
  'gaiban/manage/trans/TransferofParty': screen(menu, { menu: 'simple' }),
  'gaiban/manage/trans/transferApplication': screen(application, { edition: 'revised', simple: true }),
  'gaiban/manage/trans/baseInformation': screen(baseInfo, { form: 'post' }),
  'gaiban/manage/trans/transferHander': screen(tabs, { tabs: 'simple' }),
  'gaiban/manage/trans/transferShaft': screen(flow, { edition: 'revised' }),
  // Fees
  'dy/manage/partyPay/Party_pay': screen(fees, { edition: 'classic' }),
  'dy/manage/partyPay/orderPay': screen(() => import('./fees/order_payment')),
  'dy/manage/partyPay/payCertificate': screen(receipt),
  'dy/manage/partyPay/expain': screen(standard),
  'gaiban/manage/Party_pay': screen(fees, { edition: 'revised' }),
  'gaiban/manage/payCertificate': screen(receipt),
  'gaiban/manage/expain': screen(standard),
  'dy/manage/membership/Party_pay_mange': screen(feeMenu, { menu: 'union' }),
  'dy/manage/membership/partyPayMange': screen(() => import('./fees/branch_dues')),
  'dy/manage/membership/partyPayBumen': screen(() => import('./fees/member_dues')),
  'dy/manage/membership/party_pay': screen(() => import('./fees/own_dues')),
  'dy/manage/league/Party_pay_mange': screen(feeMenu, { menu: 'league' }),
  'dy/manage/league/partyPayMange': screen(leagueFees, { title: '团费缴纳管理', by: 'half' }),
  'dy/manage/league/partyPayBumen': screen(leagueFees, { title: '团费缴费管理' }),
  'dy/manage/league/party_pay': screen(leagueFees, { title: '团费缴纳', by: 'year' }),
} satisfies Screens
