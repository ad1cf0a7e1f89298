/*
 * Asks the demo server directly, without opening the app, for the search conditions of two
 * workflows and then for the instances that each condition finds. A condition is a request field
 * whose name joins the kind of comparison and the field compared, and its value is always a
 * string.
 */
import { expect, test } from 'vitest'
import { createDemo } from '../../demo/server'
import type { QueryDefinition } from '../../src/custom_pages/queries/data_queries'
import { askAs } from '../phone'

const officer = '13800000001'

test('every condition on the instances of a workflow finds what it says', async () => {
  const demo = createDemo()
  const opening = ['港区开放日方案']
  const oath = ['重温入党誓词活动方案']
  const both = [...opening, ...oath]
  // Each entry gives a condition, its value and the titles expected, in order. A range may be open
  // at one side: '9000~' has no upper end and '~59' no lower one.
  const cases: Record<string, [condition: string, value: string, found: string[]][]> = {
    8002: [
      ['include:goods', '书架', ['党员活动室书架']],
      ['scope:budget', '9000~', ['会议室投影仪', '防汛物资补充']],
      ['precise:amount', '5000', ['防汛物资补充']],
      ['scope:startTime', '2100-01-01 ~ ', []],
      ['include:starter', '30001', ['防汛物资补充']],
      ['exists:list', '0', ['党员活动室书架']],
      ['number:samples', '2', ['会议室投影仪', '党员活动室书架']],
      ['precise:state', '已结束', ['党员活动室书架']],
    ],
    8003: [
      ['precise:subject', '重温入党誓词', oath],
      ['scope:headcount', '~59', []],
      ['precise:contact', '02785550123', both],
      ['scope:moment', '2020-01-01 ~ ', both],
      ['precise:place', '港区现场', opening],
      ['include:needs', '白板', []],
      ['include:plan', '集装箱', both],
      ['precise:importance', '4', both],
      ['number:template', '1', both],
      ['scope:pictures', '1~2', opening],
      ['include:person', '30001', both],
      ['include:unit', '2001', both],
      ['precise:urgent', '是', []],
      ['precise:scope', '总支', both],
    ],
  }
  for (const [id, conditions] of Object.entries(cases)) {
    const definition = await askAs(demo, officer, 'workflow/getAppShowFieldAndCondition', { workflowDefId: id })
    const { conditionManageList } = definition.data as QueryDefinition
    // Names and order must both agree with the definition, so a condition added to either workflow
    // fails here until it has a case of its own.
    expect(conditionManageList!.map(({ conditionName }) => conditionName)).toEqual(conditions.map(([name]) => name))
    for (const [condition, value, found] of conditions) {
      // Conditions are sent one at a time, so none can hide behind the result of another.
      const answer = await askAs(demo, officer, 'workflow/getWorkflowData', { defId: id, [condition]: value })
      expect(
        answer.data.data.map(({ title }: { title: string }) => title),
        condition,
      ).toEqual(found)
    }
  }
})
