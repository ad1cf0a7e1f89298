import { same } from '../../core/client/records'
import { type DevelopmentParams, type DevelopmentRecord, type StageCode, stages } from '../development_record'
import { isDone, type MaterialName, obstacle, type Step, steps } from '../steps'
import type { StagePanel, StepRow } from './stage_panels'

/** Who looks at a record: its organiser, somebody who decides about it, or an organiser of the fast track. */
export type CaseMode = 'organiser' | 'approver' | 'fast'

/** What a tap on a step does. */
export type Move = { says: string } | { begins: Step } | { opens: string; params: DevelopmentParams }

/** Where documents are written, and where those of a step are read. */
const materialScreens: Record<MaterialName, { writes: string; shows: string }> = {
  opinion: { writes: 'uploadBranchYIJI', shows: 'branchYIjlist' },
  check: { writes: 'uploadBranchYIJI', shows: 'multitermData' },
  talk: { writes: 'uploadTalkRecord', shows: 'talkRecod' },
  training: { writes: 'uoloadPartyRecord', shows: 'multitermData' },
  report: { writes: 'addThoughtReport', shows: 'thoughtReport' },
  text: { writes: 'transferFormalShu', shows: 'transferFormalShulist' },
}

/** The fast track has screens of its own, except for what applicants and activists have handed in before it. */
const folder = ({ stage, key }: Step, mode: CaseMode) =>
  mode === 'fast' && (stage === 5 || key === 'aidea') ? '../' : ''

function moveOf(step: Step, record: DevelopmentRecord, mode: CaseMode): Move | undefined {
  const { key, stage, own, material, action } = step
  const { _id, statistics } = record
  const at = folder(step, mode)
  const place = { _id, stKey: key, type: own ? 0 : stage }
  if (!isDone(record, step)) {
    if (own) return
    const says = obstacle(step, record)
    if (says) return { says }
    return material ? { opens: at + materialScreens[material].writes, params: place } : { begins: step }
  }
  if (key === 'resume') return { opens: `${at}resumeList`, params: { _id } }
  if (action || !material) return
  const { shows } = materialScreens[material]
  if (material === 'report') {
    return { opens: at + shows, params: { _id, type: 0, sx: key, perMonth: statistics?.f1l, flag: 1 } }
  }
  const closed = mode === 'approver' && shows === 'multitermData'
  return { opens: at + shows, params: { ...place, ...(closed && { flag: 1 }) } }
}

/** What stands at the right once it is done. */
function doneLink({ key, material, amount }: Step, record: DevelopmentRecord): string | undefined {
  const count = record.statistics?.[key] ?? 0
  if (amount) return amount === 'hours' ? `已完成${count}学时` : `已提交${count}份`
  return material || key === 'resume' ? '查看' : undefined
}

/** One step of a stage that has been reached. */
export function caseRow(
  step: Step,
  record: DevelopmentRecord,
  mode: CaseMode,
  carryOut: (move: Move) => void,
): StepRow {
  const { name, doneName = name, heading, note, todo } = step
  const done = isDone(record, step)
  const linked = !done && todo
  const shown = done && mode !== 'approver' ? doneName : name
  // Whether the way is clear is settled by the tap: waiting periods end while the screen is open.
  const act = moveOf(step, record, mode) && (() => carryOut(moveOf(step, record, mode)!))
  return {
    name: done && note ? shown + note(record) : shown,
    heading,
    done,
    link: done ? doneLink(step, record) : todo,
    act: linked ? act : undefined,
    tap: linked ? undefined : act,
  }
}

/** The stages up to the one that the record is listed under with their steps, and those ahead. */
export function casePanels(
  record: DevelopmentRecord,
  type: StageCode | undefined,
  mode: CaseMode,
  carryOut: (move: Move) => void,
): StagePanel[] {
  const present = stages.findIndex(({ code }) => same(code, type))
  return stages.map(({ code, name, panel = name, date }, at) => {
    const own = steps.filter(({ stage, apart }) => stage === code && !apart)
    if (at > present) {
      return { title: panel, state: 'ahead', rows: own.map(({ name, heading }) => ({ name, heading })) }
    }
    return {
      title: panel,
      date: record[date],
      state: at < present ? 'passed' : 'current',
      rows: own.map(step => caseRow(step, record, mode, carryOut)),
    }
  })
}
