/*
 * Provides one searchable, filterable meeting list that serves both joined and launched meetings.
 * A `ListKind` holds what differs between them: endpoint, field names, filters and the text for an
 * empty list. `useMeetingList` turns it into state and pages, and `MeetingList` draws them.
 * Because the state lives in the returned object and not in the component, typed text, filter and
 * loaded pages survive when the component is drawn anew.
 */
import { shallowReactive } from 'vue'
import type { Vek } from '../../core/client/vek'
import { StateBadge } from '../../core/kit/display/state_badge'
import { FilterButton } from '../../core/kit/lists/filter_button'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { SearchBar } from '../../core/kit/lists/search_bar'
import {
  type AttendanceRecord,
  attendanceStates,
  conferenceStates,
  type MeetingRecord,
  meetingStates,
  ownStates,
  revisedMeetings,
} from '../meeting_record'
import { MeetingRow } from '../meeting_row'

interface ListKind {
  endpoint: string
  /** Names of the fields that carry the search text and the families. */
  title: string
  type: string
  /** Fields of the filters; a choice fills one and empties the other. */
  filters: [field: string, choices: Record<string, string>][]
  empty: string
}

/**
 * Rows here are attendance records, so title and type are addressed through `conference.`, and
 * there are two state filters: the meeting's and the member's own.
 */
export const joinedMeetings: ListKind = {
  endpoint: 'detail/query',
  title: 'regex:conference.title',
  type: 'in:conference.type|array-integer',
  filters: [
    ['in:conference.state|array-integer', meetingStates],
    ['in:state|array-integer', ownStates],
  ],
  empty: '暂无参与的会议',
}

export const launchedMeetings: ListKind = {
  endpoint: 'queryme',
  title: 'regex:title',
  type: 'in:type|array-integer',
  filters: [['in:state|array-integer', meetingStates]],
  empty: '暂无发起的会议',
}

/** A list with its search and filter. The search box is empty again once it has been answered. */
export function useMeetingList(vek: Vek, kind: ListKind, family: unknown) {
  // `text` follows the box, while `searched` keeps what was last asked for; the message for an
  // empty result needs it after the box has been cleared.
  const state = shallowReactive({ text: '', searched: '', chosen: '全部' })
  let searching = false
  const pages = usePages<MeetingRecord | AttendanceRecord>(
    vek,
    revisedMeetings + kind.endpoint,
    () => {
      // Noting the text while the request is built lets `read` tell whether more has been typed
      // since.
      state.searched = state.text
      searching = true
      // Each filter field is sent even when the choice is not among its labels, with '' as its
      // value. The type field covers two codes of the family: family 1 gives '101,102'.
      const filters = kind.filters.map(([field, choices]) => [field, choices[state.chosen] ?? ''])
      return { [kind.title]: state.text, ...Object.fromEntries(filters), [kind.type]: `${family}01,${family}02` }
    },
    {
      read(answer) {
        // Suppose 'abc' was searched: if the box still holds 'abc' when a readable answer arrives
        // it is emptied, but if it holds 'abcd' by then it is left alone.
        const found = readPage<MeetingRecord | AttendanceRecord>(answer)
        // What has been typed since then stays.
        if (found && searching && state.text === state.searched) state.text = ''
        // The flag drops only after a readable answer, so an unreadable one leaves the text in
        // place and a later answer can still clear it. Once it has dropped, answers leave the box
        // alone until another request is built.
        searching &&= !found
        return found
      },
    },
  )
  // `family` may be a number or a string, so it is converted before the comparison.
  return { kind, state, pages, dated: String(family) !== '4' }
}

interface Props {
  list: ReturnType<typeof useMeetingList>
  /** A row of the joined meetings opens the member's part, the others open the meeting. */
  onOpen: (id: string) => void
}

export function MeetingList({ list: { kind, state, pages, dated }, onOpen }: Props) {
  // The labels of all filters are merged into one menu, so a single choice is held at a time.
  const items = ['全部', ...kind.filters.flatMap(([, choices]) => Object.keys(choices))]
  const choose = (item: string) => {
    state.chosen = item
    pages.restart()
  }
  const row = (item: MeetingRecord | AttendanceRecord) => {
    // The presence of `conference` tells an attendance record from a meeting. For a joined row the
    // meeting's data comes from inside it, but key and tap use the attendance record's own id.
    const joined = 'conference' in item
    const meeting = joined ? item.conference : item
    return (
      <div key={item._id} class="px-3 pt-3">
        <MeetingRow meeting={meeting} dated={dated} onTap={() => onOpen(item._id)}>
          {joined && <StateBadge table={attendanceStates} state={item.state} />}
          <StateBadge table={conferenceStates} state={meeting.state} />
        </MeetingRow>
      </div>
    )
  }
  return (
    <div class="flex h-full flex-col bg-ground">
      <SearchBar v-model={state.text} onSearch={pages.restart}>
        <FilterButton items={items} chosen={state.chosen} onChoose={choose} />
      </SearchBar>
      <div class="min-h-0 flex-1 overflow-y-auto pb-3">
        <PagedList pages={pages} row={row} empty={state.searched ? `没有找到“${state.searched}”` : kind.empty} />
      </div>
    </div>
  )
}
