/*
 * Turns news flashes into lines for a `Ticker` beside an icon, where a tap opens the flash by its
 * id; height and corners of the box are the caller's to set.
 */
import type { StyleValue } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { Ticker, type TickerLine } from '../../core/kit/display/ticker'

/**
 * `_id` serves twice, as the key of the line and as the parameter of the detail screen, so it must
 * be unique within the list.
 */
export interface NewsFlash {
  _id: string
  title: string
  /**
   * Cut at the first space for display: a text of date and time shows its date, one without a
   * space shows whole.
   */
  createTimeFormat?: string
}

/** News flashes with their day, scrolling up one after another. */
export function FlashTicker({ flashes, box }: { flashes: NewsFlash[]; box: StyleValue }) {
  const vek = useVek()
  return (
    <div class="flex h-14 items-center gap-3 overflow-hidden rounded-xl bg-white pl-4" style={box}>
      <span class="grid size-8 flex-none place-items-center rounded-lg bg-theme text-white *:size-5">
        <Icon name="flash" />
      </span>
      <div class="h-full min-w-0 flex-1 pr-4">
        <Ticker
          lines={flashes.map(
            ({ _id, title, createTimeFormat }): TickerLine => ({
              key: _id,
              title,
              note: textOf(createTimeFormat).split(' ')[0],
              onTap: () => vek.open('/dy/theme/imgtext/detailMarquee', { marqueeId: _id }),
            }),
          )}
        />
      </div>
    </div>
  )
}
