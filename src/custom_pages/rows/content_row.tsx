/*
 * Draws an article as a common row and opens it on a tap, with no callback from the caller. The
 * summary is either rich text or the result of `summaryOf`, depending on `formatted`.
 */
import { pictureOf } from '../../core/client/stored_files'
import { useVek, type Vek } from '../../core/client/vek'
import { ArticleRow } from '../../core/kit/display/article_row'
import { RichText } from '../../core/kit/display/rich_text'
import { type ArticleRecord, summaryOf, timesRead } from './listed_article'

export const openArticle = (vek: Vek, { _id, title }: Pick<ArticleRecord, '_id' | 'title'>) =>
  vek.open('/dy/theme/imgtext/imgtext', { newsId: _id, titles: title, type: '1' })

interface Props {
  article: ArticleRecord
  label?: string
  /** The summary keeps its bold and coloured words. */
  formatted?: boolean
}

/** An article outside a module's list: it opens at once. */
export function ContentArticleRow({ article, label, formatted }: Props) {
  const vek = useVek()
  // The default covers an article without content: even a formatted row then takes the `summaryOf`
  // path instead of drawing empty markup.
  const { title, realContent = '', createTime } = article
  return (
    <ArticleRow
      picture={pictureOf(article) ?? null}
      title={title}
      summary={
        formatted && realContent ? <RichText class="rich-summary" markup={realContent} /> : summaryOf(realContent)
      }
      label={label}
      time={createTime}
      times={timesRead(article)}
      onTap={() => openArticle(vek, article)}
    />
  )
}
