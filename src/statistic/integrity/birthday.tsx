/*
 * Shows one birthday with its wish, a like button and the comments, and sends the user's own like
 * or comment. The person is fetched first, by the id the page was opened with. Its arrival starts
 * the comment list, because that request needs the userId found in the person's record. Content
 * and footer are built only from a person that has come, so their handlers receive the record as
 * an argument and need no check for a missing one.
 */
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { Icon } from '../../core/kit/display/icon'
import { submit } from '../../core/kit/forms/submission'
import { type Pages, usePages } from '../../core/kit/lists/pages'
import { useRecord } from '../../core/kit/page/record'
import { RetryLine } from '../../core/kit/page/retry'
import { BirthdayFace } from './birthday_face'
import { IntegrityPage, useIntegrityVek } from './integrity_page'
import type { BirthdayComment, BirthdayParams, BirthdayPerson } from './integrity_record'

const api = 'app/polityBirth/'

/** One member's birthday in the party: what the member is wished, likes and comments. */
export default defineComponent(() => {
  const vek = useIntegrityVek()
  // The birthday's id comes in a field called name. It is renamed here because it goes out again
  // as birthUserId or typeId.
  const { name: recordId = '' } = vek.params<BirthdayParams>()
  // The draft of the comment, and the lock that is held from sending it until the request has
  // ended.
  const state = shallowReactive({ text: '', sending: false })

  // The fields are a function so that userId is read when a request is made, not during setup.
  // Since person is declared further down, the function must not run before setup has passed that
  // line.
  const comments: Pages<BirthdayComment> = usePages<BirthdayComment>(
    vek,
    `${api}queryComment`,
    () => ({ userId: person.value?.userId }),
    {
      once: true,
      later: true,
      nowait: false,
    },
  )
  // Comments that are ready are kept, so another arrival of the person does not fetch them again.
  const arrived = () => comments.ready || comments.load()
  const person = useRecord<BirthdayPerson>(vek, `${api}queryUserById`, { birthUserId: recordId }, arrived, {
    method: 'GET',
  })

  // Toggles the like by what the record says: a zaned of 0 sends zan with the names and ids, while
  // 1 goes to delZan with the birthday's id alone. The button's look comes from the same
  // comparison, so look and action have to change together.
  function like({ zaned, userName, userId }: BirthdayPerson): void {
    const done = () => {}
    if (same(zaned, 0)) {
      const fields = { typeId: recordId, birthUserName: userName, birthUserId: userId }
      submit(vek, `${api}zan`, fields, done, { bare: true })
    } else submit(vek, `${api}delZan`, { birthUserId: recordId }, done, { bare: true, method: 'GET' })
  }

  // Runs whenever the field loses focus, by the Enter key or by a tap elsewhere. Blank text is not
  // sent, and a second blur during sending is ignored.
  function comment({ target }: Event, { userId, userName, birthday }: BirthdayPerson): void {
    const text = state.text
    // Another app in front takes the focus from the page, not from the field.
    if (!text.trim() || state.sending || document.activeElement === target) return
    state.sending = true
    const done = (_: unknown, answer: { message?: string }) => {
      // Only the first occurrence of the sent text is taken out, so whatever was typed meanwhile
      // stays: with "好" sent and "好的" now in the field, "的" remains. The untrimmed text is needed
      // here, as that is what the field held.
      state.text = state.text.replace(text, '')
      vek.alert(textOf(answer?.message) || '评论成功')
    }
    const fields = { comment: text.trim(), userId, userName, birthday }
    // The tap that ends the typing may be the one that leaves: it must not take the comment back.
    submit(vek, `${api}comment`, fields, done, {
      bare: true,
      nowait: true,
      outlives: true,
      beside: true,
      // Until the lock is released here, a further blur returns early and the draft just stays in
      // the field.
      ended() {
        state.sending = false
      },
    })
  }

  // The comment section tries its states in order: rows if there are some, then the retry line
  // after a failure, then the empty note once the list is ready. During the first load none of
  // them applies and the space stays blank.
  const content = (found: BirthdayPerson) => {
    const liked = !same(found.zaned, 0)
    return (
      <>
        <section class="px-5 pt-6 pb-4">
          <div class="flex items-center gap-3">
            <BirthdayFace class="size-16" person={found} />
            <h2 class="text-lg font-medium wrap-anywhere">{found.userName}同志 :</h2>
          </div>
          <p class="mt-4 leading-relaxed wrap-anywhere whitespace-pre-line">{found.wordTemplate ?? '暂无祝福语！'}</p>
          <button
            type="button"
            class={[
              'mx-auto mt-5 flex h-11 items-center gap-2 rounded-full px-6',
              liked ? 'bg-theme-soft text-theme' : 'bg-ground text-muted',
            ]}
            aria-label={`${liked ? '取消点赞' : '点赞'}${found.zanTimes ?? ''}`}
            aria-pressed={liked}
            onClick={() => like(found)}
          >
            <Icon name="like" />
            {found.zanTimes}
          </button>
        </section>
        <section class="border-t-8 border-ground px-5 py-4">
          <h2 class="mb-2 font-medium">
            评论
            {comments.ready && (
              <span class="ml-1 text-sm font-normal text-muted">
                (共{comments.total ?? comments.items.length}条评论)
              </span>
            )}
          </h2>
          {comments.items.length ? (
            comments.items.map(({ comment, commentUserName }, at) => (
              <p key={at} class="border-b border-line py-3 wrap-anywhere whitespace-pre-wrap last:border-0">
                {`${textOf(comment)}  ——${textOf(commentUserName)}`}
              </p>
            ))
          ) : comments.failed ? (
            <RetryLine onTap={comments.load} />
          ) : (
            comments.ready && <p class="py-4 text-center text-muted">暂无评论语！</p>
          )}
        </section>
      </>
    )
  }
  const foot = (found: BirthdayPerson) => (
    <input
      class="h-11 w-full rounded-full bg-ground px-4"
      placeholder="有什么话想对Ta说..."
      enterkeyhint="send"
      value={state.text}
      onInput={({ target }) => {
        state.text = (target as HTMLInputElement).value
      }}
      onKeydown={({ key, isComposing, target }) => {
        // Enter only takes the focus away, and the blur handler does the sending, so both ways of
        // finishing share one path. An Enter that confirms a word in an input method is still
        // composing and must not send.
        if (key === 'Enter' && !isComposing) (target as HTMLInputElement).blur()
      }}
      onBlur={event => comment(event, found)}
    />
  )
  return () => {
    const found = person.value
    // Without a person there are no slots at all, which keeps content and foot from being called
    // with undefined.
    const slots = found && { default: () => content(found), foot: () => foot(found) }
    return <IntegrityPage title="政治生日" missing={!found} v-slots={slots} />
  }
})
