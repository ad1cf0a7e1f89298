/*
 * Follows instances of a workflow through their detail, log and list screens, as their starter and
 * as a handler. Most tests find an instance in the demo's data by title, open a screen at the
 * user's own node and compare what is shown with the requests sent and the state the server ends
 * up in. Failures are switched on per endpoint and stay until they are set back to null. Where a
 * request must go out just once, the button is tapped twice.
 */
import { expect, test } from 'vitest'
import { sentPushes } from '../../demo/phone/phones'
import type { Demo } from '../../demo/server'
import { instances } from '../../demo/workflow/instances'
import { pendingToast } from '../../src/platform/windows/dialogs'
import {
  account,
  answered,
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

const starter = '13800000002'
const secretary = '13800000001'
const path = 'dy/theme/proposal'

/**
 * Looks into the demo's own data, so a test can check what the server holds and not just what the
 * screen claims. Of several instances with one title the first is taken.
 */
const called = (demo: Demo, title: string) => instances(demo.tenant).find(instance => instance.title === title)!

/** Opens a screen about an instance, at the latest node of one of its handlers. */
function openAt(demo: Demo, screen: string, title: string, phone: string): void {
  const { _id: workflowId, visits, state } = called(demo, title)
  const { _id } = account(demo, phone)
  // Visits are flattened in their order and searched from the end, so a user who handled the first
  // and the third visit gets the node of the third. An account without any node in the instance
  // makes the next line throw.
  const own = visits.flatMap(({ parts }) => parts).findLast(({ userId }) => userId === _id)!
  openScreen(`${path}/${screen}`, { workflowId, workflowNodeId: own._id, title, flowTitle: title, state })
}

/** Two taps before anything can show that the first one counts. */
async function tapTwice(text: string): Promise<void> {
  // The button is looked up once and clicked twice without waiting, so no answer from the server
  // can arrive between the two clicks.
  const button = await see(text)
  button.click()
  button.click()
}

test('a handled node is commented on, and the comment answered, whatever fails meanwhile', async () => {
  const demo = await openApp({ phone: starter })
  const sent = watchRequests(demo)
  openAt(demo, 'detail', '病假两天', starter)
  await tap('展开')
  await tap(/谢谢书记/)
  const type = async (text: string) => {
    const field = (await see('请输入')) as HTMLInputElement
    // The field must have the focus as soon as it appears, without a tap of its own.
    expect(document.activeElement).toBe(field)
    field.value = text
    // Setting the value from a script fires no event, so the form would not notice the text
    // without this one.
    field.dispatchEvent(new InputEvent('input'))
  }
  await type(' ')
  expect((await see('发送')).closest('button')!.disabled).toBe(true)
  await type('已经上传')
  demo.fail('comment/reply', 'refuse')
  await tap('发送')
  // This confirms the message about the refusal; the reply itself is sent again further down.
  await tap('确认')
  demo.fail('comment/reply', null)
  expect(((await see('请输入')) as HTMLInputElement).value).toBe('已经上传')
  await tap('发送')
  await gone('请输入')
  await see('刘晓梅回复刘晓梅:已经上传')
  expect(pendingToast()).toBe('提交成功')
  const replies = sent.filter(([endpoint]) => endpoint === 'comment/reply').map(([, fields]) => fields)
  // The first reply was refused, the second accepted. Equal fields show that the failure changed
  // nothing in what is sent.
  expect(replies[1]).toEqual(replies[0])
  await tap('收起')
  await gone(/已经上传/)
})

test('what each of several handlers did is told on a page of its own, once they are all done', async () => {
  const demo = await openApp({ phone: starter })
  openAt(demo, 'detail', '会议室投影仪', starter)
  await tap('流程')
  // One handler of this instance is not done yet, so the page with the single results stays out of
  // reach.
  expect((await see('更多')).closest('button')!.disabled).toBe(true)
  openAt(demo, 'detail', '党员活动室书架', starter)
  await tap('流程')
  await tap('更多')
  await onScreen(`${path}/more`)
  await see('党员活动室书架')
  await see('选环保板材。')
  await see('无')
})

test('the starter urges the next handler and then revokes the instance, once each', async () => {
  const demo = await openApp({ phone: starter })
  // The list is opened first so that it lies below the log: revoking has to lead back to it and
  // show the new state there.
  openScreen(`${path}/list`, { pageId: '8001', pageTitle: '请假申请' })
  await see('年休假五天')
  const sent = watchRequests(demo)
  openAt(demo, 'log', '年休假五天', starter)
  await tap('流程')
  await tapTwice('催办')
  await until(() => expect(pendingToast()).toBe('催办成功'))
  // Narrowed to the secretary, whose turn it is; the text then singles out the pushes about this
  // instance.
  const pushes = sentPushes(demo.tenant).filter(({ userId }) => userId === account(demo, secretary)._id)
  expect(pushes.filter(({ text }) => text.includes('催您尽快处理：年休假五天'))).toHaveLength(1)

  demo.fail('workflow/revocation', 'refuse')
  await tap('撤销')
  await see('确定撤销该流程吗？')
  await tap('取消')
  // Waits for outstanding answers, so that a request sent in spite of the cancelled question would
  // have been recorded by now.
  await answered()
  expect(sent.filter(([endpoint]) => endpoint === 'workflow/revocation')).toEqual([])
  await tap('撤销')
  await tap('确认')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('workflow/revocation', null)
  await answered()
  // Drops the refused attempt, so the count at the end covers the double tap alone.
  sent.splice(0)
  await tapTwice('撤销')
  await tap('确认')
  await onScreen(`${path}/list`)
  expect(pendingToast()).toBe('撤销成功')
  await until(() => expect(find(/年休假五天.*已取消/)).toBeDefined())
  expect(sent.filter(([endpoint]) => endpoint === 'workflow/revocation')).toHaveLength(1)
})

test('a node is handled with a button for each action, and what can only be read stays as it was', async () => {
  const demo = await openApp({ phone: secretary })
  const sent = watchRequests(demo)
  // A copy is needed: the instance is a live object of the demo, and comparing it with itself
  // would succeed whatever had been changed.
  const before = structuredClone(called(demo, '港区开放日方案').values)
  openAt(demo, 'log', '港区开放日方案', secretary)
  const buttons = (await see('回退')).closest('button')!.parentElement!
  expect([...buttons.children].map(({ textContent }) => textContent)).toEqual(['确认', '回退', '待办'])

  await tap('回退')
  // The first tap without an explanation sends nothing and names the field instead. Once that is
  // filled, the next tap names the verdict, so the explanation is checked first.
  expect(pendingToast()).toBe('回退说明')
  const starred = [...document.querySelectorAll('.van-field__label--required')].map(({ textContent }) => textContent)
  expect(starred).toContain('回退说明')
  await enter('请输入', '请写明雨天怎么办')
  await tap('回退')
  expect(pendingToast()).toBe('请选择核对结论')
  await tap('核对结论')
  await tap('需要补充')
  await tap('确认')
  await gone('取消')
  // Here the request fails as a network error, where the refusals above were answers from the
  // server. What was entered has to survive this too.
  demo.fail('workflow/processWorkflow', 'break')
  await tap('回退')
  await see('网络请求失败！')
  await tap('确认')
  demo.fail('workflow/processWorkflow', null)
  sent.splice(0)
  await tapTwice('回退')
  await gone('核对结论')
  expect(pendingToast()).toBe('提交成功')
  const requests = sent.filter(([endpoint]) => endpoint === 'workflow/processWorkflow')
  // The texts are compared as they travel, so the order of keys inside them counts. The verdict
  // belongs to the node's data, while the data of the instance's form stays an empty object.
  expect(requests.map(([, fields]) => fields)).toEqual([
    {
      workflowNodeId: expect.any(String),
      contextJSONStr: '{"executableAction":"3","explain":"请写明雨天怎么办"}',
      formDataJSONStr: '{}',
      nodeFormDataJSONStr: '{"verdict":"需要补充"}',
    },
  ])
  expect(called(demo, '港区开放日方案').values).toEqual(before)
})

test('the log stands alone when no node is named, and all of it is grey once the instance was terminated', async () => {
  const demo = await openApp({ phone: starter })
  const { _id: workflowId } = called(demo, '事假半个月')
  // Without a node id there is nothing to handle, hence no tab for the details.
  openScreen(`${path}/log`, { workflowId, state: '12', title: '事假半个月' })
  const last = await see('流程已终止')
  await gone('详情')
  const marks = [...last.closest('ol')!.children].map(step => step.getAttribute('data-mark'))
  // The set folds equal marks together, so a single step with another mark, or with none, would
  // add a second member. A log without steps would fail as well, since its set is empty.
  expect(new Set(marks)).toEqual(new Set(['stopped']))
})

test('the list of instances goes on below the screen, and leads from any of them to its log', async () => {
  await openApp({ phone: starter })
  openScreen(`${path}/list`, { pageId: '8001', pageTitle: '请假申请' })
  const last = await see('林桂国的请假申请')
  // Stands for a reader who reaches this entry, after which the list can go on to the one tapped
  // next.
  last.scrollIntoView()
  await tap('事假半个月')
  await onScreen(`${path}/webview`)
  await tap('记录')
  await tap('流程')
  await see('流程已终止')
})
