/** How rows and cards tell what a record holds. Records leave texts out, or send a number for one. */

export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

/** A text longer than `most` letters is cut to its first `kept`, with a mark after them. */
export function cutText(text: unknown, most: number, kept = most, mark = '...'): string {
  const letters = [...textOf(text)]
  return letters.length > most ? letters.slice(0, kept).join('') + mark : letters.join('')
}

/** A value that is not there says so. */
export const orNone = (value: unknown): string => textOf(value) || '暂无'

/** From when until when; a time that is missing leaves its place empty. */
export const timeRange = (from: unknown, to: unknown): string =>
  textOf(from) || textOf(to) ? `${textOf(from)}~${textOf(to)}` : ''

/** A length or a position as minutes and seconds, such as "01:30". */
export function clockText(seconds: number): string {
  const whole = Math.floor(seconds)
  return [Math.floor(whole / 60), whole % 60].map(part => String(part).padStart(2, '0')).join(':')
}
