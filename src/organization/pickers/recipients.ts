import type { PersonItem } from '../organization_record'

/** People as forms hold them: ids and names joined by commas, in the same order. */
export interface Recipients {
  ids: string
  names: string
}

/**
 * Takes the listed people out of a choice; the others keep their order. An id and its name stand at the same place.
 * Where names hold commas themselves, those of the listed people tell where an entry begins.
 */
export function takeOut({ ids, names }: Recipients, listed: PersonItem[]): { taken: Set<string>; rest: Recipients } {
  const known = new Map(listed.map(({ _id, name }) => [String(_id), name]))
  const chosen = ids ? ids.split(',') : []
  const parts = names.split(',')
  const length = (id: string) => known.get(id)?.split(',').length ?? 1
  let spare = parts.length - chosen.reduce((sum, id) => sum + length(id), 0)

  const others: string[] = []
  const otherNames: string[] = []
  for (const id of chosen) {
    if (known.has(id)) {
      for (; spare > 0 && parts.slice(0, length(id)).join() !== known.get(id); spare--) otherNames.push(parts.shift()!)
      parts.splice(0, length(id))
    } else {
      others.push(id)
      otherNames.push(parts.shift() ?? '')
    }
  }
  return {
    taken: new Set(chosen.filter(id => known.has(id))),
    rest: { ids: others.join(), names: [...otherNames, ...parts].join() },
  }
}
