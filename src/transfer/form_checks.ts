import type { Rule } from '../core/client/form_check'

const fits =
  (pattern: RegExp): Rule =>
  text =>
    pattern.test(String(text).trim())

export const isWhole = fits(/^\d+$/)
/** In the ranges that the server knows of. */
export const isPhone = fits(/^1[34578]\d{9}$/)
/** With or without its area code. */
export const isFax = fits(/^(\d{3,4}-)?\d{7,8}$/)
