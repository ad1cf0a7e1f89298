/*
 * Collects the recipients, the period of validity, an optional release time and two switches for a
 * paper. All of it sits in one reactive state inside the component, which hands it to no one, so
 * it is gone when the component is unmounted. Changes to the period pass through setPeriod, which
 * keeps the release time inside it.
 */
import dayjs from 'dayjs'
import { defineComponent, reactive } from 'vue'
import { textOf } from '../../core/client/texts'
import { DateTimeField } from './date_time_field'
import { RecipientPicker } from './recipient_picker'
import type { RecipientNode } from './recipient_tree'
import { SwitchRow } from './switch_row'

/**
 * With the largest unit first and zeros filled in, texts of this form sort as the times do. The
 * comparisons below rest on that, so another format would break them.
 */
const momentNow = () => dayjs().format('YYYY-MM-DD HH:mm')

const later = (a: string, b: string) => (a > b ? a : b)

/** For whom and when a paper is meant. The server takes none of this with a paper yet. */
export const ReleaseSettings = defineComponent(() => {
  // An empty text stands for a time that is not chosen yet.
  const state = reactive({
    recipients: [] as RecipientNode[],
    from: '',
    until: '',
    timed: '0',
    release: '',
    push: '0',
    shuffle: '0',
  })

  /** A release that the period no longer holds is chosen anew. */
  function setPeriod(period: { from?: string; until?: string }): void {
    // The new bound has to be in place before the release is tested. Moving the start to
    // "2030-05-02 00:00" clears a release at "2030-05-01 09:00". An empty end is left out of the
    // test, because every chosen time sorts after an empty text and would be cleared.
    Object.assign(state, period)
    if (state.release < state.from || (state.until && state.release > state.until)) state.release = ''
  }

  // Turning a switch off changes only its flag. With timed off the release field disappears, but
  // the time chosen in it stays in the state and shows again when the switch is turned back on.
  const flag = (name: 'timed' | 'push' | 'shuffle', label: string) => (
    <SwitchRow
      label={label}
      on={state[name] === '1'}
      onToggle={on => {
        state[name] = on ? '1' : '0'
      }}
    />
  )

  return () => (
    <section class="card flex flex-col gap-5 p-6">
      <header>
        <h2 class="text-lg font-medium">发布范围与时间</h2>
        <p class="mt-1 text-sm text-muted">服务器暂不接收这些设置，发布试卷时不会带上它们。</p>
      </header>
      <div class="setting">
        <span>接收人</span>
        <RecipientPicker
          value={state.recipients.map(({ name }) => `${textOf(name)},`).join('')}
          onChoose={people => {
            // The picker hands over a complete list, so it takes the place of the old one.
            state.recipients = people
          }}
        />
      </div>
      <div class="setting">
        <span>有效期</span>
        <div class="grid grid-cols-[1fr_auto_1fr] items-center gap-2">
          <DateTimeField
            label="开始时间"
            value={state.from}
            until={state.until}
            onChoose={from => setPeriod({ from })}
          />
          至
          <DateTimeField
            label="结束时间"
            value={state.until}
            from={later(momentNow(), state.from)}
            onChoose={until => setPeriod({ until })}
          />
        </div>
      </div>
      {flag('timed', '定时发布')}
      {state.timed === '1' && (
        <div class="setting">
          <span>发布时间</span>
          <DateTimeField
            label="发布时间"
            value={state.release}
            from={state.from}
            until={state.until}
            onChoose={release => {
              // Set directly and not through setPeriod, as the period stays as it is; its two ends
              // are passed to the field as bounds.
              state.release = release
            }}
          />
        </div>
      )}
      {flag('push', '消息推送')}
      {flag('shuffle', '题目乱序')}
    </section>
  )
})
