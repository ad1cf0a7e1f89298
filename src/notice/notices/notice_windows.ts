import type { Vek } from '../../core/client/vek'
import { allWindows } from '../../platform/windows/windows'

export const inbox = 'gaiban/manage/Newnotice'
export const organizationLife = 'gaiban/manage/MeetNotice'
export const meetingNotice = 'gaiban/manage/AnnouncDetail'

const windowsOf = (paths: string[]) => allWindows().filter(({ path }) => paths.includes(path))

/** Screens that show what has changed load it anew, where they are open. */
export function reload(...paths: string[]): void {
  for (const window of windowsOf(paths)) window.run('refresh')
}

/** Puts a screen on top, and opens it where it is not open. */
export function bringUp(vek: Vek, path: string): void {
  const [window] = windowsOf([path])
  if (window) window.show()
  else vek.open(`/${path}`)
}
