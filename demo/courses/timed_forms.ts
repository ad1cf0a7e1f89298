/*
 * Lists exams and surveys with their dates, lays them out as web pages and takes in the answers.
 * Text tables are turned into forms that share one set of fields for exams and another for
 * surveys. The layout and the marking both derive a field's name from its position, so the two
 * have to change together. `filledBy` on the form is the shared state: filling in adds the user,
 * which refuses a second attempt and sets the flag in the list.
 */
import dayjs from 'dayjs'
import type { FormRecord } from '../../src/courses/forms/form_record'
import { byId, type Call, collection, type Endpoints, query, Refusal, result } from '../answers'
import { escaped, webPage } from '../phone/hosted_pages'
import { lines } from '../tenant/module_records'

/** A field as the form's designer knows it; "*" marks the right options of an exam. */
interface Field {
  label: string
  kind: 'text' | 'area' | 'select' | 'radio' | 'check'
  /**
   * Missing for text and area fields. Without a starred option a field is never marked.
   */
  options?: string[]
}

/**
 * The omitted three depend on the clock or on who asks, so `formRecord` works them out for each
 * call.
 */
interface Form extends Omit<FormRecord, 'startTime' | 'status' | 'filled'> {
  /** Times in ms; a form without a beginning is open at once. */
  from?: number
  to: number
  /**
   * User ids, though the tables below name people by phone number.
   */
  filledBy: string[]
  fields: Field[]
}

/** From when until when in days from now, and who has filled it in already. */
const exams = lines(`
港口安全知识问卷考试|-2|9|
新《安全生产法》学习测试||20|13800000001,13800000003
消防设施操作小考|3|10|
党务工作者季度考试（含案例分析题，请预留足够的作答时间）|-6|4|
信息安全意识测试|-30|-10|13800000003
公文写作小测验|-35|-14|
应急处置流程测试|-50|-30|13800000001
劳动保护知识测试|-60|-40|
青年理论学习测试|-75|-60|13800000003
职业健康知识测试|-90|-70|
防汛知识测试|-120|-100|
节能减排知识测试|-150|-130|`)

/**
 * Same columns as the exams: title, first day, last day, phones. An empty second column, as in
 * 基层减负情况调研, leaves the form without a beginning.
 */
const research = lines(`
青年职工思想状况调研|-3|12|
基层减负情况调研||25|
党支部标准化建设调研（请支部书记和委员填写）|-1|9|13800000001,13800000003
培训计划调研|6|16|
企业文化建设调研|-40|-20|13800000003`)

/**
 * Three of the five fields have starred options, so the score rests on those three.
 */
const examFields: Field[] = [
  { label: '姓名', kind: 'text' },
  { label: '发现初起火情，首先应当', kind: 'radio', options: ['继续作业', '*报警并组织扑救', '自行离开'] },
  { label: '进入作业区必须佩戴（多选）', kind: 'check', options: ['*安全帽', '*反光背心', '耳机', '*防护鞋'] },
  { label: '全国安全生产月是每年的', kind: 'select', options: ['五月', '*六月', '九月'] },
  { label: '请简要说说您所在岗位的主要风险', kind: 'area' },
]

/**
 * No option is starred, as surveys are not scored.
 */
const researchFields: Field[] = [
  { label: '所在岗位', kind: 'text' },
  { label: '您对目前的工作安排是否满意', kind: 'radio', options: ['满意', '一般', '不满意'] },
  { label: '您关心哪些问题（可多选）', kind: 'check', options: ['职业发展', '薪酬福利', '工作环境', '子女教育'] },
  { label: '您希望多久开展一次座谈', kind: 'select', options: ['每月', '每季度', '每半年'] },
  { label: '您的建议', kind: 'area' },
]

const forms = collection(tenant => {
  // Gives midnight at the start of the day, so a form with 9 as its end closes as the ninth day
  // from now begins.
  const day = (days: string) => dayjs().add(Number(days), 'day').startOf('day').valueOf()
  // Type and fields are fixed once for a table, and the function returned then turns each of its
  // lines into a form.
  const form =
    (type: 1 | 2, fields: Field[]) =>
    ([title, from, to, filledBy]: string[]): Form => ({
      _id: tenant.newId(),
      title,
      type,
      timeLimit: 600,
      content: `<p>${title}，请在规定时间内完成。</p>`,
      fields,
      from: from ? day(from) : undefined,
      to: day(to),
      filledBy: filledBy.split(',').flatMap(phone => tenant.account(phone)?._id ?? []),
    })
  return [...exams.map(form(2, examFields)), ...research.map(form(1, researchFields))]
})

/**
 * Taking `fields` out of the rest keeps the starred answers from going out with the list. Status 1
 * is not begun, 2 over and 3 open; a missing beginning counts as 0, which is long past.
 */
const formRecord =
  ({ user }: Call) =>
  ({ from, to, filledBy, fields, ...form }: Form): FormRecord => ({
    ...form,
    startTime: from ? dayjs(from).format('YYYY-MM-DD HH:mm') : '',
    status: (from ?? 0) > Date.now() ? 1 : to < Date.now() ? 2 : 3,
    filled: filledBy.includes(user._id) ? 1 : 0,
  })

/**
 * Removes just the leading mark, so the star neither shows on the page nor becomes part of a
 * submitted value.
 */
const plain = (option: string) => option.replace(/^\*/, '')
const nameOf = (at: number) => `field_${at + 1}_value`

/** The form's body as its designer has laid it out. */
function layout({ title, fields }: Form): string {
  const block = ({ label, kind, options = [] }: Field, at: number) => {
    const attributes = `id="control${at + 1}" name="${nameOf(at)}"`
    // The name is a function because radio buttons must share one name to exclude each other,
    // while each checkbox gets its own number at the end.
    const choices = (type: string, name: (option: number) => string) =>
      options
        .map(plain)
        .map(
          (text, option) => `<label><input type="${type}" name="${name(option)}" value="${text}">${text}</label><br>`,
        )
    // Functions, so that just the controls of the field's own kind are built.
    const controls = {
      text: () => [`<input type="text" ${attributes} placeholder="请输入">`],
      area: () => [`<textarea ${attributes} rows="3" placeholder="请输入"></textarea>`],
      select: () => [
        `<select ${attributes}><option value="">请选择</option>`,
        ...options.map(option => `<option>${plain(option)}</option>`),
        '</select>',
      ],
      radio: () => choices('radio', () => nameOf(at)),
      check: () => choices('checkbox', option => `${nameOf(at)}_${option + 1}`),
    }
    const heading = `<p><label for="control${at + 1}"><b>${at + 1}、${label}</b></label></p>`
    return `<div class="form-group">${heading}${controls[kind]().join('')}</div>`
  }
  return `<input type="hidden" name="form_name" value="${escaped(title)}">${fields.map(block).join('')}`
}

/** Out of a hundred; each question that has right options counts the same. */
function score(fields: Field[], answers: Record<string, string | string[]>): number {
  // One text for each field: the right options joined by commas, as in "安全帽,反光背心,防护鞋", or an empty
  // text where nothing is starred.
  const wanted = fields.map(({ options = [] }) =>
    options
      .filter(option => option.startsWith('*'))
      .map(plain)
      .join(),
  )
  // Wrapping and flattening treats a single answer and a list alike. A list has to come in the
  // order of the options to match, and a missing answer joins to an empty text, which matches
  // nothing wanted.
  const right = wanted.filter((text, at) => text && [answers[nameOf(at)]].flat().join() === text)
  // Fields without a right option are left out of the divisor: two right out of three give 67. At
  // least one field must have a starred option, or this divides by zero.
  return Math.round((right.length * 100) / wanted.filter(Boolean).length)
}

export const timedForms: Endpoints = {
  'form/queryFormList': call => query(forms(call.tenant), call.fields, formRecord(call)),
  'form/detail': ({ tenant, fields }) => webPage(layout(byId(forms(tenant), fields.formId))),
  'form/fill'({ tenant, user, fields }) {
    // The form's id travels in the same JSON as the answers and is split off before marking.
    const { formId, ...answers } = JSON.parse(fields.formData)
    const { type, filledBy, fields: asked } = byId(forms(tenant), formId)
    if (filledBy.includes(user._id)) throw new Refusal('您已经填写过了')
    // Noted before marking, so an attempt counts whatever its score.
    filledBy.push(user._id)
    return result(type === 2 ? score(asked, answers) : '')
  },
}
