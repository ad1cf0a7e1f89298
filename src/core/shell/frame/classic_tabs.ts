/*
 * Supplies the frame with tabs that the tenant configures. `load` fetches the buttons, puts them
 * in order and gives each the address of the screen it hosts, or falls back to two fixed tabs;
 * `tap` then shows a tab's window and refreshes it if it existed before.
 */
import { parse } from '../../client/session_store'
import { textOf } from '../../client/texts'
import { type FunctionRecord, moduleParams } from '../../kit/modules/module_tiles'
import type { FrameKind } from './frame'
import type { Tab } from './tab_bar'

/** A button of the bar as the tenant's configuration names it. */
export interface TabButton {
  name: string
  picture?: string
  pictureClick?: string
  type?: number | string
  customPageId?: string
  customPageAddress?: string
  jsondata?: string
  order?: number
  isSpecial?: number | string
}

/**
 * `URLSearchParams` writes a space as "+" and a real plus as "%2B", so the replacement touches
 * spaces only: "a b+c" becomes "a%20b%2Bc". A missing value is sent empty, not as "undefined".
 */
const query = (fields: Record<string, string | undefined>) =>
  new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, value ?? '']))
    .toString()
    .replaceAll('+', '%20')

/** The screen that a button hosts, by its kind. */
const kinds: Record<string, (button: TabButton) => string> = {
  1: ({ customPageId }) => `theme/preview?${query({ pageid: customPageId, noback: 'true' })}`,
  2: ({ customPageAddress }) => {
    const address = textOf(customPageAddress)
    return `${address}${address.includes('?') ? '&' : '?'}noback=true`
  },
  3: ({ customPageId, name }) =>
    `theme/proposal/list?${query({ pageId: customPageId, pageTitle: name, noback: 'true' })}`,
  4: ({ jsondata }) => {
    const { sonData } = moduleParams(parse<FunctionRecord>(jsondata) ?? ({} as FunctionRecord))
    return `theme/multistage?${query({ sonData: JSON.stringify(sonData), noback: 'true' })}`
  },
}

/**
 * A type without an entry, or none at all, falls back to kind 2 if the button has an address,
 * otherwise to kind 1.
 */
export function tabAddress(button: TabButton): string {
  const kind = kinds[Number(button.type)] ?? kinds[button.customPageAddress ? 2 : 1]
  return kind(button)
}

const defaults: Tab[] = [
  { name: '首页', address: 'index/home?noback=true', icon: 'home' },
  { name: '我的', address: 'index/me?noback=true', icon: 'person' },
]

/** The tenant configures the tabs; each is made when it is first tapped, and none is ever hidden. */
export const classicTabs: FrameKind = {
  height: 47,
  load(vek, ready, ended, quiet) {
    const tenantId = vek.currentUser()?.tenantId
    vek.ajax<{ data?: { navbuttons?: TabButton[] } }>(
      'app/navigationBar/appqueryByTenantId',
      { tenantId },
      answer => {
        const buttons = answer?.data?.navbuttons
        if (!Array.isArray(buttons) || !buttons.length) return ready(defaults, answer === null)
        const tabs = buttons
          .filter(Boolean)
          .sort((a, b) => Number(a.order) - Number(b.order))
          .map(button => ({ ...button, address: tabAddress(button), isSpecial: Number(button.isSpecial) === 1 }))
        ready(tabs)
      },
      { orOffline: true, ended, quiet },
    )
  },
  atStart: tabs => tabs.slice(0, 1),
  tap(frame, tab) {
    // Has to be looked up before `select`, which makes a missing window; afterwards a new tab
    // could not be told from a known one.
    const known = frame.windowOf(tab)
    frame.select(tab, known ? 300 : 0)
    // The tab on display may be tapped again, too.
    known?.refresh()
  },
}
