import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { accepted } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import { finish, submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { RetryLine } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import { leavesOf, type TreeNode } from '../../core/kit/tree'
import {
  type AssessedRecord,
  type Indicator,
  type RuleEntry,
  type RuleParams,
  type SheetParams,
  scoresSelf,
} from '../assessment_record'
import { type Rules, type RuleTree, useRuleTree } from './rule_tree'
import { ScoreCell } from './score_cell'
import { type Sheet, sheets } from './sheets'

/** The text has a line of its own over the scores, so that all columns find room on a small phone. */
const line = 'grid grid-cols-[44px_1fr] gap-x-2 border-b border-line px-4'
const values = 'col-start-2 grid grid-cols-[1fr_1.4fr_1fr] items-center gap-2 text-center'

interface RowProps {
  entry: RuleEntry
  number: string
  sheet: Sheet
  save: (entry: RuleEntry, score: string) => Promise<boolean>
  onOpen: (entry: RuleEntry) => void
}

const RuleRow = defineComponent((props: RowProps) => {
  // A score that was given here can be mended here.
  const { isOpen, hint, worth, score, way } = props.sheet
  const stays = isOpen(props.entry)
  return () => {
    const { entry, number } = props
    return (
      <li class={[line, 'py-2']}>
        <span class="text-sm text-muted tabular-nums wrap-anywhere">{number}</span>
        <span class="leading-snug wrap-anywhere">{entry.assessRule.standard}</span>
        <span class={[values, 'min-h-11']}>
          <span>{textOf(worth(entry))}</span>
          {stays || isOpen(entry) ? (
            <ScoreCell
              label={`${number} 分数`}
              hint={hint}
              value={textOf(score(entry))}
              save={text => props.save(entry, text)}
            />
          ) : (
            <span>{textOf(score(entry))}</span>
          )}
          <button type="button" class="min-h-11 text-theme" onClick={() => props.onOpen(entry)}>
            {way(entry)}
          </button>
        </span>
      </li>
    )
  }
})

interface LeafProps extends Omit<RowProps, 'entry' | 'onOpen'> {
  rules?: Rules
  vek: Vek
  onOpen: (entry: RuleEntry, rules: Rules) => void
}

/** The rules on one leaf. Each leaf is drawn by itself, as there may be hundreds of rules. */
const LeafRules = defineComponent((props: LeafProps) => () => {
  const { rules, vek, number, onOpen, ...row } = props
  if (!rules?.value) return vek.window.idle && rules && <RetryLine onTap={() => rules.load()} />
  return rules.value.map((entry, at) => (
    <RuleRow
      {...row}
      key={entry._id}
      entry={entry}
      number={`${number}.${at + 1}`}
      onOpen={found => onOpen(found, rules)}
    />
  ))
})

/** The first rule that stands in the way of handing in, in words. */
export function missingRule({ roots, rulesOn }: RuleTree, { isMissing, hint }: Sheet): string | undefined {
  for (const leaf of leavesOf(roots.value ?? [])) {
    const rules = rulesOn(leaf)?.value
    if (!rules) return '还有评分细则没有加载成功，请重试'
    const at = rules.findIndex(isMissing)
    if (at >= 0) return `第${leaf.number}.${at + 1}条还没有分数，${hint}`
  }
}

/** All rules of an assessment for one who is assessed, with the scores that are given here. */
export default defineComponent((props: { sheet: keyof typeof sheets }) => {
  const vek = useVek()
  const params = vek.params<SheetParams>() as SheetParams
  const { pageid, relubigid, ckid, ckname, title, who, scoreid } = params
  const assessId = pageid ?? relubigid
  const sheet = sheets[props.sheet](params, assessId)
  const tree = useRuleTree(vek, assessId, { userId: ckid, ...sheet.asked })
  const total =
    props.sheet === 'scoring' && who === 'jieguo'
      ? useRecord<AssessedRecord>(vek, 'assessRecord/getScore', { assessSumId: scoreid })
      : undefined
  const state = shallowReactive({ busy: false })

  /** Scores that are under way, and rules whose score has not been taken. */
  const sending = new Set<Promise<boolean>>()
  const lost = new Set<RuleEntry>()
  function save(entry: RuleEntry, score: string): Promise<boolean> {
    const [endpoint, fields, changes] = sheet.save(entry, score)
    const sent = new Promise<boolean>(resolve => {
      let taken = false
      const take = (answer: unknown) => {
        taken = accepted(answer)
        if (taken) Object.assign(entry, changes)
      }
      vek.ajax(endpoint, fields, take, { nowait: true, ended: () => resolve(taken) })
    })
    sending.add(sent)
    sent.then(taken => {
      sending.delete(sent)
      if (taken) lost.delete(entry)
      else lost.add(entry)
    })
    return sent
  }

  /** Only the rules around the one that has been changed are asked for anew, and the page keeps its place. */
  let changed: Rules | undefined
  vek.window.offer({ refresh: () => changed?.load() })
  function open(entry: RuleEntry, rules: Rules): void {
    changed = rules
    const [screen, more] = sheet.opens
    const { yesNoSelf: assessType } = entry.partyAssess
    vek.open(screen, `${screen}.html`, {
      goid: entry._id,
      editor: sheet.way(entry),
      ...more,
      assessType,
    } satisfies RuleParams)
  }

  async function handIn([endpoint, fields]: NonNullable<Sheet['handIn']>): Promise<void> {
    if (state.busy) return
    state.busy = true
    // The field that was left by this very tap is still being saved.
    await Promise.all(sending)
    const fault = lost.size ? '有分数没有保存成功，请重试' : missingRule(tree, sheet)
    const ended = () => {
      state.busy = false
    }
    if (fault) {
      ended()
      return vek.toast(fault, 3500)
    }
    submit(vek, endpoint, fields, finish('提交成功', { long: true }), { ended })
  }

  const block = (root: TreeNode<Indicator>) => (
    <section key={root.record._id} class="border-t-8 border-ground">
      <h2 class="flex justify-between gap-3 px-4 py-3 font-medium">
        <span class="wrap-anywhere">
          {root.number} {root.record.name}
        </span>
        <span class="flex-none">总分{textOf(root.record.totalScore)}分</span>
      </h2>
      <div class={[line, 'bg-ground py-2 text-sm text-muted']}>
        <span>序号</span>
        <span>评分细则</span>
        <span class={[values, 'pt-1']}>
          <span>分值</span>
          <span>分数</span>
          <span>说明</span>
        </span>
      </div>
      <ul>
        {leavesOf([root]).map(leaf => (
          <LeafRules
            key={leaf.record._id}
            {...{ sheet, vek, save, number: leaf.number, rules: tree.rulesOn(leaf), onOpen: open }}
          />
        ))}
      </ul>
    </section>
  )
  const totals = ({ partyAssess, selfScoretotal, evalScoretotal }: AssessedRecord) => (
    <p class="flex gap-6 pt-2">
      <span>自查分：{scoresSelf(partyAssess ?? {}) ? textOf(selfScoretotal) : '无'}</span>
      <span>评分：{textOf(evalScoretotal)}</span>
    </p>
  )
  const foot = () =>
    sheet.handIn && (
      <Button block type="primary" loading={state.busy} onClick={() => sheet.handIn && handIn(sheet.handIn)}>
        提交
      </Button>
    )
  return () => (
    <Page title={sheet.title} missing={!tree.roots.value} v-slots={sheet.handIn && { foot }}>
      <header class="px-4 py-3">
        <h2 class="text-lg font-medium">{[...textOf(title)].slice(0, 12).join('')}</h2>
        {ckname && <p class="text-muted">考核对象：{ckname}</p>}
        {total?.value && totals(total.value)}
      </header>
      {tree.roots.value?.length ? tree.roots.value.map(block) : <Nothing text="暂无考核指标" />}
    </Page>
  )
})
