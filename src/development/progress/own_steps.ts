import { textOf } from '../../core/client/texts'
import type { DevelopmentParams, DevelopmentRecord, StageCode } from '../development_record'

export type OwnRecord = Partial<DevelopmentRecord>

/** A screen with its parameters, or what there is to say instead. */
export type Lead = readonly [screen: string, params: object] | { alert: string } | { toast: string }

/** A line about what somebody has handed in, or who leads them. */
export interface OwnStep {
  name: string
  done: boolean
  /** At the right. */
  state?: string
  /** `state` stands out: nothing has been handed in where something should be. */
  lacking?: boolean
  lead?: Lead
}

const of = ({ _id }: OwnRecord, params: DevelopmentParams): DevelopmentParams => ({ _id, ...params })

/** Handed in, or not yet. */
const handed = (name: string, done: boolean, read?: Lead, write?: Lead): OwnStep => ({
  name,
  done,
  state: done ? '已提交' : '未提交',
  lacking: !done,
  lead: done ? read : write,
})

/** Who leads somebody. */
const people = (name: string, names: string | undefined, past: boolean): OwnStep => ({
  name: past ? `${name}：${names ?? ''}` : names ? `${name}:${names}` : name,
  done: !!names,
})

/** The thought reports of a stage: once it lies behind, they can only be read. */
function reports(record: OwnRecord, sx: string, past: boolean): OwnStep {
  const done = record.userOper?.[sx] === 'Y'
  const perMonth = record.statistics?.f1l
  const lead: Lead = ['thoughtReport', of(record, { sx, perMonth, ...(past ? { status: 'develop' } : { type: 0 }) })]
  return {
    name: '思想汇报',
    done,
    state: done ? `已提交${textOf(record.statistics?.[sx])}篇` : '尚未提交',
    lead: done || !past ? lead : undefined,
  }
}

/**
 * What somebody sees of a stage: of the one they are at, or of one that lies behind them, where nothing is asked of
 * them any more. `lessons` is the screen with the party lessons of an activist.
 */
type StageSteps = (record: OwnRecord, past: boolean, lessons: string) => OwnStep[]

export const ownSteps: Partial<Record<StageCode, StageSteps>> = {
  5: (record, past) => [
    handed('基本信息', !!Number(record.isEntial), ['baseInfo', {}], past ? undefined : { alert: '请提交基本信息！' }),
    handed(
      '个人简历',
      !!Number(record.isResume),
      ['personResumeList_Last', of(record, {})],
      past ? undefined : ['expericeList', of(record, {})],
    ),
    handed(
      `入党申请书 ${textOf(record.statistics?.f5a)}`.trim(),
      record.aditi?.f5a === 'Y',
      undefined,
      past ? undefined : { alert: '请提交到支部！' },
    ),
  ],
  1: (record, past, lessons): OwnStep[] => [
    people('培养联系人', record.rusUserNames, past),
    reports(record, 'aidea', past),
    {
      name: '党课培训记录',
      done: past || !!Number(record.statistics?.f1c),
      state: past ? undefined : `累计${textOf(record.statistics?.f1c) || 0}学时`,
      lead: [lessons, of(record, { type: 1, stKey: 'f1c', status: 'develop' })],
    },
  ],
  2: (record, past): OwnStep[] => [
    people('入党介绍人', record.rudUserNames, past),
    reports(record, 'bidea', past),
    {
      name: '集中培训记录',
      done: past || record.ruObject?.f2c === 'Y',
      lead: ['togetherDevelopRecord', of(record, { type: 2, stKey: 'f2c' })],
    },
    handed(
      past ? '入党志愿书' : '填写并提交入党志愿书',
      record.userOper?.Volbook === 'Y',
      undefined,
      past ? undefined : { toast: '请在入党介绍人指导下，按照要求如实填写入党志愿书，并提交给党组织。' },
    ),
  ],
  3: (record, past) => [
    ...(past ? [people('入党介绍人', record.rudUserNames, past)] : []),
    reports(record, 'cidea', past),
    handed(
      '转正申请书',
      record.userOper?.XXNEW === 'Y',
      ['transferFormalShulist', of(record, { stKey: 'XXNEW', type: 0 })],
      ['transferFormalShu', of(record, { stKey: 'XXNEW', type: 0 })],
    ),
  ],
}

/** What the summary of a stage is opened with: what the progress screen knew of it. */
export interface SummaryParams extends Pick<DevelopmentParams, '_id' | 'type' | 'sx' | 'perMonth'> {
  isEntial?: number
  isResume?: number
  /** Whether the letter of application, the volunteer book, the application for full membership has come. */
  shenShu?: string
  rudangs?: string
  zhuanZshu?: string
  introducePeople?: string
  /** How many thought reports. */
  sixPian?: number | string
}

interface Summary {
  screen: string
  /** When the stage ended, by what came next. */
  ended: string
  date: 'formtRustDate' | 'formtRuDate' | 'formtProbPartyDate' | 'formtToPartyDate'
  tell: (record: OwnRecord) => SummaryParams
  read: (params: SummaryParams) => OwnRecord
}

/** The step of a stage's thought reports, who led its people, and a document with the parameter that tells of it. */
interface Told {
  sx: string
  names: 'rusUserNames' | 'rudUserNames'
  paper?: readonly [step: string, param: 'rudangs' | 'zhuanZshu']
}

const summary = ({ sx, names, paper: [step, param] = ['', 'rudangs'] }: Told): Pick<Summary, 'tell' | 'read'> => ({
  tell: ({ _id, [names]: introducePeople, statistics, userOper }) => ({
    _id,
    type: 0,
    sx,
    introducePeople,
    sixPian: statistics?.[sx],
    perMonth: statistics?.f1l,
    ...(step && { [param]: userOper?.[step] }),
  }),
  read: ({ _id, introducePeople, sixPian, perMonth, [param]: paper }) => ({
    _id,
    [names]: introducePeople,
    userOper: { [sx]: Number(sixPian) ? 'Y' : 'N', [step]: paper },
    statistics: { [sx]: sixPian, f1l: perMonth },
  }),
})

export const summaries: Partial<Record<StageCode, Summary>> = {
  5: {
    screen: 'joinPartyexperice',
    ended: '列为积极分子时间：',
    date: 'formtRustDate',
    tell: ({ _id, isEntial, isResume, aditi }) => ({ _id, isEntial, isResume, shenShu: aditi?.f5a }),
    read: ({ _id, isEntial, isResume, shenShu }) => ({ _id, isEntial, isResume, aditi: { f5a: shenShu } }),
  },
  1: {
    screen: 'myjoinProgress',
    ended: '列为发展对象时间：',
    date: 'formtRuDate',
    ...summary({ sx: 'aidea', names: 'rusUserNames' }),
  },
  2: {
    screen: 'myjoinProgress2',
    ended: '列为预备党员时间：',
    date: 'formtProbPartyDate',
    ...summary({ sx: 'bidea', names: 'rudUserNames', paper: ['Volbook', 'rudangs'] }),
  },
  3: {
    screen: 'myjoinProgress3',
    ended: '列为正式党员时间：',
    date: 'formtToPartyDate',
    ...summary({ sx: 'cidea', names: 'rudUserNames', paper: ['XXNEW', 'zhuanZshu'] }),
  },
}
