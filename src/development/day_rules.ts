import type { Rule } from '../core/client/form_check'

/** A day or month begins at midnight UTC. What is not chosen breaks no rule here. */
export const hasBegun: Rule = date => !(Date.parse(date) > Date.now())

/** Of two days or months, the first one. */
export const notAfter =
  (end: string): Rule =>
  (start, draft) =>
    !(Date.parse(start) > Date.parse(draft[end]))
