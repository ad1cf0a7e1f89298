import { storedAddress } from '../core/client/stored_files'
import { timedReading } from '../core/client/study_time'
import { useVek, type Vek } from '../core/client/vek'
import { ArticleRow } from '../core/kit/display/article_row'
import { plainText } from '../core/kit/display/plain_text'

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

const newsScreens = new Map([
  ['0', 'detail'],
  ['1', 'librarydetail'],
])

/** Opens an article of the revised edition; the time until it is left counts as reading. */
export function openNews(vek: Vek, newsId: string, type: NewsItem['type'] = 0): void {
  const screen = newsScreens.get(String(type))
  if (screen) vek.open(`/gaiban/news/${screen}`, `${screen}.html`, { newsId }, timedReading(vek, 99, newsId))
}

interface Props {
  item: NewsItem
  label?: string
  mark?: string
}

export function NewsRow({ item, label, mark }: Props) {
  const vek = useVek()
  const { typeId, type, logo, title, shrcontent, releaseTime, times } = item
  return (
    <ArticleRow
      picture={logo && storedAddress(logo, 'news_logo')}
      title={title}
      summary={plainText(shrcontent ?? '') || '暂无内容'}
      label={label}
      mark={mark}
      time={releaseTime}
      times={times}
      onTap={newsScreens.has(String(type)) ? () => openNews(vek, typeId, type) : undefined}
    />
  )
}
