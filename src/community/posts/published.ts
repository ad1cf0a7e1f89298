import type { Vek } from '../../core/client/vek'
import type { ContentKind } from '../content_kinds'

const lists = new Set<{ type: number; load: () => void }>()

/** Loads a list anew whenever something of its kind is published, deleted or reported, for as long as its screen lives. */
export function followPublished(vek: Vek, { type }: ContentKind, load: () => void): void {
  const list = { type, load }
  lists.add(list)
  vek.window.on('unload', () => lists.delete(list))
}

/** Something of this kind has come or gone. */
export function tellPublished({ type }: ContentKind): void {
  for (const list of [...lists]) if (list.type === type) list.load()
}
