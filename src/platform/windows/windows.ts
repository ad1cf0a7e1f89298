import { type Component, getCurrentScope, markRaw, onScopeDispose, reactive, shallowReactive } from 'vue'

/**
 * The window host. Every screen is a window: an element of the one page, with an id, an address, parameters,
 * the window that opened it, and state of its own. Windows meet through events and functions offered by name.
 */

export type Params = Record<string, unknown>
type WindowEvent = 'loading' | 'rendering' | 'rendered' | 'loaded' | 'show' | 'hide'
export type WindowCallbacks = Partial<Record<WindowEvent, () => void>>

export interface WindowStyle {
  /** What a swipe to the right from the window's left edge does. */
  swipeBack?: 'hide' | 'none'
  /** Where a child window ends inside its parent, in px from the top and the bottom. */
  top?: number
  bottom?: number
  /** The element of the parent's page that a child stands in, by its id; the child is then as high as its content. */
  frame?: string
  /** A title bar of the host's own above the page. */
  titleBar?: TitleBar
}

interface TitleBar {
  title: string
  height: string
  background: string
  borderColor: string
  titleColor: string
  titleSize: string
}

/** What a path leads to. */
export interface ScreenPage {
  component: Component
  props?: Record<string, unknown>
}

// biome-ignore lint/suspicious/noExplicitAny: events and offered functions carry whatever their screens agree on
type Handler = (...args: any[]) => unknown

let count = 0
let shows = 0
let changes = 0

/** The server has taken a change, or may have: what any window shows can be out of date, but for one that shows it. */
export function countChange(shownBy?: AppWindow): void {
  changes++
  for (const window of allWindows()) window.outdated ||= window !== shownBy
}

/** How many there have been. */
export const changesSoFar = (): number => changes

/**
 * How a screen is brought up to date: without a word on a return; after a change made here with a wait, and the next
 * change waits for it, too; after one made on a screen above, or that somebody has gone on from, with a wait only when
 * it takes long.
 */
type Renewal = 'quietly' | 'at once' | 'late'
/** What a wait is for: something that was asked for, or what has come of a change. */
export type Reason = 'asked' | Exclude<Renewal, 'quietly'>

export class AppWindow {
  readonly serial = ++count
  readonly children: AppWindow[] = shallowReactive([])
  readonly state = reactive({
    shown: false,
    /** Grows each time the window is shown; the greatest lies on top. */
    layer: 0,
    /** How long the last showing takes to fade in, in ms. */
    fadeIn: 0,
    /** Grows each time the screen is built anew. */
    version: 0,
    /** The window has closed and is on its way out. */
    closed: false,
    /** What the waiting dialog says while something is waited for that was asked for. The first to end closes it for all. */
    waiting: null as string | null,
    /** How much is under way. */
    waits: { asked: 0, 'at once': 0, late: 0 } satisfies Record<Reason, number>,
    /** How far what was asked for is, in whole percent; null when it cannot tell. */
    progress: null as number | null,
    /** Root font size in px while this window is on top. */
    fontSize: 17,
    /** Colours of this window, as CSS variables. */
    theme: {} as Record<string, string>,
  })
  readonly style: WindowStyle
  parent: AppWindow | null = null
  /** Hiding this window ends it. */
  closeOnHide = false
  /** What is asked for now brings the screen up to date. */
  renewing?: Renewal
  /**
   * When lists and records that are on the screen load anew: "after changes" that the server has taken, whichever screen
   * sent them, or "never", since something is being filled in or read here.
   */
  renews: 'always' | 'after changes' | 'never' = 'always'
  /** There has been a change since "refresh" was last told, or something did not come. */
  outdated = false
  /** So much of what has come of a change is still to come, whether or not somebody waits for it. */
  owed = 0
  /** How often it has been asked for. */
  renewals = 0
  /** A telling of "refresh" is on its way. */
  private doubted = false
  /** How the next one brings the screen up to date. */
  private next: Renewal = 'quietly'
  private ownBack: (() => void) | null = null
  private handlers = new Map<string, Set<Handler>>()
  private offers: Record<string, Handler> = {}

  constructor(
    readonly id: string,
    /** Path and query from the package root, or a full address. */
    public address: string,
    readonly params: Params,
    readonly opener: AppWindow | null,
    style: WindowStyle,
    /** What the opener wants to know; lasts when the screen is built anew. */
    private readonly callbacks: WindowCallbacks,
  ) {
    markRaw(this)
    this.style = shallowReactive(style)
  }

  get path(): string {
    return isOutside(this.address) ? this.address : this.address.split('?')[0]
  }

  get closed(): boolean {
    return this.state.closed
  }

  /** What stands in a frame is part of its parent's page, which says what is waited for. */
  get page(): AppWindow {
    return this.style.frame && this.parent ? this.parent.page : this
  }

  /** What the back key does here instead of closing the window. */
  get backKey(): (() => void) | null {
    return this.ownBack
  }

  set backKey(back) {
    this.ownBack = back
    endWithComponent(() => {
      if (back && this.ownBack === back) this.ownBack = null
    })
  }

  /** A component is heard until it ends; that is an "unload" to it, too. */
  on(event: string, handler: Handler): () => void {
    this.handlers.set(event, (this.handlers.get(event) ?? new Set()).add(handler))
    const off = () => this.handlers.get(event)?.delete(handler) ?? false
    endWithComponent(() => {
      if (off() && event === 'unload') attempt(handler)
    })
    return off
  }

  /** Sends an event to this window: its handlers get a copy of the detail, in a later task. */
  fire(event: string, detail: unknown = {}): void {
    const letter = copy(detail)
    setTimeout(() => this.closed || this.emit(event, letter))
  }

  /** Calls the handlers at once; one that fails does not keep the others from running. */
  emit(event: string, ...args: unknown[]): void {
    for (const handler of [...(this.handlers.get(event) ?? [])]) attempt(() => handler(...args))
    if (!this.opener?.closed) attempt(() => this.callbacks[event as WindowEvent]?.())
  }

  /** Lets other windows run functions of this one by name. */
  offer(functions: Record<string, Handler>): void {
    Object.assign(this.offers, functions)
    endWithComponent(() => {
      for (const name in functions) if (this.offers[name] === functions[name]) delete this.offers[name]
    })
  }

  /**
   * What the screen shows may have changed, or surely has: it hears "refresh", once for all calls of a moment. A covered
   * window hears it when it comes into view again, and in place of a closed one the screen beneath.
   */
  refresh(how: Renewal = 'quietly'): void {
    // Several may close with one change: the screen beneath them hears of it before it loads by itself.
    if (this.closed) return this.opener?.refresh(how === 'quietly' ? how : 'late')
    if (how !== 'quietly') this.outdated = true
    if (how === 'at once' || this.next === 'quietly') this.next = how
    if (this.doubted) return
    this.doubted = true
    setTimeout(() => {
      this.doubted = false
      const now = this.next
      // Whoever has gone on meanwhile comes back to it later.
      this.next = now === 'quietly' ? now : 'late'
      if (this.closed) this.opener?.refresh(this.next)
      if (!inView(this)) return
      this.next = 'quietly'
      this.renewing = now
      if (now !== 'quietly') {
        this.renewals++
        this.owed = 0
      }
      this.emit('refresh')
      this.renewing = undefined
      this.outdated = false
    })
  }

  /** Whether what has come is not asked for again now. */
  get stays(): boolean {
    return this.renews === 'never' || (this.renews === 'after changes' && !this.outdated)
  }

  /** Runs a function that this window offers; `refresh` is there for every window. */
  run(name: string, ...args: unknown[]): void {
    if (this.closed) return
    const offered = this.offers[name]
    if (offered) attempt(() => offered(...args.map(copy)))
    else if (name === 'refresh') this.handlers.get(name)?.size ? this.refresh() : this.reload()
  }

  /** Builds the screen anew with the same parameters. */
  reload(): void {
    this.clear()
    this.state.version++
  }

  /** Puts another screen into this window. */
  load(address: string): void {
    this.address = resolveAddress(address, this.address)
    this.reload()
  }

  show(fadeIn = 0): void {
    if (this.closed) return
    this.state.fadeIn = fadeIn
    this.state.layer = ++shows
    this.state.shown = true
    this.emit('show')
  }

  hide(): void {
    if (!this.state.shown) return
    this.state.shown = false
    this.emit('hide')
    if (this.closeOnHide) this.close()
  }

  /** Hidden first, so that whoever opened the window can still end what it began with it. */
  close(): void {
    if (this.closed) return
    this.hide()
    if (this.closed) return
    this.state.closed = true
    for (const child of [...this.children]) child.close()
    const siblings = this.parent?.children ?? windows
    const gone = () => {
      const at = siblings.indexOf(this)
      if (at >= 0) siblings.splice(at, 1)
      this.clear()
    }
    if (this.parent) gone()
    else setTimeout(gone, leaveTime)
  }

  /** Nothing that the user waits for is under way: what is missing now does not come by itself. */
  get idle(): boolean {
    const { waiting, waits } = this.page.state
    return waiting === null && !Object.values(waits).some(count => count > 0)
  }

  /**
   * Gives up what the user has asked for and waits for here, and tells whether there was anything. "giveUp" reaches
   * whoever sees to it. What brings the screen up to date goes on, but nobody waits for it any more.
   */
  endWait(): boolean {
    const asked = this.state.waiting !== null
    this.state.waiting = null
    this.state.progress = null
    this.emit('giveUp', asked)
    return asked
  }

  append(child: AppWindow): void {
    child.parent = this
    this.children.push(child)
    const at = windows.indexOf(child)
    if (at >= 0) windows.splice(at, 1)
  }

  /** "unload" tells the screen that it ends here, because the window has closed or is built anew. */
  clear(): void {
    this.emit('unload')
    // What is under way goes on, but nobody waits for it here any more.
    this.emit('giveUp', false)
    this.handlers.clear()
    this.offers = {}
    this.renews = 'always'
    this.ownBack = null
    this.state.waiting = null
    this.state.progress = null
  }
}

/** How long a closed window slides out before it is gone. */
const leaveTime = 200

/** The windows of the app that lie in no other window, in the order of creation. */
export const windows: AppWindow[] = shallowReactive([])

interface Opening {
  id?: string
  params?: Params
  opener?: AppWindow | null
  style?: WindowStyle
  on?: WindowCallbacks
}

/** Makes a window without showing it. */
export function createWindow(address: string, { id, params, opener = null, style, on }: Opening = {}): AppWindow {
  const full = resolveAddress(address, opener?.address ?? '')
  const window = new AppWindow(id || address, full, copy(params ?? {}), opener, style ?? {}, on ?? {})
  setUpWindow(window)
  windows.push(window)
  return window
}

/** All windows, those inside others included, that are not closed. */
export function allWindows(siblings = windows): AppWindow[] {
  return siblings.flatMap(window => (window.closed ? [] : [window, ...allWindows(window.children)]))
}

/** Ids such as "detail.html" name several screens; the one opened last is meant. */
export function findWindow(id: string): AppWindow | undefined {
  return allWindows()
    .filter(window => window.id === id)
    .sort((a, b) => a.serial - b.serial)
    .at(-1)
}

/** The window on top, tabs left aside. */
export function topWindow(): AppWindow | undefined {
  return topOf(windows)
}

export function topOf(siblings: AppWindow[]): AppWindow | undefined {
  let top: AppWindow | undefined
  for (const window of siblings) {
    if (!window.closed && window.state.shown && window.state.layer > (top?.state.layer ?? 0)) top = window
  }
  return top
}

/** Whether somebody can see the window now: no other one covers it, nor the one that it lies in. */
export const inView = (window: AppWindow): boolean =>
  (!!window.style.frame || topOf(window.parent?.children ?? windows) === window) &&
  (!window.parent || inView(window.parent))

let run = 0

/** Which run of the app this is: what an earlier one still waits for concerns nobody any more. */
export const appRun = (): number => run

/** Ends every window at once, without farewell; for a restart of the app. */
export function dropWindows(): void {
  run++
  for (const window of allWindows()) {
    window.state.closed = true
    window.clear()
  }
  windows.splice(0)
}

let setUpWindow: (window: AppWindow) => void = () => {}
let findPage: (path: string) => ScreenPage | Promise<ScreenPage>

/** Told once at start: what a path leads to, and what every new window needs before its screen runs. */
export function installWindows(find: typeof findPage, setUp: typeof setUpWindow): void {
  findPage = find
  setUpWindow = setUp
}

export function pageOf(window: AppWindow): ScreenPage | Promise<ScreenPage> {
  return findPage(window.path)
}

/** Loads a screen ahead. What fails now is tried again when it opens. */
export async function prepareScreen(path: string): Promise<void> {
  try {
    await findPage(path)
  } catch {}
}

/** Pages of other servers open in a frame; any other kind of address is taken for a screen that does not exist. */
export function isOutside(address: string): boolean {
  return /^https?:\/\//i.test(address)
}

/** An address as a screen writes it, relative to that screen's folder, from the package root. */
export function resolveAddress(address: string, from: string): string {
  if (isOutside(address)) return address
  const [path, ...query] = address.split('?')
  const folder = isOutside(from) ? '' : from.split('?')[0].split('/').slice(0, -1)
  const steps = path.startsWith('/') ? [] : [...folder]
  for (const step of path.replace(/\.html$/, '').split('/')) {
    if (step === '..') steps.pop()
    else if (step && step !== '.') steps.push(step)
  }
  return [steps.join('/'), ...query].join('?')
}

/** What one window hands another is a copy, as between two documents. */
function copy<T>(value: T): T {
  return value === undefined || value === null || typeof value !== 'object' ? value : JSON.parse(JSON.stringify(value))
}

/** Runs when the component ends that is being set up now; outside of one never. */
function endWithComponent(end: () => void): void {
  if (getCurrentScope()) onScopeDispose(end)
}

function attempt(action: () => unknown): void {
  try {
    action()
  } catch (error) {
    reportError(error)
  }
}
