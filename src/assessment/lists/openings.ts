import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { AssessedRecord, SheetParams } from '../assessment_record'

/** An assessed person or branch; `pageid` where the record itself does not name its assessment. */
export type Openable = AssessedRecord & { pageid?: string }

/** Opens the rules for one who is assessed. */
export function openSheet(vek: Vek, screen: string, assessed: Openable, more: Partial<SheetParams> = {}): void {
  const { ckid, ckName: ckname, type, fill, check, partyAssess } = assessed
  const pageid = assessed.pageid ?? partyAssess?._id
  const title = partyAssess?.title
  const state = screen === 'filldetail' ? { fill } : { check }
  vek.open(`${screen}.html`, { pageid, ckid, ckname, type, title, ...state, ...more } satisfies SheetParams)
}

/** Where a scoring stands by the phone's clock, whose last second still counts. */
export function scoringTime(
  { partyAssess }: AssessedRecord,
  now = Math.floor(Date.now() / 1000) * 1000,
): 'early' | 'open' | 'over' {
  const { startMarkDate = 0, endMarkDate = 0 } = partyAssess ?? {}
  if (now < Number(startMarkDate)) return 'early'
  return now > Number(endMarkDate) ? 'over' : 'open'
}

/** Asks whether what lists say still holds: they may have been there for long. */
export function renew(vek: Vek): void {
  vek.window.outdated = true
  vek.window.refresh()
}

/** Says why something does not open, which may be so no more. */
export function refuse(vek: Vek, why: string): void {
  vek.toast(why, 3500)
  renew(vek)
}

/** Scores are given between two dates, and only once there is something to look at. */
export function openWhileScoring(vek: Vek, assessed: Openable): void {
  const time = scoringTime(assessed)
  if (time === 'early') refuse(vek, '未到评分时间')
  else if (time === 'over') refuse(vek, '评分时间已截至')
  else openFilled(vek, assessed, '未填报', { who: 'pingfen' })
}

export function openFilled(vek: Vek, assessed: Openable, otherwise: string, more?: Partial<SheetParams>): void {
  if (same(assessed.fill, 1)) openSheet(vek, 'scoredetail', assessed, more)
  else refuse(vek, otherwise)
}
