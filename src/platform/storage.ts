/** Key-value storage of text that survives restarts; one store for all windows. */
export const storage = {
  read: (key: string): string | null => localStorage.getItem(key),
  /** Answers false when there was no room; the old value then stays. */
  write(key: string, text: string): boolean {
    try {
      localStorage.setItem(key, text)
      return true
    } catch {
      return false
    }
  },
  remove: (key: string): void => localStorage.removeItem(key),
}

/** The phone's own small store, apart from that of the screens. */
export const phoneStore = {
  read: (key: string) => storage.read(`phone/${key}`),
  write: (key: string, text: string) => storage.write(`phone/${key}`, text),
}
