import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { sendComment } from './comments'
import { WritingPage } from './writing_page'

/** What a comment is written with. */
interface WriterParams {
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

  function send(text: string): void {
    if (!text && !parentId) return
    if (props.trimmed && !text.trim()) return vek.toast('请输入内容！')
    sendComment(vek, { type, typeId, parentId }, text, vek.closeMe)
  }

  const hint = parentId ? `${props.answering ?? '回复:'}${commenterName ?? ''}` : '写评论...'
  return () => <WritingPage hint={hint} send={send} />
})
