/*
 * Shows the same meetings from one endpoint in five ways, chosen by the `type` parameter. Each
 * entry of `kinds` says which rows and badge a card has, which screen it leads to and what may
 * keep it shut. `meetings` picks the entry and builds the list from it; the type also goes to the
 * server with every search. The stage texts and the test for open evaluation come from the life
 * record, so the cards here only arrange them.
 */
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Card } from '../../core/kit/display/record_card'
import type { StateLook } from '../../core/kit/display/state_badge'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import {
  appraisalStage,
  evaluationOpen,
  evaluationStart,
  type LifeMeeting,
  type LifeMeetingParams,
  type MeetingListParams,
  meetingStage,
  period,
  progress,
} from './life_record'

/**
 * `search` and `bar` are optional list parts: a kind without them passes undefined on to the list.
 */
interface Kind extends Pick<RecordList<LifeMeeting>, 'search' | 'bar'> {
  title: string
  rows: (meeting: LifeMeeting) => LabelRow[]
  label: (meeting: LifeMeeting) => string | undefined
  /** The screen that a meeting leads to. */
  leads: string
  /** Why it does not lead there now, if so. */
  shut?: (meeting: LifeMeeting) => string | false
}

/**
 * Shared by the kinds 0 and 1, which follow the meeting itself; 2 and 4 show the time of the
 * appraisal instead.
 */
const meetingRows = (meeting: LifeMeeting): LabelRow[] => [
  ['时间：', period(meeting.stateDate, meeting.endDate)],
  ['进度：', progress(meetingStage(meeting))],
]
const appraisedAt = ({ appraisalStartDate, appraisalEndDate }: LifeMeeting): LabelRow => [
  '时间：',
  period(appraisalStartDate, appraisalEndDate),
]
const mutual: LabelRow = ['民主评议：', '党员互评']

const own: Kind = {
  title: '组织生活会',
  bar: { label: '发起', open: vek => vek.open('meetinglaunch.html') },
  rows: meetingRows,
  // Undefined for a state outside 0 to 4, and then the card has no badge.
  label: meeting => meetingStage(meeting)?.label,
  leads: 'meetDetail',
}
/**
 * The record type demands an entry for each type in `MeetingListParams`, so a new type there does
 * not compile until it is described here.
 */
const kinds: Record<MeetingListParams['type'], Kind> = {
  0: own,
  1: { ...own, title: '组织生活会管理', bar: undefined, search: '请输入部门名字' },
  2: {
    title: '民主评议管理',
    rows: meeting => [appraisedAt(meeting), ['进度：', progress(appraisalStage(meeting))]],
    label: meeting => appraisalStage(meeting)?.label,
    leads: 'appraiseDetail',
    // Gives the reason while the meeting is in state 0, and false afterwards, which lets the card
    // open.
    shut: ({ state }) => same(state, 0) && '评议未开始',
  },
  3: {
    title: '党员互评',
    rows: meeting => [['开始时间：', evaluationStart(meeting)], mutual],
    // Indexed by the meeting's state: 0 is not begun, 1 is running, 2 to 4 are over. This differs
    // from `meetingStage`, which counts 0 to 2 as running.
    label: ({ state }) => ['未开始', '进行中', '已结束', '已结束', '已结束'][Number(state)],
    leads: 'mutualList',
    // Judged when the card is tapped, against the clock of that moment, though `state` is as old
    // as the loaded list.
    shut: meeting => !evaluationOpen(meeting) && '互评未开始',
  },
  4: {
    title: '民主评议结果',
    rows: meeting => [appraisedAt(meeting), mutual],
    label: () => '已结束',
    // The blank belongs to the name.
    leads: 'appraiseResult ',
  },
}

/**
 * Keyed by the label itself, so a changed label text loses its colour and falls back to the muted
 * one.
 */
const colours: Record<string, string> = { 未开始: 'var(--color-warn)', 进行中: 'var(--color-good)' }
const badge = (text?: string): StateLook | undefined => {
  const color = colours[text ?? ''] ?? 'var(--color-muted)'
  return text ? { text, color } : undefined
}

function meetings(vek: Vek): RecordList<LifeMeeting> {
  const { type = 0 } = vek.params<MeetingListParams>()
  // A type that has no entry is treated like 0, as is a missing one.
  const { title, bar, search, rows, label, leads, shut } = kinds[type] ?? own
  return {
    title,
    bar,
    search,
    clears: true,
    endpoint: 'meetingOfOrganizationLife/getMeetingList',
    fields: bumenName => ({ bumenName, type }),
    empty: '暂无会议',
    card: (meeting): Card => ({
      title: meeting.title,
      badge: badge(label(meeting)),
      rows: [['部门：', meeting.bumenName], ...rows(meeting)],
      open(vek) {
        // A shut meeting shows its reason and refreshes the window instead of opening.
        const why = shut?.(meeting)
        if (why) {
          vek.toast(why)
          return vek.window.refresh()
        }
        const { _id: meetid, title: meetname } = meeting
        // `.html` is put after the name as it stands, so the blank in the name for type 4 ends up
        // before the dot.
        vek.open(`${leads}.html`, { meetid, meetname } satisfies LifeMeetingParams)
      },
    }),
  }
}

export default listScreen({ meetings })
