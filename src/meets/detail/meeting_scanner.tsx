import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { finish, submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { type Question, ScanQuestion } from '../../core/kit/tickets/scan_question'
import { Scanner } from '../../core/kit/tickets/scanner'
import type { MeetingApi, MeetingParams } from '../meeting_record'

/** Reads an organiser's ticket and, once the member agrees, signs in to one meeting. */
export default defineComponent({
  props: {
    meetings: { type: String as () => MeetingApi, required: true },
    /** Title while the member is asked. */
    title: { type: String, required: true },
    /** Windows that show the member's state; the opener when left out. */
    shownBy: Array as () => string[],
  },
  setup(props) {
    const vek = useVek()
    const question = shallowRef<Question>()
    const { conferId, title: text } = vek.params<MeetingParams>()

    function read(code: { text: string }): void {
      const ticket = { conferId, singId: code.text.replace(/[\r\n]/g, '') }
      const done = finish('签到成功', { shownBy: props.shownBy })
      const agree = () => submit(vek, `${props.meetings}sinConfer`, ticket, done, { bare: true })
      const ask = () => {
        question.value = { title: props.title, icon: 'person', text, button: '确认签到', agree }
      }
      submit(vek, `${props.meetings}sinQrv`, ticket, ask, { bare: true })
    }

    return () => (
      <Page title={question.value?.title ?? '二维码扫描'} fixed>
        {question.value ? <ScanQuestion question={question.value} /> : <Scanner hint={text} onCode={read} />}
      </Page>
    )
  },
})
