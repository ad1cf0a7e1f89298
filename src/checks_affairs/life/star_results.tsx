/*
 * Shows the data of a meeting and, below, the stars its members were given. The record and the
 * folded table depend on each other: unfolding the table loads the record again, and the record
 * tells the table when its answer has arrived.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { LabelLines } from '../../core/kit/display/label_lines'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import { starTable, useFoldedTables } from './folded_table'
import { type LifeMeeting, type LifeMeetingParams, period, type StarResult } from './life_record'

/**
 * `Result` may be absent; the table then has its heads and no rows.
 */
interface Answer {
  meetingOfOrganizationLife: LifeMeeting
  Result?: StarResult[]
}

/** What came out of the mutual evaluation in a meeting. */
export default defineComponent(() => {
  const vek = useVek()
  const { meetid, meetname } = vek.params<LifeMeetingParams>()
  // `found` is declared two lines further down. That works because the function runs only when the
  // button is tapped, long after setup; calling it at once would throw.
  const tables = useFoldedTables(() => found)
  const fields = { meetingOfOrganizationLifeId: meetid }
  // `tables.arrived` must be passed here: without it `shown` would never change and the table
  // would stay at five rows.
  const found = useRecord<Answer>(vek, 'userMutualEvaluation/getResult', fields, tables.arrived)
  // The name given to `draw` only has to be unique among the tables of this page.
  const content = ({ meetingOfOrganizationLife: meeting, Result }: Answer) => (
    <>
      <Section title="基本信息" class="border-t-0!">
        <LabelLines
          rows={[
            ['组织生活会名称：', meeting.title],
            ['部门名称：', meeting.bumenName],
            ['组织生活会时间：', period(meeting.stateDate, meeting.endDate)],
            ['党员述职时间：', period(meeting.reportSubmitStartDate, meeting.reportSubmitEndDate)],
            ['民主评议：', period(meeting.appraisalStartDate, meeting.appraisalEndDate)],
          ]}
        />
      </Section>
      <Section title="评议结果">{tables.draw('results', starTable, Result)}</Section>
    </>
  )
  return () => (
    <Page title={meetname} missing={!found.value?.meetingOfOrganizationLife}>
      {found.value && content(found.value)}
    </Page>
  )
})
