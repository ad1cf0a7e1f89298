/*
 * Describes the form rows that are filled on other screens: how each opens its screen and how the
 * answer becomes draft fields. The form calls open with the draft and a go function, then listens
 * for the event and merges what take returns. A take therefore returns only the fields that
 * change. Event names must differ from row to row, since one shared by two rows would run both
 * takes.
 */
import { type DataResult, same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { Params } from '../../platform/windows'
import { familyOf } from '../meeting_record'
import { attendanceGroups, type DraftField, isRevised, joined, type MeetingDraft } from './meeting_draft'

interface Opening {
  vek: Vek
  draft: MeetingDraft
  actCode?: string
  /** Opens a picker of the form's edition. */
  go: (screen: string, params: Params) => void
}

/** A row of a meeting's form that is filled on another screen, which answers with an event. */
export interface MeetingChoice {
  /** The text that the row shows. */
  shows: DraftField
  /** What must be there first, and what is said when it is not. */
  needs?: readonly [field: DraftField, fault: string]
  open: (opening: Opening) => void
  event: string
  // biome-ignore lint/suspicious/noExplicitAny: each picker answers in its own way
  take: (detail: any, draft: MeetingDraft) => Partial<MeetingDraft>
}

const person = (
  peopleType: number,
  event: string,
  id: 'summaryId' | 'hostId',
  name: 'summaryName' | 'hostName',
): MeetingChoice => ({
  shows: name,
  needs: ['people', '请选择参与人'],
  open: ({ draft, go }) => go('../summary/people', { peopleType, selectArr: draft.people, selecteId: draft[id] }),
  event,
  // The computed keys fill the pair named by the arguments: for the host, an _id of 7 and the name
  // " Ann " give hostId 7 and hostName "Ann".
  take: ({ obj }) => ({ [id]: obj._id, [name]: obj.name.trim() }),
})

function attendance(peopleType: 1 | 2 | 3): MeetingChoice {
  const { event, ids, text } = attendanceGroups[peopleType]
  return {
    shows: text,
    needs: ['people', '请先选择参会人员'],
    // The draft keeps the ids as one text, so "a,b" is split into a and b. Splitting an empty text
    // yields one empty entry, which the filter removes.
    open: ({ draft, go }) =>
      go('addoldmeets/joinpeople', {
        peopleType,
        selectArr: draft.people,
        peoplesectionid: draft[ids].split(',').filter(Boolean),
      }),
    event,
    take: ({ selectArr, joinpeople }) => ({ [ids]: joined(selectArr), [text]: joinpeople.trim() }),
  }
}

export const meetingChoices = {
  branch: {
    shows: 'forbumname',
    // A revised type carries family and mode together, so only the family is passed on: 401 goes
    // out as 4. A classic type goes as it is.
    open: ({ draft, actCode, go }) =>
      go('generalBranch', {
        peoplesectionid: draft.picked?.id,
        sectionname: draft.picked?.name,
        type: isRevised(draft) ? familyOf(draft.type).family : draft.type,
        actCode,
      }),
    event: 'toBumen',
    // Choosing a different branch empties the people, who were picked for the former one. Choosing
    // the same branch again makes others false, which spreads to nothing and leaves them alone.
    take({ peoplesectionid: id, sectionname }, { picked }) {
      const name = sectionname.trim()
      const others = !same(picked?.id, id) && { people: [], peopleText: '' }
      return { forBumenId: id, forbumname: name, picked: { id, name }, ...others }
    },
  },
  people: {
    shows: 'peopleText',
    needs: ['forbumname', '请选择组织部门'],
    open: ({ draft, go }) =>
      go('joinpeople', {
        peoplesectionid: draft.forBumenId,
        peoplesection: draft.forbumname,
        selectArr: draft.people,
      }),
    event: 'joinpeople',
    take: ({ selectArr, joinpeople }) => ({ people: selectArr, peopleText: joinpeople.trim() }),
  },
  related: {
    shows: 'relatedText',
    // The meetings on offer are fetched first and handed to the picker, so no screen opens without
    // an answer.
    open: ({ vek, draft, go }) =>
      vek.ajax<DataResult<{ _id: string; name: string }[]>>(
        'reuseFunctionCategory/getThreeLessons',
        { categoryId: draft.meetType },
        answer => answer && go('selectMeet', { selectArr: answer.data, selecteId: draft.correlationIdList }),
      ),
    event: 'selectMeet',
    // A single meeting shows its name; three show the first name followed by "…3个会议".
    take: ({ obj }: { obj: { _id: string; name: string }[] }) => ({
      correlationIdList: joined(obj.map(({ _id }) => _id)),
      relatedText: obj.length > 1 ? `${obj[0].name}…${obj.length}个会议` : obj[0].name,
    }),
  },
  signed: attendance(1),
  leave: attendance(2),
  absent: attendance(3),
  minuteTaker: person(1, 'summaryPeople', 'summaryId', 'summaryName'),
  host: person(2, 'hostPeople', 'hostId', 'hostName'),
} satisfies Record<string, MeetingChoice>
