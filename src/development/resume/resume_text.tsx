import { Button, Field } from 'vant'
import { defineComponent, type Ref, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { closeWithResume, headings, type ResumeParams } from './resume_parts'

/** What stands in each resume so far: whoever goes a step back finds it again. */
const texts: Record<string, Ref<string>> = {}

/** The last part of a resume: it is kept with the whole. */
export default defineComponent(() => {
  const vek = useVek()
  const { resId = '' } = vek.params<ResumeParams>()
  texts[resId] ??= shallowRef('')
  const text = texts[resId]
  closeWithResume(vek)

  function preview(): void {
    const params: ResumeParams = { resId, content: text.value.trim() }
    vek.open('personResumeList.html', { ...params }, {}, true)
  }
  const foot = () => (
    <div class="flex gap-3">
      <Button block onClick={vek.closeMe}>
        上一步
      </Button>
      <Button block type="primary" disabled={!text.value.trim()} onClick={preview}>
        保存并预览
      </Button>
    </div>
  )
  return () => (
    <Page title="个人简历" v-slots={{ foot }}>
      <Field
        v-model={text.value}
        type="textarea"
        rows={8}
        autosize
        required
        label={headings.userAbout}
        labelAlign="top"
        placeholder="请输入内容"
      />
    </Page>
  )
})
