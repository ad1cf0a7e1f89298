import { sharedFigure } from '../../core/client/shared_figures'
import { storedAddress } from '../../core/client/stored_files'
import { timedReading } from '../../core/client/study_time'
import type { Vek } from '../../core/client/vek'
import { plainText } from '../../core/kit/display/plain_text'
import type { ArticleLine, Opening, ReadingList } from '../../core/kit/lists/reading_list'

/** One item of the revised news lists, which mix the tenant's own news with the library's. */
export interface NewsItem {
  /** Id of the article. */
  typeId: string
  /** 0 the tenant's own, 1 the library's. */
  type: number | string
  logo?: string
  title: string
  /** May hold markup. */
  shrcontent?: string
  categoryName?: string
  releaseTime?: string
  times?: number
}

const idOf = ({ type, typeId }: NewsItem) => `${type} ${typeId}`

export const timesRead = sharedFigure(idOf, ({ times }: NewsItem) => times)

/** An article of the revised edition; the time until it is left counts as reading. */
export const articleOpening = (vek: Vek, newsId: string, screen = 'detail'): Opening => ({
  screen: `gaiban/news/${screen}`,
  params: { newsId },
  on: timedReading(vek, 99, newsId),
})

const newsScreens: Record<string, string | undefined> = { 0: 'detail', 1: 'librarydetail' }

type Told = Omit<NewsItem, 'typeId' | 'type'>

/** What a list tells of an article, be it news or something that the party makes public. */
export const newsLine = (
  key: string,
  { logo, title, shrcontent, categoryName, releaseTime, times }: Told,
): ArticleLine => ({
  key,
  picture: logo && storedAddress(logo, 'news_logo'),
  title,
  summary: plainText(shrcontent) || '暂无内容',
  label: categoryName,
  time: releaseTime,
  times,
})

export const news = {
  line: (item): ArticleLine => ({ ...newsLine(idOf(item), item), times: timesRead(item) }),
  opens({ typeId, type }, vek) {
    const screen = newsScreens[type]
    return screen ? articleOpening(vek, typeId, screen) : undefined
  },
} satisfies Partial<ReadingList<NewsItem>>

/** What is read most in all categories. */
export const hotNews: ReadingList<NewsItem> = { endpoint: 'newsInteg/findhotNewsByCategoryId', ...news }

export const newsOf = (categoryId?: string): ReadingList<NewsItem> => ({
  endpoint: 'newsInteg/findNewsByCategoryId',
  fields: { categoryId },
  ...news,
})
