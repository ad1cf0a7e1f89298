/*
 * Shows a stored summary for reading: its text, files, pictures and, for a meeting, the facts
 * about it. `summarySource` turns the screen's parameters into a request, `useRecord` fetches the
 * answer, and `content` draws it. The source, the facts and the file list are exported because the
 * form that edits a summary uses them as well.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { timeRange } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import { Attachments, storedAttachments } from '../../core/kit/display/attachments'
import { Gallery } from '../../core/kit/display/gallery'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { RichText } from '../../core/kit/display/rich_text'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Nothing, Section } from '../../core/kit/page/section'
import type { SummaryAnswer, SummaryParams, SummaryRecord } from './summary_record'

const ofActivity = 3

/** Where the summary comes from that a screen was opened for. */
export function summarySource(vek: Vek) {
  // `detailId` has two meanings: with type 3 it is an activity's id and goes out as `activityId`,
  // otherwise it is the summary's own and goes out as `summaryId`.
  const { detailId: id, type } = vek.params<SummaryParams>()
  return same(type, ofActivity)
    ? { endpoint: 'summary/getSummaryAndActivityById', fields: { activityId: id } }
    : { endpoint: 'summary/getSummaryAndConferenceById', fields: { summaryId: id } }
}

/** When and where the meeting was, and who was missing. */
export function factsOf({ conference, leaveUserName, noLeaveUserName }: SummaryAnswer): LabelRow[] {
  // A summary of an activity comes without a meeting; the empty list makes the screen leave out
  // the whole block.
  if (!conference) return []
  const { address, hostName, summaryName, theme } = conference
  // Empty texts read 无, while missing names of absentees read 0: with nobody on leave the first
  // line is 请假有：（0）. The line break keeps the two groups apart.
  return [
    ['时间：', timeRange(conference.formatAttendtime, conference.formatEndTime)],
    ['地点：', address || '无'],
    ['主持人：', hostName || '无'],
    ['纪要人：', summaryName || '无'],
    ['主题：', theme || '无'],
    ['缺席人员及原因：', `请假有：（${leaveUserName || 0}）\n未请假有：（${noLeaveUserName || 0}）`],
  ]
}

export function SummaryFiles({ of: { filePathList, fileNameList } }: { of: SummaryRecord }) {
  // Paths and names are handed over as two lists, which run parallel, so neither may be filtered
  // or sorted alone.
  const files = storedAttachments(filePathList, fileNameList)
  return files.length ? <Attachments files={files} /> : <Nothing />
}

/** Minutes or a material of a meeting, to be read. */
export default defineComponent(() => {
  const vek = useVek()
  const { endpoint, fields } = summarySource(vek)
  const answer = useRecord<SummaryAnswer>(vek, endpoint, fields)

  const content = (answer: SummaryAnswer) => {
    const { content, picturePathList } = answer.summary
    // Worked out before drawing, since its length decides whether the bordered block appears at
    // all.
    const rows = factsOf(answer)
    return (
      <>
        <section class="px-4 py-2">
          {content ? <RichText markup={content} /> : <p class="py-8 text-center text-muted">无</p>}
        </section>
        <Section title="材料">
          <SummaryFiles of={answer.summary} />
        </Section>
        <Section title="图片">
          {picturePathList?.length ? (
            <Gallery pictures={picturePathList.map(picture => storedAddress(picture))} group />
          ) : (
            <Nothing />
          )}
        </Section>
        {rows.length > 0 && (
          <div class="border-t-8 border-ground">
            <LabelRows rows={rows} />
          </div>
        )}
      </>
    )
  }
  // Until there is an answer the page is marked as missing and `content` is not called, as it
  // reads `answer.summary` at once.
  return () => (
    <Page title={vek.params<SummaryParams>().pageTitle} missing={!answer.value}>
      {answer.value && content(answer.value)}
    </Page>
  )
})
