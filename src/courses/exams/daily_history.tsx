import dayjs from 'dayjs'
import { Cell, Empty } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { recordOf } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { momentText, useMomentSheet } from '../../core/kit/forms/moment_sheet'
import { Page } from '../../core/kit/page/page'
import { AttemptCard, type Attempts, loadAttempts } from './attempts'
import type { DayStanding } from './exam_record'
import { useExam } from './exams'

/** Days of a month with how the exam went; "false" where there was none. */
type Month = Record<string, DayStanding | 'false'>

const done = '#8DD8FA'
const undone = '#D61C1C'

function colours(day: Month[string]): Record<string, string> {
  if (typeof day !== 'object') return { background: 'var(--color-ground)' }
  return Number(day.frequency) ? { background: done } : { background: undone, color: '#fff' }
}

/** The attempts of each day, month by month. */
export default defineComponent(() => {
  const vek = useVek()
  useExam(vek, 'daily')
  const today = () => momentText(undefined, 'day')
  const state = shallowReactive({
    month: today().slice(0, 7),
    days: {} as Month,
    /** The day on display. */
    day: 0,
    attempts: undefined as Attempts | undefined,
  })

  function showDay(day: number): void {
    Object.assign(state, { day, attempts: undefined })
    if (state.days[day] === 'false') return
    const date = `${state.month}-${String(day).padStart(2, '0')}`
    loadAttempts(vek, 'wx/diurExReGeneral/findByDate', { date }, found => {
      state.attempts = found
    })
  }
  function showMonth(month: string): void {
    Object.assign(state, { month, days: {}, day: 0, attempts: undefined })
    vek.ajax<{ success?: boolean }>('wx/diurExReGeneral/queryStatis', { creatime: month }, answer => {
      const days = answer?.success && recordOf<Month>(answer)
      if (!days) return
      state.days = days
      showDay(month === today().slice(0, 7) ? dayjs().date() : 1)
    })
  }
  const { MomentSheet, askMoment } = useMomentSheet('选择月份', 'month', showMonth)
  const chooseMonth = () =>
    askMoment(state.month, { earliest: momentText(dayjs().subtract(10, 'year')), latest: today() })
  showMonth(state.month)

  const legend = (name: string, background: string) => (
    <span class="flex items-center gap-1.5">
      <i class="size-3 rounded-full" style={{ background }} />
      {name}
    </span>
  )
  return () => (
    <Page title="历史列表">
      <Cell title="月份" value={state.month} isLink valueClass="text-ink!" onClick={chooseMonth} />
      <ol class="grid grid-cols-7 gap-2 p-4">
        {Object.entries(state.days).map(([day, how]) => (
          <li key={day}>
            <button
              type="button"
              class={[
                'aspect-square w-full rounded-full tabular-nums',
                Number(day) === state.day && 'outline-2 outline-offset-2 outline-theme',
              ]}
              style={colours(how)}
              aria-pressed={Number(day) === state.day}
              onClick={() => showDay(Number(day))}
            >
              {day}
            </button>
          </li>
        ))}
      </ol>
      <p class="flex justify-end gap-4 px-4 pb-4 text-sm text-muted">
        {legend('已完成', done)}
        {legend('未完成', undone)}
      </p>
      <section class="border-t-8 border-ground">
        {state.attempts?.data.length ? (
          <AttemptCard attempts={state.attempts} />
        ) : (
          vek.window.idle && <Empty description="暂无考试记录。" />
        )}
      </section>
      <MomentSheet />
    </Page>
  )
})
