/*
 * Shows the yearly report as a vertical swipe over `reportSlides`, with a drawn landscape behind
 * the words of each slide. The report is loaded once for all slides, and its figures are filled in
 * while rendering. `current` follows the swipe's change event and decides which slide is marked as
 * reached and how the button at the foot looks. That button moves the swipe through its instance,
 * so swiping and tapping end in the same event.
 */
import { Swipe, type SwipeInstance, SwipeItem } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { figure, reportSlides, type YearReport } from './report_slides'
import './year_report.css'

/** Hills under a wide sky; no two slides have the same. */
function Picture({ at }: { at: number }) {
  // The index has to be one of `reportSlides`, since its colours are read without a check.
  const [high, middle, low] = reportSlides[at].sky
  // One curve up to x 200, then `T` mirrors its control point, so a crest is followed by a dip. It
  // ends at 400, beyond the 375 of the view box, and is closed along the bottom at 812. For slide
  // 1 the first hill gets top 640 and lean 37: control point 127 570, end point 400 621.5.
  const hill = (top: number, lean: number) =>
    `M0 ${top}Q${90 + lean} ${top - 70} 200 ${top}T400 ${top - lean / 2}V812H0Z`
  // The gradient's id carries the index because the slides share one document, and an equal id
  // would give them the same sky. The remainders keep the shapes in range: on slide 3 the circle
  // stands at 60 + 291 % 260 = 91.
  return (
    <div class="absolute inset-0" aria-hidden="true">
      <svg class="size-full" viewBox="0 0 375 812" preserveAspectRatio="none">
        <defs>
          <linearGradient id={`sky${at}`} x2="0" y2="1">
            <stop stop-color={high} />
            <stop offset=".6" stop-color={middle} />
            <stop offset="1" stop-color={low} />
          </linearGradient>
        </defs>
        <path d="M0 0H375V812H0Z" fill={`url(#sky${at})`} />
        <circle cx={60 + ((at * 97) % 260)} cy="170" r="90" fill="#fff" opacity=".08" />
        <path d={hill(640, (at * 37) % 80)} fill={low} opacity=".35" />
        <path d={hill(710, 80 - ((at * 53) % 80))} fill={high} opacity=".45" />
      </svg>
    </div>
  )
}

/** The member's year on slides that move upwards, one at a time. */
export default defineComponent(() => {
  const vek = useVek()
  const report = useRecord<YearReport>(vek, 'app/yearReport/query')
  // Empty until the swipe is mounted, hence the optional call in the button.
  const swipe = shallowRef<SwipeInstance>()
  // Set by the swipe's change event alone; the button does not touch it, so it cannot run ahead of
  // the slide shown.
  const current = shallowRef(0)
  // The button is left out on this slide, as the swipe does not loop and nothing follows.
  const last = reportSlides.length - 1

  // Strings stand as they are, and functions are called with the report. Until it has loaded they
  // get an empty object, so the figures show as dashes and fill in on the render after it arrives.
  const words = (parts: (typeof reportSlides)[number]['lines'][number], line: number) => (
    <p key={line}>
      {parts.map(part =>
        typeof part === 'string' ? (
          part
        ) : (
          <strong class="px-1 text-2xl leading-none text-[#ffe08a]">{figure(part(report.value ?? {}))}</strong>
        ),
      )}
    </p>
  )
  // Index 0 gets the heading in place of lines. The class `reached` sits on the current slide
  // alone and moves on with `current`.
  const slide = ({ icon, lines }: (typeof reportSlides)[number], at: number) => (
    <SwipeItem key={at} class={['relative overflow-hidden', at === current.value && 'reached']}>
      <Picture at={at} />
      <div class="absolute inset-x-0 top-[calc(56px+env(safe-area-inset-top))] bottom-24 flex flex-col items-center px-6 text-center">
        {/* The sign gives way where the words need its room. */}
        <Icon
          name={icon}
          class="mt-[5%] size-28! min-h-0 flex-[0_1_auto]! stroke-1 opacity-90 [@media(max-height:600px)]:hidden"
        />
        <div class="report-words pt-[5%] text-lg leading-8 text-balance wrap-anywhere break-keep">
          {at ? lines.map(words) : <h2 class="pt-8 text-4xl leading-snug font-bold tracking-widest">年度报告</h2>}
        </div>
      </div>
    </SwipeItem>
  )
  // On the cover the button carries visible words and needs no label; on later slides it is a bare
  // arrow, so `aria-label` names it.
  const next = () => (
    <button
      type="button"
      class="absolute inset-x-0 bottom-[calc(20px+env(safe-area-inset-bottom))] mx-auto grid w-fit min-w-16 place-items-center text-white"
      aria-label={current.value ? '下一页' : undefined}
      onClick={() => swipe.value?.next()}
    >
      <span class="report-next grid place-items-center gap-1">
        {current.value === 0 && (
          <svg
            class="h-9 w-6"
            viewBox="0 0 24 36"
            fill="none"
            stroke="currentColor"
            stroke-width="2"
            aria-hidden="true"
          >
            <rect x="2" y="2" width="20" height="32" rx="10" />
            <path d="M12 9v7" stroke-linecap="round" />
          </svg>
        )}
        {current.value === 0 ? '立即查看' : <Icon name="next" class="size-9! rotate-90" />}
      </span>
    </button>
  )

  return () => (
    <Page title="年度报告" fixed clear>
      <div class="relative min-h-0 flex-1 text-white">
        <Swipe
          ref={swipe}
          class="h-full"
          vertical
          loop={false}
          showIndicators={false}
          onChange={(at: number) => {
            // Writing the index renders the slides and the button anew.
            current.value = at
          }}
        >
          {reportSlides.map(slide)}
        </Swipe>
        {current.value < last && next()}
      </div>
    </Page>
  )
})
