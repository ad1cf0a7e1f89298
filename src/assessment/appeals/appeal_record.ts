import type { StateLook } from '../../core/kit/display/state_badge'

/** Results of an evaluation that are shown to everyone for some days. */
export interface Publication {
  _id: string
  name: string
  startTime: string
  endTime: string
  contactName?: string
  contactPhone?: string
}

export interface PublishedResult {
  objectName: string
  organizationName?: string
  rank: number | string
  /** By the id of a class. */
  detailScoreMap?: Record<string, number | string>
  score?: number | string
  result?: string
}

export interface PublicationParams extends Omit<Publication, '_id' | 'name'> {
  ids: string
  title: string
  functionCategoryId?: string
}

/** What somebody says against a published result. */
export interface Appeal {
  _id: string
  assessStatisticsName: string
  userName: string
  adviceContent: string
  state: number | string
  acceptUserName?: string
  acceptTime?: string
  examineUserName?: string
  examineTime?: string
  /** Why it was refused at last. */
  refuseReason?: string
}

export const appealStates: Record<number, StateLook> = {
  0: { text: '已提交', color: 'var(--color-muted)' },
  1: { text: '已受理', color: 'var(--color-warn)' },
  2: { text: '拒绝受理', color: 'var(--color-bad)' },
  3: { text: '已审定', color: 'var(--color-good)' },
  4: { text: '拒绝审定', color: 'var(--color-bad)' },
}

/** What the menu, the lists and the form of appeals are opened with; the rights are 1 where they are held. */
export interface AppealsParams {
  assessStatisticsId: string
  functionCategoryId?: string
  names?: string
  accept?: number | string
  examine?: number | string
  /** "0": to be accepted, "1": to be examined. */
  type?: '0' | '1'
}

export interface AppealParams {
  appealId: string
  type?: '0' | '1'
}
