import type { Screens } from '../core/kit/screens'
import { classicTab, classicTotalsTab, revisedTab } from './personal_tabs'

const personalTab = () => import('./personal_tab')
const settings = () => import('./settings')
const about = () => import('./about')
const agreement = () => import('./agreement')
const addressBook = () => import('./address_book')
const blank = () => import('./blank')

export default {
  'dy/index/me': [personalTab, { tab: classicTab }],
  'dy/index/meParty': [personalTab, { tab: classicTotalsTab }],
  'gaiban/index/me': [personalTab, { tab: revisedTab }],
  'dy/mine/settings': [settings, { rows: ['password', 'login', 'about', 'agreement'] }],
  'gaiban/mine/settings': [settings, { rows: ['font', 'rate', 'password', 'about', 'agreement'] }],
  'dy/mine/loginsettings': [() => import('./login_settings')],
  'dy/mine/locker': [() => import('./locker')],
  'dy/mine/aboutUs': [about, { withTenant: true }],
  'gaiban/mine/aboutUs': [about],
  'dy/mine/agreement': [agreement],
  'gaiban/mine/agreement': [agreement],
  'dy/mine/shoppingMall': [() => import('./shopping_mall')],
  'gaiban/mine/mine': [blank],
  'gaiban/mine/myCollection': [blank],
  'dy/mine/personList': [addressBook],
  'gaiban/mine/personList': [addressBook, { personPage: 'userSelf.html' }],
  'gaiban/rebmform': [() => import('./branch_application')],
} satisfies Screens
