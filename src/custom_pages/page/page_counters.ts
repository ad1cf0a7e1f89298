import { shallowReactive } from 'vue'
import { inOrder } from '../../core/client/in_order'
import { accepted } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'

/** Sizes that let a large total fit, by the number of its digits; any other total leaves the size as it is. */
const sizes: Record<number, number> = { 4: 18, 5: 15, 6: 13 }

/** The user's points and unread messages, as the header of a custom page shows them. */
export function pageCounters(vek: Vek) {
  const counters = shallowReactive({ points: '0', size: 20, unread: 0, askPoints, askUnread })

  const [points, unread] = [inOrder(), inOrder()]
  function askPoints(): void {
    const isNewest = points()
    const userId = vek.currentUser()?._id
    vek.ajax<{ data?: number }>(
      'app/score/getTotalScore',
      { userId },
      answer => {
        if (!accepted(answer) || !isNewest()) return
        counters.points = String(answer?.data ?? 0)
        counters.size = sizes[counters.points.length] ?? counters.size
      },
      { noload: true },
    )
  }
  function askUnread(): void {
    const isNewest = unread()
    vek.ajax<{ data?: number }>(
      'systemMessage/queryUnreadMessageNum',
      {},
      answer => {
        if (answer?.data !== undefined && isNewest()) counters.unread = Number(answer.data)
      },
      { noload: true },
    )
  }
  return counters
}

export type PageCounters = ReturnType<typeof pageCounters>
