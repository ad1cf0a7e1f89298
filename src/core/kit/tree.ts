export interface TreeNode<T> {
  record: T
  /** Where it stands: "2" is the second at the top, "2.1" the first below it. */
  number: string
  children: TreeNode<T>[]
}

/**
 * A flat list in which each record names the one above it, as a tree; siblings keep their order. `top` is the id that
 * the uppermost records name. What hangs on nothing is left out.
 */
export function treeOf<T extends { _id: unknown; parentId?: unknown }>(records: T[], top: unknown = 0): TreeNode<T>[] {
  const below = new Map<string, T[]>()
  for (const record of records) {
    const parent = String(record.parentId)
    const siblings = below.get(parent)
    if (siblings) siblings.push(record)
    else below.set(parent, [record])
  }
  function nodes(id: unknown, before: string): TreeNode<T>[] {
    const found = below.get(String(id)) ?? []
    // Each record is taken once, even if one is said to hang on itself.
    below.delete(String(id))
    return found.map((record, at) => {
      const number = `${before}${at + 1}`
      return { record, number, children: nodes(record._id, `${number}.`) }
    })
  }
  return nodes(top, '')
}

/** Those that nothing hangs below, from the first to the last. */
export const leavesOf = <T>(nodes: TreeNode<T>[]): TreeNode<T>[] =>
  nodes.flatMap(node => (node.children.length ? leavesOf(node.children) : node))
