import type { VNode } from 'vue'

/** Where an area that scrolls holds nothing to press, it takes the focus itself, so that keys can scroll it. */
export function settleKeys({ el }: Pick<VNode, 'el'>): void {
  const area = el as HTMLElement
  if (area.querySelector('a, button, input, textarea, [tabindex="0"]')) area.removeAttribute('tabindex')
  else area.tabIndex = 0
}

export const scrollArea = { onVnodeMounted: settleKeys, onVnodeUpdated: settleKeys }
