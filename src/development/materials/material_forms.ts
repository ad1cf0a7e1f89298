/*
 * Builds the screens on which documents are written, for a procedure as well as for a step of a
 * case file. Each kind supplies only its rows, checks and wording. A shared builder asks the store
 * where the document belongs, calls the kind with that answer, and adds the title, pictures,
 * sending and cancelling. The same kind can therefore behave differently depending on whether the
 * store holds a procedure or a step.
 */
import { type Check, typed } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { form, type RecordForm, type Row, type RowOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { Nothing } from '../../core/kit/page/section'
import { hasBegun, notAfter, plainDay } from '../day_rules'
import { type MaterialStore, type ProcedureParams, processEndpointToo, storeOf } from './material_store'

/**
 * What one kind contributes. Omitted parts get their defaults in `materialForm`: no trimming, the
 * button 确定 and pictures labelled 图片.
 */
interface MaterialForm {
  title?: string
  rows: readonly Row[]
  checks: readonly Check[]
  /** Texts that are sent without the blanks around them. */
  trims?: string[]
  send?: '提交' | '确定'
  loads?: RecordForm['loads']
  /** What the pictures are that a procedure keeps with it. */
  pictures?: { label: string; required?: boolean }
}

const day = (field: string, label: string, hint: string): RowOf<'moment'> => ({
  kind: 'moment',
  precision: 'day',
  field,
  label,
  hint,
  required: true,
})
const line = (field: string, label: string, hint: string): Row => ({ kind: 'text', field, label, hint, required: true })
const text = (label: string, hint: string): Row => ({
  kind: 'area',
  field: 'content',
  label,
  hint,
  required: true,
  lines: 6,
})

const dates: readonly Check[] = [
  ['crtTime', '请选择正确开始时间', hasBegun],
  ['crtTime', '结束时间应该在开始之后', notAfter('endTime')],
  ['endTime', '请选择正确结束时间', hasBegun],
  ['crtTime', '请选择开始时间'],
  ['endTime', '请选择结束时间'],
]
/**
 * The second check sorts out what is no number, the third admits digits only. "abc" fails the
 * second, while "12.5" passes it and fails the third.
 */
const hours: readonly Check[] = [
  ['hours', '请填写累计学时', typed],
  ['hours', '请填写学时为数字', hours => /^\d+.?\d*$/.test(hours)],
  ['hours', '请填写正整数', hours => /^\d+$/.test(hours.trim())],
]
/**
 * Kept apart from the other checks because training puts it first or last, depending on the store.
 */
const topic: Check = ['title', '请填写培训主题']

/** What a procedure holds already. */
const stored = ({ procedureId, userId }: ProcedureParams): NonNullable<RecordForm['loads']>[number] => ({
  endpoint: `${processEndpointToo}getPMPDeveRecordByProcedure`,
  fields: { procedureId, userId },
  mayLack: true,
  // Turns the stored record into the names the rows use, so `frmtCrtTime` comes back as `crtTime`.
  // The `_id` has no row but is taken along so that the request can name the document being
  // written further.
  take: ({ _id, frmtCrtTime, content, images }) => ({
    _id,
    crtTime: plainDay(frmtCrtTime),
    content: content ?? '',
    images: storedPictures(images),
  }),
})

/** A thought report, with the words for what it lacks. */
const report = (hint: string, noDay: string, noTitle: string, noContent: string): MaterialForm => ({
  rows: [day('crtTime', '提交日期', '请选择提交时间'), line('title', '标题', '请填写标题'), text('内容', hint)],
  checks: [
    ['crtTime', noDay],
    ['title', noTitle, typed],
    ['content', noContent, typed],
  ],
  trims: ['title', 'content'],
})

/** A written text about a step, called by its name. */
function writing(title?: string): MaterialForm {
  return {
    title,
    rows: [text('内容', '请输入内容')],
    checks: [['content', `请填写${title}内容`]],
    trims: ['content'],
  }
}

/**
 * The keys become the names of the exported screens, so renaming one renames a screen. `satisfies`
 * checks each kind while keeping those exact keys for the type of the export.
 */
export const materialKinds = {
  /** An opinion, or what a check has found. */
  opinion: (): MaterialForm => ({
    rows: [day('crtTime', '日期', '请选择日期'), text('内容', '请输入内容')],
    checks: [
      ['crtTime', '请选择时间'],
      ['content', '请填写内容'],
    ],
    send: '提交',
  }),
  talk: () => ({
    rows: [
      day('crtTime', '谈话时间', '请选择谈话时间'),
      line('adress', '谈话地点', '请填写谈话地点'),
      line('userName', '谈话人', '请填写谈话人姓名'),
      line('post', '谈话人职务', '请填写谈话人职务'),
      text('谈话内容', '请输入谈话内容'),
    ],
    checks: [
      ['crtTime', '请选择时间'],
      ['adress', '请填写地点'],
      ['userName', '请填写谈话人姓名'],
      ['post', '请填写谈话人职务'],
      ['content', '请填写谈话内容'],
    ],
  }),
  // With a procedure the topic is checked last, otherwise first. The certificate pictures, too,
  // take effect only with a procedure, since the builder adds a picture row in no other case.
  training: ({ procedure }): MaterialForm => ({
    rows: [
      line('title', '培训主题', '请填写培训主题名称'),
      { ...day('crtTime', '培训时间', '请选择开始时间'), title: '开始时间' },
      { ...day('endTime', '至', '请选择结束时间'), title: '结束时间' },
      line('bumenName', '培训举办单位', '请填写培训举办单位'),
      line('hours', '累计学时', '请填写累计学习时间'),
      line('achieve', '结业成绩', '请填写结业成绩'),
    ],
    checks: [
      ...(procedure ? [] : [topic]),
      ...dates,
      ['bumenName', '请填写培训单位', typed],
      ...hours,
      ['achieve', '请填写结业成绩', typed],
      ...(procedure ? [topic] : []),
    ],
    pictures: { label: '结业证书', required: true },
  }),
  report: (): MaterialForm => report('请输入', '请选择日期', '请填写思想报告标题', '请填写思想报告内容'),
  // The title has to follow the spread and counts only without a procedure, whose own name goes
  // before it.
  revisedReport: (): MaterialForm => ({
    ...report('请输入思想汇报内容', '请选择提交时间', '请填写思想汇报标题', '请输入思想汇报内容'),
    title: '添加思想汇报',
  }),
  text: ({ step }) => writing(step && (step.title ?? step.name)),
  // The added row has no field: it draws a fixed notice and contributes nothing to the draft.
  book: () => {
    const { rows, ...book } = writing('入党志愿书')
    return { ...book, rows: [...rows, { kind: 'own', label: '查看附件', draw: () => Nothing({ text: '暂无附件' }) }] }
  },
  /** A procedure has one such document, which is written further. */
  single({ procedure }): MaterialForm {
    const name = procedure?.names ?? ''
    // Without a procedure `loads` is undefined, as there are no ids to ask with.
    return {
      rows: [day('crtTime', '时间：', '请选择'), text('内容', '请输入内容')],
      checks: [
        ['crtTime', `请选择${name}时间`],
        ['content', `请填写${name}内容`],
      ],
      trims: ['content'],
      loads: procedure && [stored(procedure)],
    }
  },
} satisfies Record<string, (store: MaterialStore) => MaterialForm>

function materialForm(vek: Vek, kind: (store: MaterialStore) => MaterialForm): RecordForm {
  const store = storeOf(vek)
  const { endpoint, belongs, procedure, step } = store
  const { title, rows, checks, trims = [], send = '确定', loads, pictures = { label: '图片' } } = kind(store)
  const action: RecordForm['actions'][number] = {
    text: send,
    checks,
    save: endpoint,
    bare: true,
    // The summary of a stage asks for nothing by itself.
    done: finish(undefined, { runs: 'handedIn' }),
    // Later spreads win, so the trimmed texts must come last: a `content` of " a " is sent as "a".
    // Moving them before the draft would send the blanks again. A draft field named like one in
    // `belongs` would likewise replace it.
    fields: draft => ({
      ...belongs,
      ...draft,
      ...Object.fromEntries(trims.map(field => [field, String(draft[field]).trim()])),
    }),
  }
  // The first value that is not null or undefined wins: the procedure's name, the kind's title,
  // the step's own entry wording, then 上传 with the step's title or name. An empty text counts as a
  // value, so a procedure opened without a name keeps an empty title.
  return form({
    title: procedure?.names ?? title ?? (step ? (step.entry ?? `上传${step.title ?? step.name}`) : ''),
    rows: procedure
      ? [rows, [{ ...pictures, kind: 'pictures', field: 'images', isPublic: true, uncut: true }]]
      : [rows],
    loads,
    // What belongs to nothing has no place to go.
    actions: procedure || step ? [action] : [],
    cancel: vek => vek.closeMe(),
  })
}

/**
 * `Object.fromEntries` loses the exact keys, hence the cast. Each kind is wrapped so that the
 * store is read from the `vek` of the opened screen.
 */
export default formScreen(
  Object.fromEntries(
    Object.entries(materialKinds).map(([name, kind]) => [name, (vek: Vek) => materialForm(vek, kind)]),
  ) as Record<keyof typeof materialKinds, (vek: Vek) => RecordForm>,
)
