/*
 * Shows one month as a grid of coloured days and, below it, the attempts of the chosen day. The
 * month is held by the page and the day by `MonthDays`; each is also the key of the component that
 * loads its data. A new choice therefore mounts a fresh component, which sends its own request,
 * instead of updating the old one.
 */
import dayjs from 'dayjs'
import { Cell, Empty } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { accepted, recordOf } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { momentText, useMomentSheet } from '../../core/kit/forms/moment_sheet'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { AttemptCard, type Attempts, readAttempts } from './attempts'
import type { DayStanding } from './exam_record'
import { useExam } from './exams'

/** Days of a month with how the exam went; "false" where there was none. */
type Month = Record<string, DayStanding | 'false'>

/**
 * Shared by the tiles and the legend, so that the two agree.
 */
const done = '#8DD8FA'
const undone = '#D61C1C'

/**
 * A day that isn't an object, such as "false", is grey. Otherwise the frequency decides: 2 or "2"
 * gives `done`, while 0, a missing value or text that is no number gives `undone`.
 */
function colours(day: Month[string]): Record<string, string> {
  if (typeof day !== 'object') return { backgroundColor: 'var(--color-ground)' }
  return Number(day.frequency) ? { backgroundColor: done } : { backgroundColor: undone, color: '#fff' }
}

/**
 * Cuts the text of today to its first seven characters, year and month, the form in which `month`
 * is compared and sent.
 */
const thisMonth = () => momentText(undefined, 'day').slice(0, 7)
const nothing = () => <Empty description="暂无考试记录。" />

const DayAttempts = defineComponent(({ date }: { date: string }) => {
  // The date is read once, in setup; the key given by `MonthDays` is what brings another day's
  // attempts.
  const attempts = useAnswer(useVek(), 'wx/diurExReGeneral/findByDate', { date }, readAttempts)
  const content = (found: Attempts) => (found.data.length ? <AttemptCard attempts={found} /> : nothing())
  return () => <>{part(attempts, content)}</>
})

/** The days of a month, and the attempts of the one that is chosen. */
const MonthDays = defineComponent(({ month }: { month: string }) => {
  // A refused answer gives undefined rather than an empty month.
  const read = (answer: unknown) => (accepted(answer) ? recordOf<Month>(answer) : undefined)
  const days = useAnswer(useVek(), 'wx/diurExReGeneral/queryStatis', { creatime: month }, read)
  // The current month opens on today, any other on its first day. As the component is mounted anew
  // for each month, a choice is not carried over.
  const chosen = shallowRef(month === thisMonth() ? dayjs().date() : 1)

  const tile = ([day, how]: [string, Month[string]]) => {
    const shown = Number(day) === chosen.value
    return (
      <li key={day}>
        <button
          type="button"
          class={[
            'aspect-square w-full rounded-full tabular-nums',
            shown && 'outline-2 outline-offset-2 outline-theme',
          ]}
          style={colours(how)}
          aria-pressed={shown}
          onClick={() => {
            chosen.value = Number(day)
          }}
        >
          {day}
        </button>
      </li>
    )
  }
  const legend = (name: string, background: string) => (
    <span class="flex items-center gap-1.5">
      <i class="size-3 rounded-full" style={{ background }} />
      {name}
    </span>
  )
  // The keys must be plain day numbers, "5" and not "05", for `found[chosen.value]` to hit.
  // `Object.entries` lists such keys in ascending order, however the answer had them.
  const content = (found: Month) => {
    // The request wants two digits: day 5 ends the date in "-05", day 12 in "-12".
    const date = `${month}-${String(chosen.value).padStart(2, '0')}`
    // A day marked "false" shows the empty notice without a request; any other value, even a
    // missing one, mounts `DayAttempts`.
    return (
      <>
        <ol class="grid grid-cols-7 gap-2 p-4">{Object.entries(found).map(tile)}</ol>
        <p class="flex justify-end gap-4 px-4 pb-4 text-sm text-muted">
          {legend('已完成', done)}
          {legend('未完成', undone)}
        </p>
        <section class="border-t-8 border-ground">
          {found[chosen.value] === 'false' ? nothing() : <DayAttempts key={date} date={date} />}
        </section>
      </>
    )
  }
  return () => <>{part(days, content)}</>
})

/** The attempts of each day, month by month. */
export default defineComponent(() => {
  useExam(useVek(), 'daily')
  const month = shallowRef(thisMonth())
  const { MomentSheet, askMoment } = useMomentSheet('选择月份', 'month', chosen => {
    month.value = chosen
  })
  // The choice runs from ten years back up to today, so no future month is offered.
  const chooseMonth = () =>
    askMoment(month.value, { earliest: momentText(dayjs().subtract(10, 'year')), latest: momentText(undefined, 'day') })
  return () => (
    <Page title="历史列表">
      <Cell title="月份" value={month.value} isLink valueClass="text-ink!" onClick={chooseMonth} />
      <MonthDays key={month.value} month={month.value} />
      <MomentSheet />
    </Page>
  )
})
