import type { Vek } from '../../core/client/vek'
import { allWindows } from '../../platform/windows/windows'

export const inbox = 'gaiban/manage/Newnotice'
export const organizationLife = 'gaiban/manage/MeetNotice'

/** Puts a screen on top, and opens it where it is not open. */
export function bringUp(vek: Vek, path: string): void {
  const window = allWindows().find(window => window.path === path)
  if (window) window.show()
  else vek.open(`/${path}`)
}
