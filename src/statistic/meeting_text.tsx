/*
 * Fetches one meeting by the id it was opened with and shows its title, times and content. The
 * article is built only once the record has come; until then the page is marked as missing.
 */
import { defineComponent } from 'vue'
import { textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Dated } from '../core/kit/display/dated'
import { Page } from '../core/kit/page/page'
import { useRecord } from '../core/kit/page/record'
import type { MeetingParams, MeetingRecord } from '../meets/meeting_record'

/** What one meeting was about. */
export default defineComponent(() => {
  const vek = useVek()
  const { conferId } = vek.params<MeetingParams>()
  const meeting = useRecord<Partial<MeetingRecord>>(vek, 'app/newconference/findById', { conferId })
  // Each field may be absent, hence textOf around the times and the content. The content is
  // inserted as text, so markup in it would appear as characters, while its line breaks are kept
  // by the style.
  const article = ({ title, formatAttendtime, formatEndTime, content }: Partial<MeetingRecord>) => (
    <article class="px-4 py-5">
      <h2 class="text-lg font-medium wrap-anywhere">{title}</h2>
      <p class="mt-2 text-sm text-muted">
        <Dated text={`时间: ${textOf(formatAttendtime)} ~ ${textOf(formatEndTime)}`} />
      </p>
      <h3 class="mt-6 mb-2 font-medium">会议内容</h3>
      <p class="leading-relaxed wrap-anywhere whitespace-pre-line">{textOf(content)}</p>
    </article>
  )
  return () => <Page missing={!meeting.value}>{meeting.value && article(meeting.value)}</Page>
})
