/*
 * Draws a check record as foldable projects and hands it in when the mode allows. useCheck brings
 * the record and a flat list of rules, found gives both or nothing, and each rule of type 1
 * becomes a project with its descendants from treeOf. Tapping a part, or a project with terms of
 * its own, opens the list of what lies under it. The submit button reloads the record first, then
 * counts the terms still undone, and sends only after that. The mode supplies the state field,
 * labels, save endpoint and list screen.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { LineCard } from '../../core/kit/display/line_card'
import { Badge } from '../../core/kit/display/state_badge'
import { submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { Nothing } from '../../core/kit/page/section'
import { type TreeNode, treeOf } from '../../core/kit/tree'
import { type CheckModeName, checkModes } from './check_modes'
import {
  type CheckRecord,
  type CheckRule,
  cycleRow,
  isOfMembers,
  marking,
  rowsIf,
  scoresSelf,
  type TermsParams,
  worth,
} from './check_record'
import { isDone, isTerm, standing, useCheck } from './use_check'

/**
 * Only these two fields are needed, so a project put together by hand in content passes for a node
 * just as the nodes from treeOf do.
 */
type Node = Pick<TreeNode<CheckRule>, 'record' | 'children'>

/**
 * Direct children only: terms further down belong to the part that holds them and count towards
 * that part's badge.
 */
const termsOf = ({ children }: Node) => children.map(({ record }) => record).filter(isTerm)
const partsOf = ({ children }: Node) => children.filter(({ record }) => !isTerm(record))

/** One subject's record in a check: its projects with their parts, and the button that hands it in. */
export default defineComponent((props: { mode: CheckModeName }) => {
  const vek = useVek()
  const mode = checkModes[props.mode]
  const { record, found } = useCheck(vek)
  // The state field is named by the mode, so one record can be open in one mode and closed in
  // another.
  const isOpen = (record: CheckRecord) => same(record[mode.state], 0)
  /** Projects that stand otherwise than at first, when those with parts are unfolded. */
  const turned = shallowReactive(new Set<string>())

  // Asks before sending if terms are undone: with 12 terms of which 10 are done, the question
  // names 2. With none undone it sends at once.
  function submitRecord(record: CheckRecord, rules: CheckRule[]): void {
    const { _id, partyCheck } = record
    const done = () => {
      vek.alert('填报提交成功！')
      if (mode.leaves) vek.closeMe()
    }
    // Kept as a function so that confirm can run it later. The assertion on mode.save holds
    // because the button is drawn only in modes that have it.
    const send = () =>
      submit(vek, mode.save!, { checkRecordId: _id, partCheckId: partyCheck._id }, done, { bare: 'filled' })
    // The rules are flat, so this counts terms at every depth; isTerm keeps projects and parts out
    // of the number.
    const open = rules.filter(rule => isTerm(rule) && !isDone(record, rule, mode)).length
    if (open) vek.confirm(`还有${open}项未${mode.terms.action}，提交后不能再修改，确定提交吗？`, send)
    else send()
  }
  /** The last term may have been done a moment ago. */
  const countAndSubmit = () =>
    record.load({
      ended() {
        // Read again after the load, so the count uses the fresh record. A failed load stops here,
        // and so does a record whose state has moved on since the button was drawn.
        const both = found()
        if (both && !record.failed && isOpen(both.record)) submitRecord(both.record, both.rules)
      },
    })
  // The record must have arrived; the rows that call this are drawn only once found has given it.
  const openTerms = ({ record: { _id: parentId } }: Node) =>
    vek.open(`${mode.list}.html`, { recordId: record.value!._id, parentId } satisfies TermsParams)

  const head = ({ partyCheck, ckName, fillScore, checkScore }: CheckRecord) => (
    <LineCard
      rows={[
        ['考核单位', partyCheck.bumenName],
        ...rowsIf(!isOfMembers(partyCheck), ['考核对象', ckName]),
        cycleRow(partyCheck),
        ['考核方式', marking(partyCheck)],
        ['总分', partyCheck.totalScore],
        ...rowsIf(scoresSelf(partyCheck), ['自查得分', fillScore]),
        ...rowsIf(mode.showsScore, ['考评得分', checkScore]),
      ]}
    />
  )
  /** Only what holds terms of its own is done or not. */
  const badge = (node: Node, of: CheckRecord) => {
    // A node that holds nothing but parts has no terms here and so gets no badge, which also keeps
    // every from calling an empty list done.
    const terms = termsOf(node)
    const look = terms.length
      ? standing(
          mode.labels,
          terms.every(term => isDone(of, term, mode)),
          of,
        )
      : undefined
    return look && <Badge look={look} />
  }
  const line = ({ record: { name, score } }: Node) => (
    <span class="min-w-0 flex-1">
      <span class="block leading-snug wrap-anywhere">{name}</span>
      <span class="text-sm font-normal text-muted">{worth(score)}</span>
    </span>
  )
  // Calls itself for the parts below, one depth further each time. The indent is 4 + depth * 4
  // spacing units: 8 at depth 1, 12 at depth 2.
  const part = (node: Node, of: CheckRecord, depth = 1): unknown => (
    <li key={node.record._id}>
      <button
        type="button"
        class="flex min-h-14 w-full items-center gap-2 border-t border-line py-2 pr-3 text-left"
        style={{ paddingLeft: `calc(var(--spacing) * ${4 + depth * 4})` }}
        onClick={() => openTerms(node)}
      >
        {line(node)}
        {badge(node, of)}
        <Icon name="next" class="flex-none text-faint" />
      </button>
      {partsOf(node).length > 0 && <ul>{partsOf(node).map(below => part(below, of, depth + 1))}</ul>}
    </li>
  )
  const project = (node: Node, of: CheckRecord) => {
    const { _id } = node.record
    const parts = partsOf(node)
    // The greater-than is worked out before the inequality. A project with parts starts open and
    // closes once its id is in turned; one without parts starts closed.
    const open = parts.length > 0 !== turned.has(_id)
    const tap = () => {
      // delete tells whether the id was there, so one line takes it out or puts it in.
      if (!turned.delete(_id)) turned.add(_id)
      if (termsOf(node).length) openTerms(node)
    }
    return (
      <section key={_id} class="mx-3 mt-3 overflow-hidden rounded-xl bg-white">
        <button
          type="button"
          class="flex min-h-14 w-full items-center gap-2 py-2 pr-3 pl-4 text-left font-medium"
          aria-expanded={open}
          onClick={tap}
        >
          {line(node)}
          {badge(node, of)}
          <Icon name="next" class={['flex-none text-faint transition-transform', open && 'rotate-90']} />
        </button>
        {open && parts.length > 0 && <ul>{parts.map(below => part(below, of))}</ul>}
      </section>
    )
  }
  const content = (of: CheckRecord, rules: CheckRule[]) => {
    // Each project is the root of its own tree, built from the same flat rules by its id.
    const projects = rules
      .filter(({ type }) => same(type, 1))
      .map(record => ({ record, children: treeOf(rules, record._id) }))
    return (
      <div class="pb-3">
        {head(of)}
        {projects.length ? projects.map(node => project(node, of)) : <Nothing class="px-4 pt-4" text="暂无考核项目" />}
      </div>
    )
  }
  return () => {
    const both = found()
    const foot = () => (
      <Button block type="primary" onClick={countAndSubmit}>
        提交
      </Button>
    )
    // Without this the page gets no foot slot at all, so a record that is still loading, already
    // handed in or only being read shows no button.
    const canSubmit = both && mode.save && isOpen(both.record)
    return (
      <Page title={record.value?.partyCheck.title} ground missing={!both} v-slots={canSubmit ? { foot } : {}}>
        {both && content(both.record, both.rules)}
      </Page>
    )
  }
})
