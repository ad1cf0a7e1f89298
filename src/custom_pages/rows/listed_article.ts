import { storedAddress } from '../../core/client/stored_files'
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

/** Address of a record's picture. Some records say in letters that they have none. */
export function pictureOf(record: { logo?: string; banner?: string }): string | undefined {
  const found = [record.logo, record.banner].find(id => id && id !== 'undefined')
  return found && storedAddress(found)
}

export const summaryOf = (markup?: string) => plainText(markup ?? '')
