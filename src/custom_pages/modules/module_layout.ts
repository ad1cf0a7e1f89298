import { same } from '../../core/client/records'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'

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

interface CategoryNode {
  category: FunctionRecord
  /** Only folders have them, even when the server lists categories below others. */
  children: CategoryNode[]
}

const isStrip = ({ category }: CategoryNode) => Number(category.functionType) === noticeStrip
const isFolder = ({ functionType }: FunctionRecord) => Number(functionType) === folder
/** The last strip stands topmost. */
const stripsOf = (nodes: CategoryNode[]) =>
  nodes
    .filter(isStrip)
    .map(({ category }) => category)
    .reverse()
const others = (nodes: CategoryNode[]) => nodes.filter(node => !isStrip(node))

function nodesBelow(parentId: string, categories: Category[]): CategoryNode[] {
  return categories
    .filter(category => same(category.parentId, parentId))
    .map(category => ({ category, children: isFolder(category) ? nodesBelow(category._id, categories) : [] }))
}

const levels = (nodes: CategoryNode[]): number => Math.max(0, ...nodes.map(({ children }) => 1 + levels(children)))

/** A row of tabs, those with categories below them with a row of chips. */
function tabsWithChips(category: FunctionRecord, nodes: CategoryNode[]): ModulePart {
  return {
    category,
    strips: stripsOf(nodes),
    tabs: others(nodes).map(({ category, children }) => ({
      category,
      strips: stripsOf(children),
      ...(children.length && { chips: others(children).map(child => child.category) }),
    })),
  }
}

/** Whether a module's screen is built from its categories; any other is one list. */
export const hasCategories = ({ functionType }: FunctionRecord) => [folder, tiled].includes(Number(functionType))

/** How a module is laid out, from all categories below it as one flat list. */
export function moduleLayout(module: FunctionRecord, categories: Category[]): ModulePart {
  const nodes = nodesBelow(module._id, categories)
  if (levels(nodes) === 3) {
    return {
      category: module,
      strips: stripsOf(nodes),
      tabs: others(nodes).map(({ category, children }) =>
        isFolder(category) ? tabsWithChips(category, children) : { category, strips: [] },
      ),
    }
  }
  if (Number(module.functionType) === tiled) {
    return { category: module, strips: [], chips: nodes.map(({ category }) => category), tiled: true }
  }
  return tabsWithChips(module, nodes)
}

/** The category whose publish buttons stand at the start: none while the first page has chips. */
export function firstShown({ category, tabs, chips }: ModulePart): FunctionRecord | undefined {
  if (chips) return
  return tabs ? tabs[0] && firstShown(tabs[0]) : category
}
