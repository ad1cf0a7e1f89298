/*
 * Describes two forms for writing to a secretary, which share the title, content and picture rows,
 * the checks and the wording of the send action. They differ in the endpoints for the secretaries
 * and for saving, in the order of rows and in how a secretary is called. The field for the
 * secretary is drawn by hand and writes its choice into the draft, where the checks and the
 * field's own display find it.
 */
import type { Draft } from '../../core/client/form_check'
import { formScreen } from '../../core/kit/forms/form_screen'
import { type Action, form, type Row, rowsOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { SecretaryField } from './secretary_field'

const title: Row<'title'> = { kind: 'text', field: 'title', label: '标题', required: true, hint: '标题不超过20个字' }

/**
 * Each form words the hint for the pictures itself; the rest of these two rows is the same in
 * both.
 */
const rest = (hint: string) =>
  rowsOf(
    { kind: 'area', field: 'content', label: '内容', required: true, hint: '请输入内容', lines: 5 },
    { kind: 'pictures', field: 'images', label: '图片', hint, atOnce: 'private' },
  )

/**
 * Writes two fields at once: masterId, which the checks ask for, and $master, the name that the
 * field shows. Setting one without the other would let the display and the chosen id drift apart.
 */
const choose = (draft: Draft) => (masterId: string, $master: string) => void Object.assign(draft, { masterId, $master })

const start = { masterId: '', anonymous: 1 }

/**
 * What both forms share of the action. It is Partial because save and done are added where it is
 * spread.
 */
const send = {
  text: '发布',
  failed: '发布失败',
  checks: [
    ['title', '请填写标题'],
    ['masterId', '请选择要发送消息的书记'],
    ['content', '请填写内容'],
  ],
} as const satisfies Partial<Action>

/** Letters to a secretary: through a mailbox that is a function module, or through the one of the party work. */
export default formScreen({
  // The page's parameters supply the title, the type saved with the letter and the actCode that
  // the list of secretaries is asked with.
  module: vek =>
    form({
      title: vek.param('classifystateText') ?? '',
      voice: 'alert',
      start: { ...start, type: vek.param('categoryId') },
      rows: [
        [
          title,
          {
            kind: 'own',
            faults: ['masterId'],
            // Empty parts are dropped before joining, so the colon stands only between two that
            // exist: 'A' and 'B' give 'A：B', 'B' alone stays 'B'. With first set, the field fills
            // itself once the list is there.
            draw: draft => (
              <SecretaryField
                endpoint="manage/newmailbox/selectsecList"
                fields={{ actCode: vek.param('womanlaunch') }}
                hint="请选择收件人"
                call={({ rolebumenName, name }) => [rolebumenName, name].filter(Boolean).join('：')}
                first
                value={draft.$master}
                onChoose={choose(draft)}
              />
            ),
          },
          ...rest('(最多可上传9张图片)'),
        ],
      ],
      actions: [{ ...send, save: 'manage/newmailbox/upsert', done: finish('发布成功') }],
    }),
  // No type is added to the start values here, and no secretary is chosen in advance, so the check
  // on masterId holds the letter back until one is picked.
  partyWork: () =>
    form({
      title: '书记信箱',
      voice: 'alert',
      start,
      rows: [
        [
          '我们将严格保护您所填写的内容',
          {
            kind: 'own',
            faults: ['masterId'],
            // Office, post and name are joined without a separator; join turns a missing part into
            // nothing.
            draw: draft => (
              <SecretaryField
                endpoint="manage/mailbox/selectsecList"
                hint="选择信箱收件人"
                call={({ rolebumenName, rolepostName, name }) => [rolebumenName, rolepostName, name].join('')}
                value={draft.$master}
                onChoose={choose(draft)}
              />
            ),
          },
          title,
          ...rest('图片不超过9张'),
        ],
      ],
      actions: [{ ...send, save: 'manage/mailbox/upsert', done: finish('发布成功') }],
    }),
})
