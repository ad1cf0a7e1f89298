import type { ContentKind } from '../../community/content_kinds'

/** A theme of the reading challenge: an article for each day of some weeks. */
export interface ReadingTheme {
  _id: string
  name: string
  /** File id of its picture. */
  logo?: string
  formStarTime: string
  formEndTime: string
  /** 0 running, 1 not begun, anything else over. */
  status: number | string
  /** Markup; told only when one theme is asked for. */
  content?: string
}

export interface ReadingDay {
  /** Of the day and of its article. */
  _id: string
  title: string
  /** Points for whoever has read the article. */
  integral: number
  /** 1 read, 0 open, -1 locked. */
  weReader: number | string
}

/** What the member is to read, and how far that is. */
export interface DayReading {
  entity: {
    _id: string
    title: string
    /** Markup. */
    content: string
    /** Seconds until the reading can be confirmed. */
    readTime?: number | string
  }
  /** The member's own record, in a list or by itself; there may be none before the first reading. */
  data?: ReadingState | ReadingState[]
}

interface ReadingState {
  /** 0 until the reading is confirmed. */
  type?: number | string
}

export interface ReadingComment {
  _id: string
  userName: string
  userAvatar?: string
  createTime: string
  content: string
  zaned?: boolean
}

/** The challenge keeps its comments, and the likes of them, apart from all others. */
export const articleType = 909
export const readingComment: ContentKind = { type: 100, marks: { zan: ['wx/zan/addZan', 'wx/zan/deleZan'] } }
