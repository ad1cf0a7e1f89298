/*
 * Shows the posts of one group page by page and sends new ones from the bar at the foot. The group
 * id from the parameters goes into both requests. What is being typed lives in state, which the
 * bar shows and reports back to; after a message is sent, its text is taken out and the list
 * scrolls to its start.
 */
import { defineComponent, shallowReactive, shallowRef } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { IconButton } from '../../core/kit/display/icon_button'
import { SendBar } from '../../core/kit/forms/send_bar'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { openForwarded } from '../posts/post_body'
import type { PostRecord } from '../posts/post_record'

/** The posts of a group as a conversation, the newest first. */
export default defineComponent(() => {
  const vek = useVek()
  const groupId = vek.param('groupId')
  const messages = usePages<PostRecord>(vek, 'group/messageList', () => ({ groupId }), { awaited: false })
  const state = shallowReactive({ text: '' })
  const top = shallowRef<HTMLElement>()

  function send(): void {
    // Held apart from the state, which may change while the request is under way. If "hi" was sent
    // and the box now reads "hi there", " there" is left, as replace takes out the first
    // occurrence only.
    const { text } = state
    const done = () => {
      // What has been typed meanwhile stays.
      state.text = state.text.replace(text, '')
      // The newest posts come first, so the start of the list is where a new one belongs.
      top.value?.scrollIntoView()
    }
    // The bubble shows realContent as its text and hides the sender when anonymous is 1, so what
    // is sent from here carries the name.
    const message = { groupId, type: '2', realContent: text, images: '', anonymous: 0 }
    submit(vek, 'group/sendMessage', message, done, { failed: '发送失败，请稍后重试' })
  }

  // The negative margins take back exactly the padding of the bubble around it, and the button's
  // own padding restores it. Change one and the other must follow.
  const forwarded = (message: PostRecord) => (
    <button
      type="button"
      // All of the bubble can be tapped.
      class="-mx-3 -my-2 flex items-center gap-2 px-3 py-2 text-left"
      onClick={() => openForwarded(vek, message)}
    >
      <span class="min-w-0">
        <span class="line-clamp-2 font-medium wrap-anywhere">{message.realContent}</span>
        <span class="text-xs text-muted">点击可查看更多</span>
      </span>
      <Avatar class="size-10" />
    </button>
  )
  // An anonymous post loses its name and picture, but the side it stands on still goes by the user
  // id, so members find their own anonymous posts on their own side.
  const bubble = (message: PostRecord) => {
    const { _id, userId, userName, avatar, anonymous, createTime, realContent, forwardType } = message
    const own = same(userId, vek.currentUser()?._id)
    const hidden = same(anonymous, 1)
    return (
      <article key={_id} class={['flex gap-2.5 px-4 pt-4', own && 'flex-row-reverse']}>
        <Avatar class="size-10" fileId={hidden ? undefined : avatar} />
        <div class={['flex max-w-[75%] min-w-0 flex-col', own ? 'items-end text-right' : 'items-start']}>
          <p class="mb-1 text-xs text-muted">
            {hidden ? '匿名' : userName} {createTime}
          </p>
          <div
            class={[
              'rounded-xl px-3 py-2 text-left leading-relaxed wrap-anywhere whitespace-pre-line',
              own ? 'bg-theme-soft' : 'bg-white',
            ]}
          >
            {forwardType ? forwarded(message) : realContent}
          </div>
        </div>
      </article>
    )
  }
  // Built once, yet kept up to date: the state is read inside the slot functions, which run anew
  // when the page is drawn.
  const slots = {
    default: () => (
      <div ref={top} class="pb-4">
        <PagedList pages={messages} row={bubble} empty="还没有消息" />
      </div>
    ),
    actions: () => (
      <IconButton icon="people" label="群组详情" onTap={() => vek.open('groupDetail.html', { groupId })} />
    ),
    foot: () => (
      <SendBar
        text={state.text}
        label="消息"
        onText={text => {
          state.text = text
        }}
        onSend={send}
      />
    ),
  }
  return () => <Page title={vek.param('name')} ground v-slots={slots} />
})
