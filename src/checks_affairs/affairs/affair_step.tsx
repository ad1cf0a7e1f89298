import type { Check, Draft } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { storedAddress } from '../../core/client/stored_files'
import { Gallery } from '../../core/kit/display/gallery'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Row } from '../../core/kit/forms/record_form'
import type { AffairRecord, StageRecord } from './affair_record'
import { LeaderField } from './people_fields'

/** How a step is taken. */
interface StepForm {
  rows: Row[]
  /** First values, and fields without a row. */
  start?: Draft
  checks?: Check[]
  /** The request, where it is not just what stands in the form. */
  fields?: (draft: Draft) => Fields
  /** The state that the affair moves to. */
  next: number | ((draft: Draft) => number)
}

export interface AffairStep {
  title: string
  /** The state in which it is taken, and under which it is kept; 0 begins the affair. Without one it only shows the end. */
  key?: number
  /** Only follows when this step has been taken. */
  after?: number
  who?: 'office' | 'leader'
  /** What others read in place of the form; `whole`: in place of the title, too. */
  waits?: string
  whole?: true
  form?: StepForm
  told?: (step: StageRecord, affair: AffairRecord) => LabelRow[]
  /** The notice that goes with the decision. */
  notice?: (step: StageRecord) => string | undefined
  feedback?: {
    label: string
    /** The affair goes on whatever the requester says. */
    goesOn?: (step: StageRecord) => boolean
    /** Others can read it, too. */
    open: (step: StageRecord) => boolean
  }
}

export const leads = (step: StageRecord, state: number) => same(step.nextState, state)

/** Pictures of a step; `none` stands there when nobody was asked for any. */
const pictureRow = ({ imageIds }: StageRecord, none: string): LabelRow[] => {
  if (!imageIds) return [['附图：', <span class="text-muted">{none}</span>]]
  const pictures = imageIds.map(id => storedAddress(id))
  return pictures.length ? [['附图：', <Gallery group pictures={pictures} />]] : []
}

export const shown = (step: StageRecord) => pictureRow(step, '无上传图片')

export const shownShortly = (step: StageRecord) => pictureRow(step, '无上传图片.')

export const pictures: Row = {
  kind: 'pictures',
  field: 'imageIdStr',
  label: '附图：',
  isPublic: true,
  addFirst: true,
  // As many as one likes, ten at a time.
  limit: Number.POSITIVE_INFINITY,
  picks: 10,
}

export const leader = (label: string): Row => ({
  kind: 'own',
  faults: ['toUserIds'],
  draw: draft => <LeaderField label={label} required draft={draft} />,
})

export const noPeople = { toUserIds: '', toUserNames: '' }

export const end: AffairStep = { title: '完结' }

export const yesNo = [
  ['1', '是'],
  ['2', '否'],
] as const

export const yes = { content: '1' }

/** A leader decides; only a yes needs a time. */
export const approval: AffairStep = {
  title: '领导审批',
  key: 8,
  who: 'leader',
  waits: '待领导审批。',
  whole: true,
  form: {
    start: { ...yes, imageIdStr: '' },
    rows: [
      { kind: 'radio', field: 'content', label: '是否同意：', options: yesNo },
      {
        kind: 'moment',
        field: 'startTime',
        label: '接待时间',
        required: true,
        shown: ({ content }) => content === yes.content,
      },
    ],
    checks: [['startTime', '请选择接待时间！']],
    fields: draft => ({ ...draft, startTime: draft.content === yes.content ? draft.startTime : '' }),
    next: 3,
  },
  told: ({ content, formatStarTime }) => [
    ['是否同意：', same(content, 1) ? '是' : '否'],
    ['接待时间', formatStarTime],
  ],
}
