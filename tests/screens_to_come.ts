/**
 * Screens that menus, messages and search lead to already, and that show 建设中 until they are built. Whoever builds one
 * takes its line out.
 */
export const screensToCome = [
  'dy/manage/league/Party_pay_mange',
  'dy/manage/membership/Party_pay_mange',
  'dy/manage/partyAssess/list',
  'dy/manage/partyPay/Party_pay',
  'gaiban/funmodule/organization/menu',
  'gaiban/manage/Party_pay',
  'gaiban/manage/partyAssess/list',
]
