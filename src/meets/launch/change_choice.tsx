import { Button } from 'vant'
import { defineComponent, type PropType, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { useSubmission } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'
import type { MeetingApi } from '../meeting_record'

/** Asks an organiser whether a meeting is to be changed or called off. */
export default defineComponent({
  props: {
    meetings: { type: String as PropType<MeetingApi>, required: true },
    title: { type: String, required: true },
    /** Opens the classic forms, and stands on the change at first. */
    classic: Boolean,
  },
  setup({ meetings, title, classic }) {
    const vek = useVek()
    const submit = useSubmission(vek, '请勿重复提交')
    const meetid = vek.param('meetid')
    const launched = !classic || Number(vek.param('modelType')) !== 2
    const kind = shallowRef<'change' | 'cancel' | undefined>(classic ? 'change' : undefined)

    function leave(): void {
      vek.window.opener?.run('refresh')
      vek.closeMe()
    }
    // The classic form reloads its opener once a change is saved.
    if (classic) vek.window.offer({ refresh: leave })

    function change(): void {
      if (!classic) return void vek.open('changemsgdetails.html', { meetid })
      const form = Number(vek.param('modelType')) === 1 ? 'launch.html' : 'addoldmeets/launch.html'
      vek.open(form, 'launch.html', { ...vek.window.params, editorid: meetid })
    }
    function cancel(): void {
      submit({
        endpoint: `${meetings}disById`,
        fields: () => ({ conferId: meetid }),
        failed: '会议取消失败',
        done() {
          leave()
          vek.toast('会议信息已取消')
        },
      })
    }

    const row = (name: typeof kind.value, text: string) => (
      <ChoiceRow
        group="change"
        title={text}
        ticked={kind.value === name}
        onTick={() => {
          kind.value = name
        }}
      />
    )
    const foot = () => (
      <Button
        type="primary"
        block
        onClick={() => {
          if (!kind.value) vek.toast('请选择')
          else if (kind.value === 'change') change()
          else cancel()
        }}
      >
        确定
      </Button>
    )
    return () => (
      <Page title={title} ground v-slots={{ foot }}>
        <p class="px-4 py-3 text-muted">请选择变更类型</p>
        <div role="radiogroup" aria-label="变更类型" class="bg-white">
          {row('change', '变更会议信息')}
          {launched && row('cancel', '取消会议')}
        </div>
      </Page>
    )
  },
})
