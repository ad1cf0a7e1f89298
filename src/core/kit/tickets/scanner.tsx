/*
 * Shows the camera's picture and hands one code at a time to the caller, whether it came from the
 * camera, a picture or typed text. A single phase drives both the display and the restarts: a
 * problem replaces the frame with its message, and resting holds until the user starts again. The
 * camera control exists from mounting on, and window changes, the foreground and unmounting all
 * act on it.
 */
import { Button } from 'vant'
import { defineComponent, onMounted, onUnmounted, type PropType, shallowRef, watch } from 'vue'
import { camera } from '../../../platform/camera'
import { onForeground } from '../../../platform/foreground'
import { cameraScanner, readPicture, type ScannedCode, type ScannerProblem } from '../../../platform/scanner'
import { topWindow } from '../../../platform/windows/windows'
import { settings } from '../../../settings'
import { useVek } from '../../client/vek'
import { Icon, type IconName } from '../display/icon'
import { TypedCode } from './typed_code'
import './scanner.css'

/**
 * The keys double as the test for failure: an outcome found here releases the camera, and a phase
 * found here shows its text.
 */
const problems: Record<ScannerProblem, string> = {
  refused: '没有使用相机的权限，请在手机设置中允许\n也可以从相册选择二维码图片',
  missing: '没有找到可以使用的相机\n可以从相册选择二维码图片',
  insecure: `相机需要 https 地址\n可以从相册选择二维码图片${settings.demo ? '，或输入它的文字' : ''}`,
  busy: '相机正在被其他应用使用',
  unloaded: '扫码功能没有加载成功\n请检查网络后重试',
}

/** How long the camera stays open under another window, in ms. */
const patience = 10_000

/**
 * Reads one code from the camera, from a picture, or in the demo from a typed text, then rests until it is started
 * again. The camera is free while the scanner is not on display.
 */
export const Scanner = defineComponent({
  props: {
    onCode: { type: Function as PropType<(code: ScannedCode) => void>, required: true },
    /** What is scanned for, such as the title of a meeting. */
    hint: String,
    /** Offers a button that stops looking and starts again. */
    pausable: Boolean,
  },
  setup(props) {
    const vek = useVek()
    const view = shallowRef<HTMLVideoElement>()
    // One of the problem names in place of an ordinary phase means that the last start failed.
    const phase = shallowRef<'starting' | 'looking' | 'resting' | ScannerProblem>('starting')
    /** The camera's picture is there. */
    const shown = shallowRef(false)
    const typing = shallowRef(false)
    let control: ReturnType<typeof cameraScanner>
    let covered = 0

    async function start(): Promise<void> {
      phase.value = 'starting'
      const outcome = await control.start()
      // An overtaken start leaves the phase alone, as a later action has already set it.
      if (outcome !== 'overtaken') phase.value = outcome
      if (outcome in problems) control.release()
    }

    function pause(): void {
      control.pause()
      phase.value = 'resting'
    }

    function take(code: ScannedCode): void {
      // Rests before the code is handed on, so that a window opened by the caller does not make
      // the scanner start again when it closes.
      pause()
      props.onCode(code)
    }

    async function choosePicture(): Promise<void> {
      const chosen = await camera.pickPictures(1)
      if (!chosen || vek.gone()) return
      vek.loading('识别中...')
      // A failed reading becomes a word of its own, apart from the empty result of a picture
      // without a code.
      const code = await readPicture(chosen[0]).catch(() => 'unloaded' as const)
      vek.unload()
      // The window may have closed during the reading; the loading sign is taken away before this
      // check, so it goes in either case.
      if (vek.gone()) return
      if (code === 'unloaded') vek.toast(problems.unloaded)
      else if (code) take(code)
      else vek.toast('图片中没有找到二维码')
    }

    const onTop = () => topWindow() === vek.window

    function wake(): void {
      clearTimeout(covered)
      // A problem phase passes this test too, so coming back from the phone's settings tries the
      // camera again.
      if (onTop() && phase.value !== 'resting') start()
    }
    const sleep = () => control.release()

    onMounted(() => {
      control = cameraScanner(view.value!, take)
      start()
    })
    watch(onTop, clear => {
      if (clear) return wake()
      // Pauses the control but not the phase, so that wake starts it again. Back after 4 seconds,
      // the timer is cleared and the camera was never released; after 12, it was released at 10.
      control.pause()
      covered = window.setTimeout(sleep, patience)
    })
    // Leaving the foreground releases the camera at once, without the wait that a covering window
    // gets.
    const stopWatching = onForeground(inFront => (inFront ? wake() : sleep()))
    onUnmounted(() => {
      stopWatching()
      clearTimeout(covered)
      sleep()
    })

    return () => {
      // Undefined while starting, looking or resting, which selects the frame and hint below.
      const problem = problems[phase.value as ScannerProblem]
      const resting = phase.value === 'resting'
      return (
        <div class="scanner">
          <video ref={view} muted playsinline onPlaying={() => (shown.value = true)} />
          {problem ? (
            <div class="scanner-problem" role="alert">
              <Icon name="camera" class="size-12! opacity-70" />
              <p>{problem}</p>
              <Button round class="px-8!" onClick={start}>
                重试
              </Button>
            </div>
          ) : (
            <>
              <div class={['scanner-frame', { looking: shown.value && !resting }]}>
                {!shown.value && !resting && '...载入中...'}
              </div>
              <p class="scanner-hint">
                {props.hint && <strong>{props.hint}</strong>}
                {!resting && '将二维码放入框内，即可自动扫描'}
                {resting && '已停止扫描'}
              </p>
            </>
          )}
          <div class="scanner-actions">
            <Action icon="picture" label="相册" onTap={choosePicture} />
            {resting && <Action icon="play" label={props.pausable ? '开　始' : '继续扫描'} onTap={start} />}
            {props.pausable && !resting && !problem && <Action icon="pause" label="暂　停" onTap={pause} />}
            {settings.demo && <Action icon="keyboard" label="输入" onTap={() => (typing.value = true)} />}
          </div>
          <TypedCode v-model:show={typing.value} onCode={take} />
        </div>
      )
    }
  },
})

function Action({ icon, label, onTap }: { icon: IconName; label: string; onTap: () => void }) {
  return (
    <button type="button" onClick={onTap}>
      <span>
        <Icon name={icon} />
      </span>
      {label}
    </button>
  )
}
