import {
  type AppWindow,
  createWindow,
  findWindow,
  type Params,
  resolveAddress,
  type WindowCallbacks,
  type WindowStyle,
} from '../../platform/windows/windows'
import { cutText } from './texts'

const titleBar = {
  height: '44px',
  background: '#d61ded',
  borderColor: '#ffcccccc',
  titleColor: '#fff',
  titleSize: '17px',
}

/** A relative address is an id as it is written; a screen's full path stands for the name of its file. */
function idOf(address: string): string {
  if (!address.startsWith('/')) return address
  const [path] = resolveAddress(address, '').split('?')
  return `${path.split('/').at(-1)}.html`
}

export function windowRouter(window: AppWindow) {
  type Opening = [params?: Params, on?: WindowCallbacks, noSwipeBack?: boolean, style?: WindowStyle]

  function open(address: string, ...opening: Opening): AppWindow
  function open(address: string, id: string | undefined, ...opening: Opening): AppWindow
  function open(address: string, first?: string | Params, ...others: unknown[]): AppWindow {
    const [id, opening] = typeof first === 'object' ? ['', [first, ...others]] : [first, others]
    const [params, on, noSwipeBack, style] = opening as Opening
    const opened = createWindow(address, {
      id: id || idOf(address),
      params,
      opener: window,
      on,
      style: { ...style, swipeBack: noSwipeBack ? 'none' : 'hide' },
    })
    // Leaving a screen always ends it. The opener has been told before this runs.
    opened.closeOnHide = true
    opened.show()
    return opened
  }

  return {
    /**
     * Opens a screen, its path as seen from this screen's folder; leaving it closes it. Other screens find the window
     * by its id: the path as written here, the file ("detail.html") of a path that begins with "/", or an id of its own.
     */
    open,
    /** Opens a page that has no title bar of its own. */
    openWithTitle(address: string, id?: string, params?: Params, title?: string, on?: WindowCallbacks): AppWindow {
      return open(address, id, params, on, false, { titleBar: { ...titleBar, title: cutText(title || '标题', 10) } })
    },
    /** The window of that id, unchanged, or a new one that its maker shows, hides and closes. */
    createWindow: (address: string, id?: string, style?: WindowStyle): AppWindow =>
      findWindow(id || address) ?? createWindow(address, { id, opener: window, style }),
    /** Closes this screen. A tab stays: it lives as long as its frame. */
    closeMe: () => {
      if (!window.parent) window.close()
    },
    param: <T = string>(name: string): T | undefined => window.params[name] as T | undefined,
    /** All that this screen was opened with; whoever opened it may have left any of it out. */
    params: <T extends object>() => window.params as Partial<T>,
  }
}
