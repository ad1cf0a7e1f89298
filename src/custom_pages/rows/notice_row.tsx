import { same } from '../../core/client/records'

/** A notice as one of those it was sent to has it. */
export interface NoticeRecord {
  _id: string
  /** 1: read. */
  state: number | string
  newNotice?: {
    title: string
    createTimeFormat?: string
    updateTimeFormat?: string
    postBumenName?: string
    /** File ids. */
    images?: string[]
  }
}

function ReadMark({ state }: { state: unknown }) {
  const read = same(state, 1)
  return (
    <span
      class={['flex-none rounded-full px-2.5 py-0.5 text-xs', read ? 'bg-ground text-muted' : 'bg-theme text-white']}
    >
      {read ? '已阅' : '未阅'}
    </span>
  )
}

interface Props {
  notice: NoticeRecord
  /** When it was written, unless another moment is given. */
  time?: string
  onTap: () => void
}

export function NoticeRow({ notice, time, onTap }: Props) {
  const { state, newNotice } = notice
  return (
    <button
      type="button"
      class="flex w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
      onClick={onTap}
    >
      <span class="min-w-0 flex-1">
        <span class="block leading-snug wrap-anywhere">{newNotice?.title}</span>
        <span class="mt-1 block text-xs text-muted">{time ?? newNotice?.createTimeFormat}</span>
      </span>
      <ReadMark state={state} />
    </button>
  )
}
