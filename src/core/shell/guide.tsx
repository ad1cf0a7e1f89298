/*
 * Plays a run of slides with a countdown and then moves on to the login. The slides come from the
 * kind's `load` or are the built-in ones, and both go through `begin`, which sorts them and starts
 * the timer. The timer, the skip button and the button on the last slide all lead to `end`, which
 * stops the timer, stores the flag and loads the login into this same window.
 */
import { Button, Swipe, SwipeItem } from 'vant'
import { defineComponent, onUnmounted, shallowReactive } from 'vue'
import { runtime } from '../../platform/runtime'
import { phoneStore } from '../../platform/storage'
import { useVek } from '../client/vek'
import { type Guide, type GuideKind, ownGuide, type Slide } from './guide_kinds'

/** Slides are drawn for a phone held upright; one that is turned would show a strip of them. */
const whole = 'size-full object-cover landscape:pointer-coarse:object-contain'

const isVideo = (address: string) => /\.mp4$/i.test(address)

export default defineComponent({
  props: { kind: { type: Object as () => GuideKind, required: true } },
  setup({ kind }) {
    const vek = useVek()
    // While `left` is null the page draws nothing but its background, which covers the time a
    // `load` takes.
    const state = shallowReactive({ slides: [] as Slide[], left: null as number | null, playable: new Set<Slide>() })
    let step = 0
    let timer: ReturnType<typeof setInterval> | undefined
    onUnmounted(() => clearInterval(timer))

    function end(): void {
      clearInterval(timer)
      // The launch screen reads this flag at the next start and then opens the login instead of
      // the guide.
      phoneStore.write('launchFlag', 'true')
      vek.window.load('login_new')
    }

    function begin({ adpics, seconds }: Guide): void {
      // A kind with a fixed count gets 0, which turns autoplay off, so its slides move by hand.
      // `step` is not reactive and must be set before the state whose change draws the page.
      step = kind.count ? 0 : seconds * 1000
      state.slides = [...adpics].sort((a, b) => a.sort - b.sort)
      // Four slides of 0.5 seconds give a step of 500 ms and a countdown from 2.
      state.left = kind.count ?? adpics.length * seconds
      timer = setInterval(() => {
        // Fractions step past zero: 4.5 becomes -0.5 at the fifth tick and ends at the sixth.
        // `!state.left` also catches NaN, which a `seconds` that is no number leads to.
        if (!state.left || state.left <= 0) end()
        else state.left--
      }, 1000)
    }

    // Beneath lies only the launch screen, so going back leaves the app.
    vek.window.backKey = kind.stay ? () => {} : runtime.quit
    if (kind.load) kind.load(vek, begin)
    else begin(ownGuide)

    const picture = (slide: Slide) =>
      isVideo(slide.img) ? (
        <video
          class={[whole, !state.playable.has(slide) && 'invisible']}
          src={slide.img}
          preload="auto"
          autoplay
          muted
          playsinline
          onCanplay={() => {
            // The state is shallow, so adding to the old set would redraw nothing and the video
            // would stay invisible; a new set is assigned instead.
            state.playable = new Set([...state.playable, slide])
          }}
        />
      ) : (
        <img class={whole} src={slide.img} alt="" />
      )

    return () => (
      <main class="relative min-h-0 flex-1 bg-theme">
        {state.left !== null && (
          <>
            <Swipe class="guide size-full" loop={false} autoplay={step} duration={300} indicatorColor="white">
              {state.slides.map((slide, at) => (
                <SwipeItem key={at}>
                  {picture(slide)}
                  {at === state.slides.length - 1 && (
                    <Button round class="absolute! inset-x-0 bottom-[12%] mx-auto w-44 text-theme" onClick={end}>
                      开始体验
                    </Button>
                  )}
                </SwipeItem>
              ))}
            </Swipe>
            <button
              type="button"
              class="absolute top-[calc(12px+env(safe-area-inset-top))] right-4 h-9 rounded-full bg-black/35 px-4 text-sm text-white before:absolute before:-inset-1"
              onClick={end}
            >
              跳过{Math.max(Math.ceil(state.left), 0)}
            </button>
          </>
        )}
      </main>
    )
  },
})
