/** A paper that a member still has to answer. */
export interface OpenPaper {
  paperId: string
  title: string
  /** In ms. */
  endtime?: number
  /** See `paperState`. */
  state: number
  /** How many have taken part. */
  peopleNum: number
  score?: number
}

export interface AnsweredPaper {
  /** The member's attempt. */
  recordId: string
  title: string
  endtime?: number
  score: number
  /** "通过", or another text. */
  isPassThrough: string
  peopleNum: number
}

interface ScoredPaper {
  score: number
  examPaper: { title: string }
}

/** The weakest result of a member and the best one; neither before the first paper is answered. */
export interface AssignedRecords {
  first?: ScoredPaper
  last?: ScoredPaper
}

export interface RankedMember {
  _id: string
  name: string
  bumenName: string
  /** File id of the picture. */
  head: string
  score: number
  /** In ms. */
  usTime: number
  ranking: number
}

/** Opens the notice of an assigned paper. */
export interface AssignedParams {
  /** The paper's id. */
  userId: string
  /** The paper's title. */
  userName: string
}
