import type { Screens } from '../core/kit/screens'
import * as hubs from './hubs/hub_tiles'
import { customQuery } from './queries/data_queries'

const honourDeeds = () => import('./modules/honour_deeds')
const workHub = () => import('./hubs/work_hub')

export default {
  'dy/theme/honour/list': [() => import('./modules/honour_roll')],
  'dy/theme/honour/peopledetail': [honourDeeds, { person: true }],
  'dy/theme/honour/sectiondetail': [honourDeeds],
  'dy/theme/search/searchlist': [() => import('./queries/data_query'), { query: customQuery }],
  'dy/theme/search/datadetail': [() => import('./queries/data_record'), { query: customQuery }],
  'dy/theme/massWork/massWork': [workHub, { hub: hubs.massWork }],
  'dy/theme/partyMember/partyMemberManages': [workHub, { hub: hubs.memberWork }],
  'dy/theme/personnelManagement/personnelManagement': [workHub, { hub: hubs.cadreWork }],
  'dy/theme/preview': [() => import('./page/custom_page')],
  'dy/theme/openurl': [() => import('./page/link_page')],
  'dy/theme/subscribe/branchlist': [() => import('./page/subscription_list')],
  'dy/theme/subscribe/index': [() => import('./page/subscription_account')],
  'dy/theme/multistage': [() => import('./modules/module_page')],
  'dy/theme/multistage2': [() => import('./modules/embedded_module')],
  'dy/theme/module': [() => import('./modules/module_host')],
} satisfies Screens
