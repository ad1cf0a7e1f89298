import type { Vek } from '../../core/client/vek'

/** A message in a forum, as the asking member sees it. */
export interface ForumMessage {
  _id: string
  userName: string
  avatar?: string
  bumenName?: string
  /** 1 hides who wrote it. */
  anonymous?: number | string
  groupId?: string
  groupName?: string
  type?: number | string
  content: string
  /** Full addresses of the small pictures, and of the same ones in full size. */
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  vedioUrls?: string[]
  coverUrl?: string
  zanTimes: number
  favorTimes: number
  commentTimes: number
  /** Whether the asking member likes it, and whether it is among their favourites. */
  zaned: boolean
  favored: boolean
  createTime: string
}

const toggles = {
  zan: { type: 80, flag: 'zaned', count: 'zanTimes', add: 'zan/addZan', remove: 'zan/deleZan' },
  favor: { type: 101, flag: 'favored', count: 'favorTimes', add: 'favor/addFavor', remove: 'favor/deleFavor' },
} as const

/** Gives or takes back a like or a favourite; the message changes when the new count has come. */
function toggle(
  vek: Vek,
  message: ForumMessage,
  { type, flag, count, add, remove }: (typeof toggles)['zan' | 'favor'],
) {
  const given = message[flag]
  vek.ajax<number | string>(
    given ? remove : add,
    { type, typeId: message._id },
    answer => {
      // Offline there is no answer, and anything but a number is no count.
      if (answer === null || answer === '' || Number.isNaN(Number(answer))) return
      message[count] = Number(answer)
      message[flag] = !given
    },
    { nowait: true },
  )
}

export const toggleMessageZan = (vek: Vek, message: ForumMessage) => toggle(vek, message, toggles.zan)
export const toggleMessageFavor = (vek: Vek, message: ForumMessage) => toggle(vek, message, toggles.favor)
