/*
 * Exercises the form with which a node is handled: what it shows, what it demands, what it sends
 * and what it keeps. One test runs a real workflow of the demo through to the next handler; the
 * others have canned answers installed that describe a node with chosen fields. Every test begins
 * with a fresh demo and a record of requests, from which the submissions are picked out and their
 * JSON texts compared. Later tests change the canned answers while the screen is open, to see how
 * it takes in news without losing input.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Demo } from '../../demo/server'
import { shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import type { NodeField } from '../../src/workflow/workflow_record'
import { rowOf, take, type } from '../form_filling'
import { picture, willChoose } from '../media'
import {
  answered,
  answering,
  askAs,
  find,
  holding,
  onScreen,
  openApp,
  openScreen,
  screenOnTop,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const member = '13800000002'
const officer = '13800000001'

let demo: Demo
/**
 * Replaced whenever a test needs to count from a later moment. The function below therefore reads
 * the variable at each call and does not hold on to an array.
 */
let sent: ReturnType<typeof watchRequests>

beforeEach(async () => {
  demo = await openApp({ phone: member })
  sent = watchRequests(demo)
})

const submissions = () =>
  sent.flatMap(([endpoint, fields]) => (endpoint === 'workflow/processWorkflow' ? [fields] : []))

/**
 * The workflow is started by a direct request as the member, and the launch screen then opens on
 * the node it returned. The workflow's own id is handed back for finding the instance again as
 * another user.
 */
async function startForm(workflowDefId: string) {
  const { data } = await askAs(demo, member, 'workflow/startWorkflow', { workflowDefId })
  openScreen('dy/theme/proposal/launch', { workflowNodeId: data._id, title: data.name })
  return data as { _id: string; workflowId: string }
}

/** A node with these fields, which its handler may agree to. */
function nodeWith(...extFieldList: Partial<NodeField>[]): void {
  answering(demo, 'workflow/verifySolo', { success: true, data: { solo: false, workflowNodeId: 'n' } })
  // Names and labels come from the position, and the caller's properties win because they are
  // spread last: a lone field labelled 编号 keeps that label and is sent as f0.
  const fields = extFieldList.map((field, at) => ({ name: `f${at}`, nameDisp: `字段${at}`, ...field }))
  // The actions are deliberately given as a string and as numbers, and the form has to accept
  // both.
  answering(demo, 'workflow/getNodeDetails', {
    success: true,
    data: { extFieldList: fields, executableActionList: ['1', 2, 9, 10] },
  })
  for (const list of ['getFinishAndUnderwayNode', 'getWorkflowCommentList']) {
    answering(demo, `workflow/${list}`, { success: true, data: [] })
  }
  answering(demo, 'workflow/processWorkflow', { success: true, data: { solo: false } })
  sent = watchRequests(demo)
}

const openNode = () =>
  openScreen('dy/theme/proposal/detail', { workflowId: 'w', workflowNodeId: 'n', flowTitle: '节点处理' })

test('all types of fields are filled in, sent, and read by the next handler', async () => {
  const { workflowId } = await startForm('8003')
  // Surrounding blanks are dropped from the title: 春季植树 is what arrives as the workflow's name.
  await type('标题', ' 春季植树 ')
  // Some of these texts are not accepted as typed. 2a0 arrives as 20, because the letter is
  // dropped, and 老王 arrives as an empty text, because no digit is left. The 0 must arrive as 0 and
  // not pass for an empty value.
  const typed = {
    活动名称: '植树',
    参加人数: '2a0',
    联系电话: '02784000000',
    '人均费用（元）': '12.5',
    活动方案: '上午出发\n中午返回',
    '重要程度（1至5分）': '0',
    负责人工号: '老王',
    承办支部编号: '17',
    '是否加急（1是 0否）': '1',
  }
  for (const [label, text] of Object.entries(typed)) await type(label, text)
  await take('活动时间')
  await take('活动地点', '港区现场')
  // Tapped in this order, yet sent as 投影 before 横幅: the choice does not follow the order of the
  // taps.
  await tap('横幅')
  await tap('投影')
  // The pictures have to be ready before the album is opened, since choosing them takes place at
  // that tap.
  willChoose(await picture(40, 40), await picture(40, 40))
  await tap('添加图片')
  await tap('从手机相册选择')
  // A button for the second picture shows that both have been taken in; submitting before that
  // could leave one out.
  await see('删除图片2')
  await tap('同意')
  await tap('提交')
  await see('提交成功')

  const [{ contextJSONStr, formDataJSONStr, nodeFormDataJSONStr, workflowName }] = submissions()
  expect(contextJSONStr).toBe('{"executableAction":"1","explain":""}')
  expect(workflowName).toBe('春季植树')
  // Merged, because this test is about the values and not about which of the two texts a field
  // travels in. The next test looks at that.
  const both = { ...JSON.parse(formDataJSONStr), ...JSON.parse(nodeFormDataJSONStr) }
  expect(both).toEqual({
    subject: '植树',
    headcount: '20',
    contact: '02784000000',
    cost: '12.5',
    plan: '上午出发\n中午返回',
    moment: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/),
    place: '港区现场',
    needs: ['投影', '横幅'],
    importance: '0',
    pictures: [expect.any(String), expect.any(String)],
    person: '',
    unit: '17',
    urgent: '1',
    scope: '',
  })

  const { data } = await askAs(demo, officer, 'workflow/queryRelevanceWorkflow', { workflowDefId: '8003' })
  // The officer's list is searched by the workflow's id and gives the officer's own node, which
  // differs from the one the member submitted.
  const { workflowNodeId } = data.data.find(({ _id }: { _id: string }) => _id === workflowId)
  const { data: node } = await askAs(demo, officer, 'workflow/getNodeDetails', { workflowNodeId })
  expect(node.extFieldList.find(({ name }: NodeField) => name === 'pictures').value).toEqual(both.pictures)
})

test('what a node holds already is shown, and stays as it is', async () => {
  const pictures = ['a.svg', 'b.svg']
  // The first field is marked by its workflowFromType and travels with the instance's form; the
  // rest belong to the node. One type is given as a string, which must work like the numbers.
  nodeWith(
    { dataType: 6, value: ['乙', '旧'], valueOptionList: ['甲', '乙'], workflowFromType: '1' },
    { dataType: 10, value: pictures, required: true },
    { dataType: 9, value: [{ path: 'x', name: '合同.pdf' }], required: true },
    { dataType: '11', value: '王芳' },
    { dataType: 4, value: '2026-03-08' },
    { dataType: 5, value: '其他' },
    { dataType: 3, value: 0, readOnly: true },
    { dataType: 9, value: [] },
  )
  openNode()
  await see('合同.pdf')
  await see('请前往pc端上传文件。')
  // A zero that can only be read is shown as 0 and not as a blank.
  expect((await see('字段6：')).parentElement?.textContent).toBe('字段6：0')
  // Only what was chosen is shown. An option that was not chosen would be an offer to change the
  // value, and so would the button for adding pictures.
  expect(find('甲')).toBeUndefined()
  expect(find('添加图片')).toBeUndefined()
  // Nothing opens without options.
  await tap('字段5')
  expect(find('确认')).toBeUndefined()
  await tap('同意')
  await tap('提交')
  await see('提交成功')
  const [{ formDataJSONStr, nodeFormDataJSONStr, workflowName }] = submissions()
  // 旧 is not among the options any more but is sent back all the same, so an old choice is not
  // lost by handling the node.
  expect(JSON.parse(formDataJSONStr)).toEqual({ f0: ['乙', '旧'] })
  // Both file fields and the read-only number are left out, while values that were merely shown,
  // such as the name and the date, are sent unchanged.
  expect(JSON.parse(nodeFormDataJSONStr)).toEqual({ f1: pictures, f3: '王芳', f4: '2026-03-08', f5: '其他' })
  expect(workflowName).toBe('')
})

test('what was chosen at a node can be changed when it comes up again', async () => {
  const fields = [
    { name: 'needs', nameDisp: '设备', dataType: 6, value: ['乙', '旧'], valueOptionList: ['甲', '乙'] },
    { name: 'pictures', nameDisp: '图片', dataType: 10, value: ['a.svg', 'b.svg'] },
  ]
  // Called without fields just for its other answers; the details are replaced below by an answer
  // that carries a list of results.
  nodeWith()
  const resultList = [{ nameDisp: '王芳 回退', value: '请换设备' }]
  answering(demo, 'workflow/getNodeDetails', {
    success: true,
    data: { extFieldList: fields, executableActionList: [1], resultList },
  })
  openNode()
  for (const text of ['甲', '旧', '删除图片1', '同意', '提交']) await tap(text)
  await see('提交成功')
  // The node held 乙 and 旧. Tapping 甲 adds it and tapping 旧 takes that away, which leaves 甲 and 乙
  // in the order of the options. Deleting the first picture leaves b.svg.
  expect(JSON.parse(submissions()[0].nodeFormDataJSONStr)).toEqual({ needs: ['甲', '乙'], pictures: ['b.svg'] })
})

test('all pictures of a screen share ten tiles', async () => {
  // The three pictures of the read-only field count as well, although nothing can be added there.
  nodeWith({ dataType: 10 }, { dataType: 10, readOnly: true, value: ['a.svg', 'b.svg', 'c.svg'] })
  openNode()
  const pick = async (count: number) => {
    willChoose(...(await Promise.all(Array.from({ length: count }, () => picture(20, 20)))))
    await tap('添加图片')
    await tap('从手机相册选择')
  }
  // Three pictures are held, so six more are too many while five are accepted. With eight on the
  // screen a single further one is turned down, with another message.
  await pick(6)
  await see('对不起，你选择的图片太多了')
  await tap('确认')
  await pick(5)
  await see('删除图片5')
  await answered()
  await pick(1)
  await see('对不起您不能再添加图片了')
})

test('what is missing is told one by one, and nothing is sent', async () => {
  nodeWith(
    { dataType: 0, required: true, nameDisp: '编号' },
    { dataType: 6, required: true, nameDisp: '设备', valueOptionList: ['甲'] },
  )
  openScreen('dy/theme/proposal/launch', { workflowNodeId: 'n', title: '新流程' })
  // Each step is the message expected after a tap on submit, and the act that settles it. 加签
  // demands an explanation and then people; changing to 终止 drops the demand for people, which lets
  // the check move on to the fields and finally to the title.
  const steps: [said: string, then: () => Promise<void>][] = [
    ['请选择处理动作', () => tap('加签')],
    ['处理说明', () => type('处理说明', '  请看 ')],
    ['请选择人员', () => tap('终止')],
    ['请填写编号', () => type('编号', '7')],
    ['请选择设备', () => tap('甲')],
    ['请输入标题', () => type('标题', '采购')],
  ]
  for (const [said, then] of steps) {
    await tap('提交')
    // The message of the step before may still be standing, so this waits until the text has
    // changed to the one expected.
    await until(() => expect(document.querySelector('.toast')?.textContent).toBe(said))
    await then()
  }
  expect(submissions()).toEqual([])
  await tap('提交')
  await see('提交成功')
  // Unlike the title, the explanation keeps its blanks and travels just as it was typed. The
  // action is that of 终止, the last one chosen.
  expect(submissions()[0].contextJSONStr).toBe('{"executableAction":"2","explain":"  请看 "}')
})

test('a refused submission keeps all that was entered, and a double tap sends once', async () => {
  nodeWith({ dataType: 0, nameDisp: '编号' })
  openNode()
  await type('编号', 'A-7')
  await tap('同意')
  const works = answering(demo, 'workflow/processWorkflow', { success: false, message: '该节点已由王芳处理' })
  await tap('提交')
  await see('该节点已由王芳处理')
  await tap('确认')
  // Lifts the refusal, so that the successful answer installed with the node applies again.
  works()
  sent = watchRequests(demo)
  const button = await see('提交')
  button.click()
  button.click()
  await see('提交成功')
  // Leaves time for a second request to show up; checking right after the success message could
  // overlook it.
  await settled()
  expect(submissions().map(({ nodeFormDataJSONStr }) => nodeFormDataJSONStr)).toEqual(['{"f0":"A-7"}'])
})

test('whoever comes back to a node sees what others did, and finds what was typed', async () => {
  nodeWith({ dataType: 0, nameDisp: '编号' })
  openNode()
  await type('编号', 'A-7')
  await type('处理说明', '同意采购')
  const explain = rowOf('处理说明').querySelector('textarea')!
  // Opening another screen on top and closing it makes the node load again, as when a user returns
  // to it. The wait lets the other screen's requests finish first.
  const comeBack = async () => {
    const over = openScreen('dy/mine/settings')
    await answered()
    over.close()
  }
  answering(demo, 'workflow/getFinishAndUnderwayNode', { success: true, data: [{ nodeName: '会签', nodeId: 'm' }] })
  await comeBack()
  await tap('同意')
  await comeBack()
  // The action chosen is still on offer, so the explanation written for it stays.
  expect(explain.value).toBe('同意采购')
  await tap('流程')
  await see('会签')
  await tap('详情')
  await see('提交')
  const number = rowOf('编号').querySelector('input')!
  expect(number.value).toBe('A-7')
  // What can no longer be done is not chosen any more; what others have filled in stands beside what was typed.
  const same = [
    { name: 'f1', nameDisp: '预算', dataType: 3, value: '900' },
    { name: 'f2', nameDisp: '意见', dataType: 0, value: '可行', readOnly: true },
    { name: 'f0', nameDisp: '编号', dataType: 0, value: 'B-0' },
  ]
  // The chosen action had the id 1 and now only 8 is offered. A radio that reads 同意 is still
  // there, but the choice must not carry over to another id, and the explanation goes with it.
  answering(demo, 'workflow/getNodeDetails', { success: true, data: { extFieldList: same, executableActionList: [8] } })
  await comeBack()
  await until(() => expect(find('同意')?.closest('[role=radio]')?.getAttribute('aria-checked')).toBe('false'))
  expect(explain.value).toBe('')
  await see('可行')
  expect(rowOf('预算').querySelector('input')?.value).toBe('900')
  // The field has moved from first to last place, yet the very same input element must remain with
  // A-7 in it. The server's B-0 does not overwrite what was typed, whereas the untouched budget
  // shows the server's 900.
  expect([rowOf('编号').querySelector('input'), number.value]).toEqual([number, 'A-7'])
  // Somebody else has handled the node.
  const extFieldList = [{ name: 'f0', nameDisp: '编号', dataType: 0, value: 'B-1', readOnly: true }]
  answering(demo, 'workflow/getNodeDetails', { success: true, data: { extFieldList, executableActionList: [] } })
  await comeBack()
  await see('B-1')
  // With no action left there is nothing to explain, and the value of the other handler takes the
  // place of the typed one.
  expect(find('处理说明')).toBeUndefined()
})

test('a node without an executor asks for one before it shows anything', async () => {
  nodeWith()
  answering(demo, 'workflow/verifySolo', { success: true, data: { solo: true, workflowNodeId: 'next' } })
  answering(demo, 'workflow/getSoloUserList', { success: true, data: { userList: [] } })
  // Watching starts anew, so the later check that no details were requested covers both visits to
  // the node.
  sent = watchRequests(demo)
  const below = screenOnTop()!
  openNode()
  await see('您未选择执行人，是否去选择执行人？')
  // Declining closes the node and leads back to the screen that was on top before.
  await tap('否')
  await onScreen(below)

  const node = openNode()
  await see('您未选择执行人，是否去选择执行人？')
  // Another message about it answers nothing.
  answering(demo, 'workflow/verifySolo', { success: true, data: { solo: true, workflowNodeId: 'later' } })
  node.refresh()
  await settled()
  await answered()
  // Holds the answer back until it is released, so that it can arrive when the picker is already
  // open.
  const arrive = holding(demo, 'workflow/verifySolo')
  node.refresh()
  await settled()
  await tap('是')
  await onScreen('dy/theme/proposal/alone')
  arrive()
  await answered()
  // The late answer again says that an executor is lacking, but must not put the question over the
  // picker.
  expect(shownBox()).toBeNull()
  // The id comes from the refreshed answer and no longer from the one that raised the question.
  expect(topWindow()!.params).toEqual({ workflowNodeId: 'later' })
  expect(sent.filter(([endpoint]) => endpoint === 'workflow/getNodeDetails')).toEqual([])
  // Somebody was chosen, but the node does not come at first.
  const works = answering(demo, 'workflow/verifySolo', { success: false })
  // Closing the picker makes the node check again, and the failure prepared above shows as an
  // offer to reload.
  topWindow()!.close()
  await see('重新加载')
  works()
  answering(demo, 'workflow/verifySolo', { success: true, data: { solo: false } })
  await tap('重新加载')
  await see('处理说明')
  // Nobody was chosen.
  node.run('executorAsked', 2)
  // The picker reports 2 when it is left without a choice, and the node then closes instead of
  // asking again.
  expect(node.closed).toBe(true)
})
