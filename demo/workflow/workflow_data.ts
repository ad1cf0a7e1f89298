/*
 * Offers workflow instances as searchable data. For a definition, queryOf joins the fields filled
 * in on the way with those common to instances, such as starter and state, and adds the listed
 * columns and conditions from setups. The helpers of field_queries then answer from this
 * description: the conditions on offer, the matching instances, or one record. Each field reads
 * its value from the instance at the time of the call and passes it through the reading for its
 * type.
 */
import { instanceStates } from '../../src/workflow/workflow_record'
import { byId, type Call, type Endpoints, result } from '../answers'
import {
  above,
  answer,
  choices,
  definitionOf,
  type FieldQuery,
  type QueryField,
  recordOf,
  whether,
  within,
} from '../custom_pages/field_queries'
import { escaped } from '../phone/hosted_pages'
import type { Person } from '../tenant/tenant'
import { type Definition, definitions, type FormField } from './definitions'
import { type Instance, mayRead } from './engine'
import { instances, minute, standing, valuesOf } from './instances'

/** The instances of a workflow as data: what was filled in on their way, searched and shown field by field. */

type Value = (instance: Instance, call: Call) => unknown

/**
 * The shown form is meant for display; raw gives the value in a form without markup or links where
 * the two differ. A reading without raw uses shown for both.
 */
interface Reading {
  shown: (value: unknown, call: Call) => unknown
  raw?: (value: unknown, call: Call) => unknown
}

/**
 * Turns whatever isn't an array into an empty one, so a field not filled in yet needs no case of
 * its own in the readings below.
 */
const list = (value: unknown) => (Array.isArray(value) ? value : [])
/**
 * The held code is the index into the names: 2 reads as 总支 under type 14. A code outside the list,
 * or none, gives undefined.
 */
const words = (names: string[]) => (value: unknown) => names[Number(value)]

/**
 * A field may hold an id or a name. The id is tried first; among people of the same name the first
 * one is taken.
 */
const personOf = (value: unknown, { tenant }: Call): Person | undefined =>
  tenant.person(String(value)) ?? tenant.people.find(({ name }) => name === value)
const branchOf = (value: unknown, { tenant }: Call) =>
  tenant.branch(String(value)) ?? tenant.branches.find(({ name }) => name === value)

/** How a filled field is read, by its type; the others show what they hold. */
const readings: Record<number, Reading> = {
  6: { shown: value => list(value).join('、'), raw: list },
  7: { shown: value => value && `<p>${escaped(String(value)).replaceAll('\n', '<br>')}</p>`, raw: value => value },
  9: {
    // A file brings its own path and name, whereas a picture of type 10 is held as a bare id that
    // serves as the path.
    shown: (value, { origin }) => list(value).map(({ path, name }) => ({ name, url: `${origin}files/${path}` })),
    raw: list,
  },
  10: { shown: (value, { origin }) => list(value).map(id => ({ url: `${origin}files/${id}` })), raw: list },
  11: {
    // The name goes into markup and is therefore escaped. When nobody matches, the held value is
    // shown, while raw gives undefined.
    shown(value, call) {
      const person = personOf(value, call)
      return person ? `<strong>${escaped(person.name)}</strong>（${escaped(person.bumenName)}）` : value
    },
    raw: (value, call) => personOf(value, call)?._id,
  },
  12: {
    shown: (value, call) => branchOf(value, call)?.name ?? value,
    // A branch becomes a list of ids taken from above, not the single id that a person has.
    raw: (value, call) => above(call.tenant, branchOf(value, call)).map(({ _id }) => _id),
  },
  13: { shown: words(['否', '是']) },
  14: { shown: words(['', '支部', '总支', '全部']) },
}

/**
 * Type 13 with the value 1 gives 是 both as shown and as raw, since its reading has no raw. A type
 * without a reading passes the held value on unchanged for both.
 */
function queryField(name: string, label: string, fileType: number, value: Value): QueryField<Instance> {
  const { shown, raw = shown }: Reading = readings[fileType] ?? { shown: held => held }
  return {
    fileName: name,
    fileDisplayName: label,
    fileType,
    shown: (instance, call) => shown(value(instance, call), call),
    raw: (instance, call) => raw(value(instance, call), call),
  }
}

/** The phone's form takes people, branches and codes as numbers, and says so in its labels; here they stand in words. */
function label({ nameDisp, dataType }: FormField): string {
  // Cuts the explanation of codes at the end: 是否紧急（1是，0否） becomes 是否紧急. Brackets that don't begin
  // with 1 stay.
  const name = nameDisp.replace(/（1.*）$/, '')
  // Only people and branches lose the ending, so 联系人工号 of type 11 becomes 联系人, while the same
  // ending on a text field is kept.
  return [11, 12].includes(Number(dataType)) ? name.replace(/工号$|编号$/, '') : name
}

/** What everyone fills in for himself where several handle a station is no one value of the instance. */
const filledIn = ({ form, stations }: Definition) => [
  ...form,
  ...stations.flatMap(({ together, fields = [] }) => (together ? [] : fields)),
]

/**
 * Read from the instance itself and not from its form. The starter has type 11, so the stored id
 * is shown as a person.
 */
const common = [
  queryField('starter', '发起人', 11, ({ starterId }) => starterId),
  queryField('startTime', '发起时间', 4, ({ createTime }) => minute(createTime)),
  queryField('standing', '当前环节', 0, standing),
  queryField('state', '流程状态', 5, ({ state }) => instanceStates[state].text),
]
/**
 * The choices are the same texts that the state field yields, so a chosen text can be compared
 * with it directly.
 */
const states = choices(...Object.values(instanceStates).map(({ text }) => text))

/**
 * Keyed by the id of the definition. The names in listed and conditions refer to fields that
 * queryOf assembles, so renaming a form field means renaming it here as well.
 */
const setups: Record<string, Omit<FieldQuery<Instance>, 'fields'>> = {
  8001: {
    listed: ['starter', 'kind', 'from', 'state'],
    conditions: [
      ['include', 'starter', within('2001')],
      ['include', 'branch', within('2001')],
      ['precise', 'kind', choices('年休假', '事假', '病假', '婚假', '探亲假')],
      ['scope', 'from'],
      ['include', 'reason'],
      ['exists', 'proof', whether],
      ['precise', 'state', states],
    ],
  },
  8002: {
    listed: ['goods', 'amount', 'budget', 'standing'],
    conditions: [
      ['include', 'goods'],
      ['scope', 'budget'],
      ['precise', 'amount'],
      ['scope', 'startTime'],
      ['include', 'starter', within('2001')],
      ['exists', 'list', whether],
      ['number', 'samples'],
      ['precise', 'state', states],
    ],
  },
  8003: {
    listed: ['subject', 'moment', 'place', 'headcount'],
    conditions: [
      ['precise', 'subject'],
      ['scope', 'headcount'],
      ['precise', 'contact'],
      ['scope', 'moment'],
      ['precise', 'place', choices('党员活动室', '多功能报告厅', '港区现场')],
      ['include', 'needs', choices('投影', '音响', '白板', '横幅')],
      ['include', 'plan'],
      ['precise', 'importance'],
      ['number', 'template'],
      ['scope', 'pictures'],
      ['include', 'person', within('2001')],
      ['include', 'unit', within('2001')],
      ['precise', 'urgent', choices('是', '否')],
      ['precise', 'scope', choices('支部', '总支', '全部')],
    ],
  },
}

function queryOf(definition: Definition): FieldQuery<Instance> {
  const fields = filledIn(definition).map(field =>
    queryField(field.name, label(field), Number(field.dataType), instance => valuesOf(instance)[field.name]),
  )
  // A definition without a setup gets its fields alone, as spreading undefined adds nothing.
  return { fields: [...fields, ...common], ...setups[definition._id] }
}

const definition = (id: string) => byId(definitions, id, '流程不存在或已停用')

/** Officers see everybody's. */
const visible = ({ tenant, user }: Call) =>
  instances(tenant).filter(instance => user.officer || mayRead(instance, user._id))

export const workflowData: Endpoints = {
  'workflow/getAppShowFieldAndCondition': ({ fields }) =>
    result(definitionOf(queryOf(definition(fields.workflowDefId)))),
  'workflow/getWorkflowData'(call) {
    const asked = definition(call.fields.defId)
    // Compares objects, not ids, so an instance has to hold the very definition that stands in
    // definitions, as startWorkflow ensures for new ones.
    const own = visible(call).filter(({ definition }) => definition === asked)
    return answer(queryOf(asked), own, ({ title }) => title, call)
  },
  'workflow/getWorkflowDataById'(call) {
    // Searching only what is visible gives an instance the person may not read the same refusal as
    // one that doesn't exist.
    const instance = byId(visible(call), call.fields.workflowId, '流程不存在或已被删除')
    return result(recordOf(queryOf(instance.definition), instance, instance.title, call))
  },
}
