import type { Category } from '../../src/custom_pages/modules/module_layout'
import { collection, type Endpoints, result } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing } from '../pictures/drawings'
import { moduleTree } from './module_tree'

/** A module of the tenant, or a category in one. */
export interface FunctionModule extends Category {
  /** What a category belongs to; "0" for a module. */
  parentId: string
  /** 0 a folder of categories, 1 articles, 4 meetings, 9 honours of persons, 15 documents … */
  functionType: number
  /** 0 the party, 1 the union, 2 the youth league, 3 the administration. */
  frameworkType: number
}

/** Modules are numbered from 7001 on; a category adds two digits to the id of what it belongs to. */
export const functionModules = collection((): FunctionModule[] => {
  const path: string[] = []
  const counts: Record<string, number> = {}
  return moduleTree
    .trim()
    .split('\n')
    .map(line => {
      const depth = line.search(/\S/) / 2
      const [name, functionType, actCode, frameworkType = 0] = line.trim().split(' ')
      const parentId = path[depth - 1] ?? '0'
      const at = counts[parentId] ?? 0
      counts[parentId] = at + 1
      const _id = depth ? `${parentId}${String(at).padStart(2, '0')}` : `${7001 + at}`
      path[depth] = _id
      return { _id, parentId, name, functionType: Number(functionType), frameworkType: Number(frameworkType), actCode }
    })
})

const below = (all: FunctionModule[], id: string): FunctionModule[] =>
  all.filter(({ parentId }) => parentId === id).flatMap(found => [found, ...below(all, found._id)])

/** Topics that have a picture of their own. */
const pictures: Record<string, string> = {
  zhuTiJiaoYu: storeDrawing('topicflag', drawing('flag', 'dawn')),
  qingFengJiangAn: storeDrawing('topicport', drawing('port', 'sea')),
  anQuanJiaoYu: storeDrawing('topictower', drawing('tower', 'gold')),
}

export const functionCategories: Endpoints = {
  'reuseFunctionCategory/findCategoryByActCode': ({ tenant, fields }) =>
    result(functionModules(tenant).find(({ actCode }) => actCode === fields.actCode) ?? null),
  'reuseFunctionCategory/findCategoryByParentId': ({ tenant, fields }) =>
    result(
      functionModules(tenant)
        .filter(({ parentId }) => parentId === fields.parentId)
        .map(category => ({ ...category, logo: pictures[category.actCode] })),
    ),
  /** All levels in one flat list. */
  'reuseFunctionCategory/findCategoryAllByParentId': ({ tenant, fields }) =>
    result(below(functionModules(tenant), fields.parentId)),
}
