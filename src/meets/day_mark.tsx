/** The day of a moment such as "2026-03-08 09:30", as a leaf of a calendar. */
export function DayMark({ moment }: { moment: unknown }) {
  const [, month, day] = String(moment ?? '')
    .split('-')
    .map(part => Number.parseInt(part, 10))
  return (
    <span class="grid w-14 flex-none place-content-center justify-items-center rounded-lg bg-theme-soft text-theme">
      <b class="text-lg leading-tight font-medium">{day && `${day}日`}</b>
      <span class="text-sm">{month && `${month}月`}</span>
    </span>
  )
}
