import { type Screens, screen } from '../kit/screens'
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
  'dy/index': screen(launch),
  'gaiban/index': screen(launch),
  'dy/guide': screen(guide, { kind: serverGuide }),
  'gaiban/guide': screen(guide, { kind: fixedGuide }),
  'dy/login_new': screen(() => import('./login/classic_login')),
  'gaiban/login_new': screen(revisedLogin, { kind: {} }),
  'gaiban/loginnew': screen(revisedLogin, { kind: { own: true } }),
  'dy/codelogin': screen(accountScreen, { kind: smsLogin }),
  'gaiban/codelogin': screen(accountScreen, { kind: smsLogin }),
  'gaiban/register': screen(accountScreen, { kind: registration }),
  'dy/respwd': screen(accountScreen, { kind: activation }),
  'gaiban/respwd': screen(accountScreen, { kind: activation }),
  'dy/forget': screen(accountScreen, { kind: passwordReset }),
  'gaiban/forget': screen(accountScreen, { kind: passwordReset }),
  'dy/mine/password': screen(accountScreen, { kind: passwordChange }),
  'gaiban/mine/password': screen(accountScreen, { kind: passwordChange }),
  'dy/main': screen(frame, { kind: classicTabs }),
  'gaiban/main': screen(frame, { kind: revisedTabs }),
  'dy/index/defer': screen(unbuiltModule),
  'gaiban/index/defer': screen(unbuiltModule),
} satisfies Screens
