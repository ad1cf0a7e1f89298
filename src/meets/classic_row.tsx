/*
 * Draws one meeting as a full-width button with title, time range and place. It keeps no state and
 * leaves the tap to the list around it.
 */
import { timeRange } from '../core/client/texts'
import { Dated } from '../core/kit/display/dated'
import type { MeetingRecord } from './meeting_record'

/**
 * Just the four fields that are drawn, so partial records fit as well.
 */
type Listed = Pick<MeetingRecord, 'title' | 'address' | 'formatAttendtime' | 'formatEndTime'>

/** A meeting in the lists of the classic edition. */
export function ClassicMeetingRow({ meeting, onTap }: { meeting: Listed; onTap: () => void }) {
  return (
    <button type="button" class="block w-full border-b border-line px-4 py-3 text-left" onClick={onTap}>
      <span class="block font-medium wrap-anywhere">{meeting.title}</span>
      <span class="block text-sm text-muted">
        <Dated text={`时间：${timeRange(meeting.formatAttendtime, meeting.formatEndTime)}`} />
      </span>
      <span class="block text-sm text-muted wrap-anywhere">地点：{meeting.address}</span>
    </button>
  )
}
