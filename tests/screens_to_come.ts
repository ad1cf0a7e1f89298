/**
 * Screens that menus, messages and search lead to already, and that show 建设中 until they are built. Whoever builds one
 * takes its line out.
 */
export const screensToCome = ['gaiban/funmodule/organization/menu']
