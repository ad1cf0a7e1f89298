import { storedAddress } from '../core/client/stored_files'
import { Carousel, type Slide } from '../core/kit/display/carousel'

export interface Headline {
  /** Id of the article. */
  _id: string
  /** File id of the picture. */
  banner?: string
  title: string
}

interface Props {
  list: Headline[]
  /** More may still come: the place is kept. */
  awaited: boolean
  onTap: (headline: Headline) => void
}

/** Pictures that pass by themselves, each leading to its article. */
export function Headlines({ list, awaited, onTap }: Props) {
  if (!list.length && !awaited) return null
  const slides = list.map(
    (headline): Slide => ({
      key: headline._id,
      picture: headline.banner && storedAddress(headline.banner, 'news_banner'),
      title: headline.title,
      onTap: () => onTap(headline),
    }),
  )
  return (
    <div class="relative px-3 pt-1">
      <div class="absolute inset-x-0 top-0 h-1/2 rounded-b-[20px] bg-theme" />
      <Carousel class="relative aspect-[2/1] rounded-xl" height="auto" numbered slides={slides} />
    </div>
  )
}
