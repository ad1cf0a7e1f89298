/*
 * Describes the journal's list screens, each of which queries the records of one type and offers a
 * button to the form that adds another. The small card functions choose title and rows for their
 * type, and `journal` wraps them with what all lists share. The type number drives both the title
 * and the query, so it has to be the one that the named form saves.
 */
import { to } from '../../core/kit/details/detail_kind'
import type { Card } from '../../core/kit/display/record_card'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import { type JournalParams, recordDate, recordNames, typeOf, type WorkRecord } from './work_record'

/** The records of one type, and the form that adds one to them. */
const journal = (
  type: number,
  form: string,
  card: (record: WorkRecord) => Card,
  params: JournalParams = {},
): RecordList<WorkRecord> => ({
  title: recordNames[type],
  endpoint: 'workRecord/query',
  fields: () => ({ 'type|integer': type }),
  card(record) {
    // The rows are taken out so that remarks can be put last, and only when there are some; the
    // rest of the card, such as a badge, passes through unchanged.
    const { rows, ...shown } = card(record)
    return { ...shown, rows: record.remarks ? [...rows, ['备注', record.remarks]] : rows }
  },
  empty: '暂无记录',
  add: { label: '新增', open: to(form, params) },
})

const month = (record: WorkRecord) => recordDate(record, 'month')

const officerCheck = (record: WorkRecord): Card => ({
  title: record.toUserName,
  badge: { text: recordDate(record), color: 'var(--color-muted)' },
  rows: [['分析日期', recordDate(record)]],
})

const monthlyReport = (record: WorkRecord): Card => ({
  title: record.toUserName,
  rows: [
    ['职务', record.jobName],
    ['月份', month(record)],
  ],
})

const supervision = (record: WorkRecord): Card => ({ title: record.toUserName, rows: [['月份', month(record)]] })

const talk = (record: WorkRecord): Card => ({
  title: record.place,
  rows: [
    ['日期', recordDate(record)],
    ['谈话人', record.userName],
    ['谈话对象', record.toUserName],
  ],
})

const work = (record: WorkRecord): Card => ({ title: record.place, rows: [['日期', recordDate(record)]] })

export default listScreen({
  officerChecks: () => journal(1, 'teamAnalysisInput.html', officerCheck),
  monthlyReports: (vek): RecordList<WorkRecord> => ({
    ...journal(2, 'buildConstructionInput.html', monthlyReport),
    lead: `填报人：${vek.currentUser()?.name ?? ''}`,
  }),
  supervisions: () => journal(3, 'superviseCheckInput.html', supervision),
  talks: () => journal(5, 'appointTalkInput.html', talk),
  // The type is resolved once and also handed to the form, so that a new record lands in the list
  // it was added from. Opened with type 9, the list queries 9 and the form gets `{ type: 9 }`;
  // without a type both use 4.
  works(vek) {
    const type = typeOf(vek.params<JournalParams>())
    return journal(type, 'studyEducationInput.html', work, { type })
  },
})
