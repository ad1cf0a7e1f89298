import { onUnmounted } from 'vue'
import { useRoles } from '../core/client/roles'
import type { Vek } from '../core/client/vek'
import { videoMeeting } from '../platform/video_meeting'
import { showChoice } from '../platform/windows/dialogs'

/** Roles in a meeting, by the label of their choice. */
const meetingRoles: Record<string, number> = { 管理员: 1, 普通用户: 2 }

interface Resources {
  data?: { zcode?: string }
}

/** So many ms after a room could not be given back. */
const again = 10_000

/** Answers what a tap on the entry 视频会议 does; the screen gives the resources back when a meeting ends. */
export function useVideoMeeting(vek: Vek): () => void {
  const roles = useRoles(vek)
  /** A room that was not given back is lost to everybody, so that a failure does not end it. */
  function release(zcode: string, tries = 5): void {
    let heard = false
    const take = (answer: unknown) => {
      heard = answer !== null
    }
    const ended = () => heard || tries <= 1 || setTimeout(() => release(zcode, tries - 1), again)
    // A room that the first try has given back after all is refused, which is no news.
    const quiet = tries < 5
    vek.ajax('zhumu/releaseResources', { zcode }, take, { noload: true, quiet, outlives: true, ended })
  }
  onUnmounted(videoMeeting.onReturn(zcode => release(zcode)))

  async function start(): Promise<void> {
    const choice = roles.holds('videoMeetingAttendant')
      ? await showChoice('视频会议', Object.keys(meetingRoles))
      : '普通用户'
    if (!choice || vek.gone()) return
    const wait = vek.wait()
    const take = (answer: Resources | null) => {
      if (!answer) return
      // Whoever has gone back does not want the room any more.
      if (!wait.left() && !vek.gone()) videoMeeting.start(JSON.stringify(answer))
      else if (answer.data?.zcode) release(answer.data.zcode)
    }
    const fields = { type: meetingRoles[choice] }
    vek.ajax('zhumu/getResources', fields, take, { nowait: true, outlives: true, ended: wait.end })
  }
  return () => (roles.known ? start() : roles.ask(start))
}
