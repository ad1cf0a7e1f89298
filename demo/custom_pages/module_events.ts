/*
 * Generates the notices of function types 10 and 11 and answers them with a state for the asking
 * person. A stored notice has no state; it keeps the set of its readers, from which the endpoint
 * works out the state on each request. The number of notices depends on the module's code, and one
 * code has none, so that an empty list occurs too.
 */
import type { NoticeRecord } from '../../src/custom_pages/rows/notice_row'
import { type Endpoints, query } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing } from '../pictures/drawings'
import { daysAgo, lines, recordId, recordsOf } from '../tenant/module_records'

const noticeLines = lines(`
关于开展党员信息核对的通知
关于调整夜班班车发车时间的通知
党费收缴标准调整的通知
关于报送第四季度学习计划的通知
元旦春节期间值班安排
关于组织观看警示教育片的通知
支部书记例会改期通知
关于征集合理化建议的通知
冬季作业防滑防冻提醒
关于做好年度民主评议准备工作的通知
办公楼电梯检修通知
关于开展安全隐患大排查的通知`)

interface Notice extends Omit<NoticeRecord, 'state'> {
  newNotice: NoticeRecord['newNotice'] & { functionId: string }
  /**
   * Ids of the people who have read the notice. It stays on the server, as the answer carries only
   * the state derived from it.
   */
  readers: Set<string>
}

/** Notices with what each receiver did about them; the first module of notices has several pages. */
export const notices = recordsOf<Notice>([10, 11], (category, place, tenant) =>
  Array.from(
    {
      length:
        category.actCode === 'zhiBanAnPai' ? 0 : category.actCode === 'tongZhiGongGao' ? 25 : 3 + ((place * 4) % 9),
    },
    (_, at) => {
      // Titles repeat after twelve, and the second round is marked as a supplement. At place 0,
      // position 13 takes the title at index 1 again, now with the mark.
      const [title] = noticeLines[(at + place * 2) % noticeLines.length]
      return {
        _id: recordId(category, at),
        readers: new Set(tenant.people.filter((_, person) => (person + at) % 3 === 0).map(({ _id }) => _id)),
        newNotice: {
          functionId: category._id,
          title: at < noticeLines.length ? title : `${title}（补充）`,
          createTimeFormat: daysAgo(at * 2, 'YYYY-MM-DD 08:30'),
          updateTimeFormat: daysAgo(at * 2, 'YYYY-MM-DD 08:30'),
          postBumenName: tenant.branches[at % 6].name,
          images: at % 3 === 1 ? [storeDrawing(`notice${at % 4}`, drawing('flag', 'paper'))] : [],
        },
      }
    },
  ),
)

export const moduleEvents: Endpoints = {
  'newnotice/newNoticeDetail'({ tenant, user, fields }) {
    // Taking readers out of the copy first keeps the set from going into the answer.
    const record = ({ readers, ...notice }: Notice): NoticeRecord => ({
      ...notice,
      state: readers.has(user._id) ? 1 : 0,
    })
    return query(notices(tenant), fields, record)
  },
}
