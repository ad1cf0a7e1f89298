/*
 * Draws a button with the chosen moment and, while open, a calendar of days next to the full
 * hours. Picking a day only marks it; picking an hour completes the moment, closes the calendar
 * and hands the text to `onChoose`, so the value itself stays with the parent. Moments are texts
 * from year down to minute, so comparing them as text also compares them in time.
 */
import dayjs from 'dayjs'
import { defineComponent, nextTick, reactive, shallowRef } from 'vue'

interface Props {
  label: string
  /** Such as "2026-07-01 08:00"; empty when nothing is chosen. */
  value: string
  /** The first and the last moment that may be chosen. */
  from?: string
  until?: string
  onChoose: (moment: string) => void
}

const weekdays = ['一', '二', '三', '四', '五', '六', '日']
/**
 * The padding matters for comparing: "9:00" would sort after "10:00", while "09:00" sorts before
 * it.
 */
const hours = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`)

/** Six weeks from the Monday on or before the first of a month. */
function daysAround(month: dayjs.Dayjs): dayjs.Dayjs[] {
  const first = month.startOf('month')
  // `day()` is 0 on Sunday, so adding 6 modulo 7 gives the days since Monday. 1 July 2026 is a
  // Wednesday: (3 + 6) % 7 = 2, and the grid runs from 29 June to 9 August. At most 6 + 31 = 37
  // cells are needed, so 42 hold any month.
  return Array.from({ length: 42 }, (_, at) => first.add(at - ((first.day() + 6) % 7), 'day'))
}

/** A day and an hour, chosen from a small calendar that closes with the hour. */
export const DateTimeField = defineComponent((props: Props) => {
  const state = reactive({ open: false, month: '', day: '' })
  const field = shallowRef<HTMLElement>()
  const box = shallowRef<HTMLElement>()
  // Both limits are included. A missing `from` becomes the empty text, which sorts before
  // everything, and a missing or empty `until` becomes "9999", which sorts after the moments of
  // earlier years.
  const allowed = (moment: string) => moment >= (props.from ?? '') && moment <= (props.until || '9999')
  // One allowed full hour is enough. With `from` at "2026-07-01 23:30" none is left on 1 July, and
  // that day is disabled.
  const dayAllowed = (day: string) => hours.some(hour => allowed(`${day} ${hour}`))

  async function open(): Promise<void> {
    const today = dayjs().format('YYYY-MM-DD')
    const near = [today, props.from, props.until]
      .map(moment => moment?.slice(0, 10))
      .find(day => day && dayAllowed(day))
    // The chosen day comes first, then the first allowed one among today, the day of `from` and
    // that of `until`. If today is 1 July and `from` lies on 10 July, the calendar opens on the
    // 10th. Today is the last resort, so that there is always a month to draw.
    state.day = props.value.slice(0, 10) || near || today
    state.month = state.day
    // The same button opens and closes. The calendar is drawn only after the tick, and when
    // closing there is no box left to scroll to.
    state.open = !state.open
    await nextTick()
    box.value?.scrollIntoView({ block: 'nearest' })
  }

  function choose(moment: string): void {
    state.open = false
    // The pressed button vanishes with the calendar, so focus goes back to the field instead of
    // being lost.
    field.value?.focus()
    props.onChoose(moment)
  }

  const turn = (months: number) => {
    // Only the month in view changes; the marked day stays, and the hours still belong to it.
    state.month = dayjs(state.month).startOf('month').add(months, 'month').format('YYYY-MM-DD')
  }

  const turnButton = (label: string, sign: string, months: number) => (
    <button type="button" class="icon-button text-xl" aria-label={label} onClick={() => turn(months)}>
      {sign}
    </button>
  )

  // Days of the neighbouring months are marked as outside but can be picked like the others,
  // without turning the month.
  const day = (date: dayjs.Dayjs) => {
    const text = date.format('YYYY-MM-DD')
    return (
      <button
        key={text}
        type="button"
        class={['moment', { outside: !date.isSame(state.month, 'month') }]}
        aria-label={date.format('M月D日')}
        aria-pressed={text === state.day}
        disabled={!dayAllowed(text)}
        onClick={() => {
          state.day = text
        }}
      >
        {date.date()}
      </button>
    )
  }

  // Checked against the marked day, so on the day of a limit some hours may be disabled. An hour
  // is shown as pressed only if the day matches the value too.
  const hour = (time: string) => {
    const moment = `${state.day} ${time}`
    return (
      <button
        key={time}
        type="button"
        class="moment text-sm"
        aria-pressed={moment === props.value}
        disabled={!allowed(moment)}
        onClick={() => choose(moment)}
      >
        {time}
      </button>
    )
  }

  // The `tabindex` lets the box itself take focus, so a click on an empty spot in it keeps focus
  // inside the fieldset and the calendar open.
  const calendar = () => (
    <div ref={box} class="calendar" tabindex={-1} role="dialog" aria-label={props.label}>
      <div class="grid grid-cols-[repeat(7,38px)]">
        <div class="col-span-7 flex items-center justify-between">
          {turnButton('上个月', '‹', -1)}
          <strong class="font-medium">{dayjs(state.month).format('YYYY年M月')}</strong>
          {turnButton('下个月', '›', 1)}
        </div>
        {weekdays.map(name => (
          <span key={name} class="grid h-8 place-items-center text-sm text-muted">
            {name}
          </span>
        ))}
        {daysAround(dayjs(state.month)).map(day)}
      </div>
      <div class="grid grid-cols-[repeat(4,50px)] content-end border-l border-line pl-3">
        {props.value && (
          <button type="button" class="moment col-start-4 mb-7 text-sm text-muted" onClick={() => choose('')}>
            清除
          </button>
        )}
        {hours.map(hour)}
      </div>
    </div>
  )

  return () => (
    <fieldset
      class="relative"
      onFocusout={({ currentTarget, relatedTarget }: FocusEvent) => {
        // This event also comes when focus moves between buttons inside, which must not close the
        // calendar. If focus goes nowhere, `relatedTarget` is null, `contains` gives false and it
        // closes.
        if (!(currentTarget as Element).contains(relatedTarget as Node | null)) state.open = false
      }}
      onKeydown={({ key }: KeyboardEvent) => {
        if (key === 'Escape') state.open = false
      }}
    >
      <button
        ref={field}
        type="button"
        class={['field w-full text-left', !props.value && 'text-faint']}
        aria-label={props.label}
        aria-expanded={state.open}
        onClick={open}
      >
        {props.value || '选择日期和时间'}
      </button>
      {state.open && calendar()}
    </fieldset>
  )
})
