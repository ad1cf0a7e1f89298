/*
 * Lends out meeting rooms, at most five per tenant at a time. Taking one stores its zcode in the
 * tenant's set, and the place stays taken until that code is handed in.
 */
import { collection, done, type Endpoints, Refusal } from '../answers'
import { needRole } from '../tenant/roles'

/** The meeting rooms that are in use, by the code that gives them back. */
const rooms = collection(() => new Set<string>())

const most = 5

export const videoMeetings: Endpoints = {
  'zhumu/getResources'(call) {
    const { tenant, user, fields } = call
    if (fields.type === '1') needRole(call, 'videoMeetingAttendant')
    if (rooms(tenant).size >= most) throw new Refusal('视频会议资源已用完，请稍后再试')
    const number = tenant.newId()
    const zcode = `ZM${number}`
    rooms(tenant).add(zcode)
    return {
      success: true,
      data: { topic: `${tenant.name}视频会议`, meetingNo: `880${number}`, name: user.name, type: fields.type, zcode },
    }
  },
  'zhumu/releaseResources'({ tenant, fields }) {
    // A code works once: delete answers false the second time.
    if (!rooms(tenant).delete(fields.zcode)) throw new Refusal('没有这个会议资源')
    return done
  },
}
