import { sharedFigure } from '../../core/client/shared_figures'
import { plainText } from '../../core/kit/display/plain_text'

/** An article or a piece of news, as module lists answer it. */
export interface ArticleRecord {
  _id: string
  categoryId: string
  title: string
  /** Markup. */
  realContent?: string
  logo?: string
  banner?: string
  createTime: string
  times: number
}

/** A document of the libraries. */
export interface DocumentRecord extends Omit<ArticleRecord, 'title' | 'realContent' | 'categoryId'> {
  name: string
  synopsis?: string
}

export const timesRead = sharedFigure(
  ({ categoryId, _id }: ArticleRecord) => `${categoryId} ${_id}`,
  ({ times }) => times,
)

export const summaryOf = (markup?: string) => plainText(markup ?? '')
