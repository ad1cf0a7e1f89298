import type { WindowCallbacks } from '../../platform/windows'
import type { Vek } from './vek'

/**
 * Callbacks for `vek.open` that time how long the opened screen stays and report it, so that the reading counts.
 * `type` is the item's kind by its content code: 99 for an article.
 */
export function timedReading(vek: Vek, type: number, typeId: unknown): WindowCallbacks {
  let start: number | undefined
  return {
    show: () => {
      start = performance.now()
    },
    hide: () => {
      const time = start === undefined ? 0 : Math.floor((performance.now() - start) / 1000)
      if (time > 0) vek.ajax('app/score/insertRecordMessage', { type, straight: '1', typeId, time })
    },
  }
}
