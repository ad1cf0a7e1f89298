/** Without the browser's leave nothing is kept beyond this visit. */
export function openStore(): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  try {
    localStorage.getItem('')
    return localStorage
  } catch {
    const texts = new Map<string, string>()
    return {
      getItem: key => texts.get(key) ?? null,
      setItem: (key, text) => texts.set(key, text),
      removeItem: key => texts.delete(key),
    }
  }
}

const store = openStore()

/** Key-value storage of text that survives restarts; one store for all windows. */
export const storage = {
  read: (key: string): string | null => store.getItem(key),
  /** Answers false when there was no room; the old value then stays. */
  write(key: string, text: string): boolean {
    try {
      store.setItem(key, text)
      return true
    } catch {
      return false
    }
  },
  remove: (key: string): void => store.removeItem(key),
}

/** Hears when another page of the app changes a value; the function that comes back ends it. */
export function onChange(key: string, heard: (before: string | null, after: string | null) => void): () => void {
  const listen = (event: StorageEvent) => event.key === key && heard(event.oldValue, event.newValue)
  // A page that the browser keeps for the way back hears nothing meanwhile.
  let left: string | null = null
  const leave = () => {
    left = storage.read(key)
  }
  const comeBack = ({ persisted }: PageTransitionEvent) => {
    const now = storage.read(key)
    if (persisted && now !== left) heard(left, now)
  }
  addEventListener('storage', listen)
  addEventListener('pagehide', leave)
  addEventListener('pageshow', comeBack)
  return () => {
    removeEventListener('storage', listen)
    removeEventListener('pagehide', leave)
    removeEventListener('pageshow', comeBack)
  }
}

/** The phone's own small store, apart from that of the screens. */
export const phoneStore = {
  read: (key: string) => storage.read(`phone/${key}`),
  write: (key: string, text: string) => storage.write(`phone/${key}`, text),
  onChange: (key: string, heard: () => void) => onChange(`phone/${key}`, heard),
}
