/*
 * Covers the materials tab of a meeting and the minutes editor behind it, as seen by the
 * organiser, the minute taker and a plain member. The tests open the tab through openMaterials and
 * then work with real clicks and keystrokes, while the demo's requests are watched, held back or
 * made to fail. Much of it concerns typed text: it has to outlast a failed save, a lost answer and
 * a list that is loaded again in the meantime.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import type { Demo } from '../../demo/server'
import { useTransport } from '../../src/platform/http'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { createWindow } from '../../src/platform/windows/windows'
import {
  answered,
  enter,
  find,
  gone,
  holding,
  meetingCalled,
  onScreen,
  openApp,
  pullDown,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'
import { box, tick } from '../picker_form'

const organiser = '13800000001'
const minuteTaker = '13800000002'
const title = '办公室党支部党员大会'

/**
 * 已提交 appears with the loaded list, so callers can look up buttons by position as soon as this
 * returns.
 */
async function openMaterials(demo: Demo): Promise<void> {
  const { _id, userId } = meetingCalled(demo, title)
  createWindow('/dy/theme/meets/detail', { params: { detaillsId: _id, userId, type: 0, modelType: 1 } }).show()
  await tap('会议材料')
  await see('已提交')
}

/**
 * Counts from 0 in page order among buttons with exactly this text outside inert sections. Past
 * the last one it gives undefined, although the type does not say so.
 */
const button = (text: string, at: number) =>
  [...document.querySelectorAll<HTMLButtonElement>('section:not([inert]) button')].filter(
    ({ textContent }) => textContent === text,
  )[at]

test('who may write, lay out and read what', async () => {
  const demo = await openApp({ phone: organiser })
  // Phones are compared as text: "13800000002" sorts before "139", so the organiser and the minute
  // taker cannot be picked.
  const member = demo.tenant
    .members(meetingCalled(demo, title).forBumenId)
    .find(({ phone, type }) => phone > '139' && type === 4)!
  // Minutes, a submitted material, one that is not, and one more.
  const cases: [phone: string, writes: boolean[], laysOut: boolean][] = [
    [organiser, [false, true, true, true], true],
    [minuteTaker, [true, false, false, false], false],
    [member.phone, [false, false, false, false], false],
  ]
  // The same demo is opened again for each person, so all three look at the same meeting.
  for (const [phone, writes, laysOut] of cases) {
    await openApp({ phone, again: demo })
    await openMaterials(demo)
    // Position 0 is the minutes and 1 to 3 are the materials. For the minute taker only the first
    // 上传 is enabled, for the organiser only the other three.
    expect(writes.map((_, at) => !button('上传', at).disabled)).toEqual(writes)
    expect([!!find('添加阶段'), !!find('上传纪要')]).toEqual([laysOut, phone === minuteTaker])
    if (laysOut) continue
    expect(button('学习资料', 0).disabled).toBe(true)
    await tap('会议议程')
    await onScreen('dy/theme/summary/detail')
    await see('一、传达学习；')
    await see('请假有：（0） 未请假有：（0）')
  }
})

test('the organiser lays out stages and materials; what could not be saved stays', async () => {
  const demo = await openApp({ phone: organiser })
  const asked = watchRequests(demo)
  await openMaterials(demo)
  await tap('添加阶段')
  await userEvent.keyboard('写错的阶段')
  await tap('删除未保存的阶段')
  await gone('删除未保存的阶段')
  // A stage dropped before it was saved must leave no trace on the server.
  expect(asked.filter(([name]) => name.startsWith('summary/update'))).toEqual([])
  await tap('添加阶段')
  await userEvent.keyboard('会中记录{Enter}')
  await see('提交成功')
  // The third field is kept so that its removal from the page can be checked at the end.
  const added = await until(() => {
    const fields = [...document.querySelectorAll<HTMLTextAreaElement>('[placeholder="请输入阶段名称"]')]
    expect(fields.map(({ value }) => value)).toEqual(['会前准备', '会后落实', '会中记录'])
    expect(button('添加', 2)).toBeTruthy()
    return fields[2]
  })
  button('添加', 2).click()
  await until(() => expect(document.activeElement?.getAttribute('placeholder')).toBe('请输入标题'))
  // Enter on an empty title is answered by a toast instead of a save, and the field stays for the
  // next steps.
  await userEvent.keyboard('{Enter}')
  expect(pendingToast()).toBe('请填写名称')

  demo.fail('summary/updateSummaryName', 'break')
  // Three materials exist already, so index 3 is the field just added.
  await userEvent.click(document.querySelectorAll('[placeholder="请输入标题"]')[3])
  await userEvent.keyboard('签到表{Enter}')
  await see('网络请求失败！')
  await tap('确认')
  demo.fail('summary/updateSummaryName', null)
  // Looked up anew, because the failed save may have redrawn the list; the typed title must still
  // be in it.
  const item = document.querySelectorAll<HTMLTextAreaElement>('[placeholder="请输入标题"]')[3]
  expect(item.value).toBe('签到表')
  await tap('没有保存，点这里重试')
  await see('删除签到表')
  await gone('没有保存，点这里重试')

  // The server saves a stage, and its answer gets lost.
  useTransport(async request => {
    // The server does its work first and only then is the answer dropped, so the stage exists
    // although the screen saw a failure.
    const answer = await demo.fetch(request)
    if (request.url.includes('updateSummaryTemplate')) throw new Error('lost')
    return answer
  })
  await tap('添加阶段')
  await userEvent.keyboard('会后总结{Enter}')
  await see('没有收到回复，刚才的操作可能已经成功，请确认后再重试')
  await tap('确认')
  // The list shows the stage as saved without a retry, so it is not created twice.
  await see('删除会后总结')
  await gone('没有保存，点这里重试')

  // Emptied in place, because watchRequests goes on adding to this same array.
  asked.splice(0)
  await tap('删除会中记录')
  await see('删除后信息无法恢复，是否确认删除?')
  await tap('取消')
  expect(asked).toEqual([])
  await tap('删除会中记录')
  await tap('确定')
  await see('删除成功')
  await until(() => expect(added.isConnected).toBe(false))
})

test('what is being written of a name stays while the list comes anew', async () => {
  const demo = await openApp({ phone: organiser })
  await openMaterials(demo)
  const stage = document.querySelector<HTMLTextAreaElement>('[placeholder="请输入阶段名称"]')!
  // Set up before the rename, so that the loading which follows the save is the one held back.
  let arrive = holding(demo, 'summary/getConferenceMaterial')
  await userEvent.fill(stage, '会前')
  await userEvent.keyboard('{Enter}')
  await see('提交成功')
  await userEvent.type(stage, '安排')
  // The held list knows only 会前; it arrives while 安排 has been added in the field and must not
  // overwrite it.
  arrive()
  await answered()
  expect(stage.value).toBe('会前安排')

  // Whoever has left a new field empty may come back to it.
  arrive = holding(demo, 'summary/getConferenceMaterial')
  button('添加', 0).click()
  await until(() => expect(document.activeElement?.getAttribute('placeholder')).toBe('请输入标题'))
  // Keeps the element itself, so isConnected below tells whether the new list threw the field
  // away.
  const item = document.activeElement as HTMLTextAreaElement
  await userEvent.keyboard('{Enter}')
  await userEvent.type(item, '签到表')
  arrive()
  await answered()
  expect(item.isConnected).toBe(true)
  await userEvent.keyboard('{Enter}')
  await see('删除签到表')
  // The longer name stands although no Enter followed 安排.
  await see('删除会前安排')
})

test('minutes are saved as a draft and submitted; a failed save keeps them', async () => {
  const demo = await openApp({ phone: minuteTaker })
  await openMaterials(demo)
  await tap('上传纪要')
  await see('选取模板词条')
  await until(() => expect(document.querySelector('[role=textbox]')).not.toBeNull())
  await enter('会议纪要', '全体通过')
  demo.fail('summary/addSummaryFile', 'refuse')
  await tap('上传')
  await tap('确认')
  demo.fail('summary/addSummaryFile', null)
  const asked = watchRequests(demo)
  await tap('提醒未参会人员')
  await tap('保存')
  await onScreen('dy/theme/meets/detail')
  expect(pendingToast()).toBe('上传成功')
  // Finds the first save since the array was last emptied, which is why it is cleared before the
  // second one.
  const save = () => asked.find(([name]) => name === 'summary/addSummaryFile')![1]
  // 保存 sends state 1, a draft, while 上传 further down sends state 2. The text is the one typed
  // before the refused attempt.
  expect(save()).toMatchObject({ state: '1', sendInform: '1', content: '<p>全体通过</p>', picturePathArrStr: '' })

  asked.splice(0)
  await tap('上传纪要')
  await see('全体通过')
  await tap('上传')
  await onScreen('dy/theme/meets/detail')
  // The reminder ticked for the draft is not carried over: sendInform is back to 0 when the
  // minutes are opened again.
  expect(save()).toMatchObject({ state: '2', sendInform: '0', content: '<p>全体通过</p>' })
  await until(() => expect(button('上传', 0).parentElement!.textContent).toContain('已提交'))
})

test('entries gather across templates in the order of choosing, and end as numbered paragraphs', async () => {
  const demo = await openApp({ phone: minuteTaker })
  await openMaterials(demo)
  await tap('上传纪要')
  await tap('选取模板词条')
  expect((await see('确认(0)')).closest('button')!.disabled).toBe(true)
  await tap('党员大会会议流程')
  await tick('逐项讨论')
  await tick('清点到会')
  await tap('确认(2)')
  await tap('党员大会工作要求')
  // This template adds three entries to the two chosen before, giving 5. Taking them back returns
  // to 2, so the other template's choice is untouched.
  await tap('全选')
  await see('确认(5)')
  await tap('取消全选')
  await see('确认(2)')
  await tick('缺席人员')
  // What was ticked on a visit that ends with going back is dropped.
  pressBack()
  await see('确认(2)')
  await tap('党员大会会议流程')
  await see('逐项讨论本次议题')
  expect((await box('清点到会')).checked).toBe(true)
  // 逐项讨论 was ticked first and so is number 1. Removing it and ticking it again moves it behind
  // 清点到会, which is the order of the paragraphs at the end.
  await tap('移除1、')
  expect((await box('逐项讨论')).checked).toBe(false)
  await tick('逐项讨论')
  await tap('确认(2)')

  await enter('请输入', ' 学习 ')
  // Pulled down, the list looks for nothing that was only typed.
  const asked = watchRequests(demo)
  pullDown((await see('党员大会工作要求')).closest('.van-pull-refresh__track')!)
  // Exactly one request is expected, and its filter is empty although 学习 stands in the search
  // field.
  await until(() => expect(asked).toMatchObject([['summary/getSummaryTemplateList', { 'regex:templateName': '' }]]))
  await answered()
  expect(find('党员大会工作要求')).toBeDefined()
  await tap('搜索')
  await gone('党员大会工作要求')
  await tap('全部')
  await see('党员大会工作要求')
  // Searching and clearing the search have not touched the two chosen entries.
  await tap('确认(2)')
  await see('1清点到会人数，宣布开会')
  await see('2逐项讨论本次议题')
})
