/*
 * Three reading lists under one screen definition: hot news, the news of one category, and the
 * affairs that the party makes public. The first two add a title to lists that news_items already
 * describes. The third brings its own endpoint and opening, but has its lines built by newsLine
 * like the news.
 */
import { timedReading } from '../../core/client/study_time'
import { type Opening, type ReadingList, readingScreen } from '../../core/kit/lists/reading_list'
import { hotNews, type NewsItem, newsLine, newsOf } from './news_items'

/** Something that the organisation makes public about its own affairs. */
export interface PartyAffair {
  _id: string
  logo?: string
  title: string
  content?: string
  categoryName: string
  releaseTime: string
  times: number
}

const partyAffairs: ReadingList<PartyAffair> = {
  title: '党务公开',
  endpoint: 'partyAffairs/findpartyAffairsByCategoryId',
  // newsLine reads the text from shrcontent, so content is renamed on the way; the other fields
  // pass through under their own names.
  line: ({ content, ...affair }) => newsLine(affair._id, { ...affair, shrcontent: content ?? '' }),
  opens: ({ _id: newsId }, vek): Opening => ({
    screen: 'gaiban/manage/partyAffairs/partyAffairsdetails',
    params: { newsId },
    on: timedReading(vek, 99, newsId),
  }),
}

export interface CategoryParams {
  /** The category's id and name. */
  golistid: string
  Nav: string
}

export default readingScreen({
  hot: (): ReadingList<NewsItem> => ({ title: '热点新闻', ...hotNews }),
  category(vek): ReadingList<NewsItem> {
    const { golistid, Nav } = vek.params<CategoryParams>()
    // The category's name serves as the heading, and a missing or empty one gives way to the
    // general title.
    return { title: Nav || '新闻列表', ...newsOf(golistid) }
  },
  partyAffairs: () => partyAffairs,
})
