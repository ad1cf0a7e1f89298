import { defineComponent, shallowReactive, watch } from 'vue'
import { onForeground } from '../../../platform/foreground'
import type { AppWindow } from '../../../platform/windows/windows'
import { renewMember } from '../../client/own_branch'
import { useVek, type Vek } from '../../client/vek'
import { Retry } from '../../kit/page/retry'
import { watchUpdates } from './package_update'
import { routePushes } from './push_messages'
import { takeQuitKey } from './quit_key'
import { barHeight, type Tab, TabBar, tabWindow } from './tab_bar'

/** What an edition does with its tabs. */
export interface FrameKind {
  /** Height of the bar in px at a width of 320. */
  height: number
  /** Hands over the tabs in the order of the bar, or those that stand in for them offline, or ends without. */
  load: (vek: Vek, ready: (tabs: Tab[], standIn?: boolean) => void, ended: () => void, quiet?: true) => void
  /** The tabs whose windows are made without a tap; the first of them shows. */
  atStart: (tabs: Tab[]) => Tab[]
  tap: (frame: TabFrame, tab: Tab) => void
}

interface TabFrame {
  vek: Vek
  /** The window of the tab on display. */
  current: AppWindow | undefined
  /** The window of a tab, when it has been made. */
  windowOf: (tab: Tab) => AppWindow | undefined
  /** Puts a tab on display, making its window when there is none. */
  select: (tab: Tab, fadeIn?: number) => void
}

/** A bar of tabs at the foot; each tab is a window inside the frame and lives as long as it. */
export default defineComponent({
  props: { kind: { type: Object as () => FrameKind, required: true } },
  setup({ kind }) {
    const vek = useVek()
    const windows = shallowReactive(new Map<string, AppWindow>())
    const state = shallowReactive({ tabs: [] as Tab[], selected: undefined as Tab | undefined, failed: false })
    const height = () => barHeight(kind.height)
    /** Nothing has answered at the start, nor since. */
    let offline = false
    let heard = false
    /** The tabs on display only stand in for those that did not come. */
    let standIn = false

    function make(tab: Tab): AppWindow {
      const known = windows.get(tab.address)
      if (known) return known
      const window = tabWindow(vek, tab, height())
      // That there is no network has been said by the frame.
      window.on('rendering', () => {
        if ((offline && !heard) || vek.networkState() === 'none') window.renewing = 'quietly'
      })
      window.on('loaded', () => {
        window.renewing = undefined
      })
      windows.set(tab.address, window)
      return window
    }
    const frame: TabFrame = {
      vek,
      current: undefined,
      windowOf: tab => windows.get(tab.address),
      select(tab, fadeIn) {
        state.selected = tab
        frame.current = make(tab)
        frame.current.show(fadeIn)
      },
    }

    function start(): void {
      const ended = () => {
        state.failed = !windows.size
      }
      Object.assign(state, { tabs: [], selected: undefined, failed: false })
      kind.load(
        vek,
        (tabs, isStandIn = false) => {
          const first = kind.atStart(tabs)
          standIn = isStandIn
          state.tabs = tabs
          state.selected = first[0]
          const build = (answer: unknown) => {
            offline = answer === null
            takeQuitKey(vek)
            if (!first.length) return
            frame.select(first[0])
            // Made at once, the others would take the line from the one that somebody waits for.
            frame.current?.on('loaded', () => setTimeout(() => vek.gone() || first.forEach(make), 1000))
            if (answer !== null || heard) replaceStandIns()
          }
          vek.ajax('study/validopen', {}, build, { orOffline: true, ended })
        },
        () => state.tabs.length || ended(),
      )
    }

    /** Asks for the missing tabs once more, now that the server can be heard; not before something has taken their place. */
    function replaceStandIns(): void {
      if (!standIn || !windows.size) return
      standIn = false
      let missing = true
      const take = (tabs: Tab[], isStandIn = false) => {
        if (isStandIn) return
        missing = false
        state.tabs = tabs
        // A tab of the same name may be another screen.
        frame.select(tabs.find(({ name }) => name === state.selected?.name) ?? tabs[0])
      }
      const ended = () => {
        standIn = missing
      }
      kind.load(vek, take, ended, true)
    }

    watch(height, bottom => {
      for (const window of windows.values()) window.style.bottom = bottom
    })
    /** Others may have led the member into another branch since the app or a tab was last in view. */
    const renew = () =>
      renewMember(vek, () => {
        heard = true
        replaceStandIns()
      })
    vek.window.on('refresh', renew)
    vek.window.on(
      'unload',
      onForeground(shown => shown && renew()),
    )
    function tap(tab: Tab): void {
      // Until the server has answered there is nothing to show.
      if (!windows.size) return
      kind.tap(frame, tab)
      renew()
    }

    renew()
    watchUpdates(vek)
    routePushes(vek)
    start()

    return () => (
      <>
        <div class="flex-1">{state.failed && <Retry onTap={start} />}</div>
        <TabBar tabs={state.tabs} selected={state.selected} height={height()} onTap={tap} />
      </>
    )
  },
})
