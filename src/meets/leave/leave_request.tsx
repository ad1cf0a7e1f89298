/*
 * Lets a member write a reason for leave, or shows the request once there is one. The record
 * loaded for `subject` decides between the two: an empty `leave` list gives the form with its
 * submit button, otherwise the facts are drawn without a button. `send` combines the typed reason
 * with names taken from that record and posts them together with the same `subject` that was used
 * for loading.
 */
import { Button, Cell, CellGroup, Field } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { AttendanceRecord, MeetingApi } from '../meeting_record'
import { finish, submit } from '../submit'
import { LeaveFacts } from './leave_record'

/** A member asks leave of a meeting, and sees later what became of it. */
export default defineComponent({
  props: {
    meetings: { type: String as () => MeetingApi, required: true },
    title: { type: String, required: true },
    /** The field that names what the screen was opened for: a meeting, or the member's part in it. */
    subject: { type: String, required: true },
    /** Ids of the windows that show the member's state; the opener when left out. */
    shownBy: Array as () => string[],
  },
  // `subject` is computed here once; later changes to the prop do not alter which record is loaded
  // or submitted.
  setup(props) {
    const vek = useVek()
    // The window parameter has one name, the request field varies: with `props.subject` set to
    // 'conferenceId' this gives an object with `conferenceId` holding the value of `detailsid`.
    const subject = { [props.subject]: vek.param('detailsid') }
    const record = useRecord<AttendanceRecord>(vek, `${props.meetings}detail/findById`, subject)
    const reason = shallowRef('')

    // Title, name and branch are copied from the loaded record, so only `content` comes from what
    // the member typed. `request` is spread last and would win over a field of the same name in
    // `subject`.
    function send({ conference, userName }: AttendanceRecord): void {
      const request = { title: conference.title, userName, bumenName: conference.forbumname, content: reason.value }
      submit(vek, `${props.meetings}detail/userLeave`, { ...subject, ...request }, () =>
        finish(vek, '请假申请已提交', props.shownBy),
      )
    }

    const form = ({ conference, userName }: AttendanceRecord) => (
      <CellGroup title="提交请假信息">
        <Cell title="标题" value={conference.title} />
        <Cell title="姓名" value={userName} />
        <Cell title="所属支部" value={conference.forbumname} />
        <Field
          v-model={reason.value}
          type="textarea"
          label="请假事由"
          labelAlign="top"
          placeholder="请输入"
          rows={5}
          autosize
        />
      </CellGroup>
    )

    const conclusions: Record<string, string> = { 4: '【批准请假】', 7: '【驳回】' }
    // Runs only when `leave` has at least one entry, which is why `request` is read without a
    // check. The first entry is the request and the second, if there is one, the review. With a
    // review and state 7 the request is marked refused and the conclusion reads 【驳回】; without a
    // review the request itself carries the 【待审核】 row.
    const facts = ({ state, leave: [request, review] }: AttendanceRecord) => (
      <>
        <LeaveFacts
          heading="提交请假信息:"
          entry={request}
          refused={!!review && same(state, 7)}
          rows={[
            ['标题:', request.title],
            ['申请人:', request.userName],
            ['所属支部：', request.bumenName],
            ['请假事由：', request.content],
            ...(review ? [] : [['审核结论：', '【待审核】'] as const]),
          ]}
        />
        {review && (
          <LeaveFacts
            heading="审核请假信息:"
            entry={review}
            rows={[
              ['审核意见', review.content],
              ...(conclusions[state] ? [['审核结论：', conclusions[state]] as const] : []),
            ]}
          />
        )}
      </>
    )

    return () => {
      const mine = record.value
      // While the record is absent this is undefined, so the page gets no footer and draws neither
      // the form nor the facts.
      const asking = mine && !mine.leave.length
      const foot = () => (
        <Button type="primary" block onClick={() => mine && send(mine)}>
          提交
        </Button>
      )
      return (
        <Page title={props.title} ground missing={!mine} v-slots={asking ? { foot } : {}}>
          {mine && (asking ? form(mine) : facts(mine))}
        </Page>
      )
    }
  },
})
