/*
 * The demo's workflow engine is exercised by requests alone, without a screen. An instance is
 * started, its nodes are handled one after another by different people, and each next handler
 * learns the node id from a push or from the list of instances. The tests then read the same
 * instance back through steps, logs, opinions and the printed sheet. Every test gets a fresh demo,
 * so pushes and rows found by searching belong to that test or to the demo's initial data. Node
 * ids go stale once a step is handled or withdrawn, so they are looked up again after each move.
 */
import { beforeEach, expect, test } from 'vitest'
import { sentPushes } from '../../demo/phone/phones'
import { createDemo, type Demo } from '../../demo/server'
import { storekeeper } from '../../demo/workflow/definitions'
import type {
  NodeDetails,
  NodeStep,
  ParallelHandlerEntry,
  WorkflowInstance,
  WorkflowLog,
  WorkflowOpinion,
} from '../../src/workflow/workflow_record'
import { account, askAs } from '../phone'

const officer = '13800000001'
const clerk = '13800000002'

let demo: Demo
beforeEach(() => {
  demo = createDemo()
})

/**
 * The type parameter is a promise by the caller and is not checked. A refusal arrives as a normal
 * answer with a message, which is why tests read message instead of catching an error.
 */
const ask = async <T = unknown>(phone: string, endpoint: string, fields: Record<string, string> = {}) =>
  (await askAs(demo, phone, `workflow/${endpoint}`, fields)) as { data: T; message?: string }

/**
 * What a handler may send along with a decision. As the tests use the actions, 1 passes on, 2 ends
 * the instance, 3 sends back, 7 takes back, 8 urges, 9 adds signers and 10 notifies; people names
 * the users for 9 and 10.
 */
interface Sent {
  action?: number
  explain?: string
  people?: string
  form?: object
  node?: object
  title?: string
}

const send = (phone: string, workflowNodeId: string, sent: Sent = {}) => {
  const { action = 1, explain = '', people, form = {}, node = {}, title = '' } = sent
  // The key for chosen people is left out altogether when nobody was named, instead of being sent
  // empty. The context and both forms travel as JSON text inside plain fields.
  const context = { executableAction: String(action), explain, ...(people && { endorseUserChooseRule: people }) }
  return ask<{ solo: boolean; workflowNodeId: string }>(phone, 'processWorkflow', {
    workflowNodeId,
    contextJSONStr: JSON.stringify(context),
    workflowName: title,
    formDataJSONStr: JSON.stringify(form),
    nodeFormDataJSONStr: JSON.stringify(node),
  })
}

/**
 * Two ids come back and must not be mixed up: _id is the first node, which the starter sends on,
 * and workflowId is the instance.
 */
const start = async (phone: string, workflowDefId: string) =>
  (await ask<{ _id: string; workflowId: string }>(phone, 'startWorkflow', { workflowDefId })).data

/** The node that the latest push calls somebody to. */
function calledTo(phone: string, workflowId: string): string {
  const { _id } = account(demo, phone)
  // Pushes are listed newest first, so the first match is the latest call. The typeId reads as
  // instance id, comma, node id; matching with the comma keeps an id such as 12 from matching 123.
  const push = sentPushes(demo.tenant).find(
    ({ userId, typeId }) => userId === _id && typeId.startsWith(`${workflowId},`),
  )
  return push!.typeId.split(',')[1]
}

/**
 * The large page size keeps the wanted instance from falling onto a second page. The result is
 * undefined if the person has no such row.
 */
const row = async (phone: string, workflowDefId: string, workflowId: string) => {
  const { data } = await ask<{ data: WorkflowInstance[] }>(phone, 'queryRelevanceWorkflow', {
    workflowDefId,
    size: '99',
  })
  return data.data.find(({ _id }) => _id === workflowId)
}

const fieldOf = ({ extFieldList }: NodeDetails, name: string) => extFieldList!.find(field => field.name === name)

const leave = { kind: '事假', from: '2026-08-03 08:30', to: '2026-08-04 17:30', reason: '家中有事' }

test('a purchase is signed side by side, comes back from its executor, and ends', async () => {
  const { _id, workflowId } = await start(clerk, '8002')
  const form = { goods: '保温杯', amount: '30', budget: '1500' }
  // Three sends use the same first node, which works because a refused one leaves it open. A
  // budget of a single blank counts as missing, 三十 is not accepted as a number, and the title is
  // stored without its outer blanks.
  expect(await send(clerk, _id, { form: { ...form, budget: ' ' } })).toMatchObject({ message: '请填写预算金额（元）' })
  expect(await send(clerk, _id, { form: { ...form, amount: '三十' } })).toMatchObject({ message: '数量填写有误' })
  expect(await send(clerk, _id, { form, title: ' 慰问品 ' })).toMatchObject({ data: { solo: false } })
  expect(await row(clerk, '8002', workflowId)).toMatchObject({ title: '慰问品', state: 0 })

  const sign = async (phone: string, stock: string) =>
    send(phone, calledTo(phone, workflowId), { node: { stock }, explain: `${stock}，同意` })
  // The clerk signs too, but needs no call to what follows her own step.
  const own = (await row(clerk, '8002', workflowId))!.workflowNodeId
  await sign(storekeeper, '没有')
  await send(clerk, own, { node: { stock: '充足' } })
  const steps = async () => (await ask<NodeStep[]>(officer, 'getFinishAndUnderwayNode', { workflowId })).data
  // Two of three have signed at this point, and the step still carries action 0 because the
  // officer is outstanding.
  expect((await steps())[1]).toMatchObject({
    parallelType: 1,
    executableAction: '0',
    paralleUserName: expect.stringContaining('陈建国、刘晓梅'),
  })

  // The third signature completes the step. Its answer has solo set, which means that the next
  // node exists but has no executor until one is chosen.
  const { data: next } = await sign(officer, '不足')
  expect(next.solo).toBe(true)
  const log = await ask<ParallelHandlerEntry[]>(clerk, 'getParallelNodeLog', {
    workflowId,
    nodeId: (await steps())[1].nodeId,
  })
  // The newest signature comes first: officer, clerk with no words, storekeeper.
  expect(log.data.map(({ explain }) => explain)).toEqual(['不足，同意', '', '没有，同意'])

  // Whoever signed last chooses the executor, and is asked until that is done.
  const choice = { workflowNodeId: next.workflowNodeId, userId: account(demo, clerk)._id }
  expect((await ask(clerk, 'soloUpdateUser', choice)).message).toBe('您不能选择该节点的执行人')
  // Asking with the officer's own finished node returns the same pending choice, so it can be
  // taken up again later. The refusals around it change nothing, and the final choice still
  // succeeds.
  expect((await ask(officer, 'verifySolo', { workflowNodeId: calledTo(officer, workflowId) })).data).toEqual(next)
  expect((await ask(officer, 'soloUpdateUser', { ...choice, userId: '1' })).message).toBe('该人员不能作为执行人')
  expect(await ask(officer, 'soloUpdateUser', choice)).toMatchObject({ success: true })
  expect(calledTo(clerk, workflowId)).toBe(next.workflowNodeId)

  // Sending back requires a reason. The attempt without one leaves the node open for the real one
  // that follows.
  expect((await send(clerk, next.workflowNodeId, { action: 3 })).message).toBe('请填写处理说明')
  await send(clerk, next.workflowNodeId, { action: 3, explain: '请重新核对库存' })
  const again = calledTo(storekeeper, workflowId)
  const { data: node } = await ask<NodeDetails>(storekeeper, 'getNodeDetails', { workflowNodeId: again })
  // On the second round the signer's own answer is kept and can be changed, while what the
  // applicant filled in can only be read. The reason for the return is shown with the name of
  // whoever sent it back.
  expect(fieldOf(node, 'stock')).toMatchObject({ value: '没有', readOnly: false })
  expect(fieldOf(node, 'goods')).toMatchObject({ value: '保温杯', readOnly: true })
  expect(node.resultList).toEqual([{ nameDisp: '刘晓梅 回退', value: '请重新核对库存' }])

  await send(storekeeper, again)
  await send(officer, calledTo(officer, workflowId))
  // This time the clerk signs last, so the choice of the executor falls to her and not to the
  // officer.
  const { data: last } = await send(clerk, (await row(clerk, '8002', workflowId))!.workflowNodeId)
  await ask(clerk, 'soloUpdateUser', { ...choice, workflowNodeId: last.workflowNodeId })
  expect((await send(clerk, last.workflowNodeId, { node: { paid: '1480' } })).data.solo).toBe(false)
  expect(await row(clerk, '8002', workflowId)).toMatchObject({ state: 10 })
  const { data: told } = await ask<WorkflowLog>(clerk, 'getWorkflowLogByWorkflowId', { workflowId })
  // Traced through the test: 5 for the start, 1 for the application, three signatures, 3 for the
  // return, three signatures again, 1 for the payment, and 6 for the end.
  expect(told.data!.map(({ executableAction }) => executableAction)).toEqual([5, 1, 1, 1, 1, 3, 1, 1, 1, 1, 6])
})

test('the second of two handlers is told who was first, and changes nothing', async () => {
  const { _id, workflowId } = await start(clerk, '8001')
  await send(clerk, _id, { form: leave })
  await send(officer, calledTo(officer, workflowId))
  // Both rows are read while the step is still open. Afterwards the second handler holds a node id
  // that was valid when she looked at it.
  const [first, second] = [(await row(officer, '8001', workflowId))!, (await row(clerk, '8001', workflowId))!]
  await send(officer, first.workflowNodeId, { node: { number: 'QJ-1' } })
  // The late request also tries to alter a field of the shared form. Both the number and the
  // reason are checked below, since a refusal that had already saved something would be no
  // refusal.
  const late = await send(clerk, second.workflowNodeId, { node: { number: 'QJ-2' }, form: { reason: '别的' } })
  expect(late).toMatchObject({ success: false, message: '该节点已由陈建国处理' })
  // A repeat by the first handler gets different words from those for a colleague who came second.
  expect((await send(officer, first.workflowNodeId)).message).toBe('您已处理过该节点')
  const { data } = await ask<NodeDetails>(officer, 'getNodeDetails', { workflowNodeId: first.workflowNodeId })
  expect([fieldOf(data, 'number')?.value, fieldOf(data, 'reason')?.value]).toEqual(['QJ-1', '家中有事'])
  expect(data.executableActionList).toEqual([])
  const read = await ask<NodeDetails>(clerk, 'getNodeDetails', { workflowNodeId: second.workflowNodeId })
  expect(fieldOf(read.data, 'number')?.value).toBe('QJ-1')
})

test('what was passed on can be taken back until somebody acts on it', async () => {
  const { _id, workflowId } = await start(clerk, '8001')
  await send(clerk, _id, { form: leave })
  const called = calledTo(officer, workflowId)
  await send(clerk, _id, { action: 7, explain: '日期写错了' })
  // The officer's node was withdrawn with the application, so it can no longer be decided. It can
  // still be read, but offers no action.
  expect((await send(officer, called)).message).toBe('流程节点不存在或已被撤回')
  const { data: left } = await ask<NodeDetails>(officer, 'getNodeDetails', { workflowNodeId: called })
  expect([left.executableActionList, fieldOf(left, 'reason')?.value]).toEqual([[], '家中有事'])
  // Just the corrected end date is sent, from the very node the applicant had sent before; taking
  // back made it usable again.
  await send(clerk, _id, { form: { to: '2026-08-05 17:30' } })

  const again = calledTo(officer, workflowId)
  await send(clerk, _id, { action: 8, explain: '急' })
  expect(sentPushes(demo.tenant)[0].text).toContain('刘晓梅催您尽快处理')
  // Even putting the matter off counts as acting on it. From here on the applicant can neither
  // take the step back nor revoke the instance.
  await send(officer, again, { action: 4, explain: '下午再看' })
  expect((await send(clerk, _id, { action: 7, explain: '不请了' })).message).toBe('您已处理过该节点')
  expect((await ask(clerk, 'revocation', { workflowId })).message).toBe('流程已被处理，不能撤销')
  expect((await ask(officer, 'revocation', { workflowId })).message).toBe('只有发起人可以撤销流程')
  // A refusal ends the instance with state 12, unlike the purchase above, which ran to its end
  // with state 10.
  await send(officer, again, { action: 2, explain: '人手不足' })
  expect(await row(clerk, '8001', workflowId)).toMatchObject({ state: 12 })
})

test('added signers hold a node up, notified people may read it, and strangers may not', async () => {
  const { _id, workflowId } = await start(clerk, '8001')
  await send(clerk, _id, { form: leave })
  const node = calledTo(officer, workflowId)
  const keeper = account(demo, storekeeper)._id
  const steps = () => ask<NodeStep[]>(storekeeper, 'getFinishAndUnderwayNode', { workflowId })
  expect((await steps()).message).toBe('您没有查看该流程的权限')
  expect((await send(officer, node, { action: 9, explain: '请看', people: '1' })).message).toBe('所选人员不存在')
  // Being notified gives the right to read and nothing more: the steps open up, yet the attempt to
  // decide is refused.
  await send(officer, node, { action: 10, explain: '请知悉', people: keeper })
  expect((await steps()).data).toHaveLength(2)
  expect((await send(storekeeper, calledTo(storekeeper, workflowId))).message).toBe('您不是该节点的处理人')

  await send(officer, node, { action: 9, explain: '请确认', people: keeper })
  // The officer has agreed, but the count stays at 2 because the added signer has not answered.
  // Her reply brings the third step.
  await send(officer, node, { explain: '同意' })
  expect((await steps()).data).toHaveLength(2)
  await send(storekeeper, calledTo(storekeeper, workflowId), { explain: '没有影响' })
  expect((await steps()).data).toHaveLength(3)

  // The comment is attached to the officer's node, so it must appear under his opinion, the second
  // in the list, and not under the one after it.
  const add = { type: '912', typeId: node, content: '谢谢书记' }
  await askAs(demo, clerk, 'comment/add', add)
  const opinions = async () => (await ask<WorkflowOpinion[]>(clerk, 'getWorkflowCommentList', { workflowId })).data
  const [, { commentList }, other] = await opinions()
  expect(other.commentList).toEqual([])
  // A reply names the comment it answers as its parent, whereas a first comment has parent 0. The
  // answer then also carries the name of the person replied to.
  await askAs(demo, officer, 'comment/reply', { ...add, content: '不客气', parentId: commentList![0]._id })
  expect((await opinions())[1].commentList).toMatchObject([
    { tparentId: '0', userName: '刘晓梅', contentShort: '谢谢书记' },
    { tparentId: commentList![0]._id, rootuserName: '刘晓梅', contentShort: '不客气' },
  ])
})

test('the process sheet shows what people wrote as text, to those who may read it', async () => {
  const { _id } = await start(clerk, '8001')
  // Markup is put both into a form field and into the title, since the sheet prints the two in
  // different places.
  await send(clerk, _id, {
    form: { ...leave, reason: '<img src=x onerror=alert(1)>' },
    title: '<script>alert(1)</script>',
  })
  const sheet = async (phone?: string) => {
    const token = phone ? demo.signIn(phone).token.access_token : 'x'
    const response = await demo.fetch(new Request(`http://demo/client/flow/mp/${_id}?access_token=${token}`))
    // The answer is parsed into a document so that the test can tell text from elements. Markup
    // that was escaped shows up in textContent and creates no script or img element.
    return [response.status, new DOMParser().parseFromString(await response.text(), 'text/html')] as const
  }
  const [status, page] = await sheet(clerk)
  expect(status).toBe(200)
  expect(page.querySelector('h1')?.textContent).toBe('<script>alert(1)</script>')
  expect(page.querySelectorAll('script, img')).toHaveLength(0)
  expect(page.body.textContent).toContain('<img src=x onerror=alert(1)>')
  // Without a phone number a made-up token is sent, which gives 401. A stranger who is signed in
  // gets a page that holds just the refusal.
  expect((await sheet())[0]).toBe(401)
  expect((await sheet(storekeeper))[1].body.textContent).toBe('您没有查看该流程的权限')
})
