import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { type Taken, useLines } from '../../core/kit/forms/saving_lines'
import { finish, submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { leavesOf } from '../../core/kit/tree'
import { inView } from '../../platform/windows/windows'
import {
  type AssessedRecord,
  closed,
  firstLetters,
  type Indicator,
  type RuleEntry,
  type RuleParams,
  type SheetParams,
  scoresSelf,
} from '../assessment_record'
import { RuleBlocks, type RuleLook } from './rule_blocks'
import { type RuleTree, useIndicators } from './rule_tree'
import { notAllTaken, ScoreCell } from './score_cell'
import { type Sheet, sheets } from './sheets'

const rulesOf = ({ roots, rulesOn }: RuleTree<Indicator, RuleEntry>) =>
  leavesOf(roots.value ?? []).flatMap(leaf => rulesOn(leaf)?.value ?? [])

const notLoaded = '还有评分细则没有加载成功，请重试'

/** The first rule that stands in the way of handing in, in words. */
function missingRule({ roots, rulesOn }: RuleTree<Indicator, RuleEntry>, { isMissing, hint }: Sheet) {
  for (const leaf of leavesOf(roots.value ?? [])) {
    const rules = rulesOn(leaf)?.value
    if (!rules) return notLoaded
    const at = rules.findIndex(isMissing)
    if (at >= 0) return `第${leaf.number}.${at + 1}条还没有分数，${hint}`
  }
}

/** All rules of an assessment for one who is assessed, with the scores that are given here. */
export default defineComponent((props: { sheet: keyof typeof sheets }) => {
  const vek = useVek()
  // Scores are being given here.
  vek.window.renews = 'after changes'
  const params = vek.params<SheetParams>() as SheetParams
  const { pageid, relubigid, ckid, ckname, type, title, who, scoreid } = params
  const assessId = pageid ?? relubigid
  const sheet = sheets[props.sheet](params, assessId)
  const tree = useIndicators(vek, assessId, { userId: ckid, ...sheet.asked })
  const total =
    props.sheet === 'scoring' && who === 'jieguo'
      ? useRecord<AssessedRecord>(vek, 'assessRecord/getScore', { assessSumId: scoreid })
      : undefined
  const state = shallowReactive({ busy: false, refused: false })
  const lines = useLines(vek)
  /** A score that was given here can be mended here, also when no answer has come. */
  const given = new Set<string>()
  const isClosed = (entry: RuleEntry) => sheet.way(entry) === closed
  /** Somebody else has handed it in meanwhile. */
  const isOver = () =>
    state.refused &&
    !total &&
    leavesOf(tree.roots.value ?? []).every(leaf => tree.rulesOn(leaf)?.value?.every(isClosed))

  /** Somebody else may have changed the rules: they are asked for anew. */
  function refused(): void {
    state.refused = true
    vek.window.outdated = true
  }

  async function save(entry: RuleEntry, score: string): Promise<Taken> {
    const [endpoint, fields, changes] = sheet.save(entry, score)
    given.add(entry._id)
    const taken = await lines.save(entry._id, endpoint, fields, () => Object.assign(tree.newest(entry), changes))
    if (taken === false) refused()
    return taken
  }

  const look: RuleLook<Indicator, RuleEntry> = {
    heading: ({ name, totalScore }) => ({ name, total: `总分${textOf(totalScore)}分` }),
    text: ({ assessRule }) => assessRule.standard,
    worth: sheet.worth,
    head: '分数',
    value: (entry, number) =>
      sheet.isOpen(entry) || (given.has(entry._id) && !isClosed(entry)) ? (
        <ScoreCell
          label={`${number} 分数`}
          hint={sheet.hint}
          value={textOf(sheet.score(entry))}
          save={score => save(entry, score)}
          {...{ rule: entry, lines }}
        />
      ) : (
        <span>{textOf(sheet.score(entry))}</span>
      ),
    way: sheet.way,
    async onOpen(entry) {
      // Its screen starts from the score that was typed last.
      if (!(await lines.arrived(entry._id)) || !inView(vek.window)) return
      lines.open(entry._id)
      const [screen, more] = sheet.opens
      const rule: RuleParams = { goid: entry._id, editor: sheet.way(tree.newest(entry)), ...more }
      vek.open(`${screen}.html`, { ...rule, assessType: entry.partyAssess.yesNoSelf })
    },
  }

  async function handIn([endpoint, fields]: NonNullable<Sheet['handIn']>): Promise<void> {
    if (state.busy) return
    state.busy = true
    const taken = await lines.settled()
    state.busy = false
    if (!taken) return vek.toast(notAllTaken, 3500)
    // Whoever has left the sheet, or gone on to one of its rules, hands in nothing.
    if (!inView(vek.window)) return
    const fault = missingRule(tree, sheet)
    const blank = sheet.isBlank ? rulesOf(tree).filter(sheet.isBlank).length : 0
    // What seems to be missing may have been saved, and not have come since.
    if ((fault || blank) && vek.window.outdated) {
      vek.window.refresh('at once')
      return vek.toast(notLoaded, 3500)
    }
    if (fault) return vek.toast(fault, 3500)
    // Once it has been taken the screen is gone, and hears no more of it.
    const ended = () => {
      state.busy = false
      refused()
    }
    const send = () => {
      state.busy = true
      submit(vek, endpoint, fields, finish('提交成功', { long: true }), { ended })
    }
    if (blank) vek.confirm(`还有${blank}项未填报，提交后不能再修改，确定提交吗？`, send)
    else send()
  }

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
    <Page title={sheet.title} missing={!tree.roots.value} v-slots={sheet.handIn && !isOver() && { foot }}>
      <header class="px-4 py-3">
        <div class={[same(type, 1) && 'flex flex-wrap items-baseline gap-x-4']}>
          <h2 class="text-lg font-medium">{firstLetters(title, 12)}</h2>
          {ckname && <p class="text-muted">考核对象：{ckname}</p>}
        </div>
        {total?.value && totals(total.value)}
      </header>
      <RuleBlocks {...{ tree, look }} empty="暂无考核指标" />
    </Page>
  )
})
