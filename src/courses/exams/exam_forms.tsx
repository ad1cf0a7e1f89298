/*
 * Lists form records page by page and opens a form from its row while it can still be filled in.
 * `usePages` holds the records and `PagedList` draws them through `row`. The same `refresh` is
 * offered to the window, so the list can be reloaded from outside this component.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type FormParams, type FormRecord, formStates } from './form_record'

/** Exams that the server lays out as forms. */
export default defineComponent(() => {
  const vek = useVek()
  const forms = usePages<FormRecord>(vek, 'form/queryFormList', () => ({ 'type|integer': '2' }), { noload: true })
  vek.window.offer({ refresh: forms.refresh })

  const row = (form: FormRecord) => {
    const { _id, title, startTime, status, filled } = form
    const running = same(status, 3)
    const params = { form, parentWebviewId: 'examList.html' } satisfies FormParams
    // Both tests must hold: status 3 with `filled` 0 gets a handler, while status 3 with `filled`
    // 1 gets none and only carries the filled mark.
    const onTap = running && same(filled, 0) ? () => vek.open('../formDetail.html', params) : undefined
    // A row without a handler becomes an `article`, so it takes no keyboard focus as a button
    // would. The `type` attribute below follows the same test.
    const Row = onTap ? 'button' : 'article'
    return (
      <Row
        key={_id}
        type={onTap && 'button'}
        class="block w-full border-b border-line px-4 py-3 text-left"
        onClick={onTap}
      >
        <span class="block font-medium wrap-anywhere">{title}</span>
        <span class="mt-1 flex justify-between gap-3 text-sm">
          <span class="text-muted">{startTime}</span>
          <span class={running ? 'text-theme' : 'text-muted'}>
            {formStates[status]}
            {same(filled, 1) && '【已填写】'}
          </span>
        </span>
      </Row>
    )
  }
  return () => (
    <Page title="考试列表">
      <PagedList pages={forms} row={row} />
    </Page>
  )
})
