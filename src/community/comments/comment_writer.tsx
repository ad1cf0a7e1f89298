import { defineComponent, onMounted, shallowReactive, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { sendComment } from './comments'

/** What a comment is written with. */
export interface WriterParams {
  /** The record that it is about. */
  type_id: string
  /** Its kind, where the screen serves several. */
  type?: number | string
  /** The comment that is answered, and its author. */
  _pid?: string
  commenterName?: string
}

interface Props {
  /** The kind of record that is meant when none is given. */
  type?: number
  /** An answer of blanks alone is none. */
  trimmed?: boolean
  /** Stands before the name of whoever is answered. */
  answering?: string
}

/** A page to write a comment on, or an answer to one. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  const { type_id: typeId = '', type = props.type ?? '', _pid: parentId, commenterName } = vek.params<WriterParams>()
  const state = shallowReactive({ text: '', busy: false })
  const field = shallowRef<HTMLTextAreaElement>()
  // The window has come to rest by then.
  onMounted(() => setTimeout(() => field.value?.focus(), 300))

  function send(): void {
    const { text, busy } = state
    if (busy || (!text && !parentId)) return
    if (props.trimmed && !text.trim()) return vek.toast('请输入内容！')
    state.busy = true
    const done = () => {
      vek.window.opener?.run('refresh')
      vek.closeMe()
    }
    const ended = () => {
      state.busy = false
    }
    sendComment(vek, { type, typeId, parentId }, text, done, { ended })
  }

  const actions = () => (
    <button type="button" class="h-12 px-2" onClick={send}>
      发布
    </button>
  )
  const content = () => (
    <textarea
      ref={field}
      v-model={state.text}
      class="block h-full w-full resize-none p-4 leading-relaxed outline-none"
      placeholder={parentId ? `${props.answering ?? '回复:'}${commenterName ?? ''}` : '写评论...'}
    />
  )
  return () => <Page title="添加评论" v-slots={{ actions, default: content }} />
})
