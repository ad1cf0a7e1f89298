/*
 * Transfers between branches are followed from the application to the arrival, partly on screen
 * and partly by bare requests. A flow is a row of nodes, one for each organisation on the route,
 * and the last node is the one waiting for a decision. Deciding it with state 2 moves the flow on,
 * while state 0 returns it. Smaller tests cover the route itself, the fee line, repeated intakes,
 * late decisions, the cards of handled steps and the age. Tests that act as several people switch
 * the phone or send requests under another number.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import type { Demo } from '../../demo/server'
import { type Flow, flows, isRunning, lastOf, route } from '../../demo/transfer/engine'
import { feesOf } from '../../demo/transfer/fees'
import { momentText } from '../../src/core/kit/forms/moment_sheet'
import { ageAt } from '../../src/transfer/applications/application_form'
import { handledStep } from '../../src/transfer/flows/flow_steps'
import type { TransferNode } from '../../src/transfer/transfer_record'
import { type } from '../form_filling'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  handTo,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  watchRequests,
} from '../phone'

const folder = 'gaiban/manage/connectionTransfer'
const [classic, officer, member] = ['13800000001', '13800000003', '13800000004']

test('a transfer passes every organisation between two branches', async () => {
  const { tenant } = await openApp()
  const named = (name: string) => tenant.branches.find(branch => branch.name === name)
  // An empty name finds no branch, so undefined stands for a place outside the organisation, at
  // either end.
  const way = (from: string, to?: string) =>
    route(tenant, named(from), named(to ?? '')).map(([kind, { name }]) => `${kind} ${name}`)
  // The route climbs only as far as the first organisation both branches share, then goes down
  // again. Here that is the committee, which gives five stations; the next pair shares 科技党总支 and
  // needs three. Leaving for outside ends at the top with kind 5, and coming from outside has the
  // receiving branch alone, with kind 6.
  expect(way('软件研发党支部', '办公室党支部')).toEqual([
    ...['1 软件研发党支部', '2 科技党总支', '3 中共江岸集团委员会', '7 机关党总支', '4 办公室党支部'],
  ])
  expect(way('软件研发党支部', '数据中心党支部')).toEqual(['1 软件研发党支部', '2 科技党总支', '4 数据中心党支部'])
  expect(way('软件研发党支部')).toEqual(['1 软件研发党支部', '2 科技党总支', '5 中共江岸集团委员会'])
  expect(way('', '软件研发党支部')).toEqual(['6 软件研发党支部'])
})

/** Opens the transfer of a member that waits for the officer. */
async function openWaiting(name: string): Promise<void> {
  openScreen(`${folder}/myorganizationZj`)
  await tap(`申请人：${name}`)
  await onScreen(`${folder}/transferAuditInput`)
}

/** The organisation of the officer lets the transfer go on, by the requests alone. */
async function passOn(demo: Demo, phone: string, flowUUid: string): Promise<void> {
  // The node has to be looked up anew for each station, since every decision appends another one
  // and only the last is open. The letter is filed under that node's id before the node is
  // decided.
  const { data } = await askAs(demo, phone, 'organParty/queryOrganUUid', { flowUUid })
  const { _id } = (data as TransferNode[]).at(-1)!
  await askAs(demo, phone, 'organParty/upRefer', { orgParId: _id, referNumber: '12', vilDay: '90' })
  expect(await askAs(demo, phone, 'organParty/upOrgan', { _id, state: '2', opinion: '同意' })).toEqual({
    success: true,
  })
}

test('a member moves to another branch, and a letter that is there is not written twice', async () => {
  const demo = await openApp({ phone: member })
  const { name } = account(demo, member)
  openScreen(`${folder}/TransferPage`)
  await tap('组织关系转接申请')
  await see('软件研发党支部')
  await answered()
  // Submitting the untouched form must stop at the first gap, the province, and say so.
  await tap('提交')
  await see('请选择省份')
  await tap('确认')
  // The destination is narrowed from province to city to district, each confirmed on its own
  // before the next is opened.
  for (const [part, choice] of [
    ['省份', '湖北省'],
    ['地级市', '武汉市'],
    ['区', '江岸区'],
  ]) {
    await tap(`目的地区：${part}`)
    await tap(choice)
    await tap('确认')
    await answered()
  }
  await tap('党支部名称')
  for (const branch of ['中共江岸集团委员会', '机关党总支', '办公室党支部']) await tap(branch)
  await enter('请输入转接原因', '工作调动')
  await tap('提交')
  await see('请确认缴费信息!')
  // The box that tells it has the same word.
  await tap('确认')
  // Without this wait the next tap on 确认 could land on the message that is just closing, and the
  // fee information would stay unconfirmed.
  await gone('请确认缴费信息!')
  await tap('确认')
  await tap('提交')
  await see("信息提交成功，请在'我的组织关系转接'中查看！")
  await tap('确认')
  // The application just sent is still running, so a second one must be turned away at the
  // entrance.
  await tap('组织关系转接申请')
  await see("还有未完成的流程，请在'我的组织关系转接'中查看")
  await tap('确认')

  handTo(demo, officer)
  await openWaiting(name)
  await tap('办理')
  await see('请填写党费金额')
  // The amount has to be a whole number: 30.5 is refused with the same words a text would deserve,
  // and 30 passes.
  await enter('请输入金额', '30.5')
  await tap('办理')
  await see('请填写数字')
  await enter('请输入金额', '30')
  await tap('请选择日期')
  await tap('确认')
  await enter('请输入本级意见', '同意')
  await tap('办理')
  await see('提交成功')

  await openWaiting(name)
  await enter('请输入本级意见', '同意转出')
  // Issuing a letter and deciding are two requests. Refusing just the second leaves the letter
  // filed while the node stays open, which is the state the retry below has to cope with.
  demo.fail('organParty/upOrgan', 'refuse')
  await tap('办理并开介绍信')
  await tap('确定')
  await see('请输入介绍信编号')
  for (const [label, text] of [
    ['介绍信编号', '2026001'],
    ['有效期', '90'],
    ['党委地址', '江岸区沿江大道'],
    ['联系电话', '13800138000'],
    ['传真', '027-82345678'],
    ['邮编', '430014'],
  ])
    await type(label, text)
  await tap('确定')
  await onScreen(`${folder}/transferAuditInput`)
  await tap('确认')
  demo.fail('organParty/upOrgan', null)
  // Recording starts after the failure has been lifted, so the first entry belongs to the retry.
  // It must be the decision itself: an upRefer in its place would mean that the letter was written
  // a second time.
  const asked = watchRequests(demo)
  await tap('办理并开介绍信')
  await see('提交成功')
  expect(asked[0]).toMatchObject(['organParty/upOrgan', { opinion: '同意转出', state: '2' }])

  handTo(demo, member)
  openScreen(`${folder}/myorganizationZjother`)
  const running = (await see('正在审批')).closest('[role=tabpanel]')!
  expect(running.querySelectorAll('article')).toHaveLength(1)
  const { data } = await askAs(demo, member, 'organParty/queryOrgan')
  const { flowUUid } = data[0] as TransferNode
  // Taken before and after the remaining stations, so the test depends on the difference and not
  // on how many transfers the demo starts with.
  const counted = async () => (await askAs(demo, classic, 'partyWork/statistics/countOrganParty')).data.ntw
  const before = await counted()
  // The route to this branch has five stations and two were handled on screen, which leaves three.
  // The last of them completes the transfer and raises the count by one.
  for (const phone of [officer, classic, classic]) await passOn(demo, phone, flowUUid)
  expect(await counted()).toBe(before + 1)
  // Whatever names the branch of a person, by either of its fields, names the new one.
  const branch = '办公室党支部'
  expect(await askAs(demo, member, 'user/mine')).toMatchObject({ bumenName: branch, partyBumenName: branch })

  handTo(demo, member)
  openScreen(`${folder}/myTransferProcessHanding`, { flowUUid })
  await see('转入成功')
})

test('an application tells up to when fees are paid, and waits until that is known', async () => {
  const demo = await openApp({ phone: member })
  const fee = { _id: '1', payable: 30, yeartime: 2025, monthtime: '11' }
  // A year of 2025 and a month of 11 are joined to 2025-11. An empty object and a bare success
  // both count as no record, whereas an answer that is not JSON is a failure and offers a reload.
  const cases: [answer: unknown, seen: string | RegExp][] = [
    [fee, '党费标准：30元 已缴费到：2025-11'],
    [{}, '无缴费记录'],
    [{ success: true }, '无缴费记录'],
    ['<html>', '重新加载'],
  ]
  for (const edition of ['dy/manage/connectionTransfer', folder]) {
    for (const [answer, seen] of cases) {
      const end = answering(demo, 'feerecord/queryByUserId', answer)
      const window = openScreen(`${edition}/applying`)
      await see(seen)
      // Until the fee state is known there must be no button to submit with. Having no record is a
      // known state, so the button is there.
      expect(!!find('提交')).toBe(seen !== '重新加载')
      // Two neighbouring cases expect the same words. Closing the window and ending the prepared
      // answer keeps one round from being satisfied by what the previous one left behind.
      window.close()
      end()
    }
  }
})

test('somebody whose intake was returned, or who has left, can be taken in again, others with an account cannot', async () => {
  const demo = await openApp()
  const { bumenId: toBumenId } = account(demo, officer)
  const paid = { payment: '30', paymentDateStr: dayjs().format('YYYY-MM') }
  const person = { name: '高远', phone: '13712345678', userID: '1', 'partyMember.joinParty': '2015-07-01' }
  const intake = { ...person, ...paid, toBumenId, bumenName: '外地支部', referNumber: '1' }
  // Called without a number it files 高远; called with the member's number it tries the same intake
  // for somebody who already has an account, which is refused.
  const file = (phone = intake.phone) => askAs(demo, officer, 'organParty/upUserOrgan', { ...intake, phone })
  // Finds the node of 高远 that is waiting at the moment. Its id changes with each step, so it is
  // fetched again before every decision.
  const waiting = async () =>
    (await askAs(demo, officer, 'organParty/findOrgan', { 'state|integer': '1' })).data.find(
      ({ applyUserName }: TransferNode) => applyUserName === intake.name,
    ) as TransferNode
  expect((await file(member)).success).toBe(false)
  expect((await file()).success).toBe(true)
  expect((await file()).message).toBe('该同志的转入正在办理，无需重复提交')
  const { _id } = await waiting()
  // State 0 sends the intake back and frees the number for another attempt, whereas the filing
  // before it was refused because the first was still open.
  await askAs(demo, officer, 'organParty/upOrgan', { _id, state: '0', opinion: '材料不全' })
  expect((await file()).success).toBe(true)
  await askAs(demo, officer, 'organParty/upOrgan', { _id: (await waiting())._id, state: '2', opinion: '同意' })
  expect(account(demo, intake.phone).bumenId).toBe(toBumenId)
  const fees = feesOf(demo.tenant, account(demo, intake.phone), dayjs().year())
  // The intake says fees are paid up to this month. Months count from 0 in dayjs, so in March
  // month() is 2 and three months must be marked as paid.
  expect(fees.filter(({ status }) => status).length).toBe(dayjs().month() + 1)

  // A destination outside is given by name alone, with no branch id, and upperId start opens a new
  // flow instead of answering an existing node.
  const leaving = { upperId: 'start', orgType: '2', toBumenName: '外地支部', opinion: '调动' }
  await askAs(demo, intake.phone, 'organParty/upOrgan', leaving)
  // The way out has three stations, like the route with kinds 1, 2 and 5 above. Only after the
  // third does the account lose its branch.
  for (let station = 0; station < 3; station++) {
    const { _id } = await waiting()
    await askAs(demo, officer, 'organParty/upRefer', { orgParId: _id, referNumber: '12', vilDay: '90' })
    await askAs(demo, officer, 'organParty/upOrgan', { _id, state: '2', opinion: '同意', ...paid })
  }
  expect(account(demo, intake.phone)).toMatchObject({ bumenId: '', bumenName: '' })
  // The account still exists here but belongs to no branch, and that is what makes the same number
  // acceptable again.
  expect((await file()).success).toBe(true)
})

test('who comes too late with a transfer does not decide for the next organisation', async () => {
  const demo = await openApp({ phone: officer })
  const isNext = (flow: Flow) => isRunning(flow) && lastOf(flow).property === 3
  // The screen under test needs a flow that is now at a station of property 3. It is found by its
  // state, so no id is fixed here.
  const { flowUUid } = flows(demo.tenant).find(isNext)!.nodes[0]
  openScreen(`${folder}/transferAuditInput`, { flowUUid, shenState: '1' })
  const decide = async (letter: Record<string, string>) => {
    await enter('请输入本级意见', '同意')
    await tap('办理并开介绍信')
    for (const [label, text] of Object.entries(letter)) await type(label, text)
    await tap('确定')
  }
  const letter = { 介绍信编号: '2026001', 有效期: '90' }
  // The first attempt files the letter and fails at the decision. The screen therefore still holds
  // this node when it is decided elsewhere.
  demo.fail('organParty/upOrgan', 'refuse')
  await decide(letter)
  await tap('确认')
  demo.fail('organParty/upOrgan', null)
  // The same station is now decided by bare requests, behind the back of the open screen. Its next
  // tap refers to a node that is done, and must be refused instead of being applied to the node
  // that follows.
  await passOn(demo, officer, flowUUid!)
  await tap('办理并开介绍信')
  await see('该转接已办理')
  await tap('确认')
  await see('办理中')
  // After the refusal the screen has to show the flow as it stands, without the button that
  // belonged to the old node.
  expect(find('办理并开介绍信')).toBeUndefined()
})

test('the month up to which fees are paid is looked for around today', async () => {
  await openApp({ phone: officer })
  openScreen(`${folder}/OutofSystem`)
  await tap('请选择月份')
  // Confirming without moving the picker accepts its starting month, which has to be the current
  // one.
  await tap('确认')
  await see(momentText(undefined, 'month'))
})

test('each kind of station has its card', () => {
  // A step without a card gives undefined, and the optional chaining carries that through to the
  // comparison.
  const node = (property: number, state: number) =>
    handledStep({ property, state, bumenName: '甲' } as TransferNode, () => {})?.rows?.map(([label]) => label)
  const said = ['审核意见', '审核人', '审核时间']
  // The third entry lists the row labels in order. It is left out for property 5 with state 2,
  // where no rows are expected, although the same station with state 0 has the usual three.
  const cards: [property: number, state: number, rows?: string[]][] = [
    [1, 2, ['党费信息', ...said]],
    [1, 0, ['党费信息', ...said]],
    [2, 2, [...said, '介绍信']],
    [7, 0, said],
    [4, 2, said],
    [5, 2],
    [5, 0, said],
  ]
  // Property and state are repeated on both sides so that a failing comparison tells which case it
  // was.
  for (const [property, state, rows] of cards)
    expect([property, state, node(property, state)]).toEqual([property, state, rows])
})

test('an age counts full years', () => {
  // Months count from 0, so today is 23 December 2026 here. Whoever was born on that day in 2000
  // is 26, one day later still 25. A birthday in the future gives 0 and not a negative age, and an
  // empty one gives no age.
  const at = (birthday?: string) => ageAt(birthday, new Date(2026, 11, 23))
  expect([at('2000-12-23'), at('2000-12-24'), at('2026-01-01'), at('2030-01-01'), at('')]).toEqual([
    26,
    25,
    0,
    0,
    undefined,
  ])
})
