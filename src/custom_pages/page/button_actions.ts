/*
 * Turns a configured button into an opened screen. `selFun` picks a function from a table, that
 * function builds path and parameters from the button's settings, and `runButton` opens the
 * result.
 */
import type { Vek } from '../../core/client/vek'
import { moduleParams } from '../../core/kit/modules/module_tiles'
import type { Params } from '../../platform/windows/windows'
import type { ButtonSettings, CustomPageParams } from './page_record'

interface Action {
  /**
   * Path below `/dy/theme/`, which may carry a query of its own.
   */
  screen: string
  params?: Params
}

const titled =
  (screen: string) =>
  ({ upfun, upfunids }: ButtonSettings): Action => ({ screen, params: { pageTitle: upfun, pageId: upfunids } })

/** What a button opens, by its code. */
const actions: Record<string, (button: ButtonSettings) => Action | undefined> = {
  // The id travels in the path here, not in `params`, so it has to be encoded.
  0: ({ upfunids = '' }) => ({ screen: `preview?pageid=${encodeURIComponent(upfunids)}` }),
  1: ({ upfunjson }): Action | undefined => {
    if (!upfunjson) return
    // Types 8 and 9 lead to the list of honours, as does this `actCode` with any other type; type
    // 3 with another code leads to `multistage`.
    const honours = [8, 9].includes(Number(upfunjson.functionType)) || upfunjson.actCode === 'rongYuQiang'
    return { screen: honours ? 'honour/list' : 'multistage', params: moduleParams(upfunjson) }
  },
  2: ({ nameval, pageHref }): Action => ({
    screen: 'openurl',
    params: { pagename: nameval?.trim(), pageHref } satisfies CustomPageParams,
  }),
  3: titled('proposal/list'),
  4: titled('workflowdata/workflowdata'),
  5: titled('search/searchlist'),
}

export function runButton(vek: Vek, button: ButtonSettings): void {
  // A number and its digits find the same entry. A button without `selFun` looks up "undefined",
  // finds none and opens nothing.
  const action = actions[String(button.selFun)]?.(button)
  if (action) vek.open(`/dy/theme/${action.screen}`, action.params)
}
