/*
 * Puts the app into an element and runs it until it is quit or ended. Starting loads the
 * credentials and installs the windows with their page finder, then mounts a frame that opens the
 * launch screen once it stands. Quitting clears the windows and leaves a button that launches
 * again within the same mounted app, while the function returned by startApp takes the app down
 * for good.
 */
import { createApp, onMounted, onUnmounted, shallowRef } from 'vue'
import { setUpPage, watchTurns } from './core/client/page_setup'
import { onOtherUser } from './core/client/session_store'
import { Page } from './core/kit/page/page'
import type { Screens } from './core/kit/screens'
import { BrokenScreen, MissingScreen } from './core/shell/plain_page'
import shell from './core/shell/screens'
import { loadCredentials } from './platform/credentials'
import { watchDisplay } from './platform/display'
import { onQuit, runtime } from './platform/runtime'
import { holdBackKey, releaseBackKey, watchBackKey } from './platform/windows/browser_history'
import { dropDialogs } from './platform/windows/dialogs'
import { watchDoubleTaps } from './platform/windows/double_tap'
import { watchKeys } from './platform/windows/keys'
import { watchMouse } from './platform/windows/mouse'
import { watchTextAreas } from './platform/windows/text_areas'
import { WindowLayer } from './platform/windows/window_layer'
import { createWindow, dropWindows, installWindows, type ScreenPage } from './platform/windows/windows'
import { settings } from './settings'
import './style.css'
import './core/kit/kit.css'

const loaded = new Map<string, ScreenPage>()

async function loadPage(path: string): Promise<ScreenPage> {
  // The tables of all other fields are not needed before the login stands.
  const table: Screens = Object.hasOwn(shell, path) ? shell : (await import('./screens')).screens
  // An unknown path isn't kept in loaded. Object.hasOwn keeps names inherited from Object, such as
  // constructor, from passing as screens.
  if (!Object.hasOwn(table, path)) return { component: MissingScreen }
  const { load, options } = table[path]
  const { default: component } = await load()
  const page = { component, props: options as Record<string, unknown> | undefined }
  loaded.set(path, page)
  return page
}

/** A screen that was opened before is there at once. */
const findPage = (path: string) => loaded.get(path) ?? loadPage(path)

/** Starts the app in an element, and answers how to end it. */
export async function startApp(element: Element): Promise<() => void> {
  await loadCredentials()
  // Has to precede launch, which creates the first window.
  installWindows(findPage, setUpPage)
  const left = shallowRef(false)
  const watches = [watchBackKey, watchDoubleTaps, watchKeys, watchMouse, watchTextAreas]
  // Each watch returns the function that ends it; these are collected and called on unmounting.
  const stops = [...watches.map(watch => watch()), onOtherUser(() => runtime.restart())]
  const launch = () => {
    left.value = false
    holdBackKey()
    createWindow(`/${settings.launchFolder}/index`).show()
  }
  const app = createApp({
    setup() {
      const phone = shallowRef<HTMLElement>()
      onMounted(() => {
        watchDisplay(phone.value!)
        // Added on mounting, yet still ended with the others, as the list is read only on
        // unmounting.
        stops.push(watchTurns())
        launch()
      })
      onUnmounted(() => {
        for (const stop of stops) stop()
      })
      return () => (
        <div class="phone" ref={phone}>
          {left.value ? (
            <button type="button" class="size-full text-lg text-muted" onClick={launch}>
              已退出，点这里重新打开
            </button>
          ) : (
            <WindowLayer broken={BrokenScreen} coming={Page} />
          )}
        </div>
      )
    },
  })
  // Used both for quitting, where the app stays mounted, and for ending it.
  const end = () => {
    dropWindows()
    dropDialogs()
  }
  // The back key is released here because the app no longer needs it; launch holds it again.
  onQuit(() => {
    end()
    left.value = true
    releaseBackKey()
  })
  app.config.errorHandler = error => reportError(error)
  app.mount(element)
  return () => {
    end()
    app.unmount()
  }
}
