/*
 * Fetches and shows one written text, with a signature or an attachment notice if the props ask
 * for it. The step found from the opening parameters decides whether the document is fetched by
 * its own id or looked up by person and step. Both ways end in one reactive answer, from which the
 * page is drawn.
 */
import { defineComponent } from 'vue'
import { recordOf } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { orNone } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { RichText } from '../../core/kit/display/rich_text'
import { readPage } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { Nothing } from '../../core/kit/page/section'
import type { DevelopmentParams, MaterialRecord } from '../development_record'
import { stepOf } from '../steps'

/** The text of a step, or of one document out of several; an opinion is signed, a book names its attachments. */
export default defineComponent((props: { signed?: boolean; book?: boolean }) => {
  const vek = useVek()
  const { _id, devId, stKey, type } = vek.params<DevelopmentParams>()
  const step = stepOf(stKey)
  // A step with many documents needs `devId` to say which one. Otherwise person and step identify
  // it, and a signed text is looked up without the stage.
  const [endpoint, fields]: [string, Fields] = step?.many
    ? ['deveRecord/findDevRcoById', { devId }]
    : ['deveRecord/queryByRecSkey', { recrutId: _id, stKey, ...(!props.signed && { type }) }]
  /** Null: nothing has been written. */
  const material = useAnswer<Partial<MaterialRecord> | null>(vek, endpoint, fields, answer => {
    // Keeps two cases apart: an empty page becomes null and shows 暂无内容, while undefined marks the
    // page as missing. Merging them would report an unwritten text as a failure to load.
    if (step?.many) return recordOf<MaterialRecord>(answer)
    const all = readPage<MaterialRecord>(answer)
    return all && (all.items[0] ?? null)
  })
  const signature = ({ userName, frmtCrtTime }: Partial<MaterialRecord>) => (
    <footer class="grid gap-1 text-right text-muted">
      <p>
        {step?.signer ?? '党支部书记：'}
        {orNone(userName)}
      </p>
      <p>日期：{orNone(frmtCrtTime)}</p>
    </footer>
  )
  return () => {
    // Read inside the render function so that Vue tracks it and draws again when the answer
    // arrives.
    const { value } = material
    return (
      <Page title={step?.title ?? step?.name ?? ''} missing={value === undefined}>
        {value ? (
          <article class="grid gap-6 px-4 py-4">
            <RichText markup={value.content} />
            {props.signed && signature(value)}
          </article>
        ) : (
          <Nothing class="px-4 pt-4" text="暂无内容" />
        )}
        {props.book && <LabelRows rows={[['查看附件', <span class="text-faint">暂无附件</span>]]} />}
      </Page>
    )
  }
})
