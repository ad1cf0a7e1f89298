/*
 * Tests the two uses of the screen for choosing files. Opened without a meeting, it hands names
 * and ids back to its opener through an event; opened with detailsid, it attaches the choice to
 * that meeting itself. Each test starts from its own demo.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { meetings } from '../../demo/meets/meetings'
import type { Demo } from '../../demo/server'
import { topWindow } from '../../src/platform/windows/windows'
import { enter, find, openApp, openScreen, screenOnTop, see, tap, until, watchRequests } from '../phone'

let demo: Demo

beforeEach(async () => {
  demo = await openApp({ phone: '13800000001' })
})

const open = (params: object) => openScreen('dy/theme/meets/materialCheck', params)

test('the opener gets what was chosen on both pages, in the order of ticking', async () => {
  const chosen = vi.fn()
  // The listener has to sit on the window that is on top before the picker opens, since that one
  // is the opener.
  topWindow()!.on('tomaterial', chosen)
  const before = screenOnTop()
  // Names and ids belong together by position. Two files share a name here, so only their ids can
  // tell them apart.
  open({ nameArr: ['旧材料', '同名', '同名'], fileIdArr: ['a', 'b', 'c'] })
  await tap('支部工作')
  await tap('民主评议党员流程.pdf')
  await tap('资源库资料')
  await enter('请输入资料名称', '劳模')
  await tap('搜索')
  await tap('劳模报告会实录')
  await tap('学习资料')
  // The second tap on the same file takes it out again, so the choice must have outlived the visit
  // to the other page.
  await tap('民主评议党员流程.pdf')
  await tap('提交')
  await until(() => expect(chosen).toHaveBeenCalledOnce())
  const [{ nameArr, fileIdArr }] = chosen.mock.lastCall!
  expect(nameArr).toEqual(['旧材料', '同名', '同名', '劳模报告会实录'])
  expect([fileIdArr.length, fileIdArr.slice(0, 3)]).toEqual([4, ['a', 'b', 'c']])
  expect(screenOnTop()).toBe(before)
})

test('files are attached to a meeting, and a failure keeps the choice', async () => {
  const meeting = meetings(demo.tenant).find(({ type }) => type === 0)!
  const asked = watchRequests(demo)
  // With a meeting given, the names passed along are no choice: sending at once still asks for a
  // file.
  open({ detailsid: meeting._id, nameArr: ['不算'], fileIdArr: ['x'] })
  await see('党章学习读本.pdf')
  await tap('提交')
  await see('请选择文件！')
  expect(asked.some(([endpoint]) => endpoint.endsWith('upRecordFile'))).toBe(false)
  await tap('党章学习读本.pdf')
  demo.fail('app/newconference/upRecordFile', 'refuse')
  await tap('提交')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('app/newconference/upRecordFile', null)
  expect(find('上传成功！')).toBeUndefined()
  await tap('提交')
  await see('上传成功！')
  expect(meeting.attachments.map(([, name]) => name)).toEqual(['党章学习读本.pdf'])
})
