/*
 * Makes up a past for each branch without branches below it: meetings held since the start of last
 * year, up to the first one of the same kind in `meetings`. Only the few facts in HeldMeeting are
 * kept, and `whole` expands one when it is asked for by id. meetingById and meetingsOf join this
 * past with the live meetings, so callers need not know from which of the two a meeting comes.
 */
import dayjs from 'dayjs'
import { collection } from '../answers'
import { stamp } from '../tenant/module_records'
import { dice, type Tenant } from '../tenant/tenant'
import { agenda, isRecorded, type Meeting, meetingState, meetings, meetingTypes } from './meetings'

interface HeldMeeting {
  _id: string
  forBumenId: string
  meetType: string
  meetTypeName: string
  start: string
  /** User ids of who was invited, and of who came. */
  invited: string[]
  present: string[]
}

/** What a branch has to hold in a year, by kind. */
export const duties = [
  ...meetingTypes[1].map(kind => ({ ...kind, yearly: 4 })),
  { ...meetingTypes[2][1], yearly: 4 },
  { _id: '8', name: '组织生活会', yearly: 2 },
]

/** What branches held since the beginning of last year, as far as `meetings` does not reach back. */
export const heldMeetings = collection(tenant => {
  const from = dayjs().startOf('year').subtract(1, 'year')
  return tenant.branches
    .filter(({ hasChild }) => !hasChild)
    .flatMap(({ _id: forBumenId }) => {
      const own = meetings(tenant).filter(meeting => meeting.forBumenId === forBumenId)
      // Earliest live meeting of that kind in the branch, or the present moment if there is none.
      // Made-up meetings must start before it, so the two lists do not overlap and none lies in
      // the future.
      const first = (name: string) =>
        own
          .filter(({ meetTypeName }) => meetTypeName === name)
          .map(({ start }) => start)
          .sort()[0] ?? stamp()
      // The branch id is the seed, and each draw takes the next number. One more random() call, or
      // one moved, changes the meetings that come after it.
      const random = dice(Number(forBumenId))
      // Between 0.55 and 1.05, the share of its duties that a branch fulfils; from 1 upwards no
      // meeting is dropped.
      const diligence = 0.55 + random() * 0.5
      const invited = tenant.members(forBumenId).filter(({ type, valid }) => type >= 3 && valid === 1)
      return duties
        .flatMap(({ _id, name, yearly }, kind) =>
          Array.from({ length: yearly * 2 }, (_, at): HeldMeeting => {
            // Each meeting gets an equal slot of the year and lies between 0.1 and 0.9 of it, so
            // they stay in order. With four a year, at = 5 and a draw of 0.5, it is 5.5 * 365 / 4,
            // about 502 days after the start.
            const day = from.add(((at + 0.1 + random() * 0.8) * 365) / yearly, 'day')
            // Adding 10 gives the slot two digits, 10 to 17 at four a year: branch 12, kind 0,
            // slot 3 becomes "12013".
            return {
              _id: `${forBumenId}${kind}${at + 10}`,
              forBumenId,
              meetType: _id,
              meetTypeName: name,
              start: stamp(day.hour(9 + Math.floor(random() * 7)).minute(30)),
              invited: invited.map(({ _id }) => _id),
              present: invited.filter(() => random() < 0.86).map(({ _id }) => _id),
            }
          }),
        )
        .filter(({ start, meetTypeName }) => start < first(meetTypeName) && random() < diligence)
    })
})

/** One of them with all that is known of any meeting. */
function whole(tenant: Tenant, held: HeldMeeting): Meeting {
  const { _id, forBumenId, meetType, meetTypeName, start, invited, present } = held
  const secretary = tenant.members(forBumenId).find(({ isrec }) => isrec)
  const came = new Set(present)
  // A new object on each call, so whatever is written to it does not reach the held list.
  return {
    _id,
    meetType,
    meetTypeName,
    start,
    forBumenId,
    type: 0,
    modelType: 1,
    title: `${dayjs(start).format('YYYY年M月')}${meetTypeName}`,
    userId: secretary?._id ?? '',
    end: stamp(dayjs(start).add(90, 'minute')),
    address: '党员活动室',
    content: agenda.join('\n'),
    images: [],
    materials: [],
    scenePhotos: [],
    minutePictures: [],
    attachments: [],
    attendances: invited.map(userId => ({
      _id: `${_id}${userId}`,
      userId,
      read: true,
      signed: came.has(userId) ? 'in time' : undefined,
      leave: [],
    })),
  }
}

export const meetingById = (tenant: Tenant, id: string): Meeting | undefined => {
  const held = heldMeetings(tenant).find(({ _id }) => _id === id)
  // A live meeting is returned as the very object in the list, and callers change it in place.
  return held ? whole(tenant, held) : meetings(tenant).find(({ _id }) => _id === id)
}

type Line = Pick<Meeting, '_id' | 'forBumenId' | 'meetTypeName' | 'start'>

/** Whatever took place in a year, the newest first. */
export function meetingsOf(tenant: Tenant, year: number, branches: Set<string>, kind: RegExp): Line[] {
  const over = meetings(tenant).filter(meeting => isRecorded(meeting) || meetingState(meeting) >= 2)
  // The year is compared as text at the beginning of `start`. `kind` must come without the g flag,
  // since `test` would then remember its position and pass over lines.
  return [...over, ...heldMeetings(tenant)]
    .filter(
      ({ forBumenId, start, meetTypeName }) =>
        start.startsWith(`${year}-`) && branches.has(forBumenId) && kind.test(meetTypeName),
    )
    .sort((a, b) => b.start.localeCompare(a.start))
}
