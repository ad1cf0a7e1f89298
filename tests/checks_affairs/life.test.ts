/*
 * Tests the life meetings from the rules for scores and file colours up to whole screens. The
 * first two tests call plain functions; the others open screens on the demo server, where an
 * officer launches and opens meetings and members evaluate one another. Prepared answers show
 * stages that depend on exact states, and askAs supplies what other people do or what would take
 * many taps. Checks that something is absent wait until the screen has settled.
 */
import { expect, test } from 'vitest'
import { fileColour } from '../../src/checks_affairs/life/democratic_record'
import { evaluationOpen, type LifeMeeting, starScore } from '../../src/checks_affairs/life/life_record'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  handTo,
  holding,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'
import { box } from '../picker_form'

const folder = 'gaiban/funmodule/organization'
const [officer, member] = ['13800000003', '13800000004']

test('a score is typed from 1 upward, and the clock opens the evaluation', () => {
  // Leading zeros and the minus sign go, so '007' leaves '7' and '-8' leaves '8', and a lone zero
  // leaves nothing. '9.5' stays as typed, since whole numbers are demanded on saving.
  for (const [typed, left] of Object.entries({ '007': '7', 0: '', '9.5': '9.5', '-8': '8', '10': '10' }))
    expect(starScore(typed), typed).toBe(left)
  // The cast lets a meeting consist of the two fields that decide whether evaluation is open.
  const meeting = (start: number | null, state: number) => ({ evalusteStatrDate: start, state }) as LifeMeeting
  const now = Date.now()
  expect(evaluationOpen(meeting(now - 1000, 1))).toBe(true)
  // A start one minute ahead, no start at all, or state 2 with a start already past: one unmet
  // condition is enough to keep it closed.
  for (const [start, state] of [
    [now + 60_000, 1],
    [null, 1],
    [now - 1000, 2],
  ] as const)
    expect(evaluationOpen(meeting(start, state)), `${state}`).toBe(false)
})

test('the colours of files tell how far a branch is', () => {
  const [blue, grey, dark, red] = ['#2198F1', '#999999', '#333', 'var(--color-bad)']
  // State, files handed in of two each, and the colours of the three stages.
  const cases: [number, number[], string[]][] = [
    [0, [0, 0, 0], [blue, grey, grey]],
    [1, [2, 1, 0], [blue, blue, grey]],
    [2, [2, 2, 0], [blue, blue, blue]],
    [3, [2, 2, 2], [dark, dark, dark]],
    [4, [2, 1, 2], [blue, red, grey]],
    [4, [1, 2, 2], [red, grey, grey]],
  ]
  // The stage is the index, counted from 0. In state 4 with counts 2, 1, 2 the first stage is full
  // and blue, the second lacks a file and is red, and the third is grey although its two files are
  // there.
  for (const [state, counts, colours] of cases)
    expect(counts.map((count, stage) => fileColour(state, stage, count, 2))).toEqual(colours)
})

test('a meeting shows its stages as far as they have come, with the documents of each', async () => {
  const demo = await openApp({ phone: officer })
  // The states cover the four words expected below: 0 is 未提交, 1 已提交, 2 未通过 and 3 已完成.
  const file = (name: string, state: number) => ({ meetingFileType: { name }, state })
  const lists = {
    firstList: [file('会议通知', 3)],
    secondList: [file('会议记录', 0)],
    thirdlyList: [file('整改清单', 2), file('情况报告', 1)],
  }
  // A meeting in state n shows n + 1 stages, the last of them in progress: state 1 gives a
  // finished first stage and a running second. Later lists are in the answer too, but must stay
  // hidden.
  const cases: [state: number, evaluateState: number | undefined, stages: string[]][] = [
    [0, undefined, ['第一阶段：会前(进行中)会议通知已完成']],
    [1, 0, ['第一阶段：会前(完成)会议通知已完成', '第二阶段：会中(进行中)民主测评已提交查看会议记录未提交']],
    [
      2,
      0,
      [
        '第一阶段：会前(完成)会议通知已完成',
        '第二阶段：会中(完成)民主测评进入评议阶段查看会议记录未提交',
        '第三阶段：会后(进行中)整改清单未通过情况报告已提交',
      ],
    ],
  ]
  for (const [state, evaluateState, stages] of cases) {
    const meeting = { _id: '1', title: '组织生活会', bumenName: '办公室党支部', state, evaluateState }
    const answer = { success: true, data: { meetingOfOrganizationLife: meeting, ...lists } }
    const stop = answering(demo, 'meetingOfOrganizationLife/getMeetingDetails', answer)
    const screen = openScreen(`${folder}/meetDetail`, { meetid: '1', meetname: '组织生活会' })
    await see('【组织生活会】')
    // The search is limited to this window by its serial, so sections of other windows in the
    // document do not count.
    const shown = [...document.querySelectorAll(`[data-window="${screen.serial}"] section`)]
    expect(shown.map(({ textContent }) => textContent)).toEqual(stages)
    screen.close()
    // Ends the prepared answer before the next case sets its own for the same endpoint.
    stop()
  }
})

test('a meeting is launched for a branch and some of its people', async () => {
  const demo = await openApp({ phone: officer })
  openScreen(`${folder}/menu`)
  await tap('组织生活会')
  await tap('发起')
  // People are chosen from a branch, so without one the screen asks for it first.
  await tap('参与人员')
  await see('请选择组织部门')
  await tap('组织部门')
  await tap('软件研发党支部')
  await tap('确认')
  await onScreen(`${folder}/meetinglaunch`)
  await see('软件研发党支部')
  await tap('参与人员')
  await tap('林雪')
  await tap('程华')
  await tap('确认')
  await see('林雪...等2人参加会议！')
  // Whoever looks at the choice again leaves it as it was.
  await tap('参与人员')
  await tap('确认')
  await onScreen(`${folder}/meetinglaunch`)
  await settled()
  await see('林雪...等2人参加会议！')
  await tap('参与人员')
  await tap('全选')
  await see('取消全选')
  await tap('确认')
  const summary = await see(/^.+\.\.\.等\d+人参加会议！$/)
  // The first number in the summary is kept: '等2人' would give 2. The same branch is chosen in full
  // again later, and the request must name just as many people.
  const count = Number(summary.textContent!.match(/\d+/)![0])
  // The people of one branch do not take part in the meeting of another.
  await tap('组织部门')
  // The picker opens with the earlier choice ticked, so changing the branch starts from what the
  // form holds.
  expect((await box('软件研发党支部')).checked).toBe(true)
  await tap('数据中心党支部')
  await tap('确认')
  await gone(/人参加会议！$/)
  await tap('组织部门')
  await tap('软件研发党支部')
  await tap('确认')
  await see('软件研发党支部')
  await tap('参与人员')
  await tap('全选')
  await tap('确认')
  await enter('请输入文本', '班子专题会')
  // Each round publishes too early, gets a request for a choice and then fills one field. After
  // five rounds the message names the sixth field, which shows that the others were taken over.
  for (const label of ['开始时间', '结束时间', '民主评议开始时间', '民主评议结束时间', '党员述职表提交开始时间']) {
    await tap('发布')
    await see(/^请选择/)
    await tap(label)
    await tap('确认')
  }
  await tap('发布')
  await see('请选择党员述职表提交结束时间')
  await tap('党员述职表提交结束时间')
  await tap('确认')
  const asked = watchRequests(demo)
  // The server says no, and the form stays.
  demo.fail('meetingOfOrganizationLife/upsert', 'refuse')
  await tap('发布')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('meetingOfOrganizationLife/upsert', null)
  await tap('发布')
  await see('发布成功')
  await see('班子专题会')
  // Watching began before the refusal, so the first entry is the refused attempt, sent from the
  // same form as the later one.
  const [[endpoint, fields]] = asked
  expect(endpoint).toBe('meetingOfOrganizationLife/upsert')
  // The ids travel as one text with commas, so splitting it gives the number of people.
  expect(fields.userIds.split(',')).toHaveLength(count)
  expect(fields.stateDate).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)
})

test('members evaluate one another, hand it in once, and only the stars are told', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}/menu`)
  await see('民主评议')
  await settled()
  expect(find('组织生活会')).toBeUndefined()
  await tap('民主评议')
  await tap('党员互评')
  await tap('主题教育组织生活会')
  await see('互评未开始')
  const rows = (await askAs(demo, member, 'meetingOfOrganizationLife/getMeetingList', { type: '3' })).data
  const begun = rows.find(({ title }: LifeMeeting) => title === '基层党组织组织生活会')
  // The officer opens the evaluation after the member's list was loaded, so the row on the screen
  // still says that it has not begun.
  await askAs(demo, officer, 'meetingOfOrganizationLife/openEvaluate', {
    meetingOfOrganizationLifeId: begun._id,
    openDate: '2020-01-01 08:00',
  })
  // The row that came before refuses once.
  await tap(begun.title)
  await answered()
  await tap(begun.title)
  await onScreen(`${folder}/mutualList`)
  topWindow()!.close()
  await tap('年度组织生活会')
  await onScreen(`${folder}/mutualList`)
  await tap('提交')
  await see(/^还有\d+人未评价$/)
  await tap('确认')
  const { data } = await askAs(demo, member, 'meetingOfOrganizationLife/getMeetingList', { type: '3' })
  const { _id, userIdSet = [] }: LifeMeeting = data.find(({ title }: LifeMeeting) => title === '年度组织生活会')
  await tap('周志强')
  await onScreen(`${folder}/score`)
  await see('学习星:')
  // The inputs are looked up anew for each use, so a redrawn form does not leave the test writing
  // into old elements.
  const inputs = () => [...document.querySelectorAll<HTMLInputElement>('[data-screen$="/score"] input')]
  const fill = (at: number, text: string) => {
    inputs()[at].value = text
    inputs()[at].dispatchEvent(new Event('input', { bubbles: true }))
  }
  // The zero in front is dropped while typing, and the field is found holding '90' further down.
  fill(0, '090')
  await tap('保存')
  await see('服务星')
  // Fields 1 to 3 get '95' and field 4 gets '9.5', so saving has just the last one to complain
  // about.
  for (const at of [1, 2, 3, 4]) fill(at, at > 3 ? '9.5' : '95')
  await tap('保存')
  await see('廉洁星请填写整数')
  fill(4, '95')
  await until(() => expect(inputs()[0].value).toBe('90'))
  const arrive = holding(demo, 'userMutualEvaluation/getEvaluationList')
  await tap('保存')
  await onScreen(`${folder}/mutualList`)
  // The form would begin empty while the list does not know of the evaluation.
  const person = await see('周志强')
  const { x, y } = person.getBoundingClientRect()
  await settled()
  // The name is still in the document, so finding it proves little. What lies on top at its
  // position shows that a tap would meet the waiting cover.
  expect(document.elementFromPoint(x, y)?.closest('.waiting')).toBeTruthy()
  arrive()
  await see('已评价')
  await see('五星')
  const scores = { oneScore: '90', twoScore: '90', threeScore: '90', fourScore: '90', fiveScore: '90' }
  const own = account(demo, member)._id
  // The remaining people are evaluated past the screen, the member's own id left out, so that the
  // submission finds nobody missing.
  for (const byEvaluationUserId of userIdSet.filter(id => id !== own))
    await askAs(demo, member, 'userMutualEvaluation/evaluation', {
      meetingOfOrganizationLifeId: _id,
      byEvaluationUserId,
      ...scores,
    })
  await tap('提交')
  await see('提交成功')
  // The form still opens after the submission, and it is the saving that is refused.
  await tap('周志强')
  await tap('保存')
  await see('互评已提交，不能再修改')
  await tap('确认')

  handTo(demo, officer)
  openScreen(`${folder}/appraiseDetail`, { meetid: _id, meetname: '年度组织生活会' })
  await see('评定完成情况：7/9')
  await see('组织生活会名称：年度组织生活会')
  // The table unfolds with the next answer.
  expect(find('孙霞佳')?.closest('table')).toBeFalsy()
  await tap('展开全部')
  await see('收起')
  // Nine rows match the 9 in '7/9', so people who have not finished are listed too.
  await until(() => expect(document.querySelectorAll('[data-screen$="appraiseDetail"] tbody tr')).toHaveLength(9))
})
