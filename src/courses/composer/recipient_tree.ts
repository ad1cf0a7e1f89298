import { type TreeNode, treeOf } from '../../core/kit/tree'

/** A branch or a person; the tree comes as a flat list. */
export interface RecipientNode {
  id: string
  /** The branch above it, under one of two names. */
  pId?: string
  parentId?: string
  name: string
  /** True for a branch. */
  isParent?: boolean
}

export type Recipients = TreeNode<RecipientNode>

/** What names nothing in the list above itself stands at the top. */
export function recipientTree(nodes: RecipientNode[]): Recipients[] {
  const known = new Set(nodes.map(({ id }) => String(id)))
  const linked = nodes.map(({ pId, parentId = pId, ...node }) => ({
    ...node,
    id: String(node.id),
    _id: node.id,
    parentId: known.has(String(parentId)) ? parentId : '',
  }))
  return treeOf(linked, '')
}

/** The people of a branch and of all below it, in their order; of a person, that one. */
export const peopleIn = ({ record, children }: Recipients): RecipientNode[] =>
  record.isParent ? children.flatMap(peopleIn) : [record]

/** The nodes that can be seen while some branches are open. */
export const openNodes = (nodes: Recipients[], open: ReadonlySet<string>): Recipients[] =>
  nodes.flatMap(node => (open.has(node.number) ? [node, ...openNodes(node.children, open)] : [node]))
