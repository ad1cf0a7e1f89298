/** A paper that a member still has to answer. */
export interface OpenPaper {
  paperId: string
  title: string
  /** In ms. */
  endtime: number
  /** See `paperState`. */
  state: number
  /** How many have taken part. */
  peopleNum: number
}

export interface AnsweredPaper {
  /** The member's attempt. */
  recordId: string
  title: string
  endtime: number
  score: number
  /** "通过", or another text. */
  isPassThrough: string
  peopleNum: number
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
