/*
 * Turns nodes and log entries of an instance into the steps that a list of stations draws. Both
 * builders leave out the person and the time while an entry waits, but they choose the mark by
 * different rules. They hold no state: what a tap does, and whether an entry is the last, comes
 * from the caller.
 */
import { same } from '../../core/client/records'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Step } from '../../core/kit/display/steps'
import { actionWord, type NodeStep, type WorkflowLogEntry } from '../workflow_record'

/** Nobody has handled it yet. */
const waits = ({ executableAction }: { executableAction: unknown }) => !Number(executableAction)

const handler = (step: { disposeUserName?: string; disposeDateFormat?: string }): LabelRow[] => [
  ['处理人', step.disposeUserName],
  ['处理时间', step.disposeDateFormat],
]

/** A station of an instance's way; where several people handle it, `openHandlers` shows what each of them did. */
export function nodeStep(node: NodeStep, last: boolean, openHandlers: () => void): Step {
  // A missing, zero or non-numeric action counts as waiting, as Number makes 0 or NaN of it.
  const waiting = waits(node)
  const parallel = same(node.parallelType, 1)
  // A waiting node is 'open' at the end of the list and 'waiting' before it; a handled one is
  // 'done' even at the end. While a parallel node waits, its button has no tap handler.
  return {
    title: node.nodeName,
    mark: !waiting ? 'done' : last ? 'open' : 'waiting',
    rows: [
      ...(parallel ? [['应处理人', node.paralleUserName] as const] : []),
      ...(waiting ? [] : handler(node)),
      ['处理动作', actionWord(node.executableAction, 'taken')],
      ...(parallel ? [] : [['处理说明', node.explain] as const]),
    ],
    action: parallel ? { label: '更多', onTap: waiting ? undefined : openHandlers } : undefined,
  }
}

interface LogState {
  last: boolean
  /** The instance was ended before its time. */
  stopped: boolean
  urge: () => void
}

/** An entry of an instance's log. */
export function logStep(entry: WorkflowLogEntry, { last, stopped, urge }: LogState): Step {
  const waiting = waits(entry)
  const ended = same(entry.executableAction, 6)
  // The order of the tests matters: `stopped` outweighs all else, and the last entry is 'open'
  // even when handled, unless its action is 6. A last entry with action 2 is thus 'open', with 6
  // it is 'done'.
  return {
    title: entry.synopsis,
    mark: stopped ? 'stopped' : last && !ended ? 'open' : waiting ? 'waiting' : 'done',
    rows: [
      ...(waiting ? [] : handler(entry)),
      ['处理动作', actionWord(entry.executableAction, 'logged')],
      ...(entry.detail ? [['处理说明', entry.detail] as const] : []),
    ],
    action: entry.pressSbToDo ? { label: '催办', onTap: urge } : undefined,
  }
}
