import { shallowReactive } from 'vue'

/**
 * Reads a number that several screens tell of a record, such as how often it was opened: one number on all of them.
 * A record that has just come brings it up to date.
 */
export function sharedFigure<T extends object>(
  idOf: (record: T) => string,
  figureOf: (record: T) => number | undefined,
): (record: T) => number | undefined {
  const figures = shallowReactive(new Map<string, number | undefined>())
  const read = new WeakSet<T>()
  return record => {
    const id = idOf(record)
    if (!read.has(record)) {
      read.add(record)
      figures.set(id, figureOf(record))
    }
    return figures.get(id)
  }
}
