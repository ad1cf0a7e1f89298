import type { AjaxOptions } from '../../client/request_client'
import type { Vek } from '../../client/vek'

/** A function module of the tenant, as its screens are told about it. */
export interface FunctionRecord {
  _id: string
  name: string
  functionType: number
  frameworkType: number
  actCode: string
}

/** What the screens of a module are opened with. */
export type ModuleParams = { sonData: FunctionRecord }

/** Only these fields of a module's record travel from screen to screen. */
export function moduleParams({ _id, name, functionType, frameworkType, actCode }: FunctionRecord): ModuleParams {
  return { sonData: { _id, name, functionType, frameworkType, actCode } }
}

export const unbuilt = { page: '/dy/index/defer' }

/** Asks for the tenant's module of that code, each time anew, and says so when there is none. */
export function findModule(
  vek: Vek,
  actCode: string,
  found: (module: FunctionRecord) => void,
  options?: AjaxOptions,
): void {
  vek.ajax<{ data?: FunctionRecord }>(
    'reuseFunctionCategory/findCategoryByActCode',
    { actCode },
    answer => {
      if (answer?.data?._id) found(answer.data)
      else if (answer) vek.toast('该功能模块未在后台配置，请联系管理员进行配置！', 3500)
    },
    options,
  )
}
