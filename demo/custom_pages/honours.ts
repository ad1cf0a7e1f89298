/*
 * Builds the rolls of honour for two kinds of categories, those of branches and those of persons,
 * and answers them as a list or one by one. Both kinds pass through the helper honour, which fills
 * the shared fields, and each branch of the code then adds the name, branch and picture. Which
 * people or lines a category gets depends on its place.
 */
import type { HonourRecord } from '../../src/custom_pages/rows/honour_row'
import { byId, type Endpoints, filter, page, result } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif, type Sky } from '../pictures/drawings'
import { daysAgo, lines, recordId, recordsOf, takeFrom } from '../tenant/module_records'
import type { Branch, Person } from '../tenant/tenant'

/** Kinds of categories. */
const ofDepartments = 8
/**
 * These two numbers are the function types that recordsOf is asked for, and the first also decides
 * below which way a category is filled.
 */
const ofPersons = 9

interface Honour extends HonourRecord {
  /** The category that it stands in, and its kind. */
  reuseFunctionCategoryId: string
  functionType: number
  /**
   * The id of the branch or person honoured, not that of the honour itself.
   */
  objectiveId: string
}

/** Name, branch, deeds, motif. */
const departmentHonours = lines(`
年度先进党支部|办公室党支部|连续三年完成全部党建任务，组织生活出勤率保持在九成五以上。|medal
安全生产红旗班组|装卸二队党支部|实现全年零事故，自编的“班前五问”在全集团推广。|port
党员先锋突击队|拖轮党支部|在汛期抢险中连续奋战十四天，转运物资三千余吨。|tower
服务群众示范窗口|客户服务党支部|推行“一次办好”，群众满意度全年保持满分。|city
工程攻坚模范集体|第一项目部党支部|提前二十天完成主桥合龙，节约工期成本两百万元。|bridge
志愿服务先进集体|运输车队党支部|组织志愿服务四十六场，累计服务两千一百小时。|people
学习型党支部|数据中心党支部|坚持每周一课，全年人均学习时间居集团第一。|book
铁水联运先进集体|报关党支部|让一列货车从到港到发车的时间缩短了四个小时。|train
节约标兵班组|食堂党支部|推行小份菜和预约就餐，餐余垃圾减少了四成。|farm
`)

const personDeeds = [
  '主动承担夜班抢修任务，带出了六名能独当一面的徒弟。',
  '改进了装卸流程，让每班效率提高了百分之十二。',
  '把支部的每一次学习都办成了大家愿意来的课堂。',
  '十年如一日接待来访群众，没有收到过一次投诉。',
  '汛期连续值守七昼夜，第一个发现并处置了堤岸渗漏。',
  '主持完成的三项小改造获得了集团技术革新奖。',
  '发起“红帆课堂”，为职工子女义务辅导功课。',
]

const paragraphs = (name: string, deeds: string) =>
  `<p><strong>${name}</strong>在平凡的岗位上做出了不平凡的成绩。</p><p>${deeds}</p><p>同事们说：“困难面前，总能看到那枚闪光的党徽。”</p>`

/**
 * Indexed directly by position, so there must be at least as many skies as departments taken for a
 * category, which is six.
 */
const skies: Sky[] = ['dawn', 'day', 'gold', 'sea', 'dusk', 'paper']

/** The honours of departments and of persons, by category; the last one of each still waits for its deeds. */
export const honours = recordsOf<Honour>([ofDepartments, ofPersons], (category, place, { branches, people }) => {
  // Dates go back 17 days a step from 20 days ago, so position 2 lies 54 days back and the list
  // runs from newest to oldest. Missing deeds give an empty explanation instead of a paragraph
  // with a gap.
  const honour = (at: number, { _id, name }: Branch | Person, deeds?: string) => ({
    _id: recordId(category, at),
    reuseFunctionCategoryId: category._id,
    functionType: category.functionType,
    objectiveId: _id,
    objectiveName: name,
    fromtRecordTime: daysAgo(20 + at * 17),
    explain: deeds ? paragraphs(name, deeds) : '',
  })
  // The branch is found by its name, so every name in the table must exist in the tenant. The
  // fourth entry has no picture and the sixth no deeds, which gives the app both cases to show.
  if (category.functionType === ofDepartments) {
    return takeFrom(departmentHonours, place * 3, 6).map(([name, branchName, deeds, motif], at) => ({
      ...honour(at, branches.find(({ name }) => name === branchName)!, at < 5 ? deeds : ''),
      name,
      bumenName: '',
      userimage: at % 4 === 3 ? '' : storeDrawing(`honour${motif}`, drawing(motif as Motif, skies[at])),
    }))
  }
  // The youth league's roll is a module by itself.
  const name = category.name === '光荣榜' ? '优秀共青团员' : category.name
  // The remainder of the id by seven shares people out, so categories whose places differ by less
  // than seven have nobody in common. Framework type 2 takes those up to 28 years old, any other
  // takes people of type 4.
  const honoured = people.filter(
    ({ _id, type, age }) => Number(_id) % 7 === place % 7 && (category.frameworkType === 2 ? age <= 28 : type === 4),
  )
  // Gives 13, 9 or 5 people for places 0, 1 and 2, then starts again.
  const count = 13 - (place % 3) * 4
  return takeFrom(honoured, 0, count).map((person, at) => ({
    ...honour(at, person, at < count - 1 ? personDeeds[(place + at) % personDeeds.length] : ''),
    name: `年度${name}`,
    bumenName: person.bumenName,
    userimage: person.avatar,
  }))
})

export const honourRoll: Endpoints = {
  'reuseOutcome/query': ({ tenant, fields }) => page(filter(honours(tenant), fields, ['actCode']), fields),
  'reuseOutcome/findById': ({ tenant, fields }) =>
    result(byId(honours(tenant), fields.outcomeId, '这条荣誉记录已删除')),
}
