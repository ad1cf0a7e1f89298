import dayjs from 'dayjs'
import type { ActivityRecord } from '../../src/custom_pages/rows/activity_row'
import { type Endpoints, query } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { daysAgo, lines, recordId, recordsOf, takeFrom } from '../tenant/module_records'

const activityLines = lines(`
沿江志愿清洁日|江滩公园三号门|farm
青年读书分享会|职工书屋|book
春季健步走|滨江步道起点广场|bridge
防汛演练观摩|一号泵房|tower
结对村助农采摘|红岭村果园|farm
职工篮球友谊赛|职工活动中心|people
参观江岸纪念馆|江岸纪念馆南门|flag
急救知识实操课|培训中心二楼|
家庭开放日：爸爸妈妈的码头|三号码头|port
敬老院探访|长河敬老院|people
摄影采风：清晨的港口|港区观景台|port
义务献血|行政楼前广场|medal`)

interface Activity extends ActivityRecord {
  categoryId: string
  type: number
  createTime: string
}

/** What everyone may join (3), and what is for chosen people (6). */
export const activities = recordsOf<Activity>([3, 6], (category, place) =>
  takeFrom(activityLines, place * 3, place ? 4 + (place % 5) : 12).map(([title, address, motif], at) => {
    const start = dayjs().add(12 - at * 6, 'day')
    const banner = motif && storeDrawing(`activity${motif}${at % 3}`, drawing(motif as Motif, at % 2 ? 'sea' : 'dawn'))
    return {
      _id: recordId(category, at),
      categoryId: category._id,
      type: category.frameworkType,
      title,
      address,
      logo: at % 4 === 2 ? '' : banner,
      banner,
      timeStr: `${start.format('MM-DD 09:00')} 至 ${start.format('MM-DD 11:30')}`,
      createTime: daysAgo(at * 6),
      enrollTimes: 8 + ((at * 11 + place * 5) % 46),
    }
  }),
)

export const moduleEvents: Endpoints = {
  'app/manage/newactivity/findActivitys': ({ tenant, fields }) => query(activities(tenant), fields),
}
