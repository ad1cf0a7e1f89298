import type { Check } from '../core/client/form_check'
import { textOf } from '../core/client/texts'
import type { DevelopmentRecord, StageCode } from './development_record'
import { stages } from './development_record'

/** The forms that documents come in. */
export type MaterialName = 'opinion' | 'check' | 'talk' | 'training' | 'report' | 'text'

/** What must hold before a step can be done; else this is said. */
type Gate = readonly [said: string, open: (record: DevelopmentRecord) => boolean]

/** A date, somebody of the record's branch, or a number of months. */
export interface ActionField {
  kind: 'date' | 'person' | 'months'
  label: string
  /** The request's field; for a person its id, and `name` takes the name. */
  field: string
  name?: string
}

/** A step that one request completes. */
export interface StepAction {
  endpoint: string
  /** The request's name for the record, where it is not `recid`. */
  id?: 'recId'
  /** The heading of its dialog, or the title of its question when there is nothing to fill in. */
  title: string
  text?: string
  fields?: readonly ActionField[]
  checks?: readonly Check[]
  /** Said once it is done. */
  done?: string
}

export interface Step {
  key: string
  stage: StageCode
  name: string
  /** The name once it is done. */
  doneName?: string
  /** A line above it. */
  heading?: string
  /** Documents complete it … */
  material?: MaterialName
  /** … of which it holds several; `amount` says what is counted of them. */
  many?: true
  amount?: 'hours' | 'pieces'
  /** … or one request does. */
  action?: StepAction
  /** The person does it: its flag is in `userOper`, and its documents have the type 0. */
  own?: true
  needs?: readonly Gate[]
  /** Follows the name once it is done. */
  note?: (record: DevelopmentRecord) => string
  /** At the right while it is not done; what opens the dialog, where the name does not. */
  todo?: '确定' | '尚未添加'
  /** What the screens of its documents are called, if not like the step. */
  title?: string
  /** The screen that writes one; 上传 and the title when left out. */
  entry?: string
  /** Stands before the name under an opinion. */
  signer?: string
  /** Has no row in a case file. */
  apart?: true
}

const stageFlags = Object.fromEntries(stages.map(({ code, flags }) => [code, flags]))

/** Only "Y" is done. */
export const isDone = (
  record: DevelopmentRecord,
  { key, stage, own }: Pick<Step, 'key' | 'stage' | 'own'>,
): boolean => {
  if (key === 'resume') return !!Number(record.isResume)
  const flags = own ? 'userOper' : stageFlags[stage]
  return !!flags && record[flags]?.[key] === 'Y'
}

const stageOf = (key: string): StageCode => Number(key[1]) as StageCode
const all =
  (...keys: string[]) =>
  (record: DevelopmentRecord) =>
    keys.every(key => isDone(record, { key, stage: stageOf(key) }))

const preReview: Gate = ['预审尚未通过', ({ isPerpl }) => Number(isPerpl) > 1]

const year = 365 * 24 * 60 * 60 * 1000
/** An unreadable date has not been a year ago. */
const waitedAYear: Gate = [
  '时间不满一年，不能进行审批',
  ({ formtRuDate }) => Date.now() - new Date(String(formtRuDate ?? '').replaceAll('-', '/')).getTime() > year,
]

const received = (letter: string, field: string, label: string, nothing: string) =>
  ({
    title: '确定',
    text: `确认已收到${letter}`,
    fields: [{ kind: 'date', label, field }],
    checks: [[field, nothing]],
  }) satisfies Partial<StepAction>

/** Follows the name of a step that is done. */
const behind = (text: unknown) => (textOf(text) ? `:${text}` : '')

/** Two people, told apart by their names. */
const twoPeople = (label: string, nobody: string, same: string) =>
  ({
    fields: [
      { kind: 'person', label, field: 'userIda', name: 'userNamea' },
      { kind: 'person', label, field: 'userIdb', name: 'userNameb' },
    ],
    checks: [
      ['userNamea', nobody],
      ['userNameb', nobody],
      ['userNameb', same, (name, { userNamea }) => name !== userNamea],
    ],
  }) satisfies Partial<StepAction>

const applicant: Omit<Step, 'stage'>[] = [
  {
    key: 'f5a',
    name: '入党申请书',
    todo: '确定',
    action: {
      endpoint: 'recruit/comSumb',
      id: 'recId',
      ...received('入党申请书', 'jionPartyData', '收到申请书日期', '请选择时间'),
    },
  },
  { key: 'resume', name: '个人简历', own: true },
  {
    key: 'f5b',
    name: '指定谈话人',
    note: ({ adiUserNames }) => behind(adiUserNames),
    action: {
      endpoint: 'recruit/addTalk',
      title: '指定谈话人',
      fields: [{ kind: 'person', label: '选择谈话人', field: 'userId', name: 'userName' }],
      checks: [['userName', '请选择谈话人']],
    },
  },
  { key: 'f5c', name: '上传谈话记录', doneName: '谈话记录', material: 'talk', many: true, title: '谈话记录' },
  { key: 'f5d', name: '上传支部委员会意见', material: 'opinion', title: '支委会意见' },
  {
    key: 'f5e',
    name: '列为积极分子',
    needs: [['请补全申请人资料！', record => all('f5a', 'f5d')(record) && Number(record.isResume) === 1]],
    action: {
      endpoint: 'recruit/rustler',
      title: '列为积极分子',
      text: '该同志列为积极分子',
      done: '提交成功',
      fields: [{ kind: 'date', label: '列为积极分子日期', field: 'rustDate' }],
      checks: [['rustDate', '请选择日期']],
    },
  },
]

/** Members on their way write them in two stages. */
const reports: Omit<Step, 'stage' | 'key'> = {
  name: '思想汇报',
  own: true,
  material: 'report',
  many: true,
  amount: 'pieces',
  todo: '尚未添加',
}

const activist: Omit<Step, 'stage'>[] = [
  { ...reports, key: 'aidea' },
  {
    key: 'f1a',
    name: '培养联系人',
    note: ({ rusUserNames }) => behind(rusUserNames),
    action: {
      endpoint: 'recruit/training',
      title: '指定培养联系人',
      ...twoPeople('培养联系人', '请选择谈话人', '请选择不同的谈话人'),
    },
  },
  {
    key: 'f1l',
    name: '思想汇报提交要求',
    note: ({ statistics }) => behind(statistics?.f1l && `每${statistics.f1l}个月提交一篇`),
    action: {
      endpoint: 'recruit/setUpdata',
      title: '设置思想汇报提交要求',
      fields: [{ kind: 'months', label: '思想汇报要求每', field: 'msum' }],
      checks: [
        ['msum', '请填写多少个月'],
        ['msum', '请填写数字', months => /^\d+(.\d*)?$/.test(months.trim())],
        ['msum', '请填写正整数', months => /^\d+$/.test(months.trim())],
      ],
    },
  },
  { key: 'f1b', name: '谈话记录', material: 'talk', many: true },
  { key: 'f1c', name: '党课培训记录', material: 'training', many: true, amount: 'hours' },
  {
    key: 'f1d',
    name: '培养考察情况（每季度）',
    material: 'check',
    many: true,
    amount: 'pieces',
    title: '培养考察情况',
    signer: '培养联系人：',
  },
  {
    key: 'f1e',
    name: '党支部考察情况（每半年）',
    material: 'check',
    many: true,
    amount: 'pieces',
    title: '党支部考察情况',
  },
  { key: 'f1f', name: '党小组意见', heading: '列为发展对象时各方意见', material: 'opinion', signer: '党小组负责人：' },
  { key: 'f1g', name: '培养联系人意见', material: 'opinion', signer: '培养联系人：' },
  { key: 'f1h', name: '党员意见', material: 'opinion', signer: '签名：' },
  { key: 'f1i', name: '群众意见', material: 'opinion', signer: '签名：' },
  { key: 'f1j', name: '支部委员会意见', material: 'opinion' },
  {
    key: 'f1k',
    name: '上级党委审批',
    needs: [
      ['资料不齐全，请补全后提交审核！', all('f1a', 'f1b', 'f1c', 'f1d', 'f1e', 'f1f', 'f1g', 'f1h', 'f1i', 'f1j')],
    ],
    action: {
      endpoint: 'recruit/setDeveObj',
      title: '确定发展对象',
      done: '提交成功',
      text: '确定该党员发展对象人选，并提交上级党委审批',
    },
  },
]

const developmentObject: Omit<Step, 'stage'>[] = [
  { ...reports, key: 'bidea' },
  {
    key: 'f2a',
    name: '入党介绍人',
    note: ({ rudUserNames }) => behind(rudUserNames),
    action: {
      endpoint: 'recruit/forParty',
      title: '指定入党介绍人',
      ...twoPeople('入党介绍人', '请选择入党介绍人', '请选择不同的入党介绍人'),
    },
  },
  { key: 'f2b', name: '政治审查记录', material: 'text', title: '政治审查', entry: '政治审查' },
  { key: 'f2c', name: '集中培训记录', material: 'training', many: true, amount: 'hours' },
  { key: 'f2d', name: '支部委员会审查意见', material: 'opinion' },
  {
    key: 'f2e',
    name: '上级党委预审',
    needs: [['该同志资料不全，请确认资料齐备后再提交!', all('f2a', 'f2b', 'f2c', 'f2d')]],
    action: { endpoint: 'recruit/upPer', title: '报上级党委预审', text: '该同志资料齐全，报上级党委预审' },
  },
  /** Their own book, apart from its receipt. */
  { key: 'Volbook', name: '入党志愿书', own: true, material: 'text', apart: true, entry: '入党志愿书' },
  {
    key: 'f2f',
    name: '入党志愿书',
    todo: '确定',
    needs: [preReview],
    action: {
      endpoint: 'recruit/volbook',
      ...received('入党志愿书', 'volbookData', '收到志愿书日期', '请选择日期'),
    },
  },
  { key: 'f2g', name: '支部大会决议', material: 'opinion', entry: '支部大会决议', needs: [preReview] },
  { key: 'f2h', name: '党组织谈话记录', material: 'talk', many: true, needs: [preReview] },
  {
    key: 'f2i',
    name: '上级党委审批',
    needs: [
      ['该同志资料不全，请确认资料齐备后再提交', all('f2a', 'f2b', 'f2c', 'f2d', 'f2e', 'f2f', 'f2g', 'f2h')],
      waitedAYear,
    ],
    action: { endpoint: 'recruit/upAdut', title: '报上级党委审批', text: '该同志资料齐全，报上级党委审批' },
  },
]

const opinion = (key: string, name: string, more: Partial<Step> = {}): Omit<Step, 'stage'> => ({
  key,
  name,
  material: 'opinion',
  entry: more.title ?? name,
  ...more,
})

const probationary: Omit<Step, 'stage'>[] = [
  { key: 'cidea', name: '思想汇报', own: true, material: 'report', many: true, amount: 'pieces', todo: '尚未添加' },
  { key: 'XXNEW', name: '转正申请书', own: true, material: 'text', entry: '转正申请书' },
  opinion('f3a', '入党时的优缺点及努力方向', { signer: '签名：' }),
  opinion('f3b', '介绍人考察意见', { signer: '介绍人：' }),
  opinion('f3c', '党支部考察意见'),
  opinion('f3d', '党小组意见', { signer: '党小组负责人：' }),
  opinion('f3e', '党员意见', { signer: '签名：' }),
  opinion('f3f', '群众意见', { signer: '签名：' }),
  opinion('f3g', '支部大会转正意见', { title: '支部大会意见' }),
  {
    key: 'f3h',
    name: '上级党委审批',
    needs: [['资料不齐全，请补全后提交审核', all('f3a', 'f3b', 'f3c', 'f3d', 'f3e', 'f3f', 'f3g')]],
    action: {
      endpoint: 'recruit/upFianAdut',
      title: '预备党员转正',
      text: '确定该预备党员转正，并提交上级党委审批',
    },
  },
]

const at = (stage: StageCode, steps: Omit<Step, 'stage'>[]): Step[] => steps.map(step => ({ ...step, stage }))

/** Every step on the way to membership, in the order of a case file. */
export const steps: readonly Step[] = [
  ...at(5, applicant),
  ...at(1, activist),
  ...at(2, developmentObject),
  ...at(3, probationary),
]

export const stepOf = (key?: string): Step | undefined => steps.find(step => step.key === key)

/** What stands in the way of a step, if anything does. */
export const obstacle = (step: Step, record: DevelopmentRecord): string | undefined =>
  step.needs?.find(([, open]) => !open(record))?.[0]
