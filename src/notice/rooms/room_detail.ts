/*
 * Describes the detail screen of one meeting room: its picture and text, the times already booked,
 * and a button that leads to the booking form. The id from the detailId parameter feeds two reads;
 * record takes the room out of their answers, while pages builds the blocks from the room and the
 * bookings. The same id travels on to the form.
 */
import { type DataResult, recordOf } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { timeRange } from '../../core/client/texts'
import type { DetailButton, DetailPage } from '../../core/kit/details/detail_kind'
import { type DetailKind, to } from '../../core/kit/details/detail_kind'
import { detailScreen } from '../../core/kit/details/detail_screen'
import { smallPicture } from '../../core/kit/display/avatar'
import { readPage } from '../../core/kit/lists/pages'
import { type BookingRecord, localTime, type RoomParams, type RoomRecord } from './room_record'

interface Answers {
  room: DataResult<RoomRecord>
  bookings: DataResult<BookingRecord[]>
}

/** A room, and when it is taken. */
const room: DetailKind<RoomRecord, Answers> = {
  title: '会议室详情',
  param: 'detailId',
  // These keys have to match those of Answers, because record and pages look the answers up by
  // them.
  reads: roomId => ({
    room: ['app/meetingRoom/queryById', { roomId }],
    bookings: ['app/meetingApplyFor/getAppointmentList', { roomId }],
  }),
  // Without its bookings a room would look free.
  record: ({ room, bookings }) => (readPage(bookings) ? recordOf<RoomRecord>(room) : undefined),
  // A room without an image gets the building blank; otherwise the small picture and its preview
  // are both made from the same file id.
  pages: ({ name, createTime, content, image }, { answers }): DetailPage[] => [
    {
      blocks: [
        { heading: name },
        { facts: [['clock', createTime && `${localTime(createTime)}添加`]] },
        image ? { pictures: [smallPicture(image)], previews: [storedAddress(image)] } : { blank: 'building' },
        { lines: content ? [content] : undefined },
        {
          title: '已预约的时间',
          lines: readPage<BookingRecord>(answers.bookings)?.items.map(({ startTime, endTime }) =>
            timeRange(localTime(startTime), localTime(endTime)),
          ),
          none: '暂无预约',
        },
      ],
    },
  ],
  buttons: (_, { id: detailId }): (DetailButton | false)[] => [
    { text: '申请使用', main: true, act: to('upRoom.html', { detailId } satisfies RoomParams) },
  ],
}

export default detailScreen({ room })
