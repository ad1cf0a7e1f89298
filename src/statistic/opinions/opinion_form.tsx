/*
 * Builds a form page for a title, a text, up to nine pictures and a contact, and saves what is
 * entered under one address. The type, 1 or 0, is settled once at setup and then goes into the
 * form's start values, the shared link and the page's title. What the form helper returns as parts
 * is handed to the page as slots, next to a share button.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { form, rowsOf } from '../../core/kit/forms/record_form'
import { say } from '../../core/kit/forms/submission'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'

const rows = rowsOf(
  { kind: 'text', field: 'title', label: '标题', required: true, hint: '请输入标题' },
  { kind: 'area', field: 'content', label: '内容', required: true, hint: '请输入内容', lines: 5 },
  { kind: 'pictures', field: 'images', label: '图片', limit: 9, picks: 10, isPublic: true },
  { kind: 'text', field: 'phone', label: '联系方式', hint: '请输入联系方式' },
)

/** Sends the organisation an opinion, or a report of what went wrong. */
export default defineComponent(() => {
  const vek = useVek()
  // Pages of the server's own design open it by an address.
  const type = same(vek.params<{ type?: unknown }>().type ?? vek.getParam('type'), 1) ? 1 : 0
  const { parts } = useForm(
    vek,
    form({
      title: '',
      voice: 'long',
      busy: '请勿重复提交！',
      rows: [rows],
      start: { type },
      actions: [
        {
          text: '提交',
          checks: [
            ['title', '请填写标题'],
            ['content', '请填写内容'],
          ],
          save: '../mh/advice/upsert.mh',
          failed: '提交失败',
          done() {
            // The message is asked for before the page closes, because closing is the last step
            // that this page takes.
            say(vek, '提交成功', 'long')
            vek.closeMe()
          },
        },
      ],
    }),
  )
  const share = () => {
    // The type travels in the link, so a shared report ends in type=1 and a shared opinion in
    // type=0.
    const link = `modulepc/opinion/share.html?type=${type}`
    vek.share({ title: '意见建议', link, summary: 'neirong' }, () => vek.toast('分享成功！'))
  }
  const actions = () => <TitleButton text="分享" onTap={share} />
  return () => <Page title={type ? '监督举报' : '意见建议'} ground v-slots={{ ...parts, actions }} />
})
