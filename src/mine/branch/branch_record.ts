import type { PostRecord } from '../../community/posts/post_record'

/** What the pages of a branch are opened with. */
export interface BranchParams {
  bumenId?: string
  bumenName?: string
}

export interface BranchDetail {
  name: string
  /** The organisation above it. */
  pname?: string
  /** How many people it has, by "type" and the code of what they are. */
  additionalMap?: Record<string, number | string>
  /** The latest posts of its members. */
  groupMessages?: PostRecord[]
}

export interface BranchContact {
  /** The secretary. */
  name?: string
  /** The secretary's. */
  phone?: string
  bumenName?: string
  contactName?: string
  contactPhone?: string
}

export interface BranchMember {
  _id: string
  name: string
  avatar?: string
  postName?: string
  updateTime: string
}

/** A long name keeps its beginning and most of its end, where organisations differ. */
export function parentName(name: unknown): string {
  const letters = [...String(name || '暂无')]
  return letters.length > 15 ? [...letters.slice(0, 3), '…', ...letters.slice(-11)].join('') : letters.join('')
}

/** Probationary and full members. */
export const memberCount = ({ additionalMap }: BranchDetail): number =>
  ['type3', 'type4'].reduce((sum, key) => sum + (Number(additionalMap?.[key]) || 0), 0)
