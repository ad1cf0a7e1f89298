import { textOf } from '../../client/texts'

/** What no sentence holds: an end tag, a quoted value, a break, or a tag before the first word. */
const tag = /<\/[a-z]\w*\s*>|<[a-z]\w*\s[^<>]*=\s*["']|<[bh]r\s*\/?>|^\s*<(?:p|div|span)\b/i

/** A text as markup. Some forms send plain text: there "<" opens no tag, and lines end where they end. */
export function markupOf(value: unknown): string {
  const text = textOf(value)
  if (tag.test(text)) return text
  return text
    .replace(/&(?!#?\w+;)/g, '&amp;')
    .replaceAll('<', '&lt;')
    .replace(/\r?\n/g, '<br>\n')
}

/** What a text says, without its markup. It is read apart from the page, where nothing of it can run or load. */
export function plainText(text: unknown): string {
  const { body } = new DOMParser().parseFromString(markupOf(text), 'text/html')
  for (const element of body.querySelectorAll('script, style')) element.remove()
  return body.textContent.trim()
}

/** Whether a text shows anything: an editor leaves empty lines behind. */
export const saysSomething = (markup: unknown): boolean =>
  plainText(markup) !== '' || /<(?:img|video|audio|table|svg)\b/i.test(textOf(markup))
