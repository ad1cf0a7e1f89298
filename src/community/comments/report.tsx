import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { ChoiceColumn } from '../../core/kit/pickers/choice_column'
import { showAlert } from '../../platform/windows/dialogs'
import { contentKinds } from '../content_kinds'

interface ReportParams {
  /** What is reported, by the codes of reports, and its id. */
  type: number
  typeId: string
}

interface Reason {
  _id: string | number
  name: string
}

const other: Reason = { _id: 0, name: '其他' }

/** Tells the server what is wrong with a record or a comment. */
export default defineComponent(() => {
  const vek = useVek()
  // One of the reasons is being chosen.
  vek.window.renews = 'never'
  const { type, typeId } = vek.params<ReportParams>()
  const reasons = useList<Reason>(vek, 'MonFilter/queryAll')
  const state = shallowReactive({ reason: undefined as Reason | undefined, text: '' })

  function send(): void {
    const { reason, text } = state
    const fields = { type, typeId, monitorId: reason?._id ?? '', ...(reason === other && { montName: text }) }
    submit(vek, 'report/upsert', fields, thank, { bare: true })
  }
  async function thank(): Promise<void> {
    await showAlert('您的举报已提交，我们会尽快核实信息并进行处理')
    if (vek.gone()) return
    // Whoever has reported a whole record wants to see no more of it.
    if (!same(type, contentKinds.comment.report)) vek.window.opener?.run('reported')
    vek.closeMe()
  }

  const offered = () => [...(reasons.value ?? []), other]
  const slots = {
    default: () => (
      <div class="pb-6">
        <p class="p-4 text-sm text-muted">感谢您举报不良内容，以便我们更及时及准确的对信息进行处理</p>
        <h2 class="px-4 font-medium">请选择举报原因:</h2>
        <ChoiceColumn
          label="举报原因"
          options={offered().map(({ _id, name }) => [String(_id), name])}
          chosen={state.reason && String(state.reason._id)}
          onChoose={code => {
            state.reason = offered().find(({ _id }) => same(_id, code))
          }}
        />
        <textarea
          v-model={state.text}
          class="mx-4 mt-3 block h-28 w-[calc(100%-2rem)] resize-none rounded-lg bg-ground p-3 disabled:opacity-50"
          placeholder="请填写举报原因..."
          disabled={!!state.reason && state.reason !== other}
          // Words belong to that reason, and would not travel without it.
          onInput={() => {
            state.reason = other
          }}
        />
      </div>
    ),
    foot: () => (
      <Button block type="primary" disabled={!reasons.value} onClick={send}>
        提交
      </Button>
    ),
  }
  return () => <Page title="举报" missing={!reasons.value} v-slots={slots} />
})
