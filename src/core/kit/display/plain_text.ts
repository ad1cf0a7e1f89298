/** What markup says, without the markup. It is read apart from the page, where nothing of it can run or load. */
export function plainText(markup: string): string {
  const { body } = new DOMParser().parseFromString(markup, 'text/html')
  for (const element of body.querySelectorAll('script, style')) element.remove()
  return body.textContent.trim()
}

/** A text longer than `most` letters is cut to its first `kept`, with dots after them. */
export function cutText(text: string | null | undefined, most: number, kept = most): string {
  const letters = [...(text ?? '')]
  return letters.length > most ? `${letters.slice(0, kept).join('')}...` : letters.join('')
}
