import { defineComponent, type SetupContext, shallowReactive, shallowRef, watch } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LineInput } from '../../core/kit/forms/send_bar'
import { runtime } from '../../platform/runtime'
import type { CommentRecord } from './comment_record'
import { type CommentTarget, sendComment } from './comments'

interface Props {
  target: CommentTarget
  field?: 'realContent' | 'content'
  /** The comment that is answered; choosing one opens the box. */
  answered?: Pick<CommentRecord, '_id' | 'userName'>
  /** Said when there is nothing to send. */
  empty?: string
  /** Blanks alone are nothing. */
  trimmed?: boolean
  hint?: string
  button?: string
  onSent?: () => void
  /** The box goes as soon as it is left. The done key of an iPhone, which leaves it, sends first. */
  onLeft?: () => void
}

/** Room at the foot of a page for a comment. What else stands there gives way while one is written. */
export const CommentBox = defineComponent((props: Props, { slots }: SetupContext) => {
  const vek = useVek()
  const state = shallowReactive({ text: '', open: false, busy: false })
  const field = shallowRef<HTMLInputElement>()
  watch(
    () => props.answered,
    answered => answered && field.value?.focus(),
    // A box that was out of sight has to be there first.
    { flush: 'post' },
  )

  function leave(): void {
    state.open = false
    if (!props.onLeft) return
    if (runtime.system === 'ios') send()
    props.onLeft()
  }
  function send(event?: Event): void {
    event?.preventDefault()
    const { text, busy } = state
    if (busy) return
    if (!(props.trimmed ? text.trim() : text)) {
      if (props.empty) vek.toast(props.empty)
      else field.value?.blur()
      return
    }
    state.busy = true
    if (props.onLeft) field.value?.blur()
    const done = () => {
      // What has been typed meanwhile stays.
      state.text = state.text.replace(text, '')
      field.value?.blur()
      props.onSent?.()
    }
    const ended = () => {
      state.busy = false
    }
    sendComment(vek, { ...props.target, parentId: props.answered?._id ?? props.target.parentId }, text, done, {
      field: props.field,
      ended,
    })
  }

  return () => (
    <form class="flex items-center gap-1" onSubmit={send}>
      <LineInput
        ref={field}
        text={state.text}
        hint={props.answered ? `回复${textOf(props.answered.userName)}` : (props.hint ?? '输入评论内容')}
        onText={text => {
          state.text = text
        }}
        onFocus={() => {
          state.open = true
        }}
        onBlur={leave}
      />
      {(state.open || state.text || !slots.default) && (
        // Keeps the focus in the field, which would close before the tap counts.
        <button type="submit" class="h-11 flex-none px-3 text-theme" onMousedown={event => event.preventDefault()}>
          {props.button ?? '回复'}
        </button>
      )}
      {!state.open && slots.default?.()}
    </form>
  )
})
