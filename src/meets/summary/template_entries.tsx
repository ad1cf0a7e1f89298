/*
 * Loads the entries of one summary template in a single request and lets the user tick them into a
 * basket. The basket is built from the array that came with the page's parameters. The row ticks,
 * the select-all button and the foot bar all work on that one basket, so they agree without any
 * state of their own.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { useEntryBasket } from './entry_basket'
import type { TemplateEntry, TemplateParams } from './summary_record'

/** The entries of one template. Those of other templates stay in the basket that came along. */
export default defineComponent(() => {
  const vek = useVek()
  const { pageId: summaryTemplateId, pagetitle, templateArr } = vek.params<TemplateParams>()
  const basket = useEntryBasket(vek, templateArr)
  const entries = usePages<TemplateEntry>(
    vek,
    'summary/findDetailsListBySummaryTemplateId',
    () => ({ summaryTemplateId }),
    {
      once: true,
      read(answer) {
        const found = readPage<{ _id: string; content: string }>(answer)
        // `content` becomes `name`, the field that the rows print. `more: false` ends the list
        // after this one answer.
        return found && { items: found.items.map(({ _id, content }) => ({ _id, name: content })), more: false }
      },
    },
  )
  // `every` is true for an empty list, so without the length check a list that has not loaded yet
  // would count as fully ticked.
  const all = () => entries.items.length > 0 && entries.items.every(({ _id }) => basket.holds(_id))
  // With 2 of 3 entries ticked `all()` is false, so the tap hands all three to `add`. Only when
  // all three are held does it remove, and then by the ids of this template alone.
  const tickAll = () => (all() ? basket.remove(entries.items.map(({ _id }) => _id)) : basket.add(entries.items))
  const tick = (entry: TemplateEntry) => (basket.holds(entry._id) ? basket.remove([entry._id]) : basket.add([entry]))

  const row = (entry: TemplateEntry) => (
    <label key={entry._id} class="flex min-h-13 items-start gap-3 border-b border-line px-4 py-3.5">
      <input type="checkbox" class="tick mt-0.5" checked={basket.holds(entry._id)} onChange={() => tick(entry)} />
      <span class="min-w-0 flex-1 wrap-anywhere">{entry.name}</span>
    </label>
  )
  const parts = {
    actions: () => entries.items.length > 0 && <TitleButton text={all() ? '取消全选' : '全选'} onTap={tickAll} />,
    default: () => (
      <>
        <h2 class="border-b border-line px-4 py-3 font-medium wrap-anywhere">{pagetitle}</h2>
        <div class="min-h-0 flex-1 overflow-y-auto">
          <PagedList pages={entries} empty="暂无词条" row={row} />
        </div>
      </>
    ),
    foot: basket.bar,
  }
  return () => <Page title="模板词条" fixed v-slots={parts} />
})
