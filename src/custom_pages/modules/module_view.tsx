/*
 * Turns a module into strips, tabs, chips and lists. Once the roles allow it, load fetches the
 * categories, or skips that for a module that is a single list; the layout makes a tree of parts,
 * build gives each part without tabs a ListPanel, and draw walks the tree. Each change of tab or
 * chip also runs offer, which writes the category and its buttons into the page's publishing
 * object.
 */
import { Empty } from 'vant'
import { defineComponent, type PropType, shallowReactive } from 'vue'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import { RowGhosts } from '../../core/kit/display/article_row'
import { Chips } from '../../core/kit/lists/chips'
import { PagedList } from '../../core/kit/lists/paged_list'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { NoticeStrip } from '../../core/kit/modules/notice_strip'
import { Retry } from '../../core/kit/page/retry'
import { TabPages } from '../../core/kit/page/tab_pages'
import type { ListKinds } from './list_kind'
import { type ListPanel, listPanel } from './list_panel'
import { type Category, firstShown, hasCategories, type ModulePart, moduleLayout } from './module_layout'
import type { publishButtons } from './publish_buttons'
import type { Publishing } from './publish_float'
import { TaskFilterBar } from './task_filter'

/** What the screens that show a module differ in. */
export interface ModuleHost {
  lists: ListKinds
  publish: typeof publishButtons
  /**
   * The honour roll brings its own; where it is left out, moduleLayout is used.
   */
  layout?: typeof moduleLayout
  /** What stands there when the module has no categories. */
  empty?: string
  /** Stands inside a page that scrolls. A tap on a tab then loads its list again. */
  flow?: boolean
  /** The top row of three, with its pages, stands above all else in that page. */
  above?: boolean
  /** Lists are not pulled down. */
  still?: boolean
}

/** Tabs below tabs are quieter. */
const secondRow = '[--van-tab-font-size:13px] [--van-tabs-nav-background:var(--color-ground)]'

/** A module of the tenant: its categories as tabs and chips, the list of each, and the buttons to publish. */
export const ModuleView = defineComponent({
  props: {
    module: { type: Object as PropType<FunctionRecord>, required: true },
    host: { type: Object as PropType<ModuleHost>, required: true },
    /** Belongs to the page, and is changed in place. */
    publishing: { type: Object as PropType<Publishing>, required: true },
  },
  // The props are taken apart once, so another module needs a new instance, for example through a
  // key.
  setup({ module, host, publishing }) {
    const { layout = moduleLayout, empty = '暂无内容' } = host
    const vek = useVek()
    // Keyed by the part objects themselves, so a copy of a part would find no panel.
    const panels = new Map<ModulePart, ListPanel>()
    // Shallow on purpose of the lookup above: a deep reactive object would hand out proxies of the
    // parts, and those are not the keys that panels was filled with.
    const state = shallowReactive({ part: undefined as ModulePart | undefined, failed: false })
    // Changes publishing in place, because the page holds the same object. Without a category the
    // buttons are emptied, as happens at the start when the first page has chips.
    function offer(category?: FunctionRecord): void {
      Object.assign(publishing, { category, buttons: category ? host.publish(category, roles.manages) : [] })
    }
    // The panels come before state.part, since setting the part triggers the drawing, which counts
    // on a panel for each list.
    function build(part: ModulePart): void {
      makePanels(part)
      state.part = part
      offer(firstShown(part))
    }
    /** Every list loads at once, on display or not. */
    function makePanels(part: ModulePart): void {
      // Only the ends of the tree get a panel. A tab with tabs of its own has none.
      if (part.tabs) part.tabs.forEach(makePanels)
      else panels.set(part, listPanel(vek, host.lists, part))
    }
    // Runs after success as well; it counts as failed only if no part was built by then.
    const ended = () => {
      state.failed = !state.part
    }
    function load(): void {
      // A single list needs no categories, so its part is made on the spot, without strips or
      // tabs.
      if (!hasCategories(module)) return build({ category: module, strips: [] })
      vek.ajax<{ data?: Category[] }>(
        'reuseFunctionCategory/findCategoryAllByParentId',
        { parentId: module._id },
        answer => answer && build(layout(module, answer.data ?? [])),
        { nowait: true, ended },
      )
    }
    // If the roles request ends without the roles being known, the failure is shown. The offer
    // function reads this constant, so load can only run after useRoles has returned.
    const roles = useRoles(vek, load, () => roles.known || ended())

    function drawTabs(part: ModulePart, tabs: ModulePart[]) {
      if (!tabs.length) return <Empty description={empty} />
      // The top row of three only shows its pages.
      const reloads = host.flow && !tabs.some(tab => tab.tabs)
      const pages = tabs.map(tab => ({
        id: tab.category._id,
        title: tab.category.name,
        // The class sets CSS variables on the wrapper of the page, so the tabs inside inherit them
        // and this row does not. Calling draw here is what lets tabs stand within tabs.
        content: () => <div class={[secondRow, !host.flow && 'flex h-full flex-col']}>{draw(tab)}</div>,
      }))
      return (
        <TabPages
          key={part.category._id}
          pages={pages}
          flow={host.flow}
          onChange={at => offer(tabs[at].category)}
          onTap={at => reloads && panels.get(tabs[at])?.reload()}
        />
      )
    }

    // The panel is reactive and read anew at each drawing, so choosing a chip swaps category, kind
    // and pages together.
    function drawList(part: ModulePart, panel: ListPanel) {
      const { category, kind, pages, filter, reload } = panel
      const choose = (id: string) => {
        // Both lookups succeed because the ids on offer come from these same chips.
        const chip = part.chips!.find(({ _id }) => _id === id)!
        panel.choose(chip)
        offer(chip)
      }
      const search = () => {
        offer(category)
        pages?.restart()
      }
      // The keyed box is replaced when the category changes, so a new list does not inherit the
      // scroll position of the last. Its bottom padding is picked by the number of publish
      // buttons: 0 gives none, 1 gives pb-20 and 2 gives pb-36.
      return (
        <>
          {!!part.chips?.length && (
            <Chips
              class={['border-b border-line bg-white', part.tiled && 'px-3 py-2.5']}
              lines={part.tiled}
              choices={part.chips.map(({ _id, name }) => [_id, name] as const)}
              chosen={category?._id}
              onChoose={choose}
            />
          )}
          {kind?.filtered && <TaskFilterBar filter={filter} onSearch={search} />}
          <div
            key={category?._id}
            class={[
              !host.flow && 'min-h-0 flex-1 overflow-y-auto',
              kind?.ground && !host.flow ? 'bg-ground' : 'bg-white',
              // The last row can be pulled above the buttons.
              ['', 'pb-20', 'pb-36'][publishing.buttons.length],
            ]}
          >
            {kind && pages && category ? (
              <>
                {(pages.items.length > 0 || (kind.filtered && pages.ready)) && kind.head?.()}
                <PagedList
                  pages={pages}
                  still={host.still}
                  row={(item, at) => kind.row(item, { vek, category, reload: host.flow ? reload : undefined }, at)}
                />
              </>
            ) : (
              !part.strips.length && <Empty description="暂无内容" />
            )}
          </div>
        </>
      )
    }

    const drawStrips = ({ strips }: ModulePart) =>
      strips.map(strip => <NoticeStrip key={strip._id} class="border-b border-line" module={strip} />)
    // A part without tabs has its panel from makePanels, which went through the same tree.
    const drawBody = (part: ModulePart) => (part.tabs ? drawTabs(part, part.tabs) : drawList(part, panels.get(part)!))
    const draw = (part: ModulePart): unknown => (
      <>
        {drawStrips(part)}
        {drawBody(part)}
      </>
    )
    // The body comes first in the markup as well, but order-first also lifts it above its siblings
    // from outside this component. That works only if the parent is a flex or grid box.
    const drawApart = (part: ModulePart) => (
      <>
        <div class="order-first mb-3 bg-white">{drawBody(part)}</div>
        {drawStrips(part)}
      </>
    )

    // The body is set apart only when the host asks for it and at least one tab has tabs of its
    // own. Before any part exists, ghost rows stand in, or the retry after a failure.
    return () => (
      <>
        {state.part && (host.above && state.part.tabs?.some(({ tabs }) => tabs) ? drawApart : draw)(state.part)}
        {!state.part && (state.failed ? <Retry onTap={() => vek.window.reload()} /> : <RowGhosts />)}
      </>
    )
  },
})
