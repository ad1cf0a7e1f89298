import { shallowReactive } from 'vue'
import { inOrder } from '../core/client/in_order'
import type { Fields } from '../core/client/request_client'
import type { Vek } from '../core/client/vek'
import type { Card, Drawing, Figure, Scope } from './dashboard_record'

interface LoadedFigure {
  /** Undefined until there is something to draw. */
  drawings?: Drawing[]
  failed: boolean
  load: () => void
}

export interface LoadedCard {
  card: Card
  scope: Scope
  figures: LoadedFigure[]
  load: () => void
}

/** Begins with this year, and with all that the user may see. */
export const newScope = (vek: Vek): Scope =>
  shallowReactive({
    year: new Date().getFullYear(),
    branch: '',
    branchName: vek.currentUser()?.bumenName ?? '',
    kind: 1,
  })

/**
 * What one answer shows. It stays until the next one is there, but never under a question that got no answer; an answer
 * that a newer question overtook is dropped.
 */
function useFigure(vek: Vek, figure: Figure, scope: Scope, fields?: (scope: Scope) => Fields): LoadedFigure {
  const order = inOrder()
  /** What the drawings answer. */
  let answered = ''
  const loaded: LoadedFigure = shallowReactive({
    drawings: figure.before,
    failed: false,
    load() {
      const counts = order.anew()
      const asked = { ...scope }
      const question = JSON.stringify(asked)
      let found: Drawing[] | undefined
      const take = (answer: unknown) => {
        if (answer === null || !counts()) return
        found = figure.read(answer, asked)
        if (!found) return
        loaded.drawings = found
        answered = question
      }
      const ended = () => {
        if (!counts()) return
        loaded.failed = !found
        if (answered !== question) loaded.drawings = figure.before
      }
      vek.ajax(figure.endpoint, { ...fields?.(asked), ...figure.fields?.(asked) }, take, { ended })
    },
  })
  return loaded
}

export function useCard(vek: Vek, card: Card, scope: Scope, fields?: (scope: Scope) => Fields): LoadedCard {
  const figures = card.figures.map(figure => useFigure(vek, figure, scope, fields))
  return {
    card,
    scope,
    figures,
    load() {
      for (const figure of figures) figure.load()
    },
  }
}
