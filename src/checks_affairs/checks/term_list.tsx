/*
 * Lists the rules directly under one project or part, each as a card with its state and scores. A
 * card for a part opens this same screen one level down, while a card for a term opens a form or a
 * reading screen, depending on the state of the whole record. When a form reports termDone, the
 * lists close one after another back towards the record, unless the mode keeps them open.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LineCard } from '../../core/kit/display/line_card'
import { Badge } from '../../core/kit/display/state_badge'
import { Page } from '../../core/kit/page/page'
import { Nothing } from '../../core/kit/page/section'
import { type CheckModeName, checkModes } from './check_modes'
import {
  type CheckRecord,
  type CheckRule,
  rowsIf,
  scoresSelf,
  type TermParams,
  type TermsParams,
  worth,
} from './check_record'
import { isDone, isTerm, standing, termOf, useCheck } from './use_check'

/** The terms of a project or of one of its parts. */
export default defineComponent((props: { mode: CheckModeName }) => {
  const vek = useVek()
  const mode = checkModes[props.mode]
  const { terms } = mode
  const { recordId = '', parentId } = vek.params<TermsParams>()
  const { record, found } = useCheck(vek)
  // Other windows call this by name. With a part's list over a project's list, the call passes
  // from the first to the second and each closes itself; it has to go up before closeMe.
  vek.window.offer({
    termDone() {
      // In modes that stay, neither this list nor the one below it closes, so the next term can be
      // picked straight away.
      if (terms.stays) return
      // The list of a part lies over that of the project.
      vek.window.opener?.run('termDone')
      vek.closeMe()
    },
  })

  /** The record's state decides, not the term's. */
  function open(rule: CheckRule, of: CheckRecord): void {
    // What is not a term is a part: its own id becomes the parent for the next list.
    if (!isTerm(rule)) {
      vek.open(`${mode.list}.html`, { recordId, parentId: rule._id } satisfies TermsParams)
      return
    }
    const state = of[mode.state]
    // State 0 leads to the mode's form, if it has one, and state 1 to the reading screen. State -1
    // gives no screen and falls through to the message below; for other values the tap does
    // nothing.
    const screen = same(state, 0) ? terms.form : same(state, 1) && 'checkingLook'
    if (screen) vek.open(`${screen}.html`, { recordId, ruleId: rule._id } satisfies TermParams)
    else if (same(state, -1)) {
      // Too early for this mode: the user is told so, and the window is refreshed so that a record
      // that has moved on meanwhile can show its new state.
      vek.alert(terms.early)
      vek.window.refresh()
    }
  }

  // term is undefined while the record has no entry for the rule, so the score rows read it with
  // care. The standard and the way of checking appear for terms only, and the given mark only once
  // the term is done.
  const card = (rule: CheckRule, of: CheckRecord) => {
    const { _id, oder, name, standard, mode: way, score } = rule
    const term = termOf(of, rule)
    const done = isDone(of, rule, mode)
    const look = isTerm(rule) ? standing(terms.labels, done, of) : undefined
    // One handler serves both the card and its button; where the mode works by button, the card
    // itself does not react.
    const onTap = () => open(rule, of)
    return (
      <LineCard
        key={_id}
        title={[textOf(oder), name].filter(Boolean).join(' ')}
        aside={look && <Badge look={look} />}
        rows={[
          ...rowsIf(isTerm(rule), ['评分标准', standard], ['考核方式', way]),
          ['分值', score],
          ...rowsIf(term && scoresSelf(of.partyCheck), ['自查分', term?.selfScore]),
          ...rowsIf(terms.showsScore && done, ['考评分', term?.evalScore]),
        ]}
        onTap={terms.byButton ? undefined : onTap}
        action={{ label: done || !isTerm(rule) ? '查看' : terms.action, onTap }}
      />
    )
  }
  const content = (of: CheckRecord, rules: CheckRule[]) => {
    // The parent may be a project or a part, since both stand in the same flat list. An id that
    // matches no rule ends in a message instead of an empty page.
    const head = rules.find(({ _id }) => same(_id, parentId))
    if (!head) return <Nothing class="px-4 pt-4" text="没有找到这个考核项目" />
    return (
      <div class="pb-3">
        <h2 class="flex items-baseline justify-between gap-3 bg-white px-4 py-3 text-lg font-medium">
          <span class="wrap-anywhere">{head.name}</span>
          <span class="flex-none text-sm font-normal text-muted">{worth(head.score)}</span>
        </h2>
        {rules.filter(rule => same(rule.parentId, parentId)).map(rule => card(rule, of))}
      </div>
    )
  }
  return () => {
    const both = found()
    return (
      <Page title={record.value?.partyCheck.title} ground missing={!both}>
        {both && content(both.record, both.rules)}
      </Page>
    )
  }
})
