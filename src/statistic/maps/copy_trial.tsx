/*
 * Tries the clipboard with a fixed text and with one the user can edit, and tells by a toast
 * whether copying worked.
 */
import { Button, Field } from 'vant'
import { defineComponent, ref } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { copyText } from '../../platform/clipboard'

/** A trial of the clipboard. */
export default defineComponent(() => {
  const vek = useVek()
  const text = ref('党建地图')
  // Returns a click handler for the given content. The field's text is taken during rendering,
  // which each change of it repeats, so the handler holds the current text.
  const copy = (content: string) => async () => vek.toast((await copyText(content)) ? '复制成功' : '复制失败')
  return () => (
    <Page>
      <div class="grid gap-4 p-4">
        <Button onClick={copy('点击复制我')}>点击复制我</Button>
        <Field v-model={text.value} class="rounded-lg border border-line" label="文本" />
        <Button type="primary" onClick={copy(text.value)}>
          点击复制单中的文本
        </Button>
      </div>
    </Page>
  )
})
