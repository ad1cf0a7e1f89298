/*
 * Loads one meeting by its id and spreads it over three tabs: facts with action buttons, people in
 * figures, and the record. Which buttons appear, and whether they work, is looked up from the
 * meeting's state. One quiet reload serves several occasions: the window's refresh, the use of a
 * sign-in ticket, and the return from a list of people. Since everything is rendered from the same
 * record, such a reload updates all tabs at once.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { finish, submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { TabPages } from '../../core/kit/page/tab_pages'
import { useSignTicket } from '../../core/kit/tickets/sign_ticket'
import { isRecord, type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'
import { leaveToOpener } from './leave_to_opener'
import { MeetingFacts, MeetingPeople } from './meeting_facts'
import { RecordSections } from './record_sections'

/** A button that is left out does not show; one that is false shows but does nothing. */
interface Buttons {
  change?: boolean
  ticket?: boolean
  remove?: true
}

/**
 * The fallback for states missing from the table below: both buttons show, neither works.
 */
const over: Buttons = { change: false, ticket: false }
const open: Buttons = { change: false, ticket: true }
/**
 * Only state -1 offers removal, and it then replaces the other two buttons. State 0 allows changes
 * but no ticket yet; 1 and 2 allow the ticket but no more changes.
 */
const byState: Record<number, Buttons> = {
  [-1]: { remove: true },
  0: { change: true, ticket: false },
  1: open,
  2: open,
}

/** What the organiser can do; until the meeting is there, what most meetings offer. */
export function organiserButtons(meeting?: Pick<MeetingRecord, 'type' | 'state'>): Buttons {
  // Number() lets a state of "1" find the same row as 1. A state of 3, or one that is not a
  // number, finds none and gets the fallback. A meeting for which isRecord holds gets an empty
  // object, so no buttons at all.
  if (!meeting) return { change: true, ticket: true }
  return isRecord(meeting) ? {} : (byState[Number(meeting.state)] ?? over)
}

/** One meeting for whoever runs it: its facts, its people in figures, and its record. */
export default defineComponent(() => {
  const vek = useVek()
  const conferId = vek.params<MeetingParams>().detaillsId
  const meeting = useRecord<MeetingRecord>(vek, `${revisedMeetings}findById`, { conferId })
  const back = leaveToOpener(vek)
  /** Later readings bring new figures and are not worth a word. */
  const read = () => meeting.load({ noload: true })
  // The tab stays.
  vek.window.offer({ refresh: read })

  const { SignTicket, showTicket } = useSignTicket(vek, {
    api: revisedMeetings,
    subject: () => ({ conferId }),
    // Passed as a function because the meeting has not arrived during setup; until it does, the
    // title is empty.
    title: () => meeting.value?.title ?? '',
    onUsed: read,
  })

  const remove = () => submit(vek, `${revisedMeetings}delById`, { conferId }, finish('删除成功'))
  // Each screen expects the meeting's id under its own parameter name, so the name is chosen along
  // with the screen.
  const openFor = (screen: string, name: keyof MeetingParams) => () => vek.open(screen, { [name]: conferId })

  const Buttons = () => {
    const { change, ticket, remove: removable } = organiserButtons(meeting.value)
    // Compares with undefined instead of testing for a falsy value: a change of false must still
    // draw the bar with its button disabled.
    if (change === undefined && !removable) return null
    return (
      <div class="page-foot sticky bottom-0 flex gap-3">
        {removable ? (
          <Button block type="primary" onClick={remove}>
            删除
          </Button>
        ) : (
          <>
            <Button block disabled={!change} onClick={openFor('changemsg.html', 'meetid')}>
              变更
            </Button>
            <Button block type="primary" disabled={!ticket} onClick={showTicket}>
              签到二维码
            </Button>
          </>
        )}
      </div>
    )
  }

  const facts = () => (
    <div class="flex min-h-full flex-col justify-between">
      <div>
        {meeting.value && (
          <MeetingFacts meeting={meeting.value} state={isRecord(meeting.value) ? undefined : meeting.value.state} />
        )}
      </div>
      <Buttons />
    </div>
  )
  // The id comes from the window's parameters, so the entries can be opened even before the
  // meeting has loaded.
  const people = () => <MeetingPeople organiser meetingId={conferId} meeting={meeting.value} onReturn={read} />
  const record = () =>
    meeting.value && (
      <RecordSections
        meeting={meeting.value}
        onPhotos={openFor('upmeetingimg.html', 'upmeetid')}
        onMinutes={openFor('upmeetingrecord.html', 'upmeetid')}
        noFiles="（请在PC端编辑提交）"
      />
    )
  return () => (
    <Page title="会议详情" back={back} fixed missing={!meeting.value}>
      <TabPages
        pages={[
          { title: '会议详情', content: facts },
          { title: '参会人员', content: people },
          { title: '会议记录', content: record },
        ]}
      />
      <SignTicket />
    </Page>
  )
})
