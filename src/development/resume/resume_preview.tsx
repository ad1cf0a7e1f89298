/*
 * Shows the stored resume together with the text typed on the screen before, and hands both in
 * after a question. The text comes from the parameters because the text screen only passes it on
 * and does not save it.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { finish, submit } from '../../core/kit/forms/submission'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { ResumeRecord } from '../resume_record'
import { type ResumeParams, ResumeView } from './resume_parts'

/** The whole resume before it is handed in. */
export default defineComponent(() => {
  const vek = useVek()
  const { resId, content } = vek.params<ResumeParams>()
  const resume = useRecord<ResumeRecord>(vek, 'reResume/findResumeById', { resId })
  const { ConfirmPopup, initPoper } = useConfirmPopup()

  // Sends the text along with `type: 1`, which closes the resume to changes. On success `toNames`
  // is fired, the event on which the writing screens close through `closeWithResume`.
  const handIn = () =>
    submit(
      vek,
      'reResume/upsertResume',
      { _id: resId, userAbout: content, type: 1 },
      finish('简历提交成功！', { fires: 'toNames' }),
    )
  const foot = () => (
    <div class="flex gap-3">
      <Button block onClick={vek.closeMe}>
        返回
      </Button>
      <Button
        block
        type="primary"
        disabled={!resume.value}
        onClick={() => initPoper('提示', '确认要提交个人简历？ 一旦提交不可更改', handIn)}
      >
        提交
      </Button>
    </div>
  )
  return () => (
    <Page title="个人简历" missing={!resume.value} v-slots={{ foot }}>
      {resume.value && <ResumeView resume={{ ...resume.value, userAbout: content }} />}
      <ConfirmPopup />
    </Page>
  )
})
