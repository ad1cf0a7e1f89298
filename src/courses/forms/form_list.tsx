/*
 * Lists the forms of one type page by page and opens those that can still be filled in. Each
 * record passes through `row`, which derives the badge text and decides whether the row is a
 * button or a plain article.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Badge, pending, settled } from '../../core/kit/display/state_badge'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type FormParams, type FormRecord, formStates } from './form_record'

interface Props {
  title: string
  /** Of the forms listed here. */
  type: FormRecord['type']
}

/** Forms to fill in within some time; one that runs and is not filled in yet can be opened. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  const forms = usePages<FormRecord>(vek, 'form/queryFormList', () => ({ 'type|integer': props.type }), {
    noload: true,
  })

  const row = (form: FormRecord) => {
    const { _id, title, startTime, status, filled } = form
    const running = same(status, 3)
    // Status 3 with filled 1 reads "进行中【已填写】". An unknown status on an unfilled form gives an
    // empty string, and then no badge is drawn.
    const state = `${formStates[status] ?? ''}${same(filled, 1) ? '【已填写】' : ''}`
    const params = { form, parentWebviewId: vek.window.id } satisfies FormParams
    // Only status 3 with filled 0 gets a handler. This one value also picks the element, its
    // `type` and its click, so a row that can't be opened is never a button.
    const onTap = running && same(filled, 0) ? () => vek.open('../formDetail.html', params) : undefined
    const Row = onTap ? 'button' : 'article'
    return (
      <Row
        key={_id}
        type={onTap && 'button'}
        class="block w-full border-b border-line px-4 py-3 text-left"
        onClick={onTap}
      >
        <span class="block font-medium wrap-anywhere">{title}</span>
        <span class="mt-1 flex items-center justify-between gap-3 text-sm">
          <span class="text-muted">{startTime}</span>
          {state && <Badge look={(running ? pending : settled)(state)} />}
        </span>
      </Row>
    )
  }
  return () => (
    <Page title={props.title}>
      <PagedList pages={forms} row={row} />
    </Page>
  )
})
