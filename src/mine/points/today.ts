/** What a member has gained today, and the day's target. */
export interface TodayScore {
  allScore: number
  totalScore?: number
}

/** How many of the five stars a day's points light. */
export function starRating({ allScore, totalScore }: TodayScore): number {
  if (allScore >= Number(totalScore ?? Number.NaN)) return 5
  return Math.min(Math.max(Math.floor(allScore / 10), 0), 4)
}

/** How much of the target is reached, in per cent; a day without one is full from the start. */
export function todayProgress({ allScore, totalScore }: TodayScore): number {
  if (!Number(totalScore)) return Number(totalScore ?? Number.NaN) === 0 ? 100 : 0
  return Math.min(Math.max(Math.round((allScore / Number(totalScore)) * 100), 0), 100)
}
