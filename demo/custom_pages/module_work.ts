import dayjs from 'dayjs'
import type { AssessmentRecord } from '../../src/custom_pages/rows/assessment_row'
import type { TaskRecord } from '../../src/custom_pages/rows/task_row'
import { type Endpoints, filter, page, query, result } from '../answers'
import { daysAgo, lines, recordId, recordsOf } from '../tenant/module_records'

const taskStates: [state: number, name: string][] = [
  [1, '进行中'],
  [20, '未完成'],
  [21, '按时完成'],
  [0, '未开始'],
  [22, '超时完成'],
]

const taskLines = lines(`
上报党员大会记录
更新党员花名册
整理组织生活会材料
提交谈心谈话记录
完成党费收缴台账
上传主题党日照片
填报发展党员计划
核对流动党员信息`)

interface Task extends TaskRecord {
  reuseFunctionCategoryId: string
  publishBumenName: string
  date: string
}

/** Fifty tasks, so that there are three pages of them. */
export const tasks = recordsOf<Task>([19], (category, _, tenant) =>
  Array.from({ length: 50 }, (_, at) => {
    const [state, stateName] = taskStates[at % taskStates.length]
    const month = dayjs().subtract(Math.floor(at / taskLines.length), 'month')
    return {
      _id: recordId(category, at),
      reuseFunctionCategoryId: category._id,
      title: `${month.format('M月')}${taskLines[at % taskLines.length][0]}`,
      state,
      stateName,
      publishBumenName: tenant.branches[at % 4].name,
      date: daysAgo(at * 5),
    }
  }),
)

const checkNames = ['年度党建考核', '半年考核', '第三季度党建考核', '专项工作考核', '示范支部创建考核', '安全履职考核']
const appraisalNames = ['年度民主评议', '半年评议', '支部班子民主评议', '党员互评']

/** Assessments (22) and democratic appraisals (21), of persons and of organisations. */
export const assessments = recordsOf<AssessmentRecord & { functionCategoryId: string }>([21, 22], (category, place) => {
  const names = category.functionType === 22 ? checkNames : appraisalNames
  return Array.from({ length: category.actCode === 'dangJianKaoHe' ? 24 : names.length }, (_, at) => ({
    _id: recordId(category, at),
    functionCategoryId: category._id,
    name: names[at] ?? dayjs().subtract(at, 'month').format('M月考核'),
    frameworkType: at % 5 === 4 ? 3 : (at + place) % 3,
    checkType: at % 2 ? 2 : 1,
    finishState: [1, 2, 0][at % 3],
    selfTimeState: [1, 2, 0][at % 3],
    otherTimeState: [1, 2, 0][at % 3],
    ruleSettingType: 1 + (at % 2),
  }))
})

export const moduleWork: Endpoints = {
  'mission/getMissionList'({ tenant, fields }) {
    const { startDate, endDate, executeState, ...rest } = fields
    const found = filter(tasks(tenant), rest).filter(
      ({ date, state }) =>
        (!startDate || date >= startDate) &&
        (!endDate || date <= endDate) &&
        (!executeState || state === Number(executeState)),
    )
    return result(page(found, fields))
  },
  'demo/partyCheck/queryAppBasicList': ({ tenant, fields }) => result(query(assessments(tenant), fields)),
}
