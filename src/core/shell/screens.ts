/*
 * Maps each screen path to a loader and the props its component gets. A path begins with the
 * folder of an edition, and many paths share one component that a `kind` object turns into the
 * screen wanted. Loaders around a static import have their code at hand from the start, while the
 * others import it when they are called.
 */
import { type Screens, screen } from '../kit/screens'
import { classicTabs } from './frame/classic_tabs'
import { revisedTabs } from './frame/revised_tabs'
import { fixedGuide, serverGuide } from './guide_kinds'
import * as launchScreen from './launch'
import { activation, passwordChange, passwordReset, registration, smsLogin } from './login/account_kinds'
import * as classicLoginScreen from './login/classic_login'
import * as revisedLoginScreen from './login/revised_login'

// Every start shows these, so they come with the app's first file: on a slow line each further one costs a moment.
const launch = async () => launchScreen
const classicLogin = async () => classicLoginScreen
const revisedLogin = async () => revisedLoginScreen
/**
 * A module imported this way is loaded once and then reused, so all paths that share a loader cost
 * a single download.
 */
const guide = () => import('./guide')
const accountScreen = () => import('./login/account_screen')
const frame = () => import('./frame/frame')
const unbuiltModule = () => import('./unbuilt_module')

/**
 * `main` and `respwd` stand under both folders because `toMain` opens them by relative paths from
 * whichever login is showing. `satisfies` checks the table but keeps its exact paths in the type.
 */
export default {
  'dy/index': screen(launch),
  'gaiban/index': screen(launch),
  'dy/guide': screen(guide, { kind: serverGuide }),
  'gaiban/guide': screen(guide, { kind: fixedGuide }),
  'dy/login_new': screen(classicLogin),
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
