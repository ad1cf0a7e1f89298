/*
 * Shows the meeting handed over by the previous step as detail blocks, fetches it again on each
 * `refresh` event, and closes the recording screens on the final tap. The record sits in one
 * reference that the slots read while rendering, so a new record redraws the blocks.
 */
import { defineComponent, shallowRef } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Blocks } from '../../core/kit/details/blocks'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { findWindow } from '../../platform/windows/windows'
import { recordBlocks, uploadsFor } from '../detail/meeting_details'
import { type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'

const earlierSteps = ['recordjoinpeople.html', 'recordlaunchcase.html', 'recordlaunch.html']

/** The last step of recording a meeting: photos and minutes; then the whole chain closes. */
export default defineComponent(() => {
  const vek = useVek()
  // A shallow reference reacts to a new record, not to changes inside one, so an update must
  // replace the whole value.
  const meeting = shallowRef(vek.params<MeetingParams>().conference ?? ({} as MeetingRecord))

  // An answer without data leaves the record on screen as it is.
  vek.window.on('refresh', () => {
    const conferId = meeting.value._id
    vek.ajax<DataResult<MeetingRecord>>(`${revisedMeetings}findById`, { conferId }, answer => {
      if (answer?.data) meeting.value = answer.data
    })
  })

  function finish(): void {
    // Steps that are not open are skipped. This window closes itself last, after the earlier ones
    // and the message.
    for (const step of earlierSteps) findWindow(step)?.close()
    vek.toast('发布成功', 3500)
    vek.closeMe()
  }

  const parts = {
    actions: () => <TitleButton text="保存提交" onTap={finish} />,
    default: () => (
      <Blocks
        blocks={recordBlocks(
          meeting.value,
          uploadsFor(meeting.value._id, { files: meeting.value.fileNames ?? [], noFiles: '请在PC端添加会议材料' }),
        )}
        onAct={act => act(vek)}
      />
    ),
  }
  return () => <Page title="发起" v-slots={parts} />
})
