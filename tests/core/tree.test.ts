/*
 * Checks how treeOf builds a numbered tree from a flat list of records that name their parents;
 * small helpers write the lists and the results as short texts.
 */
import { expect, test } from 'vitest'
import { type TreeNode, treeOf } from '../../src/core/kit/tree'

/** Records as "id parent". */
const records = (text: string) =>
  text.split(', ').map(line => {
    const [_id, parentId] = line.split(' ')
    return { _id, parentId }
  })

/**
 * Depth first, so a parent comes directly before its children.
 */
const lines = (nodes: TreeNode<{ _id: string }>[]): string[] =>
  nodes.flatMap(({ record, number, children }) => [`${number} ${record._id}`, ...lines(children)])

// A branch without a way to the top is left out whole, and a loop ends instead of recurring
// forever.
test.each([
  ['siblings in their order, at every depth', 'A 0, B A, C A, D C, E 0', ['1 A', '1.1 B', '1.2 C', '1.2.1 D', '2 E']],
  ['a child that comes before its parent', 'B A, E 0, A 0', ['1 E', '2 A', '2.1 B']],
  ['records whose parent is missing', 'A 0, B gone, C B', ['1 A']],
  ['records that hang on each other', 'A 0, B C, C B, A A', ['1 A', '1.1 A']],
  ['a record with the id of the top', '0 0, A 0', ['1 0', '2 A']],
])('a tree numbers %s', (_, list, expected) => {
  expect(lines(treeOf(records(list)))).toEqual(expected)
})

test('ids come as numbers or as text, and the top may be any record', () => {
  // The parent '5' matches the top 5, although one is text and the other a number.
  const list = [
    { _id: 7, parentId: '5' },
    { _id: '8', parentId: 7 },
  ]
  expect(treeOf(list, 5)).toMatchObject([{ number: '1', children: [{ record: { _id: '8' }, number: '1.1' }] }])
})
