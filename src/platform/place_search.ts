/*
 * Asks the service set in the settings for an address's coordinates; a failed request or
 * unreadable answer gives undefined instead of an error.
 */
import { settings } from '../settings'
import { send } from './http'
import type { MapPoint } from './map_view'

interface FoundPlace extends MapPoint {
  name: string
}

/** The place of an address, if the map service knows one. */
export async function findPlace(text: string): Promise<FoundPlace | undefined> {
  if (!settings.placeSearch) return
  const address = settings.placeSearch.replace('{text}', encodeURIComponent(text))
  const found = await send(address, { signal: AbortSignal.timeout(30_000) })
    .then(response => response.json())
    .catch(() => undefined)
  const point = { longitude: Number(found?.longitude), latitude: Number(found?.latitude) }
  // A missing coordinate became NaN, which makes the sum NaN, so one test covers both.
  return Number.isFinite(point.longitude + point.latitude) ? { ...point, name: String(found.name ?? text) } : undefined
}
