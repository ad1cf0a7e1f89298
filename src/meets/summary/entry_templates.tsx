/*
 * Lists the templates of one category with a search field, and keeps the basket of entries chosen
 * across them. Opening a template hands the basket on; the `templateFun` event brings it back, and
 * the bar at the foot passes it to this screen's own opener under the same event name.
 */
import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { ListSearchField, useListSearch } from '../../core/kit/lists/list_search'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useEntryBasket } from './entry_basket'
import type { TemplateEntry, TemplateParams } from './summary_record'

interface Template {
  _id: string
  templateName: string
}

/** Templates of a category; each leads to its entries, and what is chosen there gathers here. */
export default defineComponent(() => {
  const vek = useVek()
  // `templates` is declared further down, so this callback may run only after setup has reached
  // it.
  const search = useListSearch({ ask: () => templates.restart() })
  const basket = useEntryBasket(vek)
  // The fields come from a function, so a restart picks up the search text of that moment.
  const templates = usePages<Template>(
    vek,
    'summary/getSummaryTemplateList',
    () => ({ categoryId: vek.params<TemplateParams>().categoryId, 'regex:templateName': search.text }),
    { once: true },
  )
  // The answer replaces the basket, so it must carry the full choice; entries dropped there
  // disappear here too.
  vek.window.on('templateFun', ({ templateArr }: { templateArr: TemplateEntry[] }) => basket.replace(templateArr))

  const open = ({ _id, templateName }: Template) =>
    vek.open('second.html', {
      templateArr: basket.entries(),
      pageId: _id,
      pagetitle: templateName,
    } satisfies TemplateParams)

  return () => (
    <Page title="模板词条" fixed v-slots={{ foot: basket.bar }}>
      <ListSearchField search={search} />
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList
          pages={templates}
          empty="暂无模板"
          row={template => (
            <Cell key={template._id} title={template.templateName} isLink center onClick={() => open(template)} />
          )}
        />
      </div>
    </Page>
  )
})
