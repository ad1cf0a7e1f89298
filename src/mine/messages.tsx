/*
 * Lists the system messages for both editions and opens the record behind a message. The edition
 * picks the title, the reader that openSubject uses, and whether rows show a read state. Where
 * they do, a tap first fetches the message from the server and opens its subject only after the
 * answer; elsewhere it opens at once.
 */
import { defineComponent } from 'vue'
import { same } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { Badge, settled, pending as unread } from '../core/kit/display/state_badge'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import { openSubject, type Reader, readers, type Subject } from '../core/kit/subjects'

/** Something that the server tells a member. */
export interface SystemMessage extends Subject {
  _id: string
  title: string
  content: string
  createTime: string
  /** 1: not opened yet. */
  compType?: number | string
}

interface Centre {
  title: string
  reader: Reader
  /** Rows tell what has been opened, and the server hears of it first. */
  marks?: true
}

const centres = {
  classic: { title: '消息中心', reader: readers.classicMessages, marks: true },
  revised: { title: '我的消息', reader: readers.revisedMessages },
} satisfies Record<string, Centre>

/** What the server has told the member; a tap opens the record that it is about. */
export default defineComponent((props: { edition: keyof typeof centres }) => {
  // The Centre type makes marks an optional field of both entries; the bare type of the revised
  // entry has no such field to take out.
  const { title, reader, marks }: Centre = centres[props.edition]
  const vek = useVek()
  const messages = usePages<SystemMessage>(vek, 'systemMessage/query', undefined, { noload: true })

  // With marks, the request has to come first, since it is how the server hears of the opening. A
  // null answer opens nothing, and the member stays in the list.
  function open(message: SystemMessage): void {
    if (!marks) return openSubject(vek, reader, message)
    vek.ajax('systemMessage/getSystemMessage', { messageId: message._id }, answer => {
      if (answer !== null) openSubject(vek, reader, message)
    })
  }

  // compType 1 gives the unread badge; any other value, a missing one included, counts as read.
  const state = ({ compType }: SystemMessage) => <Badge look={same(compType, 1) ? unread('未阅') : settled('已阅')} />

  const row = (message: SystemMessage) => (
    <button
      key={message._id}
      type="button"
      class="block w-full border-b border-line px-4 py-3 text-left"
      onClick={() => open(message)}
    >
      <span class="flex items-start justify-between gap-3">
        <span class="font-medium wrap-anywhere">{message.title}</span>
        {marks && state(message)}
      </span>
      <span class={['mt-1 text-sm text-muted', marks ? 'block truncate' : 'line-clamp-3 wrap-anywhere']}>
        {message.content}
      </span>
      <span class="mt-1 block text-xs text-faint">{message.createTime}</span>
    </button>
  )
  return () => (
    <Page title={title}>
      <PagedList pages={messages} row={row} empty="暂无消息" />
    </Page>
  )
})
