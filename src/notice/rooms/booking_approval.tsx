/*
 * Shows bookings in two tabs, state 0 as waiting and states -1 and 1 as answered, and lets the
 * waiting ones be passed or refused. Both lists draw the same card, whose footer with remark and
 * buttons depends on the booking's own state, not on its tab. The buttons lead to decide, which
 * sends the remark kept in reasons under the booking's id. A watcher on the pending items disables
 * the buttons for a while when cards have shifted.
 */
import { Button, Field } from 'vant'
import { defineComponent, reactive, shallowRef, watch } from 'vue'
import { filled } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { textOf, timeRange } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { PersonHead } from '../../core/kit/display/person_row'
import { Badge } from '../../core/kit/display/state_badge'
import { say, submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type BookingRecord, bookingStates, localTime } from './room_record'

/** Bookings that wait for an answer, and those that have one. */
export default defineComponent(() => {
  const vek = useVek()
  const bookings = (fields: Fields) =>
    usePages<BookingRecord>(vek, 'app/meetingApplyFor/query', () => ({ size: 10, ...fields }))
  const pending = bookings({ 'state|integer': '0' })
  const decided = bookings({ 'in:state|array-integer': '-1,1' })
  /** What is written beside each booking. */
  const reasons = reactive<Record<string, string>>({})
  /** Cards that have just moved rest for a moment: a tap now was meant for the one that lay there before. */
  const resting = shallowRef(false)
  let rest: ReturnType<typeof setTimeout>
  watch(
    () => pending.items,
    (now, before) => {
      // Old and new items are compared place by place. A page added at the end leaves the old
      // places alone, so nothing rests; when [a, b, c] becomes [b, c], place 0 goes from a to b
      // and the pause begins. A list that was empty before never starts it.
      if (!before.some(({ _id }, at) => _id !== now[at]?._id)) return
      clearTimeout(rest)
      resting.value = true
      // Another shift during the pause starts the 1.5 seconds afresh; if the earlier timer were
      // left running, it would end the new rest too soon.
      rest = setTimeout(() => {
        resting.value = false
      }, 1500)
    },
  )

  function decide(decision: 'pass' | 'noPass', meetApplyForId: string, told: string): void {
    // A booking whose field was never touched has no entry yet, so an empty remark goes out with
    // it.
    const remarks = reasons[meetApplyForId] ?? ''
    submit(vek, `app/meetingApplyFor/${decision}`, { meetApplyForId, remarks }, () => say(vek, told, 'long'))
  }
  // A refusal needs a filled reason and otherwise sends nothing; consent goes straight to decide
  // and may leave the remark empty.
  function refuse(id: string): void {
    if (filled(reasons[id])) decide('noPass', id, '已拒绝')
    else say(vek, '请填写不同意的理由', 'long')
  }

  // The text is bound by booking id, not by place, so it stays with its booking when the list
  // moves.
  const decision = (id: string) => (
    <footer class="mt-3 border-t border-line pt-3">
      <Field
        v-model={reasons[id]}
        class="mb-3 rounded-lg bg-ground!"
        type="textarea"
        rows={1}
        autosize
        placeholder="审批意见，不同意时必填"
      />
      <div class="flex gap-3">
        <Button block disabled={resting.value} onClick={() => refuse(id)}>
          不同意
        </Button>
        <Button block type="primary" disabled={resting.value} onClick={() => decide('pass', id, '已同意')}>
          同意
        </Button>
      </div>
    </footer>
  )
  const card = (booking: BookingRecord) => {
    const { _id, userName: name, userImage: avatar, submitTime, joinNum, startTime, endTime, remarks, state } = booking
    // The state may be a number or a string: '-1' becomes -1 and finds its entry. A state without
    // one leaves the card without a badge.
    const look = bookingStates[Number(state)]
    return (
      <article key={_id} class="mx-3 mt-3 rounded-xl bg-white px-4 py-3">
        <PersonHead person={{ name, avatar }} line={localTime(submitTime)}>
          {look && <Badge look={look} />}
        </PersonHead>
        <div class="mt-2">
          <LabelRows
            compact
            rows={[
              ['会议室', booking.roomName],
              ['联系电话', booking.phone],
              ['活动标题', booking.activityContent],
              ['参与人数', textOf(joinNum) && `${joinNum}人`],
              ['使用时间', timeRange(localTime(startTime), localTime(endTime))],
              ...(textOf(remarks) ? [['备注', remarks] as const] : []),
            ]}
          />
        </div>
        {same(state, 0) && decision(_id)}
      </article>
    )
  }

  return () => (
    <Page title="预约审批" ground fixed>
      <TabPages
        pages={[
          {
            id: 'pending',
            title: '待审批',
            count: pending.total,
            content: () => <PagedList pages={pending} row={card} />,
          },
          {
            id: 'decided',
            title: '已审批',
            count: decided.total,
            content: () => <PagedList pages={decided} row={card} />,
          },
        ]}
      />
    </Page>
  )
})
