/*
 * Maps the addresses of screens to the code that draws them. Each entry holds a function that
 * imports its module, so nothing is loaded merely by reading this map. Where several addresses
 * share a module, a second argument tells it which variant it is to show.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * Loaders that serve more than one address have a name; the others are written in their entry.
 */
const honourDeeds = () => import('./modules/honour_deeds')
const workHubs = () => import('./hubs/work_hubs')

const dataQuery = () => import('./queries/data_query')
const dataRecord = () => import('./queries/data_record')

/**
 * `satisfies` checks the entries against `Screens` and still keeps the exact addresses in the
 * type, which an annotation would widen.
 */
export default {
  'dy/theme/honour/list': screen(() => import('./modules/honour_roll')),
  'dy/theme/honour/peopledetail': screen(honourDeeds, { person: true }),
  'dy/theme/honour/sectiondetail': screen(honourDeeds),
  'dy/theme/search/searchlist': screen(dataQuery, { query: 'custom' }),
  'dy/theme/search/datadetail': screen(dataRecord, { query: 'custom' }),
  'dy/theme/workflowdata/workflowdata': screen(dataQuery, { query: 'workflow' }),
  'dy/theme/workflowdata/datadetail': screen(dataRecord, { query: 'workflow' }),
  'dy/theme/massWork/massWork': screen(workHubs, { menu: 'massWork' }),
  'dy/theme/partyMember/partyMemberManages': screen(workHubs, { menu: 'memberWork' }),
  'dy/theme/personnelManagement/personnelManagement': screen(workHubs, { menu: 'cadreWork' }),
  'dy/theme/preview': screen(() => import('./page/custom_page')),
  'dy/theme/openurl': screen(() => import('./page/link_page')),
  'dy/theme/subscribe/branchlist': screen(() => import('./page/subscription_list')),
  'dy/theme/subscribe/index': screen(() => import('./page/subscription_account')),
  'dy/theme/multistage': screen(() => import('./modules/module_page')),
  'dy/theme/multistage2': screen(() => import('./modules/embedded_module')),
  'dy/theme/module': screen(() => import('./modules/module_host')),
} satisfies Screens
