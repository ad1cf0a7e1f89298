/*
 * Sends a typed application to the branch given in the parameters. `send` refuses a blank text,
 * locks the button during the request and, on success, closes this page and runs `applied` in the
 * window that opened it.
 */
import { Button, Cell, Field } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { type StatusResult, same } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { Page } from '../core/kit/page/page'

/** A member without a branch asks one to take them in. */
export default defineComponent(() => {
  const vek = useVek()
  const content = shallowRef('')
  const sending = shallowRef(false)

  function send() {
    // Only the check trims; the text is sent just as it was typed.
    if (!content.value.trim()) return vek.alert('请填写消息内容')
    sending.value = true
    vek.ajax<StatusResult>(
      'application/add',
      { bumenId: vek.param('bumenId'), content: content.value },
      answer => {
        // A null answer ends here without a message. Any status but 1 leaves the page open with
        // its text, so the user can send it again.
        if (answer === null) return
        if (!same(answer.status, 1)) return vek.alert('提交失败，请稍后重试！')
        vek.toast('申请已提交，请等待审核！')
        vek.closeMe()
        vek.window.opener?.run('applied')
      },
      {
        // Unlocking here covers each early return of the answer handler, none of which has to do
        // it.
        ended: () => {
          sending.value = false
        },
      },
    )
  }

  return () => (
    <Page
      title="申请加入支部"
      ground
      v-slots={{
        foot: () => (
          <Button type="primary" block disabled={sending.value} onClick={send}>
            提交申请
          </Button>
        ),
      }}
    >
      {vek.param('bumenName') && <Cell class="mt-3" title="申请支部" label={vek.param('bumenName')} />}
      <Field
        v-model={content.value}
        class="mt-3"
        type="textarea"
        label="申请内容"
        labelAlign="top"
        placeholder="请介绍自己，并写下申请加入的理由"
        rows={8}
        autosize
      />
    </Page>
  )
})
