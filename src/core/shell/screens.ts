import type { Screens } from '../kit/screens'
import { activation, passwordChange, passwordReset, registration, smsLogin } from './account_kinds'
import { classicTabs } from './classic_tabs'
import { fixedGuide, serverGuide } from './guide_kinds'
import { partyWorkMenu, videoMeetingMenu } from './party_work_menus'
import { revisedTabs } from './revised_tabs'
import { classicTexts, revisedTexts } from './scanned_texts'

const guide = () => import('./guide')
const revisedLogin = () => import('./revised_login')
const accountScreen = () => import('../kit/account_screen')
const frame = () => import('./frame')
const launch = () => import('./launch')
const partyWork = () => import('./party_work')
const generalScanner = () => import('./general_scanner')
const unbuiltModule = () => import('./unbuilt_module')

export default {
  'dy/index': [launch],
  'gaiban/index': [launch],
  'dy/guide': [guide, { kind: serverGuide }],
  'gaiban/guide': [guide, { kind: fixedGuide }],
  'dy/login_new': [() => import('./classic_login')],
  'gaiban/login_new': [revisedLogin, { kind: {} }],
  'gaiban/loginnew': [revisedLogin, { kind: { own: true } }],
  'dy/codelogin': [accountScreen, { kind: smsLogin }],
  'gaiban/codelogin': [accountScreen, { kind: smsLogin }],
  'gaiban/register': [accountScreen, { kind: registration }],
  'dy/respwd': [accountScreen, { kind: activation }],
  'gaiban/respwd': [accountScreen, { kind: activation }],
  'dy/forget': [accountScreen, { kind: passwordReset }],
  'gaiban/forget': [accountScreen, { kind: passwordReset }],
  'dy/mine/password': [accountScreen, { kind: passwordChange }],
  'gaiban/mine/password': [accountScreen, { kind: passwordChange }],
  'dy/main': [frame, { kind: classicTabs }],
  'gaiban/main': [frame, { kind: revisedTabs }],
  'dy/index/home': [() => import('./classic_home')],
  'dy/index/search': [() => import('./global_search')],
  'dy/index/defer': [unbuiltModule],
  'gaiban/index/defer': [unbuiltModule],
  'gaiban/index/index1': [() => import('./revised_home')],
  'gaiban/index/partWork': [partyWork, partyWorkMenu],
  'dy/theme/videoMeeting': [partyWork, videoMeetingMenu],
  'dy/index/tools/barcode_scan2': [generalScanner, { texts: classicTexts }],
  'gaiban/tools/barcode_scan2': [generalScanner, { texts: revisedTexts, pausable: true }],
  'gaiban/index/flow': [() => import('./process_videos')],
} satisfies Screens
