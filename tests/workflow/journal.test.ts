/*
 * Drives the journal entry forms through the phone interface, against the demo server. A table
 * gives for each form the complaints it makes in order, the action that settles each one, the
 * fields finally sent and the row its list then shows. One loop plays every case: it submits after
 * each repair, has the server refuse once, submits again and compares what travelled and what is
 * listed. A second test covers blank input and a type that has no records.
 */
import { expect, test } from 'vitest'
import { topWindow } from '../../src/platform/windows/windows'
import { rowOf, said, take, type } from '../form_filling'
import { answering, find, onScreen, openApp, openScreen, see, tap, until, watchRequests } from '../phone'

const folder = 'gaiban/manage/publicSecurity/'

async function pick(label: string, option: string): Promise<void> {
  // The text must match exactly, so 有 cannot hit a longer option that contains it. If no radio
  // carries the option, the click throws and the test fails here.
  const radio = [...rowOf(label).querySelectorAll<HTMLElement>('[role=radio]')].find(it => it.textContent === option)!
  radio.click()
}

/**
 * The order of steps in a case is the order in which the form checks its fields. Each repair must
 * settle just its own complaint, or the next message expected would not come.
 */
type Step = [missing: string, mend: () => Promise<void>]

/**
 * The Swedish locale writes dates as year-month-day in local time, so slicing off seven characters
 * turns 2026-03-08 into 2026-03.
 */
const day = new Date().toLocaleDateString('sv')
const month = day.slice(0, 7)

const date: Step = ['请选择日期', () => take('日期')]
const ofMonth: Step = ['请选择日期', () => take('月份')]
/**
 * The default value is the label between two blanks, while the expected fields hold the label
 * alone. That way each such step also checks that the form trims its text.
 */
const text = (missing: string, label: string, value = ` ${label} `): Step => [missing, () => type(label, value)]
const so = (label: string, option = '无'): Step => [`请选择${label}`, () => pick(label, option)]
const place = text('请填写地点', '地点', ' 三号码头 ')

interface Case {
  list: string
  params?: object
  title: string
  steps: Step[]
  /** In the order in which they travel. */
  sent: object
  row: string
}

/**
 * Used twice: the values give the order in which the texts are asked for, the whole object the
 * order in which they are sent. Moving a line changes both expectations.
 */
const report = {
  studies: '党小组学习情况',
  conversation: '谈心谈话情况',
  normalization: '对民警常态化检查情况',
  twoResponsibilities: '落实一岗两责情况',
  selfDiscipline: '廉洁自律情况',
  discoverProblems: '发现的问题',
  correctiveActions: '改进措施',
}

const cases: Case[] = [
  {
    list: 'teamAnalysis',
    title: '队伍分析',
    row: `吴勇${day}分析日期${day}`,
    steps: [
      date,
      text('请输入民警姓名', '民警姓名', '吴勇'),
      ...[so('工作有无差错'), so('思想有无波动', '有'), so('作风有无懈怠'), so('社交有无异常'), so('生活有无变故')],
      so('风险评估结果', '中风险'),
    ],
    sent: {
      type: '1',
      subDate: day,
      toUserName: '吴勇',
      isError: '0',
      isFluctuation: '1',
      isSlack: '0',
      isUnusual: '0',
      isUnforeseen: '0',
      result: '2',
      remarks: '',
      state: '1',
    },
  },
  {
    list: 'buildConstruction',
    title: '党建月报',
    row: `周志强职务所长月份${month}`,
    steps: [
      ofMonth,
      text('请填写职务', '职务', ' 所长'),
      ...Object.values(report).map(label => text(`请填写${label}`, label)),
    ],
    sent: { type: '2', subDate: `${month}-01`, jobName: '所长', ...report, state: '1' },
  },
  {
    list: 'superviseCheck',
    title: '监督检查',
    row: `吴勇月份${month}`,
    steps: [ofMonth, text('请填写检查对象', '检查对象', '吴勇')],
    sent: { type: '3', subDate: `${month}-01`, toUserName: '吴勇', remarks: '', state: '1' },
  },
  {
    list: 'appointTalk',
    title: '约谈问责',
    row: `三号码头日期${day}谈话人甲谈话对象乙`,
    steps: [date, place, text('请填写谈话人', '谈话人', '甲'), text('请填写谈话对象', '谈话对象', '乙')],
    sent: { type: '5', subDate: day, place: '三号码头', userName: '甲', toUserName: '乙', remarks: '', state: '1' },
  },
  {
    list: 'studyEducation',
    params: { type: 6 },
    title: '听取汇报',
    row: `三号码头日期${day}备注汇报两项`,
    steps: [
      date,
      [
        '请填写地点',
        async () => {
          await type('地点', '三号码头')
          // Remarks are optional and no complaint asks for them, so they are filled in along with
          // the last required field.
          await type('备注', '汇报两项')
        },
      ],
    ],
    sent: { type: '6', subDate: day, place: '三号码头', remarks: '汇报两项', state: '1' },
  },
]

test('each journal form names what is missing in turn, and its list shows the saved record', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const asked = watchRequests(demo)
  for (const { list, params, title, steps, sent, row } of cases) {
    openScreen(`${folder}${list}`, params)
    await see(title)
    await tap('新增')
    await onScreen(`${folder}${list}Input`)
    // Emptied in place, because the watcher goes on adding to this same array. What the screens
    // loaded while opening no longer counts when the array is expected to be empty below.
    asked.splice(0)
    for (const [missing, mend] of steps) {
      await tap('提交')
      await said(missing)
      await mend()
    }
    expect(asked).toEqual([])
    // The refusal has no message of its own, so the form falls back on its general text. Calling
    // the returned function brings the demo's real answer back.
    const lift = answering(demo, 'workRecord/upsert', { success: false })
    await tap('提交')
    await said('提交失败，请稍后重试')
    lift()
    await tap('提交')
    await onScreen(`${folder}${list}`)
    const [, fields] = asked.find(([endpoint]) => endpoint === 'workRecord/upsert')!
    // Objects with the same keys in another order would count as equal; comparing the entries
    // checks the order too.
    expect(Object.entries(fields)).toEqual(Object.entries(sent))
    // Just the first article is read, so the new record has to stand at the top. Its texts follow
    // one another without separators, as in the expected row.
    await until(() => expect(document.querySelector(`[data-screen="${folder}${list}"] article`)?.textContent).toBe(row))
    topWindow()!.close()
  }
})

test('blanks do not fill a field, and a type without records says so', async () => {
  const demo = await openApp({ phone: '13800000004' })
  openScreen(`${folder}workJi`)
  await tap('党建月报')
  await tap('新增')
  await take('月份')
  // Three blanks are input, yet must be treated like an empty field.
  await type('职务', '   ')
  const asked = watchRequests(demo)
  await tap('提交')
  await said('请填写职务')
  expect(asked).toEqual([])
  topWindow()!.close()
  // The second close takes away the window below the form, which leads back to where the other
  // types can be tapped.
  topWindow()!.close()
  await tap('其他')
  await see('暂无记录')
  // An empty list shows its own text and not the line that ends a list with records.
  expect(find('没有更多了')).toBeUndefined()
})
