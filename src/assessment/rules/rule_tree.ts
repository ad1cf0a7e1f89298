import { shallowReactive } from 'vue'
import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import { readPage } from '../../core/kit/lists/pages'
import { type Loaded, useAnswer } from '../../core/kit/page/record'
import { leavesOf, type TreeNode, treeOf } from '../../core/kit/tree'
import type { Indicator, RuleEntry } from '../assessment_record'

export type Rules = Loaded<RuleEntry[]>

export interface RuleTree {
  roots: Loaded<TreeNode<Indicator>[]>
  /** The rules on one of the leaves, which come one by one. */
  rulesOn: (leaf: TreeNode<Indicator>) => Rules | undefined
}

/** What an assessment measures, and how its rules have been filled in for one who is assessed. */
export function useRuleTree(vek: Vek, assessId: string | undefined, asked: Fields): RuleTree {
  const found = new Map<string, Rules>()
  const readRules = (answer: unknown) =>
    readPage<RuleEntry>(answer)
      ?.items.filter(({ assessRule, partyAssess }) => assessRule && partyAssess)
      .map(entry => shallowReactive(entry))
  const read = (answer: unknown) => {
    const indicators = readPage<Indicator>(answer)?.items
    return indicators && treeOf(indicators, '0')
  }
  const roots = useAnswer(vek, 'assessIndex/findByAsId', { assessId }, read, tree => {
    for (const { record } of leavesOf(tree)) {
      const rules = useAnswer(
        ...([vek, 'assessRecord/findByInCkId', { indexId: record._id, ...asked }, readRules] as const),
        undefined,
        { noload: true },
      )
      found.set(record._id, rules)
    }
  })
  return { roots, rulesOn: ({ record }) => found.get(record._id) }
}
