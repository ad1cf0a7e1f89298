import type { WindowCallbacks } from '../../platform/windows'
import type { AjaxOptions, Fields } from './request_client'
import type { Vek } from './vek'

/** Callbacks for `vek.open` that time how long the opened screen stays, and report whole seconds. */
function timed(vek: Vek, endpoint: string, fields: Fields, options?: AjaxOptions): WindowCallbacks {
  let start: number | undefined
  return {
    show: () => {
      start = performance.now()
    },
    hide: () => {
      const time = start === undefined ? 0 : Math.floor((performance.now() - start) / 1000)
      if (time > 0) vek.ajax(endpoint, { ...fields, time }, undefined, options)
    },
  }
}

/** Reports the reading so that it counts. `type` is the item's kind by its content code: 99 for an article. */
export const timedReading = (vek: Vek, type: number, typeId: unknown) =>
  timed(vek, 'app/score/insertRecordMessage', { type, straight: '1', typeId })

/** The same for articles of a function module. */
export const timedModuleReading = (vek: Vek, reuseFunctionId: unknown, typeId: unknown) =>
  timed(vek, 'app/score/newinserRecord', { straight: '1', reuseFunctionId, typeId })

/** The same for articles of a special column; the report is kept until it has arrived. */
export const timedColumnReading = (vek: Vek, typeId: unknown) =>
  timed(vek, 'score/studyTimeScore', { type: 99, typeId, libSore: 0 }, { noload: true, force: true })
