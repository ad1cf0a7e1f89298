/*
 * Describes a form with a name, a description, a logo and a tick for approving newcomers, and
 * saves it through group/upsert. Only the name and the description are checked; the tick starts
 * set.
 */
import { formScreen } from '../../core/kit/forms/form_screen'
import { form } from '../../core/kit/forms/record_form'
import { findWindow } from '../../platform/windows/windows'

const list = 'groupSearh.html'

/** Applies for a group of one's own. */
export default formScreen({
  application: () =>
    form({
      title: '申请创建群组',
      voice: 'alert',
      start: { needcheck: 1 },
      rows: [
        [
          { kind: 'text', field: 'name', label: '群组名称', required: true, hint: '名称不超过20个字' },
          { kind: 'area', field: 'content', label: '群组描述', required: true, lines: 4 },
          { kind: 'pictures', field: 'logo', label: 'logo图片', limit: 1, atOnce: 'public' },
        ],
        [{ kind: 'tick', field: 'needcheck', label: '开启加入群组审核' }],
      ],
      actions: [
        {
          text: '提交',
          checks: [
            ['name', '请填写群组名称'],
            ['content', '请填写群组描述'],
          ],
          save: 'group/upsert',
          failed: '提交失败',
          // The list is opened before this window closes, and only if it is not open already, so
          // the user lands on it without a second copy.
          done(vek) {
            // Whoever came from the list returns to it.
            if (!findWindow(list)) vek.open(list)
            vek.closeMe()
            vek.toast('提交成功')
          },
        },
      ],
    }),
})
