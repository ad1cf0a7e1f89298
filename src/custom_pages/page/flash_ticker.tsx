import { Swipe, SwipeItem } from 'vant'
import type { StyleValue } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'

export interface NewsFlash {
  _id: string
  title: string
  createTimeFormat?: string | null
}

/** News flashes with their day, scrolling up one after another. */
export function FlashTicker({ flashes, box }: { flashes: NewsFlash[]; box: StyleValue }) {
  const vek = useVek()
  return (
    <div class="flex h-14 items-center gap-3 overflow-hidden rounded-xl bg-white pl-4" style={box}>
      <span class="grid size-8 flex-none place-items-center rounded-lg bg-theme text-white *:size-5">
        <Icon name="flash" />
      </span>
      <div class="h-full min-w-0 flex-1">
        {flashes.length > 0 && (
          <Swipe class="h-full" vertical autoplay={3500} showIndicators={false} touchable={false}>
            {flashes.map(({ _id, title, createTimeFormat }) => (
              <SwipeItem key={_id}>
                <button
                  type="button"
                  class="flex size-full flex-col justify-center pr-4 text-left leading-snug"
                  onClick={() => vek.open('/dy/theme/imgtext/detailMarquee', { marqueeId: _id })}
                >
                  <span class="w-full truncate">{title}</span>
                  <span class="text-xs text-muted">{createTimeFormat?.split(' ')[0]}</span>
                </button>
              </SwipeItem>
            ))}
          </Swipe>
        )}
      </div>
    </div>
  )
}
