import dayjs from 'dayjs'
import { collection } from '../answers'
import { dice } from '../tenant/tenant'
import { meetings, meetingTypes, stamp } from './meetings'

interface HeldMeeting {
  bumenId: string
  /** Its kind among the three meetings and one lesson. */
  meetType: string
  meetTypeName: string
  start: string
  /** User ids of who came. */
  present: string[]
}

/** What branches held in the last two years, month by month, as far as `meetings` does not reach back. */
export const heldMeetings = collection(tenant =>
  tenant.branches
    .filter(({ hasChild }) => !hasChild)
    .flatMap(({ _id: bumenId }) => {
      const own = meetings(tenant).filter(({ forBumenId }) => forBumenId === bumenId)
      const first = (name: string) =>
        own
          .filter(({ meetTypeName }) => meetTypeName === name)
          .map(({ start }) => start)
          .sort()[0] ?? stamp()
      const random = dice(Number(bumenId))
      const people = tenant.members(bumenId).filter(({ type, valid }) => type >= 3 && valid === 1)
      return Array.from({ length: 24 }, (_, at): HeldMeeting => {
        const day = dayjs().subtract(at * 30 + 3 + Math.floor(random() * 20), 'day')
        const present = people.filter(() => random() < 0.86).map(({ _id }) => _id)
        return {
          bumenId,
          meetType: meetingTypes[1][at % 4]._id,
          meetTypeName: meetingTypes[1][at % 4].name,
          start: stamp(day.hour(9 + Math.floor(random() * 7)).minute(30)),
          present,
        }
      }).filter(({ start, meetTypeName }) => start < first(meetTypeName))
    }),
)
