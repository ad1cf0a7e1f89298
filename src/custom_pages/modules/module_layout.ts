import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { type TreeNode, treeOf } from '../../core/kit/tree'

/** A category as the server lists it, with the module or category that it lies in. */
export type Category = FunctionRecord & { parentId: string }

/** Kinds of modules and categories that are no lists. */
export const folder = 0
const tiled = 2
const noticeStrip = 10

/** A part of a module's screen: notice strips, and below them either tabs with parts of their own or one list. */
export interface ModulePart {
  category: FunctionRecord
  strips: FunctionRecord[]
  tabs?: ModulePart[]
  /** Categories that take turns in the list; without them the list is the category's own. */
  chips?: FunctionRecord[]
  /** The chips stand as tiles across the full width. */
  tiled?: boolean
}

type CategoryNode = TreeNode<Category>

const isStrip = ({ record }: CategoryNode) => Number(record.functionType) === noticeStrip
const isFolder = ({ functionType }: FunctionRecord) => Number(functionType) === folder
/** The last strip stands topmost. */
const stripsOf = (nodes: CategoryNode[]) =>
  nodes
    .filter(isStrip)
    .map(({ record }) => record)
    .reverse()
const others = (nodes: CategoryNode[]) => nodes.filter(node => !isStrip(node))

/** Only folders hold others, even when the server lists categories below a list. */
const inside = ({ record, children }: CategoryNode) => (isFolder(record) ? children : [])

const levels = (nodes: CategoryNode[]): number => Math.max(0, ...nodes.map(node => 1 + levels(inside(node))))

/** A row of tabs, those with categories below them with a row of chips. */
function tabsWithChips(category: FunctionRecord, nodes: CategoryNode[]): ModulePart {
  return {
    category,
    strips: stripsOf(nodes),
    tabs: others(nodes).map(node => ({
      category: node.record,
      strips: stripsOf(inside(node)),
      ...(inside(node).length && { chips: others(inside(node)).map(({ record }) => record) }),
    })),
  }
}

/** Whether a module's screen is built from its categories; any other is one list. */
export const hasCategories = ({ functionType }: FunctionRecord) => [folder, tiled].includes(Number(functionType))

/** How a module is laid out, from all categories below it as one flat list. */
export function moduleLayout(module: FunctionRecord, categories: Category[]): ModulePart {
  const nodes = treeOf(categories, module._id)
  if (levels(nodes) === 3) {
    return {
      category: module,
      strips: stripsOf(nodes),
      tabs: others(nodes).map(({ record, children }) =>
        isFolder(record) ? tabsWithChips(record, children) : { category: record, strips: [] },
      ),
    }
  }
  if (Number(module.functionType) === tiled) {
    return { category: module, strips: [], chips: nodes.map(({ record }) => record), tiled: true }
  }
  return tabsWithChips(module, nodes)
}

/** The category whose publish buttons stand at the start: none while the first page has chips. */
export function firstShown({ category, tabs, chips }: ModulePart): FunctionRecord | undefined {
  if (chips) return
  return tabs ? tabs[0] && firstShown(tabs[0]) : category
}
