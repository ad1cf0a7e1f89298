import { Badge } from 'vant'
import { Icon, type IconName } from './icon'

export interface Tile {
  /** May hold a line break. */
  label: string
  icon: IconName
  /** Only those who hold this role see the tile. */
  role?: string
  /** What a tap does where the menu has no `onTap` for all. */
  action?: () => void
}

export interface TileGroup<T extends Tile = Tile> {
  title?: string
  tiles: T[]
}

interface Options<T extends Tile> {
  columns?: number
  /** For a menu that fills a screen of its own. */
  large?: boolean
  /** Tiles with something new behind them. */
  marked?: (tile: T) => boolean
  /** Whether the user holds a role; `useRoles` knows. */
  holds?: (role: string) => boolean
  onTap?: (tile: T) => void
}

const visible = <T extends Tile>(tiles: T[], holds: Options<T>['holds']) =>
  tiles.filter(({ role }) => !role || holds?.(role))

/** Entries as pictures with a name, in an even grid. */
export function TileMenu<T extends Tile>({
  tiles,
  columns = 4,
  large,
  marked,
  holds,
  onTap,
}: Options<T> & { tiles: T[] }) {
  return (
    <div class="grid gap-y-2 py-3" style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}>
      {visible(tiles, holds).map(tile => (
        <button
          type="button"
          key={tile.label}
          class="flex flex-col items-center gap-1.5 py-1.5"
          onClick={() => (onTap ? onTap(tile) : tile.action?.())}
        >
          <Badge dot={marked?.(tile)}>
            <span
              class={[
                'grid place-items-center bg-theme-soft text-theme',
                large ? 'size-13 rounded-2xl *:size-7' : 'size-11 rounded-xl',
              ]}
            >
              <Icon name={tile.icon} />
            </span>
          </Badge>
          <span class={['leading-tight text-balance whitespace-pre-line', large ? 'text-[14px]' : 'text-[12px]']}>
            {tile.label}
          </span>
        </button>
      ))}
    </div>
  )
}

/** Menus under headings, each on a white ground of its own; a group without a visible tile is left out. */
export function TileGroups<T extends Tile>({
  groups,
  columns,
  large,
  marked,
  holds,
  onTap,
}: Options<T> & { groups: TileGroup<T>[] }) {
  const options = { columns, large, marked, holds, onTap }
  return (
    <div class="grid gap-3 p-3">
      {groups
        .filter(({ tiles }) => visible(tiles, holds).length)
        .map(({ title, tiles }) => (
          <section key={title} class="rounded-xl bg-white">
            {title && <h2 class="px-4 pt-4 text-base font-medium">{title}</h2>}
            <TileMenu tiles={tiles} {...options} />
          </section>
        ))}
    </div>
  )
}
