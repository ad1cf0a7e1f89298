/*
 * Describes the list of reading themes as data for readingScreen: what to ask, how a theme becomes
 * a line and where a tap leads.
 */
import { storedAddress } from '../../core/client/stored_files'
import type { Vek } from '../../core/client/vek'
import { type ArticleLine, type ReadingList, readingScreen } from '../../core/kit/lists/reading_list'
import type { ReadingTheme } from './reading_record'

const states: Record<string, string | undefined> = { 0: '进行中', 1: '未开始' }

function themes(vek: Vek): ReadingList<ReadingTheme> {
  vek.applyTheme()
  return {
    title: vek.getParam('pagename') ?? '每日一读',
    endpoint: 'wx/readTheme/query',
    once: true,
    // A missing start or end is dropped together with its dash. A status of 2 is not in states, so
    // it reads 已结束.
    line: ({ _id, name, logo, formStarTime, formEndTime, status }): ArticleLine => ({
      key: _id,
      picture: logo && storedAddress(logo),
      title: name,
      time: [formStarTime, formEndTime].filter(Boolean).join('-'),
      mark: states[status] ?? '已结束',
    }),
    opens: ({ _id }) => ({ screen: `gaiban/funmodule/rudDtuy/dailyDetails?id=${_id}`, params: {} }),
  }
}

export default readingScreen({ themes })
