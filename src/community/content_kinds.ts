/** Something that members react to, by the codes under which the server files what they do. */
export interface ContentKind {
  /** Liked under this code. */
  type: number
  /** Kept among the favourites under another one. */
  favorType?: number
}

export const contentKinds = {
  /** A message in a forum. */
  message: { type: 80, favorType: 101 },
} satisfies Record<string, ContentKind>
