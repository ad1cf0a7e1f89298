import { defineComponent } from 'vue'
import { recordOrNone, same } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { type StagePanel, StagePanels, type StepRow } from '../case_file/stage_panels'
import { stages } from '../development_record'
import { type Lead, type OwnRecord, type OwnStep, ownSteps, summaries } from './own_steps'

/** Draws what has been handed in. */
export function stepRow(vek: Vek, { name, done, state, lacking = false, lead }: OwnStep): StepRow {
  function follow(lead: Lead): void {
    if ('alert' in lead) vek.alert(lead.alert)
    else if ('toast' in lead) vek.toast(lead.toast)
    else vek.open(`${lead[0]}.html`, { ...lead[1] })
    // What is still asked for may have come in meanwhile.
    vek.window.refresh()
  }
  return { name, done, link: state, lacking, tap: lead && (() => follow(lead)) }
}

/** The stages behind somebody with the days on which they ended, and the present one with its steps. */
function panels(vek: Vek, record: OwnRecord, lessons: string): StagePanel[] {
  const present = stages.findIndex(({ code }) => same(code, record.type))
  return stages.slice(0, present + 1).map(({ code, name, panel: title = name, date }, at) => {
    const steps = ownSteps[code]?.(record, false, lessons) ?? []
    const shared = { title, date: record[date] }
    if (at === present) return { ...shared, state: 'current', rows: steps.map(step => stepRow(vek, step)) }
    const { screen, ended, date: end, tell } = summaries[code]!
    const row = stepRow(vek, { name: ended, done: true, state: record[end], lead: [screen, tell(record)] })
    return { ...shared, state: 'passed', rows: [row] }
  })
}

const facts = (record: OwnRecord): LabelRow[] => {
  const stage = stages.find(({ code }) => same(code, record.type))
  return [
    ['发展过程', stage?.panel ?? stage?.name],
    ['姓名', record.applyUserName],
    ['性别', record._id && (same(record.gender, 0) ? '男' : '女')],
    ['联系方式', record.contWay],
    ['入党申请提交支部', record.bumenName],
    ['入党申请提交日期', record.entialDate],
  ]
}

/** How far somebody has come on their own way to membership. `lessons` shows an activist's party lessons. */
export default defineComponent((props: { lessons: 'mymultiterData' | 'multitermData' }) => {
  const vek = useVek()
  const record = useAnswer(vek, 'recruit/queryme', {}, recordOrNone<OwnRecord>)
  return () => (
    <Page title="我的入党历程" missing={!record.value}>
      {record.value && (
        <>
          <LabelRows rows={facts(record.value)} />
          <StagePanels panels={panels(vek, record.value, props.lessons)} />
        </>
      )}
    </Page>
  )
})
