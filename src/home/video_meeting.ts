import { onUnmounted } from 'vue'
import { useRoles } from '../core/client/roles'
import type { Vek } from '../core/client/vek'
import { videoMeeting } from '../platform/video_meeting'
import { showChoice } from '../platform/windows/dialogs'

/** Roles in a meeting, by the label of their choice. */
const meetingRoles: Record<string, number> = { 管理员: 1, 普通用户: 2 }

/** Answers what a tap on the entry 视频会议 does; the screen gives the resources back when a meeting ends. */
export function useVideoMeeting(vek: Vek): () => void {
  const roles = useRoles(vek)
  const release = (zcode: string) => vek.ajax('zhumu/releaseResources', { zcode }, undefined, { noload: true })
  onUnmounted(videoMeeting.onReturn(release))

  async function start(): Promise<void> {
    const choice = roles.holds('videoMeetingAttendant')
      ? await showChoice('视频会议', Object.keys(meetingRoles))
      : '普通用户'
    if (!choice || vek.gone()) return
    vek.ajax('zhumu/getResources', { type: meetingRoles[choice] }, answer => {
      if (answer) videoMeeting.start(JSON.stringify(answer))
    })
  }
  return () => (roles.known ? start() : roles.ask(start))
}
