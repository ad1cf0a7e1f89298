/*
 * Checks two pieces behind a member's own view of the way into the Party: the first complaint that
 * a resume entry draws, and the lines of steps built from the summary of a stage. Drafts go to
 * firstFault with the checks of their form; one record goes through tell, read and ownSteps in
 * turn. Plain objects are enough here, without a demo server or a screen.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { type Draft, firstFault } from '../../src/core/client/form_check'
import { type OwnRecord, ownSteps, summaries } from '../../src/development/progress/own_steps'
import { entryChecks } from '../../src/development/resume/resume_entry_form'

test('an entry of a resume says its first fault', () => {
  // The blank company passes although an empty one does not, whereas a blank memUserName counts as
  // missing.
  const life = { startStr: '2016-09', endStr: '2020-06', company: ' ', service: '学生', reterence: '王老师' }
  const father = { memUserName: '何建', memCompany: ' ', memService: '退休人员', nexus: '父亲', memPolitical: '群众' }
  // Two months ahead in the same YYYY-MM form, so the month lies in the future on whatever day the
  // test runs.
  const later = dayjs().add(2, 'month').format('YYYY-MM')
  const cases: [fault: string | undefined, form: 'experience' | 'member', draft: Draft][] = [
    [undefined, 'experience', life],
    ['请选择正确开始时间', 'experience', { ...life, startStr: later, endStr: later }],
    ['请选择正确结束时间', 'experience', { ...life, endStr: later }],
    ['结束时间应该在开始之后', 'experience', { ...life, endStr: '2015-06' }],
    // What has been kept once may be changed without a look at its months.
    [undefined, 'experience', { ...life, endStr: '2015-06', _id: '7' }],
    ['请选择开始日期', 'experience', { ...life, startStr: '', endStr: '' }],
    ['请填写单位名称', 'experience', { ...life, company: '' }],
    [undefined, 'member', father],
    ['请填写姓名', 'member', { ...father, memUserName: ' ' }],
    ['请选择担任的职务', 'member', { ...father, memService: '', nexus: '' }],
  ]
  for (const [fault, form, draft] of cases) {
    expect(firstFault(draft, entryChecks(form))?.[1], JSON.stringify(draft)).toBe(fault)
  }
})

test('the summary of a stage tells what its progress told, and asks for nothing', () => {
  const record: OwnRecord = {
    _id: '5',
    isEntial: 1,
    isResume: 0,
    aditi: { f5a: 'N' },
    rusUserNames: '叶涛',
    rudUserNames: '程华',
    userOper: { aidea: 'Y', bidea: 'N', Volbook: 'Y', cidea: 'Y', XXNEW: 'N' },
    statistics: { aidea: 4, cidea: 2, f1l: 3 },
  }
  // Each summary is told and read back before its steps are built, so a field lost on the way
  // would show here. With aidea at 4, stage 1 says 已提交4篇; bidea has no count, so stage 2 says
  // 尚未提交.
  const told = ([5, 1, 2, 3] as const).map(stage =>
    ownSteps[stage]!(summaries[stage]!.read(summaries[stage]!.tell(record)), true, 'multitermData').map(
      ({ name, state, lead }) => [name, state, lead && 0 in lead ? lead[0] : lead],
    ),
  )
  expect(told).toEqual([
    [
      ['基本信息', '已提交', 'baseInfo'],
      ['个人简历', '未提交', undefined],
      ['入党申请书', '未提交', undefined],
    ],
    [
      ['培养联系人：叶涛', undefined, undefined],
      ['思想汇报', '已提交4篇', 'thoughtReport'],
      ['党课培训记录', undefined, 'multitermData'],
    ],
    [
      ['入党介绍人：程华', undefined, undefined],
      ['思想汇报', '尚未提交', undefined],
      ['集中培训记录', undefined, 'togetherDevelopRecord'],
      ['入党志愿书', '已提交', undefined],
    ],
    [
      ['入党介绍人：程华', undefined, undefined],
      ['思想汇报', '已提交2篇', 'thoughtReport'],
      ['转正申请书', '未提交', 'transferFormalShu'],
    ],
  ])
})
