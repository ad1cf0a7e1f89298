import type { Screens } from '../kit/screens'
import { classicTabs } from './frame/classic_tabs'
import { revisedTabs } from './frame/revised_tabs'
import { fixedGuide, serverGuide } from './guide_kinds'
import { activation, passwordChange, passwordReset, registration, smsLogin } from './login/account_kinds'

const guide = () => import('./guide')
const revisedLogin = () => import('./login/revised_login')
const accountScreen = () => import('./login/account_screen')
const frame = () => import('./frame/frame')
const launch = () => import('./launch')
const unbuiltModule = () => import('./unbuilt_module')

export default {
  'dy/index': [launch],
  'gaiban/index': [launch],
  'dy/guide': [guide, { kind: serverGuide }],
  'gaiban/guide': [guide, { kind: fixedGuide }],
  'dy/login_new': [() => import('./login/classic_login')],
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
  'dy/index/defer': [unbuiltModule],
  'gaiban/index/defer': [unbuiltModule],
} satisfies Screens
