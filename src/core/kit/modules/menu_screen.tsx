import { Cell, CellGroup } from 'vant'
import { defineComponent, shallowReactive, type VNode } from 'vue'
import type { Params } from '../../../platform/windows/windows'
import { inOrder } from '../../client/in_order'
import { recordOf } from '../../client/records'
import type { Fields } from '../../client/request_client'
import { type Roles, useRoles } from '../../client/roles'
import { useVek, type Vek } from '../../client/vek'
import { Icon } from '../display/icon'
import { type Tile, TileMenu } from '../display/tile_menu'
import { readPage } from '../lists/pages'
import { Page } from '../page/page'
import { useRecord } from '../page/record'
import { TitleButton } from '../page/title_button'
import { type FunctionRecord, findModule, moduleParams } from './module_tiles'
import { NoticeStrip } from './notice_strip'

export interface MenuEntry extends Tile {
  /** The screen that it opens; an entry without one does what its menu's `use` answers. */
  page?: string
  /** Id of the window, where it is not the one that `open` gives it. */
  id?: string
  /** The module that the screen works for; it is asked for first, and tells what the screen is told. */
  actCode?: string
  fromModule?: (module: FunctionRecord) => Params
  params?: Params
  /** Shows for those who hold the role, or one of several. */
  role?: string | string[]
  /** Who does not hold the role is asked about here, and gets the entry all the same if the answer grants it. */
  orElse?: { endpoint: string; grants: (answer: Record<string, unknown>) => boolean }
  /** Shows for those of whom this is true. */
  suits?: (user: Roles) => boolean
  /** Shows for those to whom the answer of `rights` grants it by this name. */
  right?: string
  /** A list whose length stands at the end of the row. */
  counts?: { endpoint: string; fields: Fields }
  /** Stands in place of icon and name in a group of pictures. */
  picture?: () => VNode
}

/** What an entry adds that leads into its module. */
type IntoModule = Required<Pick<MenuEntry, 'page' | 'fromModule'>>
export const moduleBrowser: IntoModule = { page: '/dy/theme/multistage', fromModule: moduleParams }
export const honourRoll: IntoModule = { page: '/dy/theme/honour/list', fromModule: moduleParams }

export interface MenuGroup {
  title?: string
  layout?: 'list' | 'pictures'
  columns?: number
  /** For tiles that fill a screen. */
  large?: boolean
  tiles: MenuEntry[]
}

export interface Menu {
  title: string
  /** Stands above the groups, which reach into it. */
  lead?: () => VNode
  /** The module whose notices run along the top. */
  notices?: string
  groups: MenuGroup[]
  /** Stands in the title bar. */
  action?: { label: string; page: string }
  /** An endpoint that says what its user may open. */
  rights?: string
  /** Called once with the screen; what it answers is run by a tap on an entry without a page. */
  use?: (vek: Vek) => () => void
}

type Tap = (tile: MenuEntry) => void

/** How many there are behind the entries that count something. */
function useCounts(vek: Vek, tiles: MenuEntry[]): Record<string, number | undefined> {
  const found = shallowReactive<Record<string, number | undefined>>({})
  const orders = tiles.map(inOrder)
  function ask(): void {
    for (const [at, { label, counts }] of tiles.entries()) {
      if (!counts) continue
      const isNewest = orders[at]()
      const take = (answer: unknown) => {
        const { total } = readPage(answer) ?? {}
        if (total !== undefined && isNewest()) found[label] = total
      }
      vek.ajax(counts.endpoint, counts.fields, take, { nowait: true, present: true })
    }
  }
  ask()
  vek.window.on('refresh', ask)
  return found
}

const list = (tiles: MenuEntry[], onTap: Tap, found: Record<string, number | undefined>) => (
  <CellGroup border={false} class="overflow-hidden rounded-xl">
    {tiles.map(tile => (
      <Cell
        key={tile.label}
        title={tile.label}
        value={found[tile.label]}
        valueClass="flex-none! pl-3 text-lg tabular-nums text-theme!"
        center
        isLink
        onClick={() => onTap(tile)}
      >
        {{ icon: () => <Icon name={tile.icon} class="mr-3 text-theme" /> }}
      </Cell>
    ))}
  </CellGroup>
)

const pictures = (tiles: MenuEntry[], onTap: Tap) => (
  <div class="grid grid-cols-3 gap-3 p-4">
    {tiles.map(tile => (
      <button
        key={tile.label}
        type="button"
        class="overflow-hidden rounded-lg"
        aria-label={tile.label}
        onClick={() => onTap(tile)}
      >
        {tile.picture?.()}
      </button>
    ))}
  </div>
)

const group = (
  { title, layout, tiles, columns, large }: MenuGroup,
  onTap: Tap,
  found: Record<string, number | undefined>,
) => (
  <section key={title} class="rounded-xl bg-white">
    {title && <h2 class="px-4 pt-4 text-base font-medium">{title}</h2>}
    {layout === 'list' && list(tiles, onTap, found)}
    {layout === 'pictures' && pictures(tiles, onTap)}
    {!layout && <TileMenu tiles={tiles} columns={columns} large={large} onTap={onTap} />}
  </section>
)

/** The notices of the module of that code, where the tenant has one. */
const ModuleNotices = defineComponent((props: { actCode: string }) => {
  const vek = useVek()
  const strip = shallowReactive({ module: undefined as FunctionRecord | undefined, asked: false })
  const found = (module: FunctionRecord) => {
    strip.module = module
  }
  const ended = () => {
    strip.asked = true
  }
  findModule(vek, props.actCode, found, { nowait: true, ended })
  return () => {
    if (strip.module) return <NoticeStrip module={strip.module} />
    // Keeps its place, so that nothing moves under the finger.
    return strip.asked ? null : <div class="h-11 bg-white" />
  }
})

/** A screen of entries that lead to others, one for each menu of a table. The table can be read from it. */
export function menuScreen<Name extends string>(menus: Record<Name, Menu>) {
  const MenuScreen = defineComponent((props: { menu: Name }) => {
    const { title, lead, notices, groups, action, rights, use } = menus[props.menu]
    const vek = useVek()
    const act = use?.(vek)
    const all = groups.flatMap(({ tiles }) => tiles)
    const found = useCounts(vek, all)
    const granted = rights ? useRecord<Record<string, unknown>>(vek, rights) : undefined
    /** Entries that somebody gets without their role. */
    const lent = shallowReactive(new Set<MenuEntry>())
    const roles = all.some(({ role, suits }) => role || suits) ? useRoles(vek, askElse) : undefined
    // What suits somebody changes with what they have handed in.
    if (all.some(({ suits }) => suits)) {
      vek.window.on('refresh', () => roles?.known && roles.ask(undefined, { nowait: true }))
    }
    const isHeld = ({ role = [] }: MenuEntry) => [role].flat().some(code => roles?.holds(code))

    function askElse(): void {
      for (const tile of all) {
        if (!tile.orElse || isHeld(tile)) continue
        const { endpoint, grants } = tile.orElse
        const take = (answer: unknown) => grants(recordOf(answer) ?? {}) && lent.add(tile)
        vek.ajax(endpoint, {}, take, { nowait: true })
      }
    }
    const offered = (tile: MenuEntry) =>
      (!tile.role || isHeld(tile) || lent.has(tile)) &&
      (!tile.suits || (roles?.known && tile.suits(roles))) &&
      (!tile.right || granted?.value?.[tile.right] === true)

    function tap({ page, id, params, actCode, fromModule }: MenuEntry): void {
      if (!page) return act?.()
      if (actCode) findModule(vek, actCode, module => vek.open(page, id, fromModule?.(module)))
      else vek.open(page, id, params)
    }
    const bar = action && <TitleButton text={action.label} onTap={() => vek.open(action.page)} />
    return () => (
      <Page
        title={title}
        ground
        // Who may open nothing without a role sees nothing before the roles are known.
        missing={roles?.known === false && !all.some(offered)}
        v-slots={{ actions: () => bar }}
      >
        {notices && <ModuleNotices actCode={notices} />}
        {lead?.()}
        <div class={['relative grid gap-3 p-3', lead && '-mt-7']}>
          {groups.map(part => group({ ...part, tiles: part.tiles.filter(offered) }, tap, found))}
        </div>
      </Page>
    )
  })
  return Object.assign(MenuScreen, { menus })
}
