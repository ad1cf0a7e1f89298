/** Records of the points that members earn. Field names are the server's. */

export interface ScoreCategory {
  _id: string
  /** Also the key under which a standing tells the points. */
  name: string
  scoreSetDetailList: { fieldname: string; describe: string }[]
}

/** One person's points in a category, under its name, and the place that they give. */
export interface CategoryStanding {
  message?: { titleMap?: Record<string, number> }
  sort?: number
}

/** What one kind of deeds gave within a category; less than nothing for what took points back. */
export interface KindTotal {
  typeName: string
  total: number
}

export interface RankedPerson {
  _id: string
  name: string
  avatar?: string
  bumenName?: string
  totalScore: number
}

export interface PersonRanking {
  /** The member's own place; none outside a narrowed ranking. */
  sort?: number
  user?: { _id: string; totalScore: number }
  list: RankedPerson[]
}

/** A person and a branch as the cockpit ranks them, by the points of one year. */
export type CockpitPerson = RankedPerson

export interface CockpitBranch {
  _id: string
  name: string
  avgScore: number
  /** Not every ranking tells the sum. */
  scoreTotal?: number
}

export interface RankedBranch {
  bumenId: string
  typeName: string
  avgScore: number
  total?: number
}

export interface RankedMember extends RankedPerson {
  scoreStudy: number
  scoreActivity: number
}

/** What the points by category of one person are opened with. */
export interface PersonPointsParams {
  userId: string
  userName: string
  /** The category that a ranking was narrowed to; without an id it stood at all of them. */
  categoryData?: Partial<ScoreCategory>
}

/** What the members of one branch are opened with. */
export interface BranchPointsParams {
  bumenId: string
  bumenName: string
}

/** What the history is opened with; `userName` carries the name of the category. */
export interface PointsHistoryParams {
  userId: string
  userName: string
}
