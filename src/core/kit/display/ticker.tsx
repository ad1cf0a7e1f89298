import { Swipe, SwipeItem } from 'vant'
import { Icon } from './icon'
import { measured } from './measured'

export interface TickerLine {
  key: string
  title?: string
  /** Stands small below the title. */
  note?: string
  onTap: () => void
}

/** Lines that scroll up one after another, and go on doing so whoever touches them. */
export const Ticker = ({ lines }: { lines: TickerLine[] }) =>
  lines.length ? (
    <Swipe ref={measured} class="h-full" vertical autoplay={3500} showIndicators={false} touchable={false}>
      {lines.map(({ key, title, note, onTap }) => (
        <SwipeItem key={key}>
          <button type="button" class="flex size-full flex-col justify-center text-left leading-snug" onClick={onTap}>
            <span class="w-full truncate">{title}</span>
            {note && <span class="text-xs text-muted">{note}</span>}
          </button>
        </SwipeItem>
      ))}
    </Swipe>
  ) : null

interface StripProps {
  /** Undefined until they have come. */
  lines?: TickerLine[]
  /** Leads to the rest. */
  onMore?: () => void
}

/** News on one line under a bell. */
export const TickerStrip = ({ lines, onMore }: StripProps) => (
  <div class="flex h-11 flex-none items-center bg-white pl-4">
    <span class="flex-none text-theme *:size-5">
      <Icon name="bell" />
    </span>
    <div class="ml-2.5 h-full min-w-0 flex-1 text-sm">
      {lines?.length === 0 && <p class="flex h-full items-center text-faint">暂无数据</p>}
      {lines && <Ticker lines={lines} />}
    </div>
    {onMore && (
      <button type="button" class="h-full flex-none px-4 text-sm text-muted" onClick={onMore}>
        更多
      </button>
    )}
  </div>
)
