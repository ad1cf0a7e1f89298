/*
 * Offers to change a meeting or to call it off, and acts when the button is tapped. The classic
 * flag decides what is chosen at first, whether calling off can be withheld, and which form opens.
 * A successful cancellation closes this window and then shows a toast.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { ChoiceColumn } from '../../core/kit/pickers/choice_column'
import type { MeetingApi, MeetingParams } from '../meeting_record'

interface Props {
  meetings: MeetingApi
  title: string
  /** Opens the classic forms, and stands on the change at first. */
  classic?: boolean
}

const change = ['change', '变更会议信息'] as const
const cancel = ['cancel', '取消会议'] as const

/** Asks an organiser whether a meeting is to be changed or called off. */
export default defineComponent(({ meetings, title, classic }: Props) => {
  const vek = useVek()
  const opened = vek.params<MeetingParams>()
  const { meetid, modelType } = opened
  // Calling off is withheld only when classic is set and modelType is 2, given as text or as
  // number.
  const launched = !classic || Number(modelType) !== 2
  // Without classic nothing is chosen at first, so go answers with a toast until a kind is picked.
  const state = shallowReactive({ kind: (classic ? 'change' : undefined) as 'change' | 'cancel' | undefined })

  vek.window.offer({ changed: vek.closeMe })

  function openForm(): void {
    if (!classic) return void vek.open('changemsgdetails.html', { meetid } satisfies MeetingParams)
    const form = Number(modelType) === 1 ? 'launch.html' : 'addoldmeets/launch.html'
    // The classic forms look for the meeting to be changed under editorid, so the id is added
    // under that name beside the parameters received.
    vek.open(form, 'launch.html', { ...opened, editorid: meetid } satisfies MeetingParams)
  }
  function callOff(): void {
    const done = () => {
      vek.closeMe()
      vek.toast('会议信息已取消')
    }
    submit(vek, `${meetings}disById`, { conferId: meetid }, done, { bare: true, failed: '会议取消失败' })
  }
  function go(): void {
    if (!state.kind) vek.toast('请选择')
    else if (state.kind === 'change') openForm()
    else callOff()
  }

  const foot = () => (
    <Button type="primary" block onClick={go}>
      确定
    </Button>
  )
  return () => (
    <Page title={title} ground v-slots={{ foot }}>
      <p class="px-4 py-3 text-muted">请选择变更类型</p>
      <ChoiceColumn
        label="变更类型"
        options={launched ? [change, cancel] : [change]}
        chosen={state.kind}
        onChoose={kind => {
          state.kind = kind
        }}
      />
    </Page>
  )
})
