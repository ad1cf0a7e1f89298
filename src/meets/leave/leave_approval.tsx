/*
 * Lists leave requests page by page and lets waiting ones be decided on the spot. `LeaveApproval`
 * draws the rows and adds a decision form where a request's state is 6. Each of these forms holds
 * its own choice and opinion, so an entry in one row does not touch another. A tap on the reason
 * hands the request to `onOpen`, while a decision is sent straight from its row.
 */
import { Button, Field } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PersonRow } from '../../core/kit/display/person_row'
import { StateBadge } from '../../core/kit/display/state_badge'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import type { Pages } from '../../core/kit/lists/pages'
import { type AttendanceRecord, classicMeetings } from '../meeting_record'
import { leaveStates } from './leave_record'

/** Grants or refuses a leave in its row. */
const RowDecision = defineComponent({
  props: { detailId: { type: String, required: true } },
  setup(props) {
    const vek = useVek()
    // A new form is set to granting, so a tap on the button without any other input grants the
    // leave. Shallow reactivity is enough, as both fields hold plain values.
    const form = shallowReactive({ granted: true, opinion: '' })

    function send(): void {
      // Refusing needs a reason: with an opinion of blanks only, a message appears and nothing is
      // sent. Granting passes without one. The decision goes out as 1 for granted and 0 for
      // refused, which are codes apart from the request states.
      if (!form.granted && !form.opinion.trim()) return vek.toast('请填写驳回意见')
      const decision = { detailId: props.detailId, state: form.granted ? 1 : 0, content: form.opinion }
      submit(vek, `${classicMeetings}detail/audLeave`, decision, () => {})
    }
    /** One of the two is always chosen, so a tap on either box turns to the other. */
    const box = (text: string, granted: boolean) => (
      <label class="flex min-h-11 items-center gap-2">
        <input
          type="checkbox"
          class="tick"
          checked={form.granted === granted}
          onChange={() => {
            // Both boxes read this one flag, so flipping it ticks one and clears the other.
            form.granted = !form.granted
          }}
        />
        {text}
      </label>
    )
    // The opinion field exists only while refusal is chosen. Its text lives in `form`, so it is
    // still there after a switch to granting and back.
    return () => (
      <div class="flex flex-wrap items-center gap-x-6 gap-y-2 px-4 pb-3">
        {box('已通过', true)}
        {box('驳回请假', false)}
        {!form.granted && (
          <Field
            v-model={form.opinion}
            class="rounded-lg bg-ground!"
            type="textarea"
            label="审核意见:"
            labelAlign="top"
            placeholder="请输入"
            rows={2}
            autosize
          />
        )}
        <Button size="small" type="primary" class="ml-auto h-9! px-5!" onClick={send}>
          提交
        </Button>
      </div>
    )
  },
})

interface Props {
  requests: Pages<AttendanceRecord>
  onOpen: (request: AttendanceRecord) => void
}

/** The leave requests of a classic meeting; those that wait are decided in their rows. */
export function LeaveApproval({ requests, onOpen }: Props) {
  // The id is the row's key, which keeps a half-finished decision with its request when the list
  // changes. Only the first entry of `leave` is shown, and without one the reason stays blank.
  const row = (request: AttendanceRecord) => (
    <section key={request._id} class="border-b-8 border-ground bg-white pt-1">
      <PersonRow person={{ name: request.userName, avatar: request.avatar }} line={request.bumenName} />
      <button
        type="button"
        class="flex min-h-11 w-full items-center px-4 pb-2 text-left"
        onClick={() => onOpen(request)}
      >
        <span class="min-w-0 flex-1">
          <span class="flex items-center gap-2 text-muted">
            请假事由：
            <StateBadge table={leaveStates} state={request.state} />
          </span>
          <span class="block pt-1 wrap-anywhere whitespace-pre-line">{request.leave?.[0]?.content}</span>
        </span>
        <Icon name="next" class="text-faint" />
      </button>
      {same(request.state, 6) && <RowDecision detailId={request._id} />}
    </section>
  )
  return <PagedList pages={requests} row={row} empty="暂无请假申请" />
}
