/**
 * To measure its text, a text area of the component library folds itself up for a moment when it gets or loses the focus.
 * A page that stands near its end would slip from under the finger then, and the tap on the button below be lost. Newer
 * browsers size it by themselves (kit.css), and nothing moves there.
 */
export function watchTextAreas(): () => void {
  let places: [area: Element, top: number][] = []
  function note({ target }: FocusEvent): void {
    places = []
    if (!(target instanceof HTMLTextAreaElement)) return
    for (let area = target.parentElement; area; area = area.parentElement) {
      if (area.scrollTop) places.push([area, area.scrollTop])
    }
  }
  function restore(): void {
    for (const [area, top] of places.splice(0)) area.scrollTop = top
  }
  // The field hears the first of each pair, and browsers send the second right after it.
  const events = { focus: note, focusin: restore, blur: note, focusout: restore }
  for (const [type, hear] of Object.entries(events)) addEventListener(type, hear as EventListener, true)
  return () => {
    for (const [type, hear] of Object.entries(events)) removeEventListener(type, hear as EventListener, true)
  }
}
