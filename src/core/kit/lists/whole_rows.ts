import { onErrorCaptured } from 'vue'

/** Lets a component draw rows so that one whose record lacks something is left out, and all others stay. */
export function useWholeRows() {
  const leaveOut = (error: unknown) => {
    console.error(error)
    return null
  }
  // Thrown by the pieces that a row is made of.
  onErrorCaptured(error => {
    leaveOut(error)
    return false
  })
  return <T>(row: (item: T, at: number) => unknown, item: T, at: number): unknown => {
    try {
      return row(item, at)
    } catch (error) {
      return leaveOut(error)
    }
  }
}
