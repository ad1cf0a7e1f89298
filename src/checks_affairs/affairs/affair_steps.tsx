/*
 * Defines the steps of the two simpler affair modules and gathers all three modules' steps in one
 * table. The flow page shows a step's form while the affair's state equals the step's `key`, and
 * sending it moves the affair to `next`. Every `next` must therefore be the `key` of a later step,
 * or the affair stops with nothing to fill in.
 */
import dayjs from 'dayjs'
import type { AffairModule } from './affair_record'
import { type AffairStep, approval, end, leader, noPeople, pictures, shownShortly } from './affair_step'
import { appointment } from './appointment_steps'

/** A matter in a member's own words. */
const matter = (title: string, label: string): AffairStep => ({
  title,
  key: 0,
  form: {
    start: { applyAdress: '' },
    rows: [
      { kind: 'text', field: 'fillInName', label: '姓名：', required: true },
      { kind: 'text', field: 'applyPhone', label: '电话：', required: true },
      { kind: 'area', field: 'title', label, lines: 4, required: true },
      pictures,
    ],
    checks: [
      ['fillInName', '请填写姓名！'],
      ['applyPhone', '请填写电话！'],
      ['title', '请填写领导、拟反映问题的描述！'],
    ],
    next: 2,
  },
  // The phone number is read from the affair itself, as a step's record has no field for it.
  told: (step, { applyPhone }) => [
    ['姓名：', step.fillInName],
    ['电话：', applyPhone],
    [label, step.title],
    ...shownShortly(step),
  ],
})

/** The office has dealt with it, at the phone's time without leading zeros; where it `tells`, it must say how. */
const handling = (key: number, next: number, tells = false): AffairStep => ({
  title: '处理结果',
  key,
  who: 'office',
  waits: '待事项办结后反馈信息!',
  form: {
    rows: [
      { kind: 'text', field: 'adress', label: '处理结果', required: tells },
      { kind: 'area', field: 'content', label: '处理意见：' },
      pictures,
    ],
    checks: tells ? [['adress', '请填写处理结果！']] : [],
    // The time is taken when the form is sent, and stands after the spread so that it wins over a
    // `startTime` in the draft. Five past nine and seven seconds gives 9:5:7.
    fields: draft => ({ ...draft, startTime: dayjs().format('YYYY-MM-DD H:m:s') }),
    next,
  },
  // Without `goesOn`, the requester's feedback ends the affair: the flow page sends it with state
  // 1, which brings up the closing step.
  told: step => [['处理结果', step.adress], ['处理意见：', step.content], ...shownShortly(step)],
  feedback: { label: '个人意见/评价：', open: () => true },
})

/**
 * The states run 0, 2, 8, 3, 4, and feedback on the result leads to 1. Approval moves on to 3
 * after a no as well.
 */
const support: AffairStep[] = [
  matter('提出需求', '需求内容：'),
  {
    title: '请示领导',
    key: 2,
    who: 'office',
    waits: '待办公室将需求线上报相应公司领导!',
    form: {
      start: noPeople,
      rows: [leader('请示领导：'), { kind: 'area', field: 'content', label: '请示内容：', required: true }, pictures],
      checks: [
        ['toUserIds', '请选择请示的领导！'],
        ['content', '请填写请示内容！'],
      ],
      next: 8,
    },
    // The leader picked here is kept under state 2, where the flow page looks to see who may
    // approve.
    told: step => [['请示领导：', step.toUserNames], ['请示内容：', step.content], ...shownShortly(step)],
  },
  ...[approval, handling(3, 4), end],
]

/**
 * With no leader to ask, handling is taken in state 2 and moves straight to 3.
 */
const opinion: AffairStep[] = [matter('提出诉求', '意见诉求主要内容：'), handling(2, 3, true), end]

/**
 * The first step of each list needs a form, since a new affair is begun with it.
 */
export const affairSteps: Record<AffairModule, AffairStep[]> = {
  leadbespeak: appointment,
  partyExperice: support,
  appeal: opinion,
}
