/** What a condition asks of a field: its exact value, a part of it, how many it holds, whether it holds any, a range. */
export type ConditionKind = 'precise' | 'include' | 'number' | 'exists' | 'scope'

/** What a condition is filled in with. */
export type ConditionControl = 'text' | 'digits' | 'options' | 'person' | 'organisation' | 'range' | 'days'

/** What the form of a workflow's node fills a field with. */
export type FieldControl = 'text' | 'number' | 'moment' | 'pick' | 'ticks' | 'area' | 'files' | 'pictures'

interface FieldType extends Partial<Record<ConditionKind, ConditionControl>> {
  name: string
  /** How a record shows the field; as plain text when left out. */
  shown?: 'markup' | 'files' | 'pictures'
  /** How a form is filled with it; by a number when left out. */
  filled?: FieldControl
}

/** The types of the fields that the tenant defines by itself, by their code. A condition not named is not offered. */
export const fieldTypes: Record<number, FieldType> = {
  0: { name: '文本', precise: 'text', include: 'text', number: 'digits', exists: 'options', filled: 'text' },
  1: { name: '整数', precise: 'digits', exists: 'options', scope: 'range' },
  2: { name: '长整数', precise: 'digits', exists: 'options', scope: 'range' },
  3: { name: '小数', precise: 'digits', exists: 'options', scope: 'range' },
  4: { name: '日期', exists: 'options', scope: 'days', filled: 'moment' },
  5: { name: '单选', precise: 'options', exists: 'options', filled: 'pick' },
  6: { name: '多选', include: 'options', number: 'digits', exists: 'options', filled: 'ticks' },
  7: { name: '多行文本', include: 'text', exists: 'options', shown: 'markup', filled: 'area' },
  8: { name: '评分', precise: 'digits', exists: 'options', scope: 'range' },
  9: { name: '文件', number: 'digits', exists: 'options', scope: 'range', shown: 'files', filled: 'files' },
  10: { name: '图片', number: 'digits', exists: 'options', scope: 'range', shown: 'pictures', filled: 'pictures' },
  11: { name: '人员', include: 'person', number: 'digits', exists: 'options', shown: 'markup' },
  12: { name: '组织', include: 'organisation', number: 'digits', exists: 'options', shown: 'markup' },
  13: { name: '开关', precise: 'options' },
  14: { name: '下拉框', precise: 'options', exists: 'options' },
}
