/*
 * Shows a form that the server lays out and sends what was entered, either on a tap or when the
 * time runs out. Once mounted, the form hands back a function that reads its entries, and send
 * calls it for each attempt. A few plain flags keep the tap, the countdown and a request under way
 * from sending twice.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { useCountdown } from '../../core/client/countdown'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import { RichText } from '../../core/kit/display/rich_text'
import { submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { part, Retry } from '../../core/kit/page/retry'
import type { FormParams, FormRecord } from '../../courses/forms/form_record'
import { formAnswers, ServedForm } from './served_form'

/** Hours, minutes and seconds, such as "01:01:01". */
export const timeText = (seconds: number): string =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => String(Math.floor(part)).padStart(2, '0')).join(':')

/** In place of the form a public network may answer with a page of its own. */
const formMarkup = (answer: unknown) =>
  typeof answer === 'string' && answer.trim() && !/<(html|body)\b/i.test(answer) ? answer : undefined

/** A form to fill in before the time is over; then it is sent as it stands. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'never'
  const { form = {} as FormRecord } = vek.params<FormParams>()
  const { _id: formId, title, content, type } = form
  const timeLimit = Number(form.timeLimit)
  // A limit that is absent, null or empty means no clock, although Number would turn null or empty
  // text into 0. A real 0 is timed, and text that is no number is not.
  const timed = String(form.timeLimit ?? '') !== '' && timeLimit >= 0
  let entries: (() => [name: string, value: unknown][]) | undefined
  let sending = false
  let taken = false
  /** The time ran out while answers were on their way; they go again if that fails. */
  let overdue = false

  const body = useAnswer(vek, 'form/detail', { formId }, formMarkup)

  function done(_: Vek, { data }: { data?: unknown }): void {
    taken = true
    // Otherwise the countdown could still announce that the time is over after the form was taken.
    countdown.stop()
    vek.alert(same(type, 2) ? `考试得分：${textOf(data)}` : '提交成功', vek.closeMe)
  }
  function send(): void {
    // Until the form is mounted there are no entries to read, and a form that was taken is not
    // sent a second time.
    if (sending || taken || !entries) return
    sending = true
    const formData = JSON.stringify(formAnswers(entries(), formId))
    submit(vek, 'form/fill', { formData }, done, {
      failed: '提交失败:',
      voice: 'alert',
      ended() {
        sending = false
        // Both flags are cleared before sending again: with `sending` still set, send would turn
        // back at once, and with `overdue` kept, each failure would lead to another attempt.
        const again = overdue
        overdue = false
        if (again) send()
      },
    })
  }
  const countdown = useCountdown(vek, () => {
    vek.systemAlert('时间到!自动提交', () => {
      // If a request is under way, the send below does nothing, and this flag leaves the repeat to
      // `ended`. If none is, the flag is false and the form goes out now.
      overdue = sending
      send()
    })
  })
  // The last second is shown as well.
  if (timed) countdown.start((timeLimit + 1) * 1000)

  const filling = (markup: string) => (
    <>
      <RichText class="mb-4" markup={content} />
      <ServedForm
        markup={markup}
        onReady={found => {
          // Keeps the reader and not the values, so that send gets what stands in the form at that
          // moment.
          entries = found
        }}
      />
      <Button block type="primary" class="mt-6" onClick={send}>
        提交
      </Button>
    </>
  )
  // The countdown runs one second longer than the limit: of 60 seconds, 0 are left after 60, and
  // the clock stays at 00:00:00 until the 61st is over.
  const clock = () => (
    <p
      class="flex flex-none flex-wrap items-center justify-between gap-x-3 border-b border-line px-4 py-3"
      role="timer"
    >
      <span class="text-muted">剩余作答时间</span>
      <span class="text-lg font-medium text-theme tabular-nums">
        {timeText(Math.max(timeLimit - countdown.passed, 0))}
      </span>
    </p>
  )
  return () => (
    <Page title={title} fixed>
      {timed && clock()}
      <div class="min-h-0 flex-1 overflow-y-auto p-4 [scrollbar-width:none]">{part(body, filling, Retry)}</div>
    </Page>
  )
})
