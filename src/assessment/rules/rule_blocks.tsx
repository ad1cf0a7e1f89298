import { defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import type { Loaded } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import { leavesOf, type TreeNode } from '../../core/kit/tree'
import type { RuleTree } from './rule_tree'

/** How rules are drawn: what they say, what they are worth, their value, and the way to a screen of their own. */
export interface RuleLook<N, R> {
  heading: (root: N) => { name: string; total: string }
  text: (rule: R) => string
  /** Its number on the leaf; its place without it. */
  order?: (rule: R) => unknown
  /** Nothing where rules have no worth of their own. */
  worth?: (rule: R) => unknown
  /** The last rule of a leaf stands first. */
  reversed?: boolean
  /** Stands over the values. */
  head: string
  value: (rule: R, number: string) => unknown
  way: (rule: R) => string
  onOpen: (rule: R, leaf: TreeNode<N>) => void
}

/** The text has a line of its own over the values, so that all columns find room on a small phone. */
const line = 'grid grid-cols-[44px_1fr] gap-x-2 border-b border-line px-4'
const valuesOf = (look: { worth?: unknown }) => [
  'col-start-2 grid items-center gap-2 text-center',
  look.worth ? 'grid-cols-[1fr_1.4fr_1fr]' : 'grid-cols-[1.4fr_1fr]',
]

interface RowProps {
  rule: object
  number: string
  look: RuleLook<never, object>
  leaf: TreeNode<never>
}

const RuleRow = defineComponent((props: RowProps) => () => {
  const { rule, number, look, leaf } = props
  const { text, worth, value, way, onOpen } = look
  return (
    <li class={[line, 'py-2']}>
      <span class="text-sm text-muted tabular-nums wrap-anywhere">{number}</span>
      <span class="leading-snug wrap-anywhere whitespace-pre-line">{text(rule)}</span>
      <span class={[valuesOf(look), 'mt-1 min-h-11']}>
        {worth && <span>{textOf(worth(rule))}</span>}
        {value(rule, number)}
        <button type="button" class="min-h-11 text-theme" onClick={() => onOpen(rule, leaf)}>
          {way(rule)}
        </button>
      </span>
    </li>
  )
})

interface LeafProps extends Omit<RowProps, 'rule' | 'number'> {
  rules?: Loaded<object[]>
}

const numberOf = <R,>(leaf: TreeNode<never>, rule: R, at: number, order?: (rule: R) => unknown): string =>
  `${leaf.number}.${textOf(order?.(rule)) || at + 1}`

/** The rules on one leaf. Each leaf is drawn by itself, as there may be hundreds of rules. */
const LeafRules = defineComponent((props: LeafProps) => () => {
  const { rules, leaf, look } = props
  const row = (rule: object, at: number) => (
    <RuleRow
      key={(rule as { _id: string })._id}
      {...{ rule, look, leaf }}
      number={numberOf(leaf, rule, at, look.order)}
    />
  )
  const rows = (found: object[]) => (look.reversed ? found.map(row).reverse() : found.map(row))
  return <>{rules && part(rules, rows)}</>
})

interface Props<N, R> {
  tree: RuleTree<N, R>
  look: RuleLook<N, R>
  /** What stands there when nothing is measured. */
  empty: string
}

/** A block for each root, with the rules of all leaves below it. */
export function RuleBlocks<N extends { _id: string }, R extends object>({ tree, look, empty }: Props<N, R>) {
  const block = (root: TreeNode<N>) => {
    const { name, total } = look.heading(root.record)
    return (
      <section key={root.record._id} class="border-t-8 border-ground">
        <h2 class="flex justify-between gap-3 px-4 py-3 font-medium">
          <span class="wrap-anywhere">
            {root.number} {name}
          </span>
          <span class="flex-none">{total}</span>
        </h2>
        <div class={[line, 'bg-ground py-2 text-sm text-muted']}>
          <span>序号</span>
          <span>评分细则</span>
          <span class={[valuesOf(look), 'pt-1']}>
            {look.worth && <span>分值</span>}
            <span>{look.head}</span>
            <span>说明</span>
          </span>
        </div>
        <ul>
          {leavesOf([root]).map(leaf => (
            <LeafRules
              key={leaf.record._id}
              leaf={leaf as TreeNode<never>}
              look={look as unknown as RuleLook<never, object>}
              rules={tree.rulesOn(leaf)}
            />
          ))}
        </ul>
      </section>
    )
  }
  return tree.roots.value?.length ? <div>{tree.roots.value.map(block)}</div> : <Nothing class="px-4" text={empty} />
}
