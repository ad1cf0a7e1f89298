import { shallowReactive } from 'vue'
import type { Vek } from '../../core/client/vek'
import { type Pages, usePages } from '../../core/kit/lists/pages'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import type { ListKind, ListKinds, TaskFilter } from './list_kind'
import type { ModulePart } from './module_layout'

export const noFilter = { state: '', start: '', end: '', branch: '' } satisfies Partial<TaskFilter>

/** One list of a module's screen. Chips take turns in it; what they loaded stays and is there at once. */
export interface ListPanel {
  /** Unset while there is nothing to choose from. */
  category?: FunctionRecord
  kind?: ListKind
  pages?: Pages<unknown>
  filter: TaskFilter
  /** Shows a category; one that was shown before keeps its rows until the new ones are there. */
  choose: (category: FunctionRecord) => void
  reload: () => void
}

export function listPanel(vek: Vek, kinds: ListKinds, { category, chips }: ModulePart): ListPanel {
  const loaded = new Map<string, Pages<unknown>>()
  const filter: TaskFilter = shallowReactive({ title: '', ...noFilter })

  const panel: ListPanel = shallowReactive({
    filter,
    choose(category: FunctionRecord) {
      const kind = kinds[category.functionType]
      const known = loaded.get(category._id)
      Object.assign(panel, { category, kind, pages: known ?? (kind && load(category, kind)) })
      known?.load()
    },
    reload: () => panel.pages?.load(),
  })
  function load(category: FunctionRecord, { endpoint, fields, method, once }: ListKind): Pages<unknown> {
    const pages = usePages(vek, endpoint, () => fields(category, filter), { method, once })
    vek.window.on('published', pages.restart)
    loaded.set(category._id, pages)
    return pages
  }

  const first = chips ? chips[0] : category
  if (first) panel.choose(first)
  return panel
}
