/** Where the flag begins, and how far it climbs while the anthem plays, in the scene's own measure. */
const foot = 5.117647
const climb = 22.6

/** How high the flag hangs at a position of a recording. */
export const flagHeight = (position: number, duration: number): number =>
  foot + (duration ? (climb * position) / duration : 0)

/** The anthem is over with its last whole second. */
export const isOver = (position: number, duration: number): boolean => duration > 0 && position >= Math.floor(duration)
