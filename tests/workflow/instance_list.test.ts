/*
 * The list of workflow instances is tested together with the sheet that opens from it. A row leads
 * to the sheet in an iframe, and the sheet leads on to the form or the details. Tests look at the
 * parameters of the top window to see what one screen hands to the next. They compare iframe
 * elements by identity to see whether a sheet was kept or loaded anew. Each test begins with the
 * app freshly opened for the same person.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Demo } from '../../demo/server'
import { phoneStore } from '../../src/platform/storage'
import { topWindow } from '../../src/platform/windows/windows'
import {
  answered,
  answering,
  askAs,
  find,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

let demo: Demo

beforeEach(async () => {
  demo = await openApp({ phone: '13800000002' })
})

const list = 'dy/theme/proposal/list'

test('as a tab the list takes its workflow from the address, else from whoever opened it', async () => {
  const asked = watchRequests(demo)
  // The title contains a blank, so it must be decoded from the address before it is shown. With
  // noback set there is no way back to offer.
  openScreen(`${list}?pageId=8001&pageTitle=${encodeURIComponent('请 假')}&noback=true`)
  await see('请 假')
  expect(find('返回')).toBeUndefined()
  // Without noback the opener's values win: the address says 8001, the parameters say 8002, and
  // 8002 is what gets requested.
  openScreen(`${list}?pageId=8001`, { pageId: '8002', pageTitle: '采购' })
  await see('采购')
  await see('返回')
  await answered()
  const pages = asked.map(([, { page, size, workflowDefId }]) => [page, size, workflowDefId])
  expect(pages).toEqual([
    ['1', '10', '8001'],
    ['1', '10', '8002'],
  ])
})

test('a row takes from the instance inside it what it lacks', async () => {
  // The first row has no title or starter of its own and takes them from the inner instance. The
  // second has no inner instance, so 暂无 fills the gaps, and its newLog replaces the node name.
  // State 99 has no label and leaves that place empty.
  const rows = [
    {
      _id: '1',
      state: 12,
      workflowNodeId: 'a',
      createTime: '昨天',
      name: '审批',
      workflow: { _id: '9', title: '婚假', startUserName: '王芳' },
    },
    { _id: '2', state: 99, workflowNodeId: 'b', createTime: '今天', name: '审批', newLog: '已退回' },
  ]
  answering(demo, 'workflow/queryRelevanceWorkflow', { success: true, data: { data: rows } })
  openScreen(list, { pageId: '8001' })
  const card = async (title: string) => (await see(title)).closest('button')!.textContent
  expect(await card('婚假')).toBe('婚假当前节点：审批当前状态：已终止时间：昨天发起人：王芳')
  expect(await card('暂无')).toBe('暂无当前节点：已退回当前状态：时间：今天发起人：暂无')
  await tap('已退回')
  await onScreen('dy/theme/proposal/webview')
  // The instance id follows the same rule: the second row passes its own _id, 2, while 婚假 below
  // passes 9 from the instance inside it.
  expect(topWindow()!.params).toEqual({ workflowNodeId: 'b', workflowId: '2', state: 99 })
  topWindow()!.close()
  await tap('婚假')
  await until(() => expect(topWindow()!.params).toMatchObject({ workflowNodeId: 'a', workflowId: '9' }))
})

test('a double tap starts one instance, and its sheet leads on to the form', async () => {
  openScreen(list, { pageId: '8001' })
  const asked = watchRequests(demo)
  const button = await see('发布')
  // Both clicks are fired directly with nothing awaited in between, so the second arrives before
  // the first request can have been answered.
  button.click()
  button.click()
  await see('开启成功')
  await settled()
  expect(asked.filter(([endpoint]) => endpoint === 'workflow/startWorkflow')).toHaveLength(1)
  const { workflowNodeId } = topWindow()!.params
  // Windows underneath are inert, so this finds the iframe of the window on top.
  const frame = () => document.querySelector<HTMLIFrameElement>('.window:not([inert]) iframe')
  await until(() => expect(frame()).not.toBeNull())
  const { src } = frame()!
  const { access_token } = JSON.parse(localStorage.getItem('_currentUser')!).token
  expect(src).toBe(`${location.origin}/client/flow/mp/${workflowNodeId}?access_token=${access_token}#processSheet`)
  // Whoever comes back without a network still reads the sheet.
  const sheet = frame()
  // The connection is cut while another screen covers the sheet. The very same iframe element must
  // be there afterwards, because a new one would have to load its page again and could not.
  phoneStore.write('connection', 'none')
  const above = openScreen('dy/mine/settings')
  await see('设置')
  above.close()
  await settled()
  expect(frame()).toBe(sheet)
  phoneStore.write('connection', 'wireless')
  await tap('填写')
  await onScreen('dy/theme/proposal/launch')
  await see('标题')
  // Once it has been sent, the list shows what became of it.
  topWindow()!.run('executorAsked')
  await onScreen(list)
  await until(() => expect(asked.at(-1)![0]).toBe('workflow/queryRelevanceWorkflow'))
})

test('a sheet stays where its reader is until there is something new', async () => {
  openScreen(list, { pageId: '8001' })
  await tap('年休假五天')
  await see('办理')
  await answered()
  const frame = () => document.querySelector('.window:not([inert]) iframe')
  const before = frame()
  // Covers the sheet with another screen and uncovers it, which is the moment the sheet checks
  // whether it is still up to date.
  const comeBack = async () => {
    const above = openScreen('dy/mine/settings')
    await see('设置')
    above.close()
    await answered()
  }
  await comeBack()
  expect(frame()).toBe(before)
  const fields = { workflowId: String(topWindow()!.params.workflowId) }
  // Somebody else is to handle it.
  const log = await askAs(demo, '13800000002', 'workflow/getWorkflowLogByWorkflowId', fields)
  // The real log is altered in its last entry alone and served in place of the original. That
  // small difference has to be enough to replace the iframe.
  log.data.data.at(-1).synopsis = '书记审批（王芳）'
  const works = answering(demo, 'workflow/getWorkflowLogByWorkflowId', log)
  await comeBack()
  await until(() => expect(frame()).not.toBe(before))
  // The prepared answer has to end first, or the sheet would go on reading the altered log and
  // miss the revocation.
  works()
  await askAs(demo, '13800000002', 'workflow/revocation', fields)
  await comeBack()
  // A revoked instance leaves nothing to handle, so the button reads 详情 where it read 办理 before.
  await see('详情')
})

test('a sheet leads to its node in the words of its row, without asking for the node', async () => {
  for (const [title, offered] of [
    ['年休假五天', '办理'],
    ['病假两天', '详情'],
  ] as const) {
    openScreen(list, { pageId: '8001' })
    const asked = watchRequests(demo)
    await tap(title)
    await see(offered)
    // Absence is checked only after the screen has come to rest, so that a request sent late would
    // still be noticed.
    await settled()
    expect(asked.map(([endpoint]) => endpoint)).not.toContain('workflow/getNodeDetails')
  }
})
