import { Swipe, SwipeItem } from 'vant'
import { storedAddress } from '../core/client/stored_files'

export interface Headline {
  /** Id of the article. */
  _id: string
  /** File id of the picture. */
  banner: string
  title: string
}

interface Props {
  list: Headline[]
  /** More may still come: the place is kept. */
  awaited: boolean
  onTap: (headline: Headline) => void
}

/** The pictures are whole pixels wide; at a fraction more, a hairline of the next one would show. */
const frame = 'relative mx-auto aspect-[2/1] w-[round(down,100%,1px)] overflow-hidden rounded-xl bg-ground'

/** Pictures that pass by themselves, each leading to its article. */
export function Headlines({ list, awaited, onTap }: Props) {
  if (!list.length && !awaited) return null
  const slots = {
    indicator: ({ active, total }: { active: number; total: number }) => (
      <span class="absolute top-2.5 right-2.5 rounded-full bg-black/40 px-2.5 text-sm text-white">
        {active + 1}/{total}
      </span>
    ),
    default: () =>
      list.map(headline => (
        <SwipeItem key={headline._id}>
          <button type="button" class="relative block size-full text-left text-white" onClick={() => onTap(headline)}>
            <img class="size-full object-cover" src={storedAddress(headline.banner, 'news_banner')} alt="" />
            <span class="absolute inset-x-0 bottom-0 bg-linear-to-t from-black/65 px-3.5 pt-8 pb-2.5">
              <span class="line-clamp-1 font-medium">{headline.title}</span>
            </span>
          </button>
        </SwipeItem>
      )),
  }
  return (
    <div class="relative px-3 pt-1">
      <div class="absolute inset-x-0 top-0 h-1/2 rounded-b-[20px] bg-theme" />
      {list.length ? <Swipe class={frame} autoplay={4500} lazyRender v-slots={slots} /> : <div class={frame} />}
    </div>
  )
}
