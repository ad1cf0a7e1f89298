/** What stands in a form, by field. */
// biome-ignore lint/suspicious/noExplicitAny: fields hold texts, lists and whatever pickers answer
export type Draft = Record<string, any>

/** True for what may be sent. */
export type Rule = (value: Draft[string], draft: Draft) => boolean

/** What is said of a field that breaks its rule. Without a rule it has to be filled. */
export type Check<F extends string = string> = readonly [field: F, fault: string, rule?: Rule]

/** Blanks do not fill a field. */
export const filled = (value: unknown): boolean =>
  Array.isArray(value) ? value.length > 0 : String(value ?? '').trim() !== ''

/** Blanks count as they were typed. */
export const typed = (value: unknown): boolean => !!value

/** For times as forms write them; such texts sort by time. */
export const endsLater = <F extends string>(start: F, end: F, what = ''): Check<F> => [
  end,
  `${what}结束时间应在开始时间之后`,
  (time, draft) => time > draft[start],
]

export const isMobile = (text: string): boolean => /^1[3-9]\d{9}$/.test(text)

/** In the old length, or in the new one with its check letter. */
export const isIdentityNumber = (text: string): boolean => /^(\d{15}|\d{17}[\dXx])$/.test(text.trim())

export const firstFault = (draft: Draft, checks: readonly Check[]): string | undefined =>
  checks.find(([field, , rule = filled]) => !rule(draft[field], draft))?.[1]
