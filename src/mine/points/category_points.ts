import { shallowReactive } from 'vue'
import { recordOf } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { ChartRecord } from '../../core/kit/charts/chart_record'
import { readPage } from '../../core/kit/lists/pages'
import type { CategoryStanding, KindTotal, ScoreCategory } from './points_record'

/** What one person has in one category. */
export interface CategoryPoints {
  category: ScoreCategory
  points?: number
  place?: number
  /** The points by kind of deed, once they have come; an empty list is none. */
  totals?: KindTotal[]
  chart?: ChartRecord
  /** Asks for them again when they did not come. */
  again?: () => void
}

/** The points by kind as bars. */
export type Bars = (totals: KindTotal[]) => ChartRecord

/**
 * Asks for a person's points in each category, and then for the bars of each. The list keeps the order of the
 * categories, whatever order the answers have; a category whose points do not come leaves it.
 */
export function usePointsByCategory(
  vek: Vek,
  userId: string | undefined,
  categories: ScoreCategory[],
  bars: Bars,
): CategoryPoints[] {
  const all: CategoryPoints[] = shallowReactive(categories.map(category => shallowReactive({ category })))

  function askStanding(found: CategoryPoints): void {
    const { name } = found.category
    const take = (answer: unknown) => {
      const standing = recordOf<CategoryStanding>(answer)
      if (!standing) return
      Object.assign(found, { points: standing.message?.titleMap?.[name] ?? 0, place: standing.sort })
      askTotals(found)
    }
    const ended = () => {
      if (found.points === undefined) all.splice(all.indexOf(found), 1)
    }
    vek.ajax('app/score/processingIntegralInformation', { name, userId }, take, { ended })
  }

  function askTotals(found: CategoryPoints): void {
    found.again = undefined
    const take = (answer: unknown) => {
      const totals = answer === null ? undefined : readPage<KindTotal>(answer)?.items
      if (totals) Object.assign(found, { totals, chart: bars(totals) })
    }
    const ended = () => {
      if (!found.totals) found.again = () => askTotals(found)
    }
    vek.ajax('app/score/getColumnPicture', { scoreCategordId: found.category._id, userId }, take, { ended })
  }

  for (const found of [...all]) askStanding(found)
  return all
}
