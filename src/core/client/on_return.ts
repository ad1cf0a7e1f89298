import { watch } from 'vue'
import { topOf, topWindow } from '../../platform/windows/windows'
import type { Vek } from './vek'

/** Runs each time the windows over this tab have gone, when what they did may have changed what it shows. */
export function onReturn({ window }: Vek, back: () => void): void {
  const frame = window.parent ?? window
  watch(
    () => topWindow() === frame,
    onTop => {
      if (onTop && (frame === window || topOf(frame.children) === window)) back()
    },
  )
}
