import { defineComponent } from 'vue'
import type { Fields } from '../../core/client/request_client'
import { useVek, type Vek } from '../../core/client/vek'
import { RowGhosts } from '../../core/kit/display/article_row'
import { usePages } from '../../core/kit/lists/pages'
import { useWholeRows } from '../../core/kit/lists/whole_rows'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { RetryLine } from '../../core/kit/page/retry'
import type { RowList } from '../modules/list_kind'
import { ComponentFrame } from './component_frame'
import { type ComponentSettings, padding } from './page_record'

/** What a row knows of its component. */
interface ContentList extends RowList {
  heading: string
}

/** What a kind of content component asks for and draws. */
// biome-ignore lint/suspicious/noExplicitAny: every kind has records of its own
export interface ContentSource<T = any> {
  endpoint: string
  /** The request's field that carries the id of the component's module. */
  filter?: string
  fields?: Fields
  /** Rows to ask for, whatever the settings say. */
  size?: number
  /** Stands above the rows, beside the link to the rest. */
  heading?: string
  more?: (vek: Vek, settings: ComponentSettings) => void
  row?: (item: T, list: ContentList, at: number) => unknown
  /** How a kind without a heading draws its rows, undefined until they have come. */
  whole?: (rows: T[] | undefined, settings: ComponentSettings, vek: Vek) => unknown
}

/** A few rows of what one module of the tenant holds. */
export const ContentComponent = defineComponent({
  props: {
    kind: { type: Object as () => ContentSource, required: true },
    settings: { type: Object as () => ComponentSettings, required: true },
  },
  setup({ kind, settings }) {
    const vek = useVek()
    const { endpoint, filter, fields, heading, more, row, whole } = kind
    const size = kind.size ?? Number(settings.itemNums ?? 0)
    const draw = useWholeRows()
    const asked = () => ({ size, ...fields, ...(filter && { [filter]: settings.upfunids ?? '' }) })
    const list = usePages<unknown>(vek, endpoint, asked, { later: !size })

    const context: ContentList = {
      vek,
      category: settings.upfunjson ?? ({} as FunctionRecord),
      heading: settings.nameval || heading || '',
    }

    return () => {
      const rows = list.ready ? list.items.slice(0, size) : undefined
      if (!heading) {
        return (
          <div class="px-3 pt-3" style={padding(settings)}>
            {list.failed ? <RetryLine class="rounded-xl bg-white" onTap={list.load} /> : whole?.(rows, settings, vek)}
          </div>
        )
      }
      return (
        // The link works once there is something to have more of.
        <ComponentFrame
          settings={settings}
          heading={context.heading}
          onMore={more && (rows || !size) ? () => more(vek, settings) : undefined}
        >
          {row && rows?.map((item, at) => draw(found => row(found, context, at), item, at))}
          {rows?.length === 0 && <p class="pt-2 pb-6 text-center text-sm text-muted">暂无内容</p>}
          {list.loading && !rows && <RowGhosts count={Math.min(size, 3)} />}
          {list.failed && <RetryLine onTap={list.load} />}
        </ComponentFrame>
      )
    }
  },
})
