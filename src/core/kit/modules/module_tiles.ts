import type { Params, WindowCallbacks } from '../../../platform/windows'
import type { AjaxOptions } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import type { Tile } from '../display/tile_menu'

/** A function module of the tenant, as its screens are told about it. */
export interface FunctionRecord {
  _id: string
  name: string
  functionType: number
  frameworkType: number
  actCode: string
}

/** Only these fields of a module's record travel from screen to screen. */
export function moduleParams({ _id, name, functionType, frameworkType, actCode }: FunctionRecord): Params {
  return { sonData: { _id, name, functionType, frameworkType, actCode } }
}

/** A tile that leads to a classic screen. */
export interface ModuleTile extends Tile {
  /** Path of the screen below the classic folder. */
  page: string
  /** The module that the screen works for; without it the screen opens at once. */
  actCode?: string
  params?: (module: FunctionRecord) => Params
  /** What a screen that works for no module is told. */
  given?: Params
}

export const moduleBrowser = { page: 'theme/multistage', params: moduleParams }
export const honourRoll = { page: 'theme/honour/list', params: moduleParams }
export const unbuilt = { page: 'index/defer' }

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

/** Opens a classic screen by its path below the classic folder, under its file's name. */
export const openClassic = (vek: Vek, page: string, params?: Params, on?: WindowCallbacks) =>
  vek.open(`/dy/${page}`, `${page.split('/').at(-1)}.html`, params, on)

export function openTile(vek: Vek, { page, actCode, params, given }: ModuleTile): void {
  const open = (told?: Params) => openClassic(vek, page, told)
  if (actCode) findModule(vek, actCode, module => open(params?.(module)))
  else open(given)
}
