import { defineComponent, shallowRef } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { findWindow } from '../../platform/windows/windows'
import { RecordSections } from '../detail/record_sections'
import { type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'

const earlierSteps = ['recordjoinpeople.html', 'recordlaunchcase.html', 'recordlaunch.html']

/** The last step of recording a meeting: photos and minutes; then the whole chain closes. */
export default defineComponent(() => {
  const vek = useVek()
  const meeting = shallowRef(vek.params<MeetingParams>().conference ?? ({} as MeetingRecord))

  vek.window.offer({
    refresh() {
      const conferId = meeting.value._id
      vek.ajax<DataResult<MeetingRecord>>(`${revisedMeetings}findById`, { conferId }, answer => {
        if (answer?.data) meeting.value = answer.data
      })
    },
  })

  const add = (screen: string) => vek.open(screen, { upmeetid: meeting.value._id } satisfies MeetingParams)

  function finish(): void {
    for (const step of earlierSteps) findWindow(step)?.close()
    vek.toast('发布成功', 3500)
    findWindow('myagenda.html')?.run('refresh')
    vek.closeMe()
  }

  const parts = {
    actions: () => (
      <button type="button" class="h-12 px-2" onClick={finish}>
        保存提交
      </button>
    ),
    default: () => (
      <RecordSections
        meeting={meeting.value}
        files={meeting.value.fileNames ?? []}
        noFiles="请在PC端添加会议材料"
        onPhotos={() => add('upmeetingimg.html')}
        onMinutes={() => add('upmeetingrecord.html')}
      />
    ),
  }
  return () => <Page title="发起" v-slots={parts} />
})
