import type { UserRecord } from '../core/client/records'

/** How somebody's way to membership stands, in the stages that the server has been set up with. */
export interface ProcessRecord {
  /** Whose it is. */
  userId: string
  /** The stage that they are at. */
  stageName: string
  user: Partial<UserRecord> & { partyBumenId?: string }
  stageList?: ProcessStage[]
}

export interface ProcessStage {
  title: string
  updateTimeFormat?: string
  /** Above 0 once it has been reached. */
  userState?: number
  procedureList?: Procedure[]
}

export interface Procedure {
  _id: string
  name: string
  /** A code of `procedureKinds`. */
  type: number
  remarks?: string
  /** 0: nothing has been done yet; of a submission 1 waits, 2 was refused and 3 was granted. */
  userExecuteState?: number
}

/** What the view of a process is opened with; nothing for one's own. */
export interface ProcessParams {
  userId?: string
  /** Of a submission in the approval list: its id, 1 for one that can be refused, and whether it waits. */
  _id?: string
  types?: number
  isExamine?: 'true' | 'false'
}

/** A submission that somebody decides about. */
export interface ProcessAudit {
  _id: string
  /** 1 is granted or refused, 0 is put on record. */
  type: number
  /** 0 waits, 1 was granted or recorded, 2 was refused. */
  state: number
  targetUserId: string
  targetUserName: string
  targetUserAvatar?: string
  organizationName?: string
  auditTime: string
}

/** What somebody may open beside their own process. */
export interface ProcessRights {
  manage: boolean
  audit: boolean
  statistics: boolean
}

/** How many people came to each stage in a year. */
export interface ProcessCounts {
  rustDateNum: number
  ruDateNum: number
  probPartyDateNum: number
  toPartyDateNum: number
}
