/*
 * Shows the meetings of one kind as a line of time and opens the text of the one that is tapped.
 * The parameters of the drill-down are renamed into the fields of the request, and the answer goes
 * to InnerList, which draws it through row.
 */
import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { timeRange } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Dated } from '../core/kit/display/dated'
import { Icon } from '../core/kit/display/icon'
import { InnerList } from '../core/kit/lists/inner_list'
import { Page } from '../core/kit/page/page'
import { useList } from '../core/kit/page/record'
import type { MeetingParams } from '../meets/meeting_record'
import type { DrillDownParams, HeldMeetingRecord } from './statistics_record'

/** The meetings of one kind that an organisation held in a year, along a line of time. */
export default defineComponent(() => {
  const vek = useVek()
  // The organisation and the year come as bumenid and name but are sent as bumenId and year; the
  // request would lack them under the old names.
  const { bumenid: bumenId, name: year, categoryId, titleName } = vek.params<DrillDownParams>()
  const fields = { bumenId, year, categoryId }
  const meetings = useList<HeldMeetingRecord>(vek, 'organizationLife/statistics/getConferenceList', fields)

  // Each row draws its own piece of the line as a left border. The space between rows is padding,
  // because a margin would break the line. The dot is 12px wide and starts 7px left of the
  // border's inner edge, so its middle lies 1px left of it, in the centre of the 2px border.
  const row = ({ _id, title, formatAttendtime, formatEndTime, address, isSin, userCount }: HeldMeetingRecord) => (
    <button
      key={_id}
      type="button"
      class="relative block w-full border-l-2 border-theme-soft pb-5 pl-5 text-left"
      onClick={() => vek.open('coutent.html', { conferId: _id } satisfies MeetingParams)}
    >
      <span class="absolute top-1.5 -left-[7px] size-3 rounded-full bg-theme" />
      <span class="block font-medium wrap-anywhere">{title}</span>
      <span class="mt-1 block text-sm text-muted">
        <Dated text={`时间：${timeRange(formatAttendtime, formatEndTime)}`} />
      </span>
      <span class="mt-1 flex items-center gap-1.5 text-sm text-muted">
        <Icon name="building" class="size-4!" />
        <span class="min-w-0 wrap-anywhere">{address}</span>
      </span>
      <span class="mt-1 flex items-center gap-1.5 text-sm text-muted">
        <Icon name="people" class="size-4!" />
        {isSin}人/{userCount}
      </span>
    </button>
  )
  // The empty note also stands in the slot before an answer has come; missing tells the page that
  // this is not yet an empty result.
  return () => (
    <Page title={titleName} missing={!meetings.value}>
      {meetings.value?.length ? (
        <div class="py-5 pr-4 pl-6">
          <InnerList items={meetings.value} row={row} />
        </div>
      ) : (
        <Empty description="暂无内容" />
      )}
    </Page>
  )
})
