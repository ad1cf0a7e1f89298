/*
 * Shows the result of one assessment for one person or branch as a tree of indicators, for reading
 * only. The tree comes first, then the rules of each leaf by a request of their own, so headings
 * can stand before their rules are there. `node` draws an indicator and calls itself for its
 * children; `unfolded` remembers which leaves show their table, and a tap on a rule opens it in a
 * screen of its own.
 */
import { defineComponent, shallowReactive } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { Page } from '../../core/kit/page/page'
import { part } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import type { TreeNode } from '../../core/kit/tree'
import { closed, type Indicator, type RuleEntry, type RuleParams, type SheetParams } from '../assessment_record'
import { useIndicators } from './rule_tree'

const line = 'grid grid-cols-[3em_1fr_3.5em] items-center gap-2 border-t border-line px-4 text-sm'

/** What an assessment measures, level by level; the rules on a leaf come out with a tap. */
export default defineComponent(() => {
  const vek = useVek()
  const { relubigid, ckid: userId } = vek.params<SheetParams>()
  const tree = useIndicators(vek, relubigid, { userId })
  // Holds ids and not nodes, so a leaf stays unfolded when the tree is loaded anew. It starts
  // empty: all leaves are folded at first.
  const unfolded = shallowReactive(new Set<string>())

  // `closed` makes the score screen show facts instead of fields. `assessType` tells it whether
  // there is a self-given score to show. `partyAssess` can be relied on, as `useIndicators` leaves
  // out rules without it.
  const open = ({ _id: goid, partyAssess: { yesNoSelf: assessType } }: RuleEntry) =>
    vek.open('score.html', { goid, editor: closed, assessType } satisfies RuleParams)

  const rule = (entry: RuleEntry) => (
    <li key={entry._id} class={line}>
      <span class="text-muted">{textOf(entry.assessRule.oder)}</span>
      <span class="py-2 leading-snug wrap-anywhere whitespace-pre-line">{entry.assessRule.standard}</span>
      <button type="button" class="min-h-11 text-theme" onClick={() => open(entry)}>
        {closed}
      </button>
    </li>
  )
  const table = (rules: RuleEntry[]) => (
    <ul class="bg-ground">
      <li class={[line, 'min-h-11 text-muted']}>
        <span>排序</span>
        <span>考核标准</span>
        <span class="text-center">操作</span>
      </li>
      {rules.map(rule)}
    </ul>
  )
  // A number without a dot, such as 2, gets a white card of its own; 2.1 is drawn inside that card
  // with just a line above it.
  const node = (indicator: TreeNode<Indicator>): unknown => {
    const { record, number, children } = indicator
    const { _id, name, totalScore } = record
    // Only leaves have rules. The result is also undefined for a leaf whose rules have not been
    // asked for yet.
    const loaded = children.length ? undefined : tree.rulesOn(indicator)
    const rules = loaded?.value ?? []
    const isOpen = unfolded.has(_id)
    // A leaf becomes a button once it has rules to unfold; until then, and on branches, the
    // heading is a plain `div` that takes no taps.
    const Heading = rules.length ? 'button' : 'div'
    return (
      <section
        key={_id}
        class={number.includes('.') ? 'border-t border-line' : 'mx-3 mt-3 overflow-hidden rounded-xl bg-white'}
      >
        <Heading
          type={rules.length ? 'button' : undefined}
          class={[
            'flex min-h-12 w-full items-center gap-3 px-4 py-2 text-left',
            !number.includes('.') && 'font-medium',
          ]}
          aria-expanded={rules.length ? isOpen : undefined}
          onClick={rules.length ? () => (isOpen ? unfolded.delete(_id) : unfolded.add(_id)) : undefined}
        >
          <span class="text-muted tabular-nums">{number}</span>
          <span class="min-w-0 flex-1 wrap-anywhere">{name}</span>
          <span class="flex-none text-sm text-muted">{textOf(totalScore)}分</span>
          {rules.length > 0 && <Icon name="next" class={['text-faint', isOpen ? '-rotate-90' : 'rotate-90']} />}
        </Heading>
        {loaded && part(loaded, rules => isOpen && table(rules))}
        {children.map(node)}
      </section>
    )
  }
  // `missing` depends on whether the tree has come at all; a tree that came without roots is not
  // missing, and just shows the text for nothing.
  return () => (
    <Page title="结果查询" ground missing={!tree.roots.value}>
      {tree.roots.value?.length ? tree.roots.value.map(node) : <Nothing class="px-4 pt-4" text="暂无考核指标" />}
      <div class="h-3" />
    </Page>
  )
})
