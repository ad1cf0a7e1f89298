import type { StateLook } from '../../core/kit/display/state_badge'
import type { MeetingRecord } from '../meeting_record'

/** Minutes or a material of a meeting, as its list names them. */
export interface SummaryEntry {
  _id: string
  name: string
  /** 1 saved, 2 submitted. */
  state?: number | string
}

export interface MaterialStage {
  templateId: string
  templateName: string
  summaryList?: SummaryEntry[]
}

export interface MaterialList {
  summary: SummaryEntry
  materialList?: MaterialStage[]
}

export interface SummaryRecord extends SummaryEntry {
  content?: string
  /** The stored files joined by commas, sent back as they came. */
  filePathArrStr?: string
  fileNameArrStr?: string
  filePathList?: string[]
  fileNameList?: string[]
  picturePathList?: string[]
}

/** A summary with what it belongs to: a meeting, or an activity. */
export interface SummaryAnswer {
  summary: SummaryRecord
  conference?: MeetingRecord & { theme?: string }
  leaveUserName?: string
  noLeaveUserName?: string
  activity?: { categoryId: string }
}

/** What the screens of summaries are opened with. */
export interface SummaryParams {
  /** The summary, or the activity that it belongs to where `type` is 3. */
  detailId?: string
  type?: number | string
  pageTitle?: string
  /** Tells minutes from materials; nobody asks for it yet. */
  jiyao?: boolean
  goWhere?: number
}

/** What the lists of ready-made texts are opened with. */
export interface TemplateParams {
  /** The kind of meeting whose templates are listed. */
  categoryId?: string
  /** The template whose entries are listed. */
  pageId?: string
  pagetitle?: string
  /** What has been chosen so far. */
  templateArr?: TemplateEntry[]
}

export const submitted = 2

const unsent: StateLook = { text: '未提交', color: '#6b7079', background: '#f5f5f7' }
export const summaryStates = {
  1: unsent,
  [submitted]: { text: '已提交', color: '#1f9d62', background: '#e9f6ef' },
} satisfies Record<number, StateLook>

/** A ready-made text that has been chosen. */
export interface TemplateEntry {
  _id: string
  name: string
}
