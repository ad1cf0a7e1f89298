/*
 * Generates assessments and democratic appraisals for their categories and answers them page by
 * page. All values follow from the position in the list and the place of the category, cycling so
 * that the various states and types turn up early.
 */
import dayjs from 'dayjs'
import type { AssessmentRecord } from '../../src/custom_pages/rows/assessment_row'
import { type Endpoints, query, result } from '../answers'
import { recordId, recordsOf } from '../tenant/module_records'

const checkNames = ['年度党建考核', '半年考核', '第三季度党建考核', '专项工作考核', '示范支部创建考核', '安全履职考核']
const appraisalNames = ['年度民主评议', '半年评议', '支部班子民主评议', '党员互评']

/** Assessments (22) and democratic appraisals (21), of persons and of organisations. */
export const assessments = recordsOf<AssessmentRecord & { functionCategoryId: string }>([21, 22], (category, place) => {
  // One code asks for 24 entries, more than there are names. From there on the month serves as a
  // name: with six names, position 6 is called after the month half a year ago.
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
  'demo/partyCheck/queryAppBasicList': ({ tenant, fields }) => result(query(assessments(tenant), fields)),
}
