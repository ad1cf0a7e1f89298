/*
 * Describes an application as form data: the branch is shown as a fact, one text is typed, and a
 * single action checks it, saves it and ends by running `applied`.
 */
import { formScreen } from '../core/kit/forms/form_screen'
import { form } from '../core/kit/forms/record_form'
import { finish } from '../core/kit/forms/submission'
import type { ChainParams } from '../organization/organization_record'

/** A member without a branch asks one to take them in. */
export default formScreen({
  application(vek) {
    // The name is kept as `$branch`, the field that the fact row reads. `bumenId` has no row and
    // is set only through `start`.
    const { bumenId, bumenName: $branch } = vek.params<ChainParams>()
    return form({
      title: '申请加入支部',
      start: { bumenId, $branch },
      rows: [
        [{ kind: 'fact', field: '$branch', label: '申请支部', shown: ({ $branch }) => $branch }],
        [{ kind: 'area', field: 'content', label: '申请内容', hint: '请介绍自己，并写下申请加入的理由', lines: 8 }],
      ],
      voice: 'alert',
      actions: [
        {
          text: '提交申请',
          checks: [['content', '请填写消息内容']],
          save: 'application/add',
          failed: '提交失败，请稍后重试！',
          done: finish('申请已提交，请等待审核！', { runs: 'applied' }),
        },
      ],
    })
  },
})
