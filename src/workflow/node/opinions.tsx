/*
 * Lists how the nodes of an instance were handled, with the comments on each, and lets the reader
 * answer either. A tap in Opinion hands an Aim to `answer`, which opens the send bar at the foot
 * of the window; `send` then passes the aim and the text to sendComment. The list, the toggle and
 * the bar share one shallow reactive state, in which `writing` decides whether the bar exists and
 * `text` outlives its closing. After a successful sending the text has to be cleared before the
 * sending is reported as ended, or the bar would come back.
 */
import { defineComponent, nextTick, shallowReactive, shallowRef, Teleport, Transition } from 'vue'
import { sendComment } from '../../community/comments/comments'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { SendBar } from '../../core/kit/forms/send_bar'
import { usePages } from '../../core/kit/lists/pages'
import { RetryLine } from '../../core/kit/page/retry'
import { Section } from '../../core/kit/page/section'
import { type OpinionComment, opinionType, type WorkflowOpinion } from '../workflow_record'

/** What the next text answers: how a node was handled, or a comment on that. */
interface Aim {
  /**
   * For an opinion this is the id of its node and parentId stays away. For a comment it is the
   * typeId which that comment carries, with the comment's own _id as parentId.
   */
  typeId: string
  parentId?: string
}

interface OpinionProps {
  opinion: WorkflowOpinion
  onAnswer: (aim: Aim) => void
}

function Opinion({ opinion, onAnswer }: OpinionProps) {
  const { workflowNodeId, disposeUserName, userAvatar, disposeDateFormat, executableActionName, explain } = opinion
  // Gives nothing for a comment without a parent or with the parent 0. Otherwise the line names
  // both people: A answering B reads "A回复B:" and then the text.
  const answers = ({ tparentId, rootuserName }: OpinionComment) =>
    tparentId && !same(tparentId, 0) ? `回复${rootuserName ?? ''}` : ''
  return (
    <article class="border-b border-line py-3 last:border-0">
      <time class="text-xs text-muted">{disposeDateFormat}</time>
      <div class="mt-1.5 flex gap-3">
        <Avatar class="size-10" fileId={userAvatar} />
        <div class="min-w-0 flex-1 wrap-anywhere">
          <h3 class="font-medium">{disposeUserName}</h3>
          <p class="mt-1">处理动作：{executableActionName}</p>
          <p class="mt-1 whitespace-pre-line">处理说明：{explain || '暂无处理说明'}</p>
          <button
            type="button"
            class="-ml-3 min-h-11 px-3 text-theme"
            onClick={() => onAnswer({ typeId: workflowNodeId })}
          >
            回复
          </button>
          {opinion.commentList?.map(comment => (
            <button
              key={comment._id}
              type="button"
              class="mb-2 block min-h-11 w-full rounded-lg bg-ground px-3 py-2 text-left text-sm"
              onClick={() => onAnswer({ typeId: comment.typeId, parentId: comment._id })}
            >
              <span class="block whitespace-pre-line">
                {comment.userName}
                {answers(comment)}:{comment.contentShort}
              </span>
              <span class="text-xs text-muted">{comment.createTimeFormat}</span>
            </button>
          ))}
        </div>
      </div>
    </article>
  )
}

/** How an instance was handled, and what others say to it. */
export const Opinions = defineComponent((props: { workflowId: string }) => {
  const vek = useVek()
  const { workflowId } = props
  const opinions = usePages<WorkflowOpinion>(vek, 'workflow/getWorkflowCommentList', () => ({ workflowId }), {
    once: true,
  })
  // Shallow is enough because an aim is replaced as a whole and its fields are not changed in
  // place. Choosing another aim keeps the text typed so far.
  const state = shallowReactive({ open: false, aim: undefined as Aim | undefined, writing: false, text: '' })
  const bar = shallowRef<HTMLElement>()

  // The bar is in the page only while `writing` is true. Its input can therefore be found only
  // after the next rendering; without the wait, `bar` would still be empty at the first opening
  // and nothing would get the focus.
  async function answer(aim: Aim) {
    Object.assign(state, { aim, writing: true })
    await nextTick()
    bar.value?.querySelector('input')?.focus()
  }
  // Setting `writing` to false before the request takes the bar away and makes a second call
  // return at once, so one text is not sent twice. Aim and text are read beforehand and stay fixed
  // for this request.
  function send(): void {
    const { aim, text } = state
    if (!aim || !state.writing) return
    state.writing = false
    const done = () => {
      state.text = ''
      vek.toast('提交成功')
    }
    // What has not arrived stands there again, with the same aim.
    const ended = () => {
      // If "好" could not be sent, the text is still "好" and the bar returns with it. After a
      // success `done` has emptied the text, and the bar stays away.
      state.writing = state.text !== ''
    }
    sendComment(vek, { type: opinionType, ...aim }, text, done, { field: 'content', ended })
  }

  const toggle = () => (
    <button
      type="button"
      class="-my-3 -mr-3 min-h-11 px-3 text-sm text-theme"
      aria-expanded={state.open}
      onClick={() => {
        state.open = !state.open
      }}
    >
      {state.open ? '收起' : '展开'}
    </button>
  )
  // The opinions are drawn only when unfolded, and they start folded. The line for trying again
  // lies outside that condition, so a failure shows in the folded state too.
  const list = () => (
    <>
      <Transition name="van-fade">
        {state.open && (
          <div>
            {opinions.items.map((opinion, at) => (
              <Opinion key={at} opinion={opinion} onAnswer={answer} />
            ))}
          </div>
        )}
      </Transition>
      {opinions.failed && <RetryLine onTap={opinions.load} />}
    </>
  )
  // Until the first answer or failure there is no section at all. A failure brings the heading as
  // well, since the way to try again is drawn inside it.
  return () => (
    <>
      {(opinions.ready || opinions.failed) && <Section title="意见回复" v-slots={{ aside: toggle, default: list }} />}
      {state.writing && (
        // At the foot of the whole screen, where it takes its room from the page and hides none of it.
        <Teleport to={`[data-window="${vek.window.serial}"]`}>
          <div ref={bar} class="page-foot">
            <SendBar
              text={state.text}
              hint="请输入"
              onText={text => {
                state.text = text
              }}
              onSend={send}
            />
          </div>
        </Teleport>
      )}
    </>
  )
})
