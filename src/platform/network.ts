import { shallowRef } from 'vue'
import { phoneStore } from './storage'

export type Connection = 'unknown' | 'none' | 'wired' | 'wireless' | '2G' | '3G' | '4G' | 'other'

interface ConnectionInfo {
  type?: string
  effectiveType?: string
}

const cellular: Record<string, Connection> = { 'slow-2g': '2G', '2g': '2G', '3g': '3G', '4g': '4G' }

/** How the phone is connected, as far as the browser tells. The entry `connection` of the phone's store overrules it. */
export function connection(): Connection {
  if (!navigator.onLine) return 'none'
  const chosen = phoneStore.read('connection') as Connection | null
  if (chosen) return chosen
  const { type, effectiveType = '' } = (navigator as { connection?: ConnectionInfo }).connection ?? {}
  if (type === 'none') return 'none'
  if (type === 'wifi') return 'wireless'
  if (type === 'ethernet') return 'wired'
  if (type === 'cellular') return cellular[effectiveType] ?? 'unknown'
  return type && type !== 'unknown' ? 'other' : 'unknown'
}

/** Runs when the phone loses its connection; answers how to stop listening. */
export function onDisconnect(listener: () => void): () => void {
  addEventListener('offline', listener)
  return () => removeEventListener('offline', listener)
}

/** Grows each time the phone is connected again: what did not come before may come now. */
export const reconnections = shallowRef(0)
addEventListener('online', () => {
  reconnections.value++
})
