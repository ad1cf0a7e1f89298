import { Badge } from 'vant'
import { Icon, type IconName } from './icon'

export interface Tile {
  /** May hold a line break. */
  label: string
  icon: IconName
}

interface Props<T extends Tile> {
  tiles: T[]
  columns?: number
  /** For a menu that fills a screen of its own. */
  large?: boolean
  /** Tiles with something new behind them. */
  marked?: (tile: T) => boolean
  onTap: (tile: T) => void
}

/** Entries as pictures with a name, in an even grid. */
export function TileMenu<T extends Tile>({ tiles, columns = 4, large, marked, onTap }: Props<T>) {
  return (
    <div class="grid gap-y-2 py-3" style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}>
      {tiles.map(tile => (
        <button
          type="button"
          key={tile.label}
          // Where many stand side by side, names keep apart from their neighbours.
          class={['flex flex-col items-center gap-1.5 py-1.5', columns > 4 && 'px-1']}
          onClick={() => onTap(tile)}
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
