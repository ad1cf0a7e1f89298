/*
 * Shows the appraisal of an organization-life meeting in up to three stages: reports, mutual
 * evaluation and results. One request brings all the data, and content decides from the meeting's
 * evaluateState and the manages flag which stages appear. Managers also get a button to remind
 * people and one that asks for a start time and opens the evaluation. Both send the same meeting
 * id that the page was loaded with.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { LabelLines } from '../../core/kit/display/label_lines'
import type { LabelRow } from '../../core/kit/display/label_rows'
import { momentText, useMomentSheet } from '../../core/kit/forms/moment_sheet'
import { submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Nothing, Section } from '../../core/kit/page/section'
import { starTable, useFoldedTables } from './folded_table'
import {
  appraisalStage,
  type DutyReport,
  fileStates,
  type LifeMeeting,
  type LifeMeetingParams,
  progress,
  type StarResult,
} from './life_record'

/**
 * Only the meeting is sure to be there. The lists and counts may be left out, so the functions
 * below give them defaults when they unpack the answer.
 */
interface Answer {
  meetingOfOrganizationLife: LifeMeeting
  firstList?: DutyReport[]
  firstMap?: { noSubmit?: number; noAuditNum?: number; finishNum?: number }
  secondMap?: { submitNum?: number; allNum?: number; noSubmitNum?: number; noSubmitUserList?: { name: string }[] }
  thirdlyList?: StarResult[]
}

const reportTable = {
  heads: ['姓名', '提交时间', '状态'],
  // A report in state 0 has no time worth showing and gets a dash. A state outside fileStates
  // leaves its cell empty.
  cells: ({ userName, createTime, state }: DutyReport) => [
    userName,
    same(state, 0) ? '——' : createTime,
    fileStates[Number(state)]?.text,
  ],
}

/** How the appraisal of a meeting goes on; whoever manages it reminds people and opens the mutual evaluation. */
export default defineComponent((props: { manages?: boolean }) => {
  const vek = useVek()
  const { manages } = props
  const { meetid, meetname } = vek.params<LifeMeetingParams>()
  const fields = { meetingOfOrganizationLifeId: meetid }
  // A function rather than found itself, because found is declared below and needs tables.arrived
  // in turn. Reading it directly here would throw, as the constant has no value yet.
  const tables = useFoldedTables(() => found)
  const endpoint = 'meetingOfOrganizationLife/getEvaluateDetails'
  const found = useRecord<Answer>(vek, endpoint, fields, tables.arrived)

  const remind = () => submit(vek, 'meetingOfOrganizationLife/remind', fields, () => vek.toast('提醒成功'))
  // askMoment opens the sheet, and the time chosen there is sent as openDate. MomentSheet has to
  // be drawn in the page for it to appear.
  const { MomentSheet, askMoment } = useMomentSheet('党员互评开始时间', 'moment', openDate =>
    submit(vek, 'meetingOfOrganizationLife/openEvaluate', { ...fields, openDate }, () => vek.toast('发布成功')),
  )

  // First stage. The line about missing reports, together with the reminder button inside it, goes
  // away once noSubmit is 0, so nobody can be reminded when all have handed in.
  const reports = ({ firstList = [], firstMap = {} }: Answer) => {
    const { noSubmit, noAuditNum, finishNum } = firstMap
    // Rows that say nothing new become false and are filtered out below. With 5 reports, a
    // finishNum of 5 drops its row and 4 keeps it; a noAuditNum of 0 drops the other.
    const rows: (LabelRow | false)[] = [
      !same(noAuditNum, 0) && ['未审核：', noAuditNum],
      !same(finishNum, firstList.length) && ['已完成：', finishNum],
    ]
    return (
      <Section title="第一阶段">
        <div class="grid gap-3">
          {!same(noSubmit, 0) && (
            <div class="flex items-center justify-between gap-3">
              <LabelLines rows={[['未提交党建述职报告人数：', noSubmit]]} />
              {manages && (
                <Button type="primary" size="small" class="flex-none" onClick={remind}>
                  一键提醒
                </Button>
              )}
            </div>
          )}
          <LabelLines rows={rows.filter(row => row !== false)} />
          {tables.draw('reports', reportTable, firstList)}
        </div>
      </Section>
    )
  }
  // Second stage, in two forms: an invitation to begin while the meeting has no start date, and
  // the counts once it has one.
  const mutual = ({ meetingOfOrganizationLife: { evalusteStatrDate }, secondMap = {} }: Answer) => {
    const { submitNum, allNum, noSubmitNum, noSubmitUserList } = secondMap
    // The earliest time is worked out at the tap, not when the page is drawn, so a page left open
    // for long does not offer an outdated limit.
    if (!evalusteStatrDate)
      return (
        <Section title="第二阶段">
          <Nothing text={manages ? '(还未开始，请点击发起党员互评)' : '(党员互评开始)'} />
          {manages && (
            <Button block type="primary" onClick={() => askMoment('', { earliest: momentText() })}>
              发起
            </Button>
          )}
        </Section>
      )
    // With submitNum 3 and allNum 8 the first row reads 3/8. The row of people still to finish is
    // left out at 0, and their names have a paragraph of their own only if there are some. The
    // names are keyed by position, as two people may share one.
    return (
      <Section title="第二阶段">
        <div class="grid gap-2">
          <LabelLines
            rows={[
              ['评定完成情况：', `${submitNum}/${allNum}`],
              ['总参与评定人数：', allNum],
              ...(same(noSubmitNum, 0) ? [] : ([['当前未完成评定人数：', noSubmitNum]] as const)),
            ]}
          />
          {!!noSubmitUserList?.length && (
            <p class="flex flex-wrap gap-x-3 gap-y-1">
              <span class="text-muted">当前未完成党员互评人员：</span>
              {noSubmitUserList.map(({ name }, at) => (
                <span key={at} class="border-b border-[#f37d51]">
                  {name}
                </span>
              ))}
            </p>
          )}
        </div>
      </Section>
    )
  }
  const content = (answer: Answer) => {
    const { meetingOfOrganizationLife: meeting, thirdlyList } = answer
    const { title, bumenName, userIdSet, evaluateState } = meeting
    // The first stage always shows. Managers see the second from the outset, since it holds the
    // button that starts it; others wait until evaluateState is above 0. Results need exactly 2. A
    // missing state becomes NaN, which is not above 0 and so keeps the second stage hidden.
    return (
      <>
        <Section title="基本信息" class="border-t-0!">
          <LabelLines
            rows={[
              ['组织生活会名称：', title],
              ['部门名称：', bumenName],
              ['参与人数：', userIdSet?.length],
              ['当前进度：', progress(appraisalStage(meeting))],
            ]}
          />
        </Section>
        {reports(answer)}
        {(manages || Number(evaluateState) > 0) && mutual(answer)}
        {same(evaluateState, 2) && <Section title="第三阶段">{tables.draw('results', starTable, thirdlyList)}</Section>}
      </>
    )
  }
  // The title comes from the opening parameters, so it is there before the answer. The sheet
  // stands beside the content, not inside it, and is not tied to the stage that opens it.
  return () => (
    <Page title={meetname} missing={!found.value?.meetingOfOrganizationLife}>
      {found.value && content(found.value)}
      <MomentSheet />
    </Page>
  )
})
