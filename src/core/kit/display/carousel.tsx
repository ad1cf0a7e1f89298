import { Swipe, SwipeItem } from 'vant'
import { Icon } from './icon'
import { measured } from './measured'

export interface Slide {
  key: string
  /** Address of the picture; one of the app's own stands in for it. */
  picture?: string
  title: string
  onTap: () => void
}

interface Props {
  slides: Slide[]
  height?: string
  radius?: string
  /** Tells which of them is in view by its number, in place of dots. */
  numbered?: boolean
}

const indicator = ({ active, total }: { active: number; total: number }) => (
  <span class="absolute top-2.5 right-2.5 rounded-full bg-black/40 px-2.5 text-sm text-white">
    {active + 1}/{total}
  </span>
)

/**
 * Pictures that pass by themselves, each with its title on a dark band. Without slides their place is kept. On a phone
 * that is turned they leave room for what follows.
 */
export function Carousel({ slides, height = `${162 / 17}rem`, radius, numbered }: Props) {
  return (
    <div class="max-h-[45vh] w-full overflow-hidden bg-ground" style={{ height, borderRadius: radius }}>
      {slides.length > 0 && (
        // Pictures are whole pixels wide; at a fraction more, a hairline of the next one would show.
        <Swipe
          ref={measured}
          class="h-full w-[round(down,100%,1px)]"
          autoplay={4500}
          indicatorColor="#fff"
          v-slots={numbered ? { indicator } : {}}
        >
          {slides.map(({ key, picture, title, onTap }) => (
            <SwipeItem key={key}>
              <button type="button" class="relative block size-full text-left text-white" onClick={onTap}>
                {picture ? (
                  <img class="size-full object-cover" src={picture} alt="" />
                ) : (
                  <span class="grid size-full place-items-center bg-theme *:size-14 *:opacity-40">
                    <Icon name="news" />
                  </span>
                )}
                <span
                  class={[
                    'absolute inset-x-0 bottom-0 bg-linear-to-t from-black/70 to-black/20 px-3.5 pt-2',
                    numbered ? 'pb-2.5' : 'pb-6',
                  ]}
                >
                  <span class="block truncate font-medium">{title}</span>
                </span>
              </button>
            </SwipeItem>
          ))}
        </Swipe>
      )}
    </div>
  )
}
