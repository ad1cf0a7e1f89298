/*
 * Shows one letter, found by the mailboxId of the page, and below it either the answer or the form
 * for writing one. The record decides which: its state tells whether it is answered, and its
 * masterId is compared with the current user. The reply form is set up in any case, but its parts
 * are placed on the page only for the secretary concerned. The people prop just moves the names
 * between the letter and the answer.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Gallery } from '../../core/kit/display/gallery'
import { PersonHead } from '../../core/kit/display/person_row'
import { form } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { LetterRecord } from './letter_record'

interface Props {
  /** Who wrote to whom stands above the letter, or the secretary above the answer. */
  people: 'letter' | 'answer'
}

/** A letter with its answer. The secretary that it is for can write one. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  const mailboxId = vek.param('mailboxId')
  const letter = useRecord<LetterRecord>(vek, 'manage/newmailbox/findById', { mailboxId })
  // The form starts with the mailboxId, so the reply is saved along with the id of its letter. The
  // parts come back separately because the fields go into the page's body and the button into its
  // foot.
  const { parts: reply } = useForm(
    vek,
    form({
      title: '',
      voice: 'alert',
      start: { mailboxId },
      rows: [[{ kind: 'area', field: 'replyContent', label: '', hint: '回复内容不超过400字', lines: 5 }]],
      actions: [
        {
          text: '回复',
          checks: [['replyContent', '请填写回复内容！']],
          save: 'manage/newmailbox/reply',
          failed: '回复失败!',
          done: finish('回复成功!'),
        },
      ],
    }),
  )

  // The spaces before the recipient are part of the text, and whitespace-pre-wrap keeps them from
  // collapsing into one. What is not named in the parameters is gathered in pictures, of which the
  // two lists of addresses are used.
  const written = ({ title, userName, masterName, createTime, content, ...pictures }: LetterRecord) => (
    <article class="bg-white px-4 py-5">
      <h2 class="text-lg font-medium wrap-anywhere">{title}</h2>
      {props.people === 'letter' && (
        <p class="mt-2 text-sm whitespace-pre-wrap text-muted">
          {['发件人：', userName, '   收件人:', masterName].join('')}
        </p>
      )}
      <p class="mt-1 text-sm text-muted">{createTime}</p>
      <p class="my-4 leading-relaxed wrap-anywhere whitespace-pre-line">{content}</p>
      <Gallery pictures={pictures.imageUrls} previews={pictures.imagePreviewUrls} group />
    </article>
  )
  // The head with the secretary's name and the time of the reply appears just for 'answer'; with
  // 'letter' the name already stands above the letter.
  const answer = ({ masterName, replyTime, replyContent }: LetterRecord) => (
    <section class="mt-3 bg-white px-4 py-5">
      <h2 class="mb-3 font-medium text-theme">书记回复</h2>
      {props.people === 'answer' && <PersonHead person={{ name: masterName }} line={replyTime} />}
      <p class="mt-3 leading-relaxed wrap-anywhere whitespace-pre-line">{replyContent}</p>
    </section>
  )

  // Everything is worked out anew at each render, so the page follows the record as it loads.
  // State 1 shows the answer and no form. State 0 shows the form if masterId is the current user's
  // id, and the bare letter to anyone else. Until a record is there, nothing is drawn and the page
  // is marked as missing. The foot slot is left out altogether, not left empty, when no reply may
  // be written.
  return () => {
    const found = letter.value
    const answered = same(found?.state, 1)
    const mayAnswer = found && !answered && same(found.masterId, vek.currentUser()?._id)
    const slots = {
      default: () => found && [written(found), answered && answer(found), mayAnswer && reply.default()],
      ...(mayAnswer && { foot: reply.foot }),
    }
    return <Page title="书记信箱" ground missing={!found} v-slots={slots} />
  }
})
