import type { VNode } from 'vue'

function settle({ el }: VNode): void {
  const area = el as HTMLElement
  if (area.querySelector('a, button, input, textarea, [tabindex="0"]')) area.removeAttribute('tabindex')
  else area.tabIndex = 0
}

/** An area with these scrolls with the keys, too: where it holds nothing to press it takes the focus itself. */
export const scrollArea = { onVnodeMounted: settle, onVnodeUpdated: settle }
