import type { Vek } from '../../core/client/vek'
import type { ContentKind } from '../content_kinds'

const lists = new Set<{ type: number; vek: Vek; load: () => void }>()

/** Loads a list anew whenever something of its kind is published, deleted or reported, for as long as its screen lives. */
export function followPublished(vek: Vek, { type }: ContentKind, load: () => void): void {
  const list = { type, vek, load }
  lists.add(list)
  vek.window.on('unload', () => lists.delete(list))
}

/** Something of this kind has come or gone. The screen on which it happened may show that by itself. */
export function tellPublished({ type }: ContentKind, here?: Vek): void {
  for (const list of [...lists]) if (list.type === type && list.vek !== here) list.load()
}
