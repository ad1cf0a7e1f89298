/*
 * Drives the affair screens against the demo server, from a new request to the last word of its
 * requester. handTo changes whose phone it is, and the screen is then opened anew for that person.
 * Where somebody else must act while a form is open, the step is sent with askAs past the screen.
 * Failures are arranged with demo.fail and lifted with null; a held or replaced fetch makes an
 * answer late or lost.
 */
import { expect, test } from 'vitest'
import {
  account,
  answered,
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

const folder = 'gaiban/funmodule/affair'
/**
 * The requester, the office that handles affairs and the leader who decides on them. In some tests
 * the office is the requester as well.
 */
const [member, office, leader] = ['13800000004', '13800000003', '13800000001']

/** The fields of a step have the same placeholder, so each is found by its label. */
async function write(label: string, text: string): Promise<void> {
  // The label need not be the row itself: closest climbs to the nearest field or cell, whose first
  // input or textarea is then the one to fill.
  const row = (await see(label)).closest('.van-field, .van-cell')!
  const field = row.querySelector<HTMLInputElement>('input, textarea')!
  field.value = text
  // Setting value from a script fires no event, so the form would not learn of the text without
  // this one.
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/**
 * Leaves the outcome to the caller, since the same taps may end in a shown opinion, a refusal of
 * blank text or a network error.
 */
async function feedback(text: string): Promise<void> {
  await tap('反馈')
  // The dialog comes some time after the tap, so the lookup is repeated until it finds the field.
  const field = await until(() => {
    const found = document.querySelector<HTMLTextAreaElement>('.dialogs textarea')
    expect(found).toBeTruthy()
    return found!
  })
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
  await tap('确定')
}

test('an appointment goes from hand to hand, and its time can be booked once', async () => {
  const demo = await openApp({ phone: member })
  const title = '希望检测作业区噪声'
  openScreen(`${folder}/bespeak/index`, { moduleCode: 'leadbespeak' })
  await tap('发起')
  await write('姓名：', '林雪')
  await write('电话：', member)
  await tap('提交')
  await see('请选择预约时间！')
  await tap('确认')
  await tap('预约时间及领导：')
  // While the picker is missing, reading textContent of null throws and until tries again. The
  // time is kept because both the request sent and the times still free are compared with it.
  const time = (await until(() => document.querySelector('.van-picker-column__item--selected')!.textContent))!
  await tap('确认')
  await write('拟反映问题的描述：', title)

  // A failure keeps the form, and two quick taps begin one affair.
  demo.fail('app/affair/upsert', 'refuse')
  await tap('提交')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('app/affair/upsert', null)
  // Watching starts after the refused attempt, which would otherwise be counted as a second
  // upsert.
  const asked = watchRequests(demo)
  const submit = find('提交')!.closest('button')!
  // With no await between the clicks, no answer can arrive before the second one.
  submit.click()
  submit.click()
  await see('待办公室将预约情况线上报相应公司领导!')
  const sent = asked.filter(([endpoint]) => endpoint === 'app/affair/upsert')
  expect(sent).toHaveLength(1)
  expect(sent[0][1]).toMatchObject({
    stage: '0',
    state: '2',
    nextState: '2',
    startTime: time,
    applyUID: '',
    imageIdStr: '',
  })
  // A new affair has no id yet; the steps sent for existing affairs carry theirs.
  expect(sent[0][1]).not.toHaveProperty('_id')
  // The booked time must have left the options, or a second member could choose it.
  const free = await askAs(demo, member, 'app/affair/option/findNowOption', { moduleCode: 'leadbespeak' })
  expect(free.data.map(({ formatOptime }: { formatOptime: string }) => formatOptime)).not.toContain(time)
  // The first row is taken for the affair just begun, and its id opens the screens of the later
  // steps.
  const [{ _id: affairId }] = (await askAs(demo, member, 'app/affair/query', { moduleCode: 'leadbespeak' })).data.data
  const openAs = (phone: string) => {
    handTo(demo, phone)
    return openScreen(`${folder}/bespeak/flowPath`, { moduleCode: 'leadbespeak', affairId })
  }

  openAs(office)
  await tap('预约领导：')
  // A double tap on the arrow leaves the sheet and not the form.
  const arrow = (await see('选择领导')).closest('header')!.querySelector('button')!
  arrow.click()
  // The second click has to fall while the sheet is still fading out, so the test waits for the
  // class that marks the leaving transition.
  await until(() => expect(document.querySelector('.van-fade-leave-active')).toBeTruthy())
  arrow.click()
  await gone('选择领导')
  await tap('预约领导：')
  await tap('陈建国')
  await gone('选择领导')
  await write('工作建议：', '请安排接待')
  await tap('提交')
  await see('待领导审批。')

  // Accepting without a time is refused, which the first tap shows before the leader turns to '否'.
  openAs(leader)
  await tap('提交')
  await see('请选择接待时间！')
  await tap('确认')
  // A refusal needs no time, and the affair goes on all the same.
  await tap('否')
  await tap('提交')
  await see('受理情况')

  openAs(office)
  // A role depends on a department, so asking for it first gives a message instead of a choice.
  await tap('角色：')
  await see('请先选择部门！')
  await tap('确认')
  await tap('提交')
  await see('处理结果')
  openAs(member)
  await see('待事项办结后反馈信息!')
  // What the requester says of the acceptance changes nothing else.
  await feedback('同意')
  await see('同意')
  await see('待事项办结后反馈信息!')

  openAs(office)
  await see('处理结果')
  // The word on the acceptance must not turn up in the office's own step.
  expect(find('同意')).toBeUndefined()
  await tap('延期')
  // The 15 typed here comes back in the notification as 15日, next to what the requester said of
  // the delay.
  await write('延时期限', '15')
  await tap('提交')
  openAs(member)
  // A lone space counts as empty, so the dialog must refuse it.
  await feedback(' ')
  await see('意见内容不可为空！')
  await feedback('请尽快')
  await see('接待日事项记录')
  await tap('提交')
  await see('请见内容填写完整！')
  await tap('确认')
  const notice = openScreen(`${folder}/table/extensionNotification`, { affairId })
  await see(/延长办理期限15日/)
  await see('请尽快')
  notice.close()
})

test('of two officers one takes a step, and nobody is told of a failure before there is one', async () => {
  const demo = await openApp({ phone: office })
  const opinion = { moduleCode: 'appeal', affairId: '8431' }
  // The officer is also its requester, whose second handling must not become what the requester says of the first.
  openScreen(`${folder}/simpletwo/flowPath`, opinion)
  await tap('提交')
  await see('请填写处理结果！')
  await tap('确认')
  await write('处理结果', '不采纳')
  // The leader's step goes past the screen, so the office's form is still open with '不采纳' when the
  // affair has moved on. Submitting it must be refused, and '采纳' stands.
  const step = { _id: opinion.affairId, moduleCode: 'appeal', stage: '2', state: '3', nextState: '3', content: '采纳' }
  await askAs(demo, leader, 'app/affair/upsert', step)
  await tap('提交')
  await see('该事项已被处理，请返回后重新打开')
  await tap('确认')
  await see('采纳')
  await gone('提交')
  const { data } = await askAs(demo, office, 'app/affair/fidAffair', { affairId: opinion.affairId })
  // Had the late handling been stored as well, there would be two entries.
  expect(data[2]).toHaveLength(1)

  // A failure of this request must neither hide the details of the affair nor bring up the button
  // for loading again.
  demo.fail('user/myfunction', 'silent')
  openScreen(`${folder}/simpleone/flowPath`, { moduleCode: 'partyExperice', affairId: '2' })
  await see('联络保障需求详情')
  expect(find('重新加载')).toBeUndefined()
})

test('a step that was taken does not come back with an older answer', async () => {
  const demo = await openApp({ phone: office })
  const screen = openScreen(`${folder}/simpletwo/flowPath`, { moduleCode: 'appeal', affairId: '8431' })
  await write('处理结果', '采纳')
  await answered()
  const usual = demo.fetch
  // The promise below runs its function at once, so release is already the real resolve when it is
  // called.
  let release = () => {}
  const released = new Promise<void>(resolve => {
    release = resolve
  })
  const asked = new Promise<void>(resolve => {
    // The answer is fetched before the step is taken and handed over after it: asked tells that it
    // exists, and released keeps it back.
    demo.fetch = async request => {
      const answer = await usual.call(demo, request)
      resolve()
      await released
      return answer
    }
  })
  screen.refresh()
  await asked
  // The old answer is waiting by now, so the usual fetch returns and the submission gets its own
  // answer without delay.
  demo.fetch = usual
  await tap('提交')
  await see('反馈')
  // The outdated answer arrives last. If the screen took it over, '提交' would be back.
  release()
  await answered()
  await see('反馈')
  expect(find('提交')).toBeUndefined()
})

test('a second tap for want of an answer sends nothing before the next step shows, which may be sent empty', async () => {
  const demo = await openApp({ phone: office })
  const affair = { moduleCode: 'partyExperice', affairId: '8421' }
  const toUserIds = account(demo, office)._id
  const chosen = {
    _id: affair.affairId,
    moduleCode: affair.moduleCode,
    stage: '2',
    state: '8',
    nextState: '8',
    toUserIds,
  }
  await askAs(demo, office, 'app/affair/upsert', chosen)
  openScreen(`${folder}/simpleone/flowPath`, affair)
  await tap('否')
  const usual = demo.fetch
  // The demo handles an upsert before the error is thrown, so the step is stored although the
  // screen hears of a broken line. Other requests are answered as usual.
  demo.fetch = async request => {
    const answer = await usual.call(demo, request)
    if (!request.url.endsWith('upsert')) return answer
    throw new TypeError('the line broke')
  }
  // Holding the affair's details keeps the old form in view, so that there is something to tap a
  // second time.
  const arrive = holding(demo, 'app/affair/fidAffair')
  await tap('提交')
  await tap('确认')
  // Started after the first submission, so that an empty list means the second tap sent nothing.
  const sent = watchRequests(demo)
  find('提交')!.closest('button')!.click()
  await settled()
  expect(sent).toEqual([])
  demo.fetch = usual
  arrive()
  await see('处理结果')
  await tap('提交')
  await see('反馈')
})

test('what is said of one step touches neither the form of the next nor what is said of another', async () => {
  const demo = await openApp({ phone: office })
  const affair = { moduleCode: 'leadbespeak', affairId: '8413' }
  // The officer is also its requester.
  const taken = { _id: affair.affairId, moduleCode: affair.moduleCode, stage: '3', state: '4', nextState: '4' }
  await askAs(demo, office, 'app/affair/upsert', taken)
  openScreen(`${folder}/bespeak/flowPath`, affair)
  // This draft is written before the opinion and submitted after it, so sending the opinion must
  // not clear the form.
  await write('处理意见', '标准已公布')
  await feedback('谢谢')
  await see('谢谢')
  await answered()
  await tap('提交')
  await see('标准已公布')

  handTo(demo, member)
  openScreen(`${folder}/bespeak/flowPath`, { ...affair, affairId: '1' })
  demo.fail('app/affair/upsert', 'break')
  await feedback('满意')
  await see('网络请求失败！')
  await tap('确认')
  const [ofAcceptance] = [...document.querySelectorAll<HTMLElement>('section:not([inert]) dd button')]
  ofAcceptance.click()
  const field = () => document.querySelector<HTMLTextAreaElement>('.dialogs textarea')
  // Before the dialog opens the value is undefined, which is not '', so this waits for the dialog
  // and also shows that '满意' did not carry over from the other step.
  await until(() => expect(field()?.value).toBe(''))
})

test('requests and opinions end with what their requester says', async () => {
  const demo = await openApp({ phone: member })
  const cases = [
    ['simpleone', 'partyExperice', '2'],
    ['simpletwo', 'appeal', '3'],
  ]
  for (const [module, moduleCode, affairId] of cases) {
    handTo(demo, office)
    openScreen(`${folder}/${module}/flowPath`, { moduleCode, affairId })
    const dead = await see('反馈')
    // The office is not the requester here, so it sees the button but cannot use it.
    expect(dead.closest('button')!.disabled).toBe(true)
    handTo(demo, member)
    openScreen(`${folder}/${module}/flowPath`, { moduleCode, affairId })
    // What was written outlasts a failure.
    demo.fail('app/affair/upsert', 'break')
    await feedback('满意')
    await see('网络请求失败！')
    await tap('确认')
    demo.fail('app/affair/upsert', null)
    await tap('反馈')
    await until(() => expect(document.querySelector<HTMLTextAreaElement>('.dialogs textarea')?.value).toBe('满意'))
    await tap('确定')
    await see('完结')
    handTo(demo, office)
    openScreen(`${folder}/${module}/flowPath`, { moduleCode, affairId })
    await see('满意')
  }
})

test('the office adds a time at which leaders receive members', async () => {
  await openApp({ phone: office })
  openScreen(`${folder}/menu`)
  await tap('领导接待日预约')
  await onScreen(`${folder}/bespeak/index`)
  await tap('预约时间')
  await tap('添加')
  // The first try has no start time and is refused. Confirming the picker as it opens is enough to
  // set one.
  await tap('发布')
  await see('请选择开始时间！')
  await tap('确认')
  await tap('预约时间')
  await tap('确认')
  await enter('请输入文本', '一号会议室')
  await tap('发布')
  await onScreen(`${folder}/bespeak/index`)
  // The list beneath the form shows the new one at once.
  await until(() => expect(document.body.textContent!.match(/一号会议室/g)).toHaveLength(2))
})
