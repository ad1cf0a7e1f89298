/*
 * Drives the task screens against a demo server: the ranking, the tree of results, audits and the
 * download of files that were handed in. Apart from the one on typed scores, each test gets its
 * demo from openApp, opens a screen with parameters and reads what the page shows. answering sets
 * the answer of one endpoint, and watchRequests gathers the name and fields of what is sent from
 * then on, so it has to be called before the step whose requests count. Existing tasks are looked
 * up in the demo's data by the end of their title.
 */
import { expect, test, vi } from 'vitest'
import type { Demo } from '../../demo/server'
import { tasks } from '../../demo/workflow/tasks'
import { files } from '../../src/platform/files'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { isAuditScore, typedScore } from '../../src/workflow/tasks/audit_score'
import { picture, willChoose } from '../media'
import {
  answered,
  answering,
  enter,
  find,
  gone,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const officer = '13800000001'

/** The latest running task of that name. */
const taskCalled = (demo: Demo, name: string) =>
  tasks(demo.tenant).find(({ title, age }) => title.endsWith(name) && age > 20)!

/**
 * Both lookups end in a non-null assertion, so a task or target that the demo lacks shows up as a
 * type error at the first use and not as a failed expectation.
 */
const executionOf = (demo: Demo, task: string, name: string) =>
  taskCalled(demo, task).executions.find(({ target }) => target.name === name)!

const rowOf = (text: string) => find(text)!.closest('li')!
/**
 * A disabled button counts as an empty string. So [''] means one button that leads nowhere, and
 * ['4', '查看'] two that can be tapped.
 */
const buttonsOf = (text: string) =>
  [...rowOf(text).querySelectorAll('button')].map(button => (button.disabled ? '' : button.textContent))

test('a ranking is asked for with what was searched, the state and the type of branches', async () => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  const { _id: dId } = taskCalled(demo, '上报党员大会记录')
  openScreen('dy/theme/task/detail', { dId })
  await see('任务审核')
  await answered()
  const ranking = () => asked.filter(([name]) => name === 'mission/missionExecuteRanking').map(([, fields]) => fields)
  const first = { missionBasicsId: dId, name: '', executeState: '', bumenType: '5', page: '1', size: '20' }
  expect(ranking()[0]).toEqual(first)
  // This branch is missing under type '5' and appears once the chip 党总支 has asked for type '4',
  // which shows that the list follows the chip.
  expect(find('机关党总支')).toBeUndefined()

  // Emptied in place, because ranking reads this same array; a new array would no longer receive
  // the requests.
  asked.length = 0
  await tap('党总支')
  const rows = (await see('机关党总支')).closest('.paged-list')!.querySelectorAll('button')
  expect([...rows].map(({ firstChild }) => firstChild!.textContent)).toEqual(['1', '2', '3', '4', '5', '6'])
  await tap('筛选')
  await tap('按时完成')
  await tap('重置')
  await tap('进行中')
  await enter('输入名称进行搜索', '总支')
  // Nothing that is chosen or typed in the filter goes out before 确定. The one request so far came
  // from the chip, and the next carries only the final choice: state '0' for 进行中, without a trace
  // of 按时完成, which 重置 took back.
  expect(ranking()).toEqual([{ ...first, bumenType: '4' }])
  await tap('确定')
  await answered()
  expect(ranking()).toEqual([
    { ...first, bumenType: '4' },
    { ...first, bumenType: '4', name: '总支', executeState: '0' },
  ])
})

test('a task without branch types has no chips, and one that nobody audits no tab for it', async () => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  const names = ['甲', '乙', '丙', '丁']
  answering(demo, 'mission/getMissionManageMessage', {
    success: true,
    data: { title: '任务', dateNmu: 30, scopeNum: 4, finishNameList: names, frontNameList: names },
  })
  openScreen('dy/theme/task/detail', { dId: taskCalled(demo, '提交谈心谈话记录')._id })
  await see('陈建国')
  expect([find('任务审核'), find('党支部')]).toEqual([undefined, undefined])
  expect(asked.find(([name]) => name === 'mission/missionExecuteRanking')![1]).toMatchObject({ bumenType: '' })
  await tap('任务管理')
  await see('历时时长：30天')
  // The count covers all four names, but only the first three are written out. The answer names
  // nobody as unfinished, and that has to read as zero and 暂无.
  await see('已完成任务者(4个)：甲、乙、丙')
  await see('未完成任务者(0个)：暂无')
  await see('前三名：甲、乙、丙')
})

test('results stand as a tree of three levels, whose values lead on where there is something to see', async () => {
  const demo = await openApp({ phone: officer })
  // The parent is the order without its last two characters: '1.1.1' gives '1.1', and '1' gives an
  // empty string and therefore '0', the root. This holds only while each part of the order is a
  // single digit.
  const item = (orderString: string, more: object) => ({
    _id: orderString,
    orderString,
    parentId: orderString.slice(0, -2) || '0',
    sonTitle: `第${orderString}项`,
    practicalScore: 0,
    auditScore: 4,
    type: 6,
    state: '2',
    missionExecuteSonId: `s${orderString}`,
    ...more,
  })
  const list = [
    item('1', {}),
    item('1.1.1.1', {}),
    item('1.1', {}),
    item('1.2', { missionExecuteSonId: undefined }),
    item('1.3', { type: 3, state: '1' }),
    item('1.1.1', {}),
  ]
  const data = { title: '任务', publishBumenName: '甲', allScore: 0, allPractical: 4, list }
  answering(demo, 'mission/getMissionDetailExecute', { success: true, data })
  openScreen('dy/theme/task/resultquery', { ids: 'e' })
  await see('总得分(总分值+总审核分):4分')
  await see('1 第1项 总分0分')
  expect(find('第1.1.1.1项')).toBeUndefined()
  // Audits are shown of the second level alone.
  expect(['1.1', '1.2', '1.3', '1.1.1'].map(order => buttonsOf(`第${order}项`))).toEqual([
    ['4', '查看'],
    [''],
    [''],
    ['查看'],
  ])
  rowOf('第1.1.1项').querySelector('button')!.click()
  await onScreen('dy/theme/task/filldetail')
  // The next screen is given missionExecuteSonId, 's1.1.1', and not the _id of the item, '1.1.1'.
  expect(topWindow()!.params).toEqual({ ids: 's1.1.1' })
})

test('what is typed as a score can become one, and only a whole number within the bounds is one', () => {
  // kept is what stays in the field, valid whether that is a finished score. With 15 to 100, '1'
  // stays although it is too low, since '16' begins with it, while '-' goes because no score there
  // is negative. With -5 to 10, '12' shrinks to '1' and '-6' to '-'. '8.5' stays but is no score,
  // as it is not whole. Bounds may come as strings, too.
  const cases: [down: number | string, up: number | string, text: string, kept: string, valid: boolean][] = [
    [-5, 10, '12', '1', true],
    [-5, 10, '-6', '-', false],
    [-5, 10, 'x8', '8', true],
    [-5, 10, '1-2', '1', true],
    [-5, 10, '007', '7', true],
    ['-5', '10', '-5', '-5', true],
    [15, 100, '1', '1', false],
    [15, 100, '16', '16', true],
    [15, 100, '-', '', false],
    [-30, -12, '-2', '-2', false],
    [-30, -12, '-25', '-25', true],
    [-30, -12, '25', '', false],
    [0, 5, '0', '0', true],
    [0, 100, '8.5', '8.5', false],
  ]
  for (const [missionScoreDown, missionScoreUp, text, kept, valid] of cases) {
    const bounds = { missionScoreDown, missionScoreUp }
    const left = typedScore(text, bounds)
    // The typed text stands on both sides only so that a failure tells which case it was.
    expect([text, left, isAuditScore(left, bounds)]).toEqual([text, kept, valid])
  }
})

test('an audit changes the totals; while it is refused, the form keeps what was typed', async () => {
  const demo = await openApp({ phone: officer })
  const { _id: dId } = taskCalled(demo, '上报党员大会记录')
  openScreen('dy/theme/task/detail', { dId })
  await tap('任务审核')
  await enter('输入名称进行搜索', '财务党支部')
  await tap('搜索')
  // The old rows have to be gone first, or the total below might be read before the search has
  // taken effect.
  await gone('审计法务党支部')
  // The later totals are all reckoned from this one, so the test does not depend on the scores in
  // the demo's data.
  const before = Number(find('财务党支部')!.closest('button')!.lastChild!.textContent)
  await tap('财务党支部')
  await see(`总得分(总分值+总审核分):${before}分`)
  // The time for the first one is over.
  expect(buttonsOf('1.1')).toEqual(['查看', ''])

  const asked = watchRequests(demo)
  rowOf('会议通知').querySelector<HTMLElement>('button:last-child')!.click()
  await see(/（分值为-5~10分）/)
  await tap('提交')
  expect(pendingToast()).toBe('请填审核积分！')
  // A lone minus sign may stay in the field as the start of a negative number, so the check at
  // submitting has to refuse it.
  await enter('请输入审核分数', '-')
  await tap('提交')
  expect(pendingToast()).toBe('审核分数应为-5~10之间的整数')
  await enter('请输入审核分数', '-3')
  await enter('请输入描述内容', '缺少签到表')
  willChoose(await picture(20, 10))
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('删除图片1')
  const endpoint = 'mission/auditMissionExcuteSon'
  // The endpoint refuses until end is called. The second 提交 follows without anything being typed
  // again, so the request expected below can only carry the score, the text and the picture that
  // the form has kept.
  const end = answering(demo, endpoint, { success: false })
  await tap('提交')
  await until(() => expect(pendingToast()).toBe('提交失败，请稍后重试'))
  await onScreen('dy/theme/task/examinedetail')
  end()
  await tap('提交')
  await see(`总得分(总分值+总审核分):${before - 3}分`)
  expect(asked).toContainEqual(['file/uploadPublic', { isPrivate: 'false' }])
  const { _id } = executionOf(demo, '上报党员大会记录', '财务党支部')
  // The picture travels by file/uploadPublic, and the audit names it by digits alone. The _id
  // joins that of the execution and the order of the audited item.
  expect(asked).toContainEqual([
    endpoint,
    {
      auditDescribe: '缺少签到表',
      auditScore: '-3',
      auditImgList: expect.stringMatching(/^\d+$/),
      _id: `${_id}-1.2.1`,
    },
  ])

  // The execution as a whole is audited from an empty form.
  await tap('审核')
  await see('提交')
  await enter('请输入审核分数', '5')
  await tap('提交')
  // The earlier audit took 3 away and this one adds 5, hence 2 more than at the beginning.
  await see(`总得分(总分值+总审核分):${before + 2}分`)
  topWindow()!.close()
  await tap('搜索')
  await until(() => expect(find('财务党支部')!.closest('button')!.textContent).toContain(String(before + 2)))
})

test('a file that was handed in is downloaded at every tap, inside its folder, and noted once', async () => {
  const demo = await openApp({ phone: officer })
  // No window really opens, and each download can be counted as a call. The mock returns an object
  // because browsers report a blocked window with null.
  const click = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  const fileId = '../reading.txt'
  const data = { _id: 's', content: '已完成', filePathList: [fileId, 'lost'], fileNameList: ['提纲.txt', '总结.txt'] }
  answering(demo, 'mission/getMissionExcuteSon', { success: true, data })
  const usual = demo.fetch
  const fetched = vi.fn(() => new Response('提纲'))
  // Only the first file is answered here. Everything else goes to the demo's own fetch, called
  // with demo as its this; the id 'lost' ends there in a failed download.
  demo.fetch = async request => (request.url.endsWith('/reading.txt') ? fetched() : usual.call(demo, request))
  openScreen('dy/theme/task/filldetail', { ids: 's' })
  await see('暂无上传图片')
  for (const times of [1, 2]) {
    await tap('提纲.txt')
    await until(() => expect(click).toHaveBeenCalledTimes(times))
    expect(fetched).toHaveBeenCalledTimes(times)
  }
  // The dots and the slash of the id are encoded, so '../reading.txt' becomes one plain name below
  // _downloads instead of a path that leads out of it.
  const downUrl = '_downloads/%2E%2E%2Freading.txt'
  const noted = [{ _id: fileId, fileId, name: '提纲.txt', downUrl }]
  expect(JSON.parse(localStorage.getItem('_labordownloads')!)).toEqual(noted)
  expect(await files.read(downUrl)).toBeTruthy()
  await tap('总结.txt')
  await see('下载失败！')
  // A failed download adds no note, just as the second tap on the first file added none.
  expect(JSON.parse(localStorage.getItem('_labordownloads')!)).toEqual(noted)
})
