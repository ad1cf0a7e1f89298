import { Loading } from 'vant'
import {
  type Component,
  defineComponent,
  h,
  type InjectionKey,
  inject,
  nextTick,
  onErrorCaptured,
  type PropType,
  provide,
  shallowRef,
  Teleport,
  watch,
  watchEffect,
} from 'vue'
import { pressBack } from './back_key'
import { DialogLayer } from './dialogs'
import { OutsideFrame } from './outside_frame'
import { type AppWindow, inView, isOutside, pageOf, type ScreenPage, topOf, topWindow, windows } from './windows'

const windowKey: InjectionKey<AppWindow> = Symbol('window')

/** The window that the calling screen runs in. */
export function useWindow(): AppWindow {
  return inject(windowKey)!
}

const WindowView = defineComponent({
  props: {
    window: { type: Object as PropType<AppWindow>, required: true },
    broken: { type: Object as PropType<Component>, required: true },
    coming: { type: Object as PropType<Component>, required: true },
  },
  setup(props) {
    const { window } = props
    const { state, style } = window
    const page = shallowRef<ScreenPage | null>(null)
    provide(windowKey, window)

    const show = (found: ScreenPage) => {
      window.emit('rendering')
      page.value = found
      nextTick().then(() => {
        window.emit('rendered')
        window.emit('loaded')
      })
    }
    const fail = (error: unknown) => {
      reportError(error)
      page.value = { component: props.broken }
    }
    watch(
      () => state.version,
      version => {
        page.value = null
        window.emit('loading')
        if (isOutside(window.address)) return show({ component: OutsidePage })
        try {
          const found = pageOf(window)
          if (!(found instanceof Promise)) return show(found)
          found.then(late => version === state.version && !window.closed && show(late), fail)
        } catch (error) {
          fail(error)
        }
      },
      { immediate: true },
    )
    const { waits } = state
    // Whoever comes back to a screen sees the present state.
    watch(
      () => inView(window),
      shown => {
        // What has come of a change, and is still on its way, is asked for anew.
        if (shown) window.refresh(window.owed ? 'late' : 'quietly')
        // Nobody waits for what was under way before.
        else window.emit('giveUp', false)
      },
    )
    const waiting = () => state.waiting ?? (waits['at once'] ? '加载中...' : null)
    // A wait that follows another at once goes on in the same dialog.
    const awaited = shallowRef(waiting())
    watch(waiting, text => {
      if (text !== null) awaited.value = text
      else
        setTimeout(() => {
          awaited.value = waiting()
        }, 20)
    })
    const element = shallowRef<HTMLElement>()
    watch(
      () => state.layer,
      () => state.fadeIn && element.value?.animate([{ opacity: 0 }, { opacity: 1 }], state.fadeIn),
      { flush: 'post' },
    )
    // A screen that cannot be built or drawn makes room for a page that says so; a failing button leaves it alone.
    onErrorCaptured((error, _, info) => {
      if (/setup function|render function|runtime-[01]$/.test(info)) fail(error)
      else reportError(error)
      return false
    })

    return () => {
      const siblings = window.parent?.children ?? windows
      const covered = !state.shown || state.closed || (!style.frame && topOf(siblings) !== window)
      const shown = page.value
      const kind = style.frame ? 'framed' : window.parent ? 'child' : 'root'
      // One that keeps nobody from going on unless it stands there for long.
      const isLate = awaited.value === null && waits.late > 0
      const text = awaited.value ?? (isLate || !(shown || style.frame) ? '加载中...' : null)
      const view = (
        <section
          ref={element}
          class={['window', kind, { hidden: !state.shown, leaving: state.closed }]}
          data-window={window.serial}
          // What follows the path of another server's page may be secret.
          data-screen={window.path.split('?')[0]}
          inert={covered}
          style={{
            zIndex: state.layer,
            top: `${style.top ?? 0}px`,
            bottom: `${style.bottom ?? 0}px`,
            ...state.theme,
          }}
        >
          {style.titleBar && <WindowTitle window={window} />}
          {shown && h(shown.component, { key: state.version, ...shown.props })}
          {!shown && window.closeOnHide && <div class="coming">{h(props.coming)}</div>}
          {window.children.map(child => (
            <WindowView key={child.serial} window={child} broken={props.broken} coming={props.coming} />
          ))}
          {text !== null && (
            <div class={['waiting', isLate && 'late']}>
              <div role="status">
                <Loading color="#fff" />
                {text}
                {state.progress !== null && <progress max="100" value={state.progress} />}
              </div>
            </div>
          )}
        </section>
      )
      if (!style.frame) return view
      return <Teleport to={`[data-window="${window.parent?.serial}"] #${CSS.escape(style.frame)}`}>{view}</Teleport>
    }
  },
})

/** The host's own title bar, for pages that bring none. */
function WindowTitle({ window }: { window: AppWindow }) {
  const { title, height, background, borderColor, titleColor, titleSize } = window.style.titleBar!
  return (
    <header
      class="window-title"
      style={{ height, background, borderBottom: `1px solid ${borderColor}`, color: titleColor, fontSize: titleSize }}
    >
      <button type="button" aria-label="返回" onClick={pressBack}>
        <svg viewBox="0 0 24 24" aria-hidden="true">
          <path d="M15 4 7 12l8 8" />
        </svg>
      </button>
      {title}
    </header>
  )
}

const OutsidePage = defineComponent(() => {
  const window = useWindow()
  return () => <OutsideFrame title={window.style.titleBar?.title ?? window.address} address={window.address} />
})

export const WindowLayer = defineComponent({
  props: {
    /** Stands where a screen could not be built. */
    broken: { type: Object as PropType<Component>, required: true },
    /** Holds the way back out of a screen whose files are slow to come. */
    coming: { type: Object as PropType<Component>, required: true },
  },
  setup(props) {
    watchEffect(() => {
      const size = topWindow()?.state.fontSize
      if (size) document.documentElement.style.fontSize = `${size}px`
    })
    return () => (
      <>
        {windows.map(window => (
          <WindowView key={window.serial} window={window} {...props} />
        ))}
        <DialogLayer />
      </>
    )
  },
})
