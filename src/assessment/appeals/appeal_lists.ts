/*
 * Describes two lists for the shared list screen, one of appeals and one of published evaluations.
 * Each entry reads the parameters its window was opened with, then returns the endpoint, the
 * request fields and a function that turns a record into a card. For appeals, the type picks the
 * title, goes out as the state and travels on with the one that is tapped.
 */
import { cutText, textOf } from '../../core/client/texts'
import type { Card } from '../../core/kit/display/record_card'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import {
  type Appeal,
  type AppealParams,
  type AppealsParams,
  appealStates,
  type Publication,
  type PublicationParams,
} from './appeal_record'

/**
 * Keeps the first ten characters: "2019-12-20 08:00" becomes "2019-12-20", and a shorter text
 * stays as it is.
 */
const day = (time: unknown) => textOf(time).slice(0, 10)

export default listScreen({
  appeals(vek): RecordList<Appeal> {
    const { type = '0', functionCategoryId, assessStatisticsId } = vek.params<AppealsParams>()
    return {
      title: type === '0' ? '申诉受理' : '申诉审定',
      endpoint: 'demo/partyCheckAppeal/queryAdmin',
      clears: true,
      empty: '暂无申诉',
      fields: () => ({ size: 10, state: type, functionCategoryId, assessStatisticsId }),
      // A state without an entry in appealStates, such as 7, leaves a space as the result instead
      // of throwing.
      card: ({ _id: appealId, userName, assessStatisticsName, state }): Card => ({
        rows: [
          ['申诉人', userName],
          ['公示名称', cutText(assessStatisticsName, 12)],
          ['申诉结果', appealStates[Number(state)]?.text ?? ' '],
        ],
        open: vek => vek.open('appealSee', appealId, { appealId, type } satisfies AppealParams),
      }),
    }
  },
  publications(vek): RecordList<Publication> {
    const { functionCategoryId } = vek.params<PublicationParams>()
    return {
      title: '考核公示',
      endpoint: 'assessStatistics/query',
      clears: true,
      empty: '公示未开始或公示已结束',
      fields: () => ({ size: 10, 'publish|integer': 1, functionCategoryId }),
      // A missing time becomes an empty text, since the opened page needs both as strings. The
      // uncut times are handed on; only the card shortens them.
      card: ({ _id: ids, name: title, startTime = '', endTime = '', contactName, contactPhone }): Card => ({
        rows: [
          ['公示名称', title],
          ['公示时间', `${day(startTime)}-${day(endTime)}`],
        ],
        open: vek =>
          vek.open('publishList', ids, {
            ids,
            title,
            startTime,
            endTime,
            contactName,
            contactPhone,
            functionCategoryId,
          } satisfies PublicationParams),
      }),
    }
  },
})
