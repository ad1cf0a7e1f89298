/*
 * Draws one section of the study hub as a collapse item, from a description that names its
 * endpoints and row renderers. Its lists load one after another: the first on its own, each
 * further one when its predecessor turns ready. The content is rendered even while folded, because
 * `lazyRender` is off.
 */
import { CollapseItem } from 'vant'
import { defineComponent, watch } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { usePages } from '../../core/kit/lists/pages'
import { useWholeRows } from '../../core/kit/lists/whole_rows'
import { RetryLine } from '../../core/kit/page/retry'
import type { HubSection as Section } from './hub_sections'

/** A heading that unfolds the first few of something, and the way to all of it. What it holds comes unasked. */
export const HubSection = defineComponent((props: { section: Section }) => {
  const vek = useVek()
  const draw = useWholeRows()
  const { title, icon, lead, rows, page, id, always } = props.section
  const lists = rows.map(({ endpoint, fields, most, row }, at) => ({
    pages: usePages<object>(vek, endpoint, () => fields ?? {}, { once: true, later: at > 0 }),
    most,
    row: (record: object) => row(record, vek),
  }))
  // The last list has no successor, so `slice(0, -1)` keeps `at + 1` in range. With two lists
  // there is one watcher: list 0 ready loads list 1.
  for (const [at, { pages }] of lists.slice(0, -1).entries()) {
    watch(
      () => pages.ready,
      () => lists[at + 1].pages.load(),
    )
  }

  function content() {
    // A failed list holds up those behind it, so the retry goes to the first one that failed.
    const failed = lists.find(({ pages }) => pages.failed)
    if (failed) return <RetryLine onTap={failed.pages.load} />
    // Nothing stands below the rows while a list is outstanding, so neither the empty text nor the
    // button shows too early.
    if (!lists.every(({ pages }) => pages.ready)) return
    if (!always && lists.every(({ pages }) => !pages.items.length))
      return <p class="py-8 text-center text-muted">暂无内容。</p>
    return (
      <button type="button" class="h-12 w-full text-sm text-muted" onClick={() => vek.open(page, id)}>
        查看全部
      </button>
    )
  }
  const slots = {
    icon: () => <Icon name={icon} class="mr-3 text-theme" />,
    default: () => (
      <>
        {lead?.()}
        {lists.map(({ pages, most, row }) => pages.items.slice(0, most).map((record, at) => draw(row, record, at)))}
        {content()}
      </>
    ),
  }
  return () => <CollapseItem name={title} title={title} lazyRender={false} v-slots={slots} />
})
