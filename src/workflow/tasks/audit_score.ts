import type { AuditBounds } from './task_record'

const limits = ({ missionScoreDown, missionScoreUp }: AuditBounds) => [Number(missionScoreDown), Number(missionScoreUp)]

/** Whether more digits can still make it a score within the bounds. A point may stand: without it 8.5 would be 85. */
function canBecomeValid(text: string, bounds: AuditBounds): boolean {
  const [, minus, digits] = text.match(/^(-?)(\d*)(?:\.\d*)?$/) ?? []
  if (digits === undefined) return false
  const [down, up] = limits(bounds)
  const [least, most] = minus ? [-up, -down] : [down, up]
  if (!Number(digits)) return most >= (minus ? 1 : 0)
  for (let low = Number(digits), high = low; low <= most; low *= 10, high = high * 10 + 9) {
    if (high >= least) return true
  }
  return false
}

/** What remains of a score while it is typed: a sign that leads out of the bounds is not taken. */
export const typedScore = (text: string, bounds: AuditBounds): string =>
  [...text].reduce((kept, sign) => {
    const next = `${kept}${sign}`.replace(/^(-?)0+(?=\d)/, '$1')
    return canBecomeValid(next, bounds) ? next : kept
  }, '')

export function isAuditScore(text: string, bounds: AuditBounds): boolean {
  const [down, up] = limits(bounds)
  return /^-?\d+(\.0+)?$/.test(text) && Number(text) >= down && Number(text) <= up
}
