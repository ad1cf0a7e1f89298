import type { Screens } from '../core/kit/screens'
import { customQuery } from './data_queries'
import * as hubs from './hub_tiles'

const honourDeeds = () => import('./honour_deeds')
const workHub = () => import('./work_hub')

export default {
  'dy/theme/honour/list': [() => import('./honour_roll')],
  'dy/theme/honour/peopledetail': [honourDeeds, { person: true }],
  'dy/theme/honour/sectiondetail': [honourDeeds],
  'dy/theme/search/searchlist': [() => import('./data_query'), { query: customQuery }],
  'dy/theme/search/datadetail': [() => import('./data_record'), { query: customQuery }],
  'dy/theme/massWork/massWork': [workHub, { hub: hubs.massWork }],
  'dy/theme/partyMember/partyMemberManages': [workHub, { hub: hubs.memberWork }],
  'dy/theme/personnelManagement/personnelManagement': [workHub, { hub: hubs.cadreWork }],
  'dy/theme/preview': [() => import('./custom_page')],
  'dy/theme/openurl': [() => import('./link_page')],
  'dy/theme/subscribe/branchlist': [() => import('./subscription_list')],
  'dy/theme/subscribe/index': [() => import('./subscription_account')],
  'dy/theme/multistage': [() => import('./module_page')],
  'dy/theme/multistage2': [() => import('./embedded_module')],
  'dy/theme/module': [() => import('./module_host')],
} satisfies Screens
