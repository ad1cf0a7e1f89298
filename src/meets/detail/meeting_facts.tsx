/*
 * Renders two parts of a meeting's detail page from one MeetingRecord: the descriptive sections,
 * and a column of buttons with head counts. Neither part loads anything; the caller passes the
 * record in and may pass none to the second while it is still loading. The buttons come from a
 * table in which each entry computes its own figures and the parameters for the screen it opens.
 * The caller can have itself called back on return from such a screen, for instance to read the
 * figures again.
 */
import type { FunctionalComponent } from 'vue'
import { timeRange } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Dated } from '../../core/kit/display/dated'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { StateBadge } from '../../core/kit/display/state_badge'
import { Nothing, Section } from '../../core/kit/page/section'
import { conferenceStates, type MeetingParams, type MeetingRecord } from '../meeting_record'
import { FileNames } from './record_sections'

interface FactProps {
  meeting: MeetingRecord
  /** The state that the badge tells; none without it. */
  state?: number | string
}

/** What a meeting is about, when and where; buttons may follow. */
export function MeetingFacts({ meeting, state }: FactProps) {
  // Type and address are joined only after empty values are dropped, so a meeting without an
  // address shows no dangling space. The icon name doubles as the key of its row, so it may appear
  // once only.
  const lines: [IconName, string][] = [
    ['flag', meeting.forbumname],
    ['home', [meeting.meetTypeName, meeting.address].filter(Boolean).join('　')],
    ['clock', timeRange(meeting.formatAttendtime, meeting.formatEndTime)],
  ]
  return (
    <>
      <header class="px-4 py-4">
        <div class="flex items-start justify-between gap-3">
          <h2 class="text-lg leading-snug font-medium wrap-anywhere">{meeting.title}</h2>
          <StateBadge table={conferenceStates} state={state} />
        </div>
        {lines.map(([icon, text]) => (
          <p key={icon} class="mt-2 flex gap-2 text-muted wrap-anywhere">
            <Icon name={icon} class="mt-0.5 size-5!" />
            <Dated text={text} />
          </p>
        ))}
      </header>
      <Section title="会议内容">{meeting.content ? <RichText markup={meeting.content} /> : <Nothing />}</Section>
      <Section title="图片">
        {meeting.imageUrls?.length ? (
          <Gallery pictures={meeting.imageUrls} previews={meeting.imagePreviewUrls} />
        ) : (
          <Nothing />
        )}
      </Section>
      <Section title="会议材料">
        <FileNames names={meeting.fileNames} />
      </Section>
    </>
  )
}

interface PeopleEntry {
  title: string
  screen: string
  /**
   * Must cope with an empty object, which is what it gets before the meeting has arrived; a figure
   * left undefined is then shown as 0.
   */
  figures: (meeting: MeetingRecord) => [label: string, people?: number][]
  params: (meetid: string, meeting?: MeetingRecord) => MeetingParams
  organiser?: true
}

const peopleEntries: PeopleEntry[] = [
  {
    title: '会议通知',
    screen: 'informdetails.html',
    // The defaults keep the subtraction from giving NaN when there is no meeting yet. With
    // userCount 12 and noReader 5 the entry shows 7 read and 5 unread.
    figures: ({ userCount = 0, noReader = 0 }) => [
      ['已阅', userCount - noReader],
      ['未阅', noReader],
    ],
    // The list of readers compares launchuser with the member to decide about reminders. It stays
    // undefined if the entry is opened before the meeting is there.
    params: (meetid, meeting) => ({ meetid, launchuser: meeting?.userId }),
  },
  {
    title: '请假管理',
    screen: 'manageleave.html',
    // Leaves granted or asked for are taken as the record gives them; nothing is computed here.
    figures: ({ isLeave, istoLeave }) => [
      ['请假', isLeave],
      ['待审批', istoLeave],
    ],
    params: meetid => ({ meetid }),
    organiser: true,
  },
  {
    title: '会议签到',
    screen: 'registration.html',
    figures: ({ userCount, isSin, isLeave, isNduty }) => [
      ['应到', userCount],
      ['实到', isSin],
      ['请假', isLeave],
      ['缺勤', isNduty],
    ],
    params: meetid => ({ meetid }),
  },
]

interface PeopleProps {
  /**
   * Without an id all entries are disabled, since each list is looked up by it. The id may be
   * known before the meeting itself.
   */
  meetingId?: string
  /** Brings the figures. */
  meeting?: MeetingRecord
  /**
   * Entries marked for the organiser are filtered out unless this is set.
   */
  organiser?: boolean
  /** One of the lists has been left. */
  onReturn?: () => void
}

/** Who was invited, in figures; each entry opens its list. */
export const MeetingPeople: FunctionalComponent<PeopleProps> = ({ meetingId, meeting, organiser, onReturn }) => {
  const vek = useVek()
  return (
    <div class="grid min-h-full content-start gap-3 bg-ground p-3">
      {peopleEntries
        .filter(entry => organiser || !entry.organiser)
        .map(({ title, screen, figures, params }) => (
          <button
            key={title}
            type="button"
            class="rounded-xl bg-white p-4 text-left"
            disabled={!meetingId}
            onClick={() => meetingId && vek.open(screen, { ...params(meetingId, meeting) }, { hide: onReturn })}
          >
            <span class="flex items-center justify-between font-medium">
              {title}
              <Icon name="next" class="size-5! text-faint" />
            </span>
            <span class="mt-3 flex flex-wrap gap-x-4 gap-y-2">
              {figures(meeting ?? ({} as MeetingRecord)).map(([label, people = 0]) => (
                <span key={label} class="text-muted">
                  {label} <b class="text-lg font-medium text-ink">{people}</b>人
                </span>
              ))}
            </span>
          </button>
        ))}
    </div>
  )
}
