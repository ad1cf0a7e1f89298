/*
 * Ties page paths to the components that draw them, with the props that tell one path's use of a
 * component from another's. Paths under dy and gaiban often share a component, so a change in a
 * shared one reaches several paths at once. Components are given as functions around a dynamic
 * import: a module is fetched when its function is called, not when this table loads. The table
 * keeps no state.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Loaders used by more than one path have a name here; those for a single path stand inline in the
 * table. A static import instead would pull the component and all it imports into the loading of
 * this table.
 */
const personalTab = () => import('./personal_tab')
const settings = () => import('./settings')
const about = () => import('./about')
const agreement = () => import('./agreement')
const addressBook = () => import('./address_book')
const dashboard = () => import('./points/points_dashboard')
const personPoints = () => import('./points/person_points')
/**
 * Six paths share this loader, and the ranking prop alone tells them apart: people, branches and
 * members, each in a classic and a revised form.
 */
const ranking = () => import('./points/ranking')
const pointsHistory = () => import('./points/points_history')
const messages = () => import('./messages')
const profile = () => import('./people/profile')
const ownList = () => import('./own/own_lists')
const memberPage = () => import('./people/member_page')

/**
 * With satisfies the entries are checked against Screens while the literal keys stay in the type.
 * Some paths pass fewer props than their counterpart, so those props have to remain optional:
 * about gets withTenant under dy and nothing under gaiban. The rows given to settings are an
 * ordered list, drawn in just that order.
 */
export default {
  'dy/index/me': screen(personalTab, { tab: 'classic' }),
  'dy/index/meParty': screen(personalTab, { tab: 'classicTotals' }),
  'gaiban/index/me': screen(personalTab, { tab: 'revised' }),
  'dy/mine/settings': screen(settings, { rows: ['password', 'login', 'about', 'agreement'] }),
  'gaiban/mine/settings': screen(settings, { rows: ['font', 'rate', 'password', 'about', 'agreement'] }),
  'dy/mine/loginsettings': screen(() => import('./login_settings')),
  'dy/mine/locker': screen(() => import('./locker')),
  'dy/mine/aboutUs': screen(about, { withTenant: true }),
  'gaiban/mine/aboutUs': screen(about),
  'dy/mine/agreement': screen(agreement),
  'gaiban/mine/agreement': screen(agreement),
  'dy/mine/shoppingMall': screen(() => import('./shopping_mall')),
  'dy/mine/myMessage': screen(messages, { edition: 'classic' }),
  'gaiban/mine/myMessage': screen(messages, { edition: 'revised' }),
  'dy/mine/myCollection': screen(() => import('./classic_favourites')),
  'gaiban/mine/myfavor': screen(() => import('./revised_favourites')),
  'dy/mine/personList': screen(addressBook),
  'gaiban/mine/personList': screen(addressBook, { personPage: 'userSelf.html' }),
  'gaiban/rebmform': screen(() => import('./branch_application'), { form: 'application' }),
  'dy/index/discuss': screen(dashboard, { look: 'classic' }),
  'gaiban/index/discuss': screen(dashboard, { look: 'revised' }),
  'dy/mine/scoreDetailUser': screen(personPoints, { singleBare: true, barWidth: 35 }),
  'gaiban/mine/scoreDetailUser': screen(personPoints, { barWidth: 40 }),
  'dy/mine/scoreRankUser': screen(ranking, { ranking: 'classicPeople' }),
  'gaiban/mine/scoreRankUser': screen(ranking, { ranking: 'revisedPeople' }),
  'dy/mine/scoreRankBumen': screen(ranking, { ranking: 'classicBranches' }),
  'gaiban/mine/scoreRankBumen': screen(ranking, { ranking: 'revisedBranches' }),
  'dy/mine/scoreDetailBumen': screen(ranking, { ranking: 'classicMembers' }),
  'gaiban/mine/scoreDetailBumen': screen(ranking, { ranking: 'revisedMembers' }),
  'dy/manage/yearParty/index': screen(() => import('./points/year_report')),
  'dy/mine/historyrecords': screen(pointsHistory, { describe: 'rule' }),
  'gaiban/mine/historyrecords': screen(pointsHistory, { describe: 'kind' }),
  'dy/mine/material': screen(profile, { form: 'classic' }),
  'gaiban/mine/material': screen(profile, { form: 'revised' }),
  'gaiban/mine/publishMessage': screen(() => import('./own/own_posts')),
  'gaiban/mine/mycomment': screen(() => import('./own/received_comments')),
  'gaiban/mine/myzan': screen(ownList, { list: 'likes' }),
  'gaiban/mine/myreward': screen(ownList, { list: 'rewards' }),
  'gaiban/mine/bumenMine': screen(() => import('./branch/branch_page')),
  'gaiban/mine/branchShaft': screen(() => import('./branch/branch_timeline')),
  'dy/manage/IntelligentQA/index': screen(() => import('./chat/robot_chat')),
  'dy/mine/userSelf': screen(memberPage, { detail: '/dy/theme/interaction/messageDetail' }),
  'gaiban/mine/userSelf': screen(memberPage, { detail: '/gaiban/forum/messageDetail' }),
} satisfies Screens
