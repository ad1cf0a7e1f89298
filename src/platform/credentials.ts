import { clear, createStore, get, set } from 'idb-keyval'
import { phoneStore } from './storage'

/**
 * The phone's protected credential store. Its entries lie encrypted in the browser's database, under a key that
 * scripts can use but not read out. They are loaded once, before the first screen; afterwards reading is instant
 * and every change is written through.
 */
let entries: Record<string, string> = {}
let key: CryptoKey | undefined
let writing: Promise<unknown> = Promise.resolve()

const store = createStore('credentials', 'entries')

export async function loadCredentials(): Promise<void> {
  entries = await storedEntries()
}

async function storedEntries(): Promise<typeof entries> {
  // Outside a secure context there is no encryption; the entries then last until the app is closed.
  if (!globalThis.crypto?.subtle) return {}
  let found = {}
  try {
    key = await get<CryptoKey>('key', store)
    const sealed = await get<{ iv: BufferSource; data: BufferSource }>('sealed', store)
    if (key && sealed) {
      const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, key, sealed.data)
      found = JSON.parse(new TextDecoder().decode(text))
    }
  } catch (error) {
    // What cannot be opened any more is lost; the user signs in again.
    reportError(error)
    key = undefined
  }
  key ??= await newKey()
  return found
}

// Another page of the app would bring back an old password with its next write.
phoneStore.onChange('credentials', loadCredentials)

/** Nothing when the browser keeps no key; the entries then last until the app is closed, too. */
async function newKey(): Promise<CryptoKey | undefined> {
  try {
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    await set('key', made, store)
    return made
  } catch {
    return undefined
  }
}

export const credentials = {
  read: (name: string): string | null => entries[name] ?? null,
  write(name: string, text: string): void {
    entries[name] = text
    save()
  },
  remove(name: string): void {
    delete entries[name]
    save()
  },
  /** Resolves when everything written so far lies in the store. */
  settled: () => writing,
}

function save(): void {
  const data = new TextEncoder().encode(JSON.stringify(entries))
  writing = writing.then(async () => {
    if (!key) return
    const iv = crypto.getRandomValues(new Uint8Array(12))
    await set('sealed', { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, data) }, store)
    phoneStore.write('credentials', String(Date.now()))
  })
  writing = writing.catch(reportError)
}

export async function dropCredentials(): Promise<void> {
  entries = {}
  await writing
  await clear(store)
  await loadCredentials()
}
