/** What markup says, without the markup. It is read apart from the page, where nothing of it can run or load. */
export function plainText(markup: string): string {
  const { body } = new DOMParser().parseFromString(markup, 'text/html')
  for (const element of body.querySelectorAll('script, style')) element.remove()
  return body.textContent.trim()
}
