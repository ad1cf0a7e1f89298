/*
 * Draws a meeting as one full-width button in either of two layouts, picked by `dated`. With a day
 * mark it gives title, branch and type; without one it gives the number of people, address, time
 * and whatever the caller puts in the default slot.
 */
import type { FunctionalComponent } from 'vue'
import { DayMark } from './day_mark'
import type { MeetingRecord } from './meeting_record'

interface Props {
  meeting: MeetingRecord
  /** Begins with the day, in place of naming the people and the badges. */
  dated?: boolean
  onTap: () => void
}

/** A meeting in a list of the revised edition; badges stand at the right. */
export const MeetingRow: FunctionalComponent<Props> = ({ meeting, dated, onTap }, { slots }) => {
  const { title, forbumname, meetTypeName, address, formatAttendtime, forBumenUserIdsMap } = meeting
  // The slot is called only in the layout without a day mark, so badges passed to a dated row do
  // not appear. A meeting without `forBumenUserIdsMap` counts as 0人.
  return (
    <button type="button" class="flex w-full gap-3 rounded-xl bg-white p-4 text-left" onClick={onTap}>
      {dated ? (
        <>
          <DayMark moment={formatAttendtime} />
          <span class="min-w-0 flex-1">
            <span class="line-clamp-2 font-medium">{title}</span>
            <span class="mt-1 block truncate text-sm text-muted">{forbumname}</span>
            <span class="block truncate text-sm text-muted">类型:{meetTypeName}</span>
          </span>
        </>
      ) : (
        <>
          <span class="min-w-0 flex-1">
            <span class="block truncate font-medium">{title}</span>
            <span class="mt-1 block truncate text-sm text-muted">
              {forBumenUserIdsMap?.length ?? 0}人　{address}
            </span>
            <span class="block text-sm text-muted">{formatAttendtime}</span>
          </span>
          <span class="flex flex-none flex-col items-end justify-end gap-1.5">{slots.default?.()}</span>
        </>
      )}
    </button>
  )
}
