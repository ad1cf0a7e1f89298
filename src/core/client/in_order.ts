/** Begun with each request; tells later whether its answer still counts: not after that of a newer one. */
type Begin = () => () => boolean

/** One question that is asked again and again. `anew` begins another one: no earlier answer counts for it. */
export function inOrder(): Begin & { anew: Begin } {
  let asked = 0
  let taken = 0
  const begin = () => {
    const mine = ++asked
    return () => {
      if (mine < taken) return false
      taken = mine
      return true
    }
  }
  const anew = () => {
    taken = asked + 1
    return begin()
  }
  return Object.assign(begin, { anew })
}
