import { shallowReactive } from 'vue'
import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import { readPage } from '../../core/kit/lists/pages'
import { type Loaded, useAnswer } from '../../core/kit/page/record'
import { leavesOf, type TreeNode, treeOf } from '../../core/kit/tree'
import type { Indicator, RuleEntry } from '../assessment_record'

export type Request = readonly [endpoint: string, fields: Fields]

interface Node {
  _id: string
  parentId: string
}

export interface RuleTree<N, R> {
  roots: Loaded<TreeNode<N>[]>
  /** The rules on one of the leaves, which come one by one. */
  rulesOn: (leaf: TreeNode<N>) => Loaded<R[]> | undefined
  /** The rule as it stands there now, when it has been loaded anew meanwhile. */
  newest: (rule: R) => R
}

/** A tree whose leaves hold rules. `rules` asks for those on a leaf; one that is not `whole` is left out. */
export function useRuleTree<N extends Node, R extends { _id: string }>(
  vek: Vek,
  [endpoint, fields]: Request,
  rules: (leaf: string) => Request,
  isWhole: (rule: R) => unknown,
): RuleTree<N, R> {
  const found = new Map<string, Loaded<R[]>>()
  const readRules = (answer: unknown) =>
    readPage<R>(answer)
      ?.items.filter(isWhole)
      .map(rule => shallowReactive(rule))
  const read = (answer: unknown) => {
    const nodes = readPage<N>(answer)?.items
    return nodes && treeOf(nodes, '0')
  }
  const roots = useAnswer(vek, endpoint, fields, read, tree => {
    for (const { record } of leavesOf(tree)) {
      if (found.has(record._id)) continue
      const [endpoint, fields] = rules(record._id)
      found.set(record._id, useAnswer(vek, endpoint, fields, readRules, undefined, { nowait: true }))
    }
  })
  const newest = (rule: R) =>
    [...found.values()].flatMap(({ value }) => value ?? []).find(({ _id }) => _id === rule._id) ?? rule
  return { roots, rulesOn: ({ record }) => found.get(record._id), newest }
}

/** What an assessment measures, and how its rules have been filled in for one who is assessed. */
export const useIndicators = (vek: Vek, assessId: string | undefined, asked: Fields) =>
  useRuleTree<Indicator, RuleEntry>(
    vek,
    ['assessIndex/findByAsId', { assessId }],
    indexId => ['assessRecord/findByInCkId', { indexId, ...asked }],
    ({ assessRule, partyAssess }) => assessRule && partyAssess,
  )
