/** This year and the nine before it. */
export const lastYears = Array.from({ length: 10 }, (_, ago) => {
  const year = String(new Date().getFullYear() - ago)
  return [year, `${year}年`] as const
})

export const halves = [
  ['01', '上半年'],
  ['07', '下半年'],
] as const

/** Dues are kept by half-years, which begin with January or July. */
export const halfOf = (monthtime = ''): string => monthtime && halves[Number(monthtime.at(-1)) < 7 ? 0 : 1][1]

export const owed = (payable: unknown, paid: unknown) => `应缴总数：${payable ?? 0}　实缴总数：${paid ?? 0}`
