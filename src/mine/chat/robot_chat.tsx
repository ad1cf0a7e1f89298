/*
 * Holds a talk with the server in three kinds of request: one opens the dialogue and gives its
 * `logId`, one sends a question under that id and brings the answer, and one fetches earlier
 * sayings page by page. Earlier sayings go to `past` and new ones to `talk`, so a pulled page
 * never lands among new messages. Typed and spoken words meet in `state.text`, and `send` takes
 * them from there.
 */
import { Button, PullRefresh } from 'vant'
import { defineComponent, nextTick, onBeforeUnmount, shallowReactive, shallowRef } from 'vue'
import type { DataResult, PageResult } from '../../core/client/records'
import { same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { useVek, type Vek } from '../../core/client/vek'
import { smallPicture } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { submit } from '../../core/kit/forms/submission'
import { readPage } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { speech } from '../../platform/speech'

/** A question of the member, or an answer of the robot. */
export interface Saying {
  /** 0 a question, which is plain text; 1 an answer, which is markup. */
  chatType: number | string
  content: string
}

/** The greeting is an answer, but no markup. */
type Bubble = Saying & { plain?: true }

const failed = '数据获取失败！'

/** Scrolls down in one second, also past what still grows meanwhile, unless a finger has other plans. */
function glide(list: HTMLElement): void {
  const from = list.scrollTop
  const begun = performance.now()
  let stopped = false
  const stop = () => {
    stopped = true
  }
  list.addEventListener('touchstart', stop, { once: true, passive: true })
  const step = (now: number) => {
    if (stopped) return
    // Capped at 1, so a late frame cannot scroll past the end.
    const part = Math.min((now - begun) / 1000, 1)
    // The goal is measured anew in each frame, which is how growing content is still reached. From
    // 200 towards 1000, the list stands at 600 after half a second.
    list.scrollTop = from + (list.scrollHeight - list.clientHeight - from) * part
    if (part < 1) requestAnimationFrame(step)
  }
  requestAnimationFrame(step)
}

const screenHeight = () => window.visualViewport?.height ?? innerHeight

/** Whether the keyboard takes part of the screen. */
function useKeyboard() {
  const up = shallowRef(false)
  // The height at setup is what later ones are compared with, so this counts on the keyboard being
  // down when the page opens.
  const opened = screenHeight()
  const measure = () => {
    // More than 100 pixels have to be gone: from 800, a height of 700 does not count as a
    // keyboard, 699 does.
    up.value = screenHeight() < opened - 100
  }
  const view = window.visualViewport ?? window
  view.addEventListener('resize', measure)
  // The viewport outlives the page, so the listener has to be taken off it.
  onBeforeUnmount(() => view.removeEventListener('resize', measure))
  return up
}

/** A talk with the server's robot, by keyboard or by voice; earlier talks can be pulled in above it. */
export default defineComponent(() => {
  const vek = useVek()
  const avatar = vek.currentUser()?.avatar
  // The places match `chatType`: 0 is the member's picture, 1 the robot's.
  const faces = [avatar ? storedAddress(avatar) : smallPicture(), `${import.meta.env.BASE_URL}images/robot.svg`]
  const list = shallowRef<HTMLElement>()
  const keyboard = useKeyboard()
  // Only assignments to these fields redraw the page. The arrays are therefore replaced by new
  // ones; a `push` would change nothing on the screen.
  const state = shallowReactive({
    past: [] as Saying[],
    talk: [] as Bubble[],
    text: '',
    listening: false,
    pulled: false,
  })
  // Nothing drawn depends on these, so they stay outside `state`. `allowed` is undefined until the
  // platform has answered, and counts as a no until then.
  let logId = ''
  let page = 0
  let pulling = false
  let allowed: boolean | undefined
  let hearing: ReturnType<typeof speech.listen> | undefined

  vek.ajax<DataResult<{ logId: string; content: string }>>('unti/beginDialogue', {}, answer => {
    if (answer?.success && answer.data) {
      logId = answer.data.logId
      // Put in front, so the greeting stays first even if a question was answered before it came.
      state.talk = [{ chatType: 1, content: answer.data.content, plain: true }, ...state.talk]
    } else if (answer !== null) vek.toast(failed)
  })
  speech.allowed().then(may => {
    allowed = may
  })
  // Ends a recording that is still running when the window goes.
  vek.window.on('unload', () => hearing?.stop())

  function send(event: Event): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault()
    const content = state.text.trim()
    if (!content) return vek.toast('请输入问题内容')
    // The question joins the talk only together with its answer. Until then it stays in the field,
    // so after a failure it need not be typed again.
    const done = async (_: Vek, { data }: { data: { content: string } }) => {
      state.text = ''
      state.talk = [...state.talk, { chatType: 0, content }, { chatType: 1, content: data.content }]
      // Lets Vue draw the two new bubbles before the scrolling begins.
      await nextTick()
      if (list.value) glide(list.value)
    }
    submit(vek, 'unti/utterance', { content, logId }, done, { record: true, failed })
  }

  /** The next page of earlier talks comes below those that are there. */
  function pull(): void {
    // Comes before the check below, or a second pull would return early and leave the spinner
    // turning.
    state.pulled = false
    // Two quick pulls ask for one page.
    if (pulling) return
    pulling = true
    const take = (answer: DataResult<PageResult<Saying>> | null) => {
      if (answer === null) return
      const found = answer.success ? readPage<Saying>(answer) : undefined
      if (!found) return vek.toast(failed)
      // Moves on only after a page has been read, so the next pull asks again for one that failed.
      page++
      state.past = [...state.past, ...found.items]
    }
    // Clearing the flag here covers all early returns of `take`; a flag left set would block every
    // later pull.
    const ended = () => {
      pulling = false
    }
    vek.ajax('unti/getUntiRecords', { page: page + 1, size: 10 }, take, { ended })
  }

  async function listen(): Promise<void> {
    // The pointer and the keyboard both lead here, so a second start during a recording is
    // ignored.
    if (state.listening) return
    if (!allowed) return vek.alert('请开启录音权限：\n设置=>应用管理=>当前App名称=>录音')
    state.text = ''
    state.listening = true
    // Has to be set before the wait, because a moving pointer and the unload stop the recording
    // through it.
    hearing = speech.listen()
    const heard = await hearing.text
    state.listening = false
    // What was heard goes into the field and is not sent, so the user can still correct it. If
    // nothing was heard, the field stays empty as cleared above.
    if (heard) state.text = heard
  }

  // The member's words and the greeting are drawn as plain text with their line breaks; other
  // answers are drawn as markup.
  const bubble = ({ chatType, content, plain }: Bubble, at: number) => {
    const own = same(chatType, 0)
    return (
      <article key={at} class={['flex items-start gap-2.5 px-3 py-2.5', own && 'flex-row-reverse']}>
        <img
          class="size-10 flex-none rounded-full bg-white object-cover"
          src={faces[own ? 0 : 1]}
          alt={own ? '我' : '机器人'}
        />
        <div class={['max-w-[75%] rounded-xl px-3.5 py-2.5 wrap-anywhere', own ? 'bg-theme-soft' : 'bg-white']}>
          {own || plain ? <p class="whitespace-pre-line">{content}</p> : <RichText markup={content} />}
        </div>
      </article>
    )
  }
  // A press starts the recording and moving while pressed stops it. `touch-none` keeps the browser
  // from taking that movement for scrolling, and the context menu is held back because a long
  // press would open it.
  const microphone = () => (
    <button
      type="button"
      class={[
        'grid size-11 flex-none touch-none place-items-center rounded-full',
        state.listening && 'bg-theme text-white',
      ]}
      aria-label="语音输入"
      aria-pressed={state.listening}
      onPointerdown={listen}
      // A mouse also moves over it without being pressed.
      onPointermove={event => event.buttons && hearing?.stop()}
      // A finger has done its part already; this is the keyboard.
      onClick={event => event.detail === 0 && listen()}
      onContextmenu={event => event.preventDefault()}
    >
      <Icon name="speech" />
    </button>
  )
  // Both lists share `bubble`. The line between them appears as soon as `talk` has an entry, also
  // when no earlier talk has been pulled.
  return () => (
    <Page title="智能问答" fixed ground>
      <div ref={list} class="min-h-0 flex-1 overflow-y-auto">
        <PullRefresh v-model={state.pulled} class="paged-list" onRefresh={pull}>
          {state.past.map(bubble)}
          {state.talk.length > 0 && <p class="py-3 text-center text-xs text-muted">——以下为新消息——</p>}
          {state.talk.map(bubble)}
        </PullRefresh>
      </div>
      <form
        class={['flex flex-none items-center gap-2 bg-white px-2', keyboard.value ? 'h-[76px]' : 'h-[46px]']}
        onSubmit={send}
      >
        {microphone()}
        <input
          v-model={state.text}
          class="h-9 min-w-0 flex-1 rounded-full bg-ground px-4 text-base outline-none"
          placeholder={state.listening ? '正在听…' : '请输入您的问题'}
          enterkeyhint="send"
        />
        <Button class="h-9! flex-none" type="primary" nativeType="submit">
          发送
        </Button>
      </form>
    </Page>
  )
})
