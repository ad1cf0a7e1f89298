import { onForeground } from '../../platform/foreground'
import type { WindowCallbacks } from '../../platform/windows/windows'
import type { AjaxOptions, Fields } from './request_client'
import type { Vek } from './vek'

/** Where the seconds go that somebody has spent on something. */
export interface TimeReport extends AjaxOptions {
  endpoint: string
  fields: Fields
}

/** Counts the time that somebody spends on something. */
export function studyClock(vek: Vek) {
  let since: number | undefined
  let spent = 0
  const rest = () => {
    if (since !== undefined) spent += performance.now() - since
    since = undefined
  }
  const take = (round = Math.floor): number => {
    rest()
    const seconds = round(spent / 1000)
    spent = 0
    return seconds
  }
  return {
    /** Counts from zero. */
    start() {
      spent = 0
      since = performance.now()
    },
    rest,
    goOn() {
      since ??= performance.now()
    },
    /** Ends the count and answers its seconds, those that have not passed whole left out unless told otherwise. */
    take,
    /** Ends the count. Less than a second is not worth a report. Nobody waits for it, so that Back cannot end it. */
    report({ endpoint, fields, ...options }: TimeReport) {
      const time = take()
      if (time > 0) vek.ajax(endpoint, { ...fields, time }, undefined, { nowait: true, ...options })
    },
  }
}

/** Callbacks for `vek.open` that time how long the opened screen is read. Nobody reads while the phone sleeps. */
function timed(vek: Vek, report: TimeReport): WindowCallbacks {
  const clock = studyClock(vek)
  let stopListening = () => {}
  return {
    show: () => {
      clock.start()
      stopListening()
      stopListening = onForeground(inFront => (inFront ? clock.goOn() : clock.rest()))
    },
    hide: () => {
      stopListening()
      clock.report(report)
    },
  }
}

/** Counts for the member's points. `type` is the item's kind by its content code: 99 for an article. */
export const studied = (type: number, typeId: unknown): TimeReport => ({
  endpoint: 'app/score/insertRecordMessage',
  fields: { type, straight: '1', typeId },
})

export const timedReading = (vek: Vek, type: number, typeId: unknown) => timed(vek, studied(type, typeId))

/** The same for articles of a function module. */
export const timedModuleReading = (vek: Vek, reuseFunctionId: unknown, typeId: unknown) =>
  timed(vek, { endpoint: 'app/score/newinserRecord', fields: { straight: '1', reuseFunctionId, typeId } })

/** The same for articles of a special column; the report is kept until it has arrived. */
export const timedColumnReading = (vek: Vek, typeId: unknown) =>
  timed(vek, {
    endpoint: 'score/studyTimeScore',
    fields: { type: 99, typeId, time: 0, libSore: 0 },
    noload: true,
    force: true,
  })
