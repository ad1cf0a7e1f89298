/*
 * Drives the honour roll and its detail screens in a running demo app, by tapping on texts and
 * reading the window on top. A test opens the app for one phone number, lets the screens load from
 * the demo server, and compares what they show with the server's own records. The log of requests
 * grows as the test goes on, so it is read at the end, once the tabs and chips have been visited.
 */
import { expect, test } from 'vitest'
import { honours } from '../../demo/custom_pages/honours'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { answered, enter, find, moduleOf, onScreen, openApp, see, tap, watchRequests } from '../phone'

/** Opens the honour roll of a module; what it asks for from then on is kept. */
async function openRoll(code = 'rongYuQiang', phone = '13800000001') {
  // Each call opens a fresh app, so a second call in one test starts over with another user or
  // module. The watch begins before the window is created, which puts the roll's very first
  // requests into the log as well.
  const demo = await openApp({ phone })
  const asked = watchRequests(demo)
  createWindow('/dy/theme/honour/list', { params: { sonData: moduleOf(demo, code) } }).show()
  return { demo, asked }
}

/** The publish button of the tab or chip on display. */
const canPublish = () => find('发布') !== undefined

test('tabs and chips list honours, articles, activities and messages, each asked for by its kind', async () => {
  const { demo, asked } = await openRoll()
  await see('红旗党支部')
  expect(canPublish()).toBe(false)
  const id = (code: string) => moduleOf(demo, code)._id
  const [department] = honours(demo.tenant).filter(honour => honour.reuseFunctionCategoryId === id('hongQiZhiBu'))
  await tap(department.name)
  await onScreen('dy/theme/honour/sectiondetail')
  expect(topWindow()!.params).toEqual({ activityid: department._id })
  // The detail screen has to get its answers before the way back, or its requests would still be
  // running while the next tab is tapped.
  await answered()
  pressBack()

  await tap('优秀个人')
  const [person] = honours(demo.tenant).filter(honour => honour.reuseFunctionCategoryId === id('youXiuDangYuan'))
  const name = `${person.objectiveName}(${person.bumenName})`
  // The row's text must begin with the number 1 and then something that is no digit, so a row
  // numbered 10 would not pass.
  expect((await see(name)).closest('button')!.textContent).toMatch(/^1\D/)
  await tap(name)
  await onScreen('dy/theme/honour/peopledetail')
  expect(topWindow()!.params).toEqual({ activityid: person._id })
  await answered()
  pressBack()

  await tap('优秀党务工作者')
  await tap('先锋故事')
  await answered()
  await tap('表彰活动')
  await see(/^已报/)
  // Gives the fields of all requests sent to one endpoint so far, so it must be called after the
  // taps it is to cover.
  const sent = (endpoint: string) => asked.filter(([name]) => name === endpoint).map(([, fields]) => fields)
  expect(sent('reuseOutcome/query')).toContainEqual(
    expect.objectContaining({ reuseFunctionCategoryId: id('hongQiZhiBu'), actCode: 'hongQiZhiBuLook', page: '1' }),
  )
  expect(sent('reuseSimilarNews/query')).toContainEqual(
    expect.objectContaining({ categoryId: id('xianFengGuShi'), page: '1' }),
  )
  expect(sent('app/manage/newactivity/findActivitys')).toContainEqual(
    expect.objectContaining({ categoryId: id('biaoZhangHuoDong'), 'type|integer': '0' }),
  )
  expect(sent('speciaColumnData/group/messageList')).toContainEqual(
    expect.objectContaining({ speciaColumnId: id('woLaiDianZan') }),
  )
  // The roll leaves the page size out of its requests, unlike the lists that send one.
  expect(asked.some(([, fields]) => 'size' in fields)).toBe(false)
})

test('messages can be published by all, activities by those who manage them', async () => {
  const { demo } = await openRoll()
  await tap('表彰活动')
  await tap('发布')
  await onScreen('dy/theme/activity/launch')
  const activities = moduleOf(demo, 'biaoZhangHuoDong')
  const params = { type: 0, categoryId: activities._id, womanlaunch: 'biaoZhangHuoDongManage' }
  expect(topWindow()!.params).toEqual(params)

  // The second user lacks the right to publish activities. The wait for a row comes first, because
  // a missing button proves nothing while the page is still loading.
  await openRoll('rongYuQiang', '13800000002')
  await tap('表彰活动')
  await see(/^已报/)
  expect(canPublish()).toBe(false)
  await tap('我来点赞')
  await tap('发布')
  await onScreen('dy/theme/interaction/publish')
  await enter('这一刻的想法...', '为他们点赞')
  await tap('发表')
  // Publishing leads back to the roll by itself, and the new message must stand there without a
  // further tap.
  await onScreen('dy/theme/honour/list')
  await see('为他们点赞')
})

test('a module of honours is one list, and one without categories says so', async () => {
  const { demo } = await openRoll('GQTGuangRongBang')
  const { objectiveName, bumenName } = honours(demo.tenant).find(
    ({ reuseFunctionCategoryId }) => reuseFunctionCategoryId === moduleOf(demo, 'GQTGuangRongBang')._id,
  )!
  await see(`${objectiveName}(${bumenName})`)
  // Windows below the top one are inert, so the selector leaves their tabs out; null means the
  // roll on display has no tab row.
  expect([canPublish(), document.querySelector('section:not([inert]) [role="tab"]')]).toEqual([false, null])

  await openRoll('GQTTuanYuanLunTan')
  await see(/^点赞/)
  expect(canPublish()).toBe(false)

  await openRoll('ganBuRenShiGuanLi')
  await see('没有更多数据了')
})

test('the deeds of persons and departments', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const all = honours(demo.tenant)
  const open = (screen: string, activityid: string) =>
    createWindow(`/dy/theme/honour/${screen}`, { params: { activityid } }).show()

  const person = all.find(({ functionType, explain }) => functionType === 9 && explain)!
  open('peopledetail', person._id)
  await see(person.name)
  await see(/闪光的党徽/)
  expect(document.querySelectorAll('section:not([inert]) main img').length).toBe(1)

  const bare = all.find(({ functionType, explain }) => functionType === 8 && !explain)!
  // The picture is taken from the record before the screen opens, so that the screen is drawn for
  // a department with neither picture nor deeds.
  bare.userimage = ''
  open('sectiondetail', bare._id)
  await see(`${bare.objectiveName}事迹材料`)
  await see(`（${bare.fromtRecordTime}）`)
  await see('没有事迹')
  // Checked after the text for missing deeds has appeared, when the record is known to be drawn.
  expect(find(bare.name)).toBeUndefined()

  // The refusal brings up a message to confirm first. The failure must be lifted before the reload
  // is tapped, or the second request would be refused too.
  demo.fail('reuseOutcome/findById', 'refuse')
  open('peopledetail', person._id)
  await tap('确认')
  demo.fail('reuseOutcome/findById', null)
  await tap('重新加载')
  await see(/闪光的党徽/)
})
