import type { Rule } from '../core/client/form_check'
import { textOf } from '../core/client/texts'
import { momentText } from '../core/kit/forms/moment_sheet'

/** A day or month begins at the phone's midnight. What is not chosen breaks no rule here. */
export const hasBegun: Rule = date => date <= momentText()

/** The day that a server has put into words, as forms write it. */
export const plainDay = (shown: unknown): string =>
  textOf(shown)
    .match(/\d+/g)
    ?.slice(0, 3)
    .map(part => part.padStart(2, '0'))
    .join('-') ?? ''

/** Of two days or months, the first one. */
export const notAfter =
  (end: string): Rule =>
  (start, draft) =>
    !draft[end] || start <= draft[end]
