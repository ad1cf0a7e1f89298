import { Button } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import type { StateLook } from '../../core/kit/display/state_badge'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { TabPages } from '../../core/kit/page/tab_pages'
import {
  type AttendanceRecord,
  conferenceStates,
  isRecord,
  type MeetingParams,
  revisedMeetings,
} from '../meeting_record'
import { leaveToOpener } from './leave_to_opener'
import { MeetingFacts, MeetingPeople } from './meeting_facts'
import { RecordSections } from './record_sections'

/** With a colour it only tells what has become of the sign-in; without one it signs in. */
interface SignButton extends Partial<StateLook> {
  text: string
  /** It works only from half an hour before the start. */
  gated?: true
}

const signIn: SignButton = { text: '会议签到' }
const signed: SignButton = { text: '已签到', color: '#ffffff', background: '#e43a15' }
const over: SignButton = conferenceStates[3]
const ended = { 5: { ...over, text: '缺勤' }, other: over }

/** By the meeting's state, then by the member's own. */
const signButtons: Record<number, { [own: number]: SignButton; other: SignButton }> = {
  0: { other: { ...signIn, gated: true } },
  1: { 2: signed, other: signIn },
  2: { 2: signed, 3: { ...over, text: '迟到' }, 4: { ...over, text: '已请假' }, other: signIn },
  3: ended,
  4: ended,
  5: ended,
}

interface Buttons {
  leave: boolean
  sign?: SignButton
}

/** What a member can do, and what has become of the sign-in. */
export function memberButtons(record?: Pick<AttendanceRecord, 'state' | 'conference'>): Buttons {
  if (!record) return { leave: true, sign: { ...signIn, gated: true } }
  if (isRecord(record.conference)) return { leave: false, sign: over }
  const state = Number(record.conference.state)
  const own = signButtons[state]
  return { leave: state === 0 || state === 1, sign: own?.[Number(record.state)] ?? own?.other }
}

const halfHour = 30 * 60_000

/** One meeting for a member who was invited, with the way to sign in or to ask for leave. */
export default defineComponent(() => {
  const vek = useVek()
  const { detailId } = vek.params<MeetingParams>()
  /** Whoever comes early can sign in from now on. */
  const doorsOpen = shallowRef(false)
  const back = leaveToOpener(vek)
  vek.window.on('backFun', () => vek.window.reload())

  let timer = 0
  /** Looks at the clock again every minute: a phone that slept holds its timers back. */
  function watchDoors(): void {
    const left = Number(mine.value?.conference.attendtime) - halfHour - Date.now()
    doorsOpen.value = left <= 0
    if (left > 0) timer = window.setTimeout(watchDoors, Math.min(left, 60_000))
  }
  vek.window.on('unload', () => clearTimeout(timer))

  const mine = useRecord<AttendanceRecord>(vek, `${revisedMeetings}detail/findById`, { detailId }, watchDoors)

  const askForLeave = () => vek.open('askforleave.html', { detailsid: detailId } satisfies MeetingParams)
  const scan = () => {
    const { _id: conferId, title } = mine.value!.conference
    vek.open('erweimatool.html', { detailId, conferId, title } satisfies MeetingParams)
  }

  const Buttons = () => {
    const { leave, sign } = memberButtons(mine.value)
    if (!leave && !sign) return null
    return (
      <div class="page-foot sticky bottom-0 flex gap-3">
        {leave && (
          <Button block onClick={askForLeave}>
            请假申请
          </Button>
        )}
        {sign &&
          (sign.color ? (
            <Button
              block
              disabled
              class="opacity-100!"
              style={{ color: sign.color, background: sign.background, borderColor: sign.background }}
            >
              {sign.text}
            </Button>
          ) : (
            <Button block type="primary" disabled={sign.gated && !doorsOpen.value} onClick={scan}>
              {sign.text}
            </Button>
          ))}
      </div>
    )
  }

  const facts = () => {
    const meeting = mine.value?.conference
    return (
      <div class="flex min-h-full flex-col justify-between">
        <div>{meeting && <MeetingFacts meeting={meeting} state={isRecord(meeting) ? 3 : meeting.state} />}</div>
        <Buttons />
      </div>
    )
  }
  const people = () => <MeetingPeople meetingId={mine.value?.conference._id} meeting={mine.value?.conference} />
  const record = () => mine.value && <RecordSections meeting={mine.value.conference} />
  return () => (
    <Page title="会议详情" back={back} fixed missing={!mine.value}>
      <TabPages
        pages={[
          { title: '会议详情', content: facts },
          { title: '参会人员', content: people },
          { title: '会议记录', content: record },
        ]}
      />
    </Page>
  )
})
