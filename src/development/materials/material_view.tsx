/*
 * Shows one stored document and supplies the label rows that lists reuse. The view prop picks
 * title, rows and picture wording, while the presence of a user id picks the endpoint and whether
 * pictures are shown. Both choices are made once during setup, and the render function then waits
 * for the record.
 */
import { defineComponent } from 'vue'
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Gallery } from '../../core/kit/display/gallery'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { RichText } from '../../core/kit/display/rich_text'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import type { MaterialRecord } from '../development_record'
import { processEndpoint } from './material_store'

/** A document of a procedure, which also keeps pictures and files. */
export interface ProcedureMaterial extends Partial<MaterialRecord> {
  _id: string
  images?: string[]
  fileids?: string[]
  fileNames?: string[]
}

/**
 * Without a start the period stays empty instead of showing a lone 至. With a start but no end, the
 * text stops after 至.
 */
export const trainingRows = ({ title, frmtCrtTime, frmtEndTime, ...record }: Partial<MaterialRecord>): LabelRow[] => [
  ['培训主题', title],
  ['培训时间', frmtCrtTime && `${frmtCrtTime} 至 ${frmtEndTime ?? ''}`],
  ['培训举办单位', record.bumenName],
  ['累计学时', record.hours],
  ['结业成绩', record.achieve],
]

export const talkRows = ({ frmtCrtTime, adress, userName, post }: Partial<MaterialRecord>): LabelRow[] => [
  ['谈话时间', frmtCrtTime],
  ['谈话地点', adress],
  ['谈话人', userName],
  ['谈话人职务', post],
]

/**
 * The keys are the permitted values of the `view` prop. `text` decides whether the content section
 * is drawn, and `pictures` names the picture section.
 */
const views = {
  report: {
    title: '思想汇报',
    rows: ({ frmtCrtTime, title }: ProcedureMaterial): LabelRow[] => [
      ['提交日期', frmtCrtTime],
      ['标题', title],
    ],
    text: true,
    pictures: '图片',
  },
  training: { title: '党课培训记录', rows: trainingRows, text: false, pictures: '结业证书' },
}

/** The pictures of a document; without any it says so. */
export const MaterialPictures = ({ ids }: { ids?: string[] }) =>
  ids?.length ? <Gallery pictures={ids.map(id => storedAddress(id))} /> : <p class="text-muted">暂无上传图片。</p>

/** One document: of a procedure when it is told whose, else of a case file, which keeps no pictures. */
export default defineComponent((props: { view: keyof typeof views }) => {
  const vek = useVek()
  const { title, rows, text, pictures } = views[props.view]
  const { devId, userId } = vek.params<{ devId: string; userId: string }>()
  // An empty `userId` still counts as a procedure, because only its absence selects the case file.
  const isProcedure = userId !== undefined
  const record = isProcedure
    ? useRecord<ProcedureMaterial>(vek, `${processEndpoint}getPMPDeveRecordById`, { deveRecordId: devId, userId })
    : useRecord<ProcedureMaterial>(vek, 'deveRecord/findDevRcoById', { devId })
  // Only a procedure's report has colons: its label 标题 becomes 标题：. Training never gets them, nor
  // does a report from a case file.
  const colon = isProcedure && text ? '：' : ''

  const content = (material: ProcedureMaterial) => (
    <>
      <LabelRows rows={rows(material).map(([label, value]) => [`${label}${colon}`, value])} />
      {text && (
        <Section title={`内容${colon}`}>
          <RichText markup={material.content} />
        </Section>
      )}
      {isProcedure && (
        <Section title={`${pictures}${colon}`}>
          <MaterialPictures ids={material.images} />
        </Section>
      )}
    </>
  )
  // `content` reads fields of the record straight away, so it may be called only once there is
  // one. Until then the page is marked as missing.
  return () => (
    <Page title={title} missing={!record.value}>
      {record.value && content(record.value)}
    </Page>
  )
})
