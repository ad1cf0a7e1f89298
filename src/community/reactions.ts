import { reactive } from 'vue'
import { accepted } from '../core/client/records'
import { unsure } from '../core/client/request_client'
import { currentUser } from '../core/client/session_store'
import { textOf } from '../core/client/texts'
import type { Vek } from '../core/client/vek'
import { countChange } from '../platform/windows/windows'
import type { ContentKind } from './content_kinds'

/** What members think of a record, and whether the asking member likes it or keeps it among their favourites. */
export interface Reactions {
  zaned?: boolean
  zanTimes?: number
  favored?: boolean
  favorTimes?: number
  commentTimes?: number
}

export type Reacted = Reactions & { _id: string }

const fields = ['zaned', 'zanTimes', 'favored', 'favorTimes', 'commentTimes'] as const

const all = new Map<string, Reactions>()
const read = new WeakSet<Reacted>()

/**
 * The reactions to a record as the user sees them: one state, however many screens show it. A record that has just come
 * brings it up to date.
 */
export function reactionsTo({ type, also = type }: ContentKind, record: Reacted): Reactions {
  const key = `${currentUser()?._id} ${also} ${record._id}`
  const state = all.get(key) ?? reactive<Reactions>({})
  all.set(key, state)
  if (!read.has(record)) {
    read.add(record)
    // What an answer leaves out stays as it is known.
    for (const field of fields) if (field in record) Object.assign(state, { [field]: record[field] })
  }
  return state
}

const toggles = {
  zan: { flag: 'zaned', count: 'zanTimes', endpoints: ['zan/addZan', 'zan/deleZan'], given: '点赞成功' },
  favor: { flag: 'favored', count: 'favorTimes', endpoints: ['favor/addFavor', 'favor/deleFavor'], given: '收藏成功' },
} as const

/** Likes and favourites that wait for their answer. */
const underWay = new Set<string>()

/** Gives or takes back a like or a favourite; all screens follow when the server has taken it. */
export function toggleReaction(vek: Vek, kind: ContentKind, record: Reacted, what: keyof typeof toggles): void {
  const { flag, count, endpoints, given: said } = toggles[what]
  const [give, takeBack] = kind.marks?.[what] ?? endpoints
  const state = reactionsTo(kind, record)
  const given = state[flag]
  const mine = `${what} ${kind.type} ${record._id}`
  // A second tap would send the same again.
  if (underWay.has(mine)) return
  underWay.add(mine)
  const type = what === 'favor' ? (kind.favorType ?? kind.type) : kind.type
  vek.ajax(
    given ? takeBack : give,
    { type, typeId: record._id },
    answer => {
      // Offline there is no answer, and what is neither the new count nor a yes is none.
      const number = Number(textOf(answer) || Number.NaN)
      if (!Number.isNaN(number)) state[count] = number
      else if (!accepted(answer)) return
      state[flag] = !given
      countChange()
      if (kind.tells) vek.toast(given ? '取消成功' : said)
    },
    {
      nowait: true,
      outlives: true,
      lost() {
        vek.alert(unsure)
        vek.window.refresh()
      },
      ended: () => underWay.delete(mine),
    },
  )
}
