/*
 * Describes the searchable list of democratic-life meetings, ten to a request, with a card for
 * each that shows its state, branch counts and dates.
 */
import type { Card } from '../../core/kit/display/record_card'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import { chip, type DemocraticMeeting, days, type RecordParams } from './democratic_record'

export default listScreen({
  democratic: (): RecordList<DemocraticMeeting> => ({
    title: '民主生活会',
    endpoint: 'meetingOfDemocraticLife/getMeetingList',
    clears: true,
    search: '搜索',
    searchButton: '搜索',
    empty: '暂无会议',
    // The search text is matched against the title.
    fields: search => ({ size: 10, 'regex:title': search }),
    card: (meeting): Card => ({
      title: meeting.title,
      badge: chip(meeting.state),
      rows: [
        ['参与部门数量：', meeting.bumenNum],
        ['完成数：', meeting.bumenFinishNum],
        ['起止时间：', days(meeting)],
      ],
      // Hands over the whole meeting, from which the next screen takes the id.
      open: vek => vek.open('list.html', { dataObj: meeting } satisfies RecordParams<DemocraticMeeting>),
    }),
  }),
})
