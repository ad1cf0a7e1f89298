/*
 * Checks the figures of the statistics screens, first as plain functions and then on screens that
 * run against the demo server. Each screen test opens the app as one member, lets the first
 * requests be answered, and then compares what is drawn with the requests that were logged. The
 * log is emptied between steps, so each comparison sees only what the last tap caused. Failures
 * are switched on and off by endpoint in the demo while the screen stays open.
 */
import { expect, test } from 'vitest'
import { topWindow } from '../../src/platform/windows/windows'
import type { Scope } from '../../src/statistic/dashboard_record'
import { memberDashboard, monthly, shareOf, shortName } from '../../src/statistic/member_dashboard'
import {
  answered,
  answering,
  askAs,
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

/**
 * The phone number decides who is signed in. The tests open the dy cockpit as the first member and
 * the gaiban statistics as the second.
 */
const classic = '13800000001'
const revised = '13800000003'

test('figures as they are read', () => {
  // Seven characters still fit. The name with eight keeps its first two and last four around the
  // ellipsis, which makes seven again.
  expect(['软件研发党支部', '离退休第一党支部', ''].map(shortName)).toEqual(['软件研发党支部', '离退…一党支部', ''])
  // Shares are cut to two decimals, not rounded, so 2 of 3 gives 66.66. Cutting must not harm
  // exact values: 0.57 * 100 falls just short of 57 in floating point, yet 57 is expected. A total
  // of 0 gives 0 instead of NaN.
  expect(
    [
      [1, 3],
      [1, 4],
      [57, 100],
      [2, 3],
      [0, 0],
    ].map(([count, total]) => shareOf(count, total)),
  ).toEqual([33.33, 25, 57, 66.66, 0])
  // Keys may name a month or a day. The two days of December give 8 and not 15, so the values of
  // one month are not added up.
  const values = monthly({ '2026-01': 5, '2026-12-03': 7, '2026-12-09': 8 }).map(({ value }) => value)
  expect(values).toEqual([5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 8])
  // An empty age band moves no other.
  const cards = memberDashboard.sections.flatMap(({ cards = [] }) => cards)
  const [ages] = cards.find(({ title }) => title === '年龄')!.figures
  const [drawn] = ages.read({ data: [{ '31-35岁': 3 }, { '≥56岁': 5 }] }, {} as Scope)!
  // Seven bands are drawn in a fixed order although the answer names two, so 3 stands second and 5
  // last. The check for 'chart' narrows the type, and a figure of another kind would give false
  // and fail the comparison.
  expect('chart' in drawn && drawn.chart.items.map(({ value }) => value)).toEqual([0, 3, 0, 0, 0, 0, 5])
})

test('the cockpit loads the section on display for what is chosen', async () => {
  const demo = await openApp({ phone: classic })
  const asked = watchRequests(demo)
  const cockpit = openScreen('dy/manage/staticData/indexData')
  await answered()
  await see('1/4')
  const year = String(new Date().getFullYear())
  const rate = 'organizationLife/statistics/getThreeCurriculumRatio'
  expect(asked).toContainEqual([rate, { bumenId: '', year }])
  // Empties the log and reduces each request to the first part of its endpoint, the organisation
  // and the year.
  const since = () => asked.splice(0).map(([name, { bumenId, year }]) => [name.split('/')[0], bumenId, year])
  // Drops the requests of the first load, so that the next comparison holds only those caused by
  // the year picker.
  since()

  // Leaving the years without a choice loads as well.
  await tap(`${year}年`)
  await tap('取消')
  await answered()
  // The section sends three requests, and they are alike once reduced. The empty organisation
  // means that none has been chosen yet.
  expect(since()).toEqual(Array(3).fill(['organizationLife', '', year]))

  await tap(`${year}年`)
  await tap(`${Number(year) - 5}年`)
  await see('暂无数据')
  expect(find('三会一课完成率')).toBeUndefined()
  await tap(`${Number(year) - 5}年`)
  await tap(`${year}年`)
  await see('三会一课完成率')
  await see('1/4')

  await tap('党务工作')
  await answered()
  // The second cell of each row is its number. The first row has to be the sum of the three below
  // it.
  const moved = [...(await see('党组织转移')).closest('tbody')!.rows].map(({ cells }) => Number(cells[1].textContent))
  expect(moved[0]).toBe(moved[1] + moved[2] + moved[3])
  expect(asked.map(([name]) => name)).toContain('partyWork/statistics/countPartyFee')
  since()
  await tap('请选择组织')
  await onScreen('dy/manage/staticData/selectBumen')
  const top = demo.tenant.branches[0]
  await tap(top.name)
  await tap('确认')
  // Compares the window object itself: the chooser has closed and the same cockpit is on top
  // again, not a second one.
  await until(() => expect(topWindow()).toBe(cockpit))
  await see(top.name)
  await answered()
  // The chooser asks for its tree through zTreeData, which is left out here. What remains is the
  // section on display, loaded for the new organisation and the year chosen before.
  expect(since().filter(([name]) => name !== 'zTreeData')).toEqual(Array(3).fill(['partyWork', top._id, year]))
})

test('a part that fails is asked for again alone; the others stand', async () => {
  const demo = await openApp({ phone: classic })
  demo.fail('organizationLife/statistics/getThematicPartyDayRatio', 'break')
  openScreen('dy/manage/staticData/indexData')
  await answered()
  await tap('确认')
  await see('三会一课完成率')
  demo.fail('organizationLife/statistics/getThematicPartyDayRatio', null)
  // The log starts after the first load, so the exact comparison below shows that the retry
  // repeats one request and leaves the others alone.
  const asked = watchRequests(demo)
  await tap('没有加载成功，点这里重试')
  await gone('没有加载成功，点这里重试')
  expect(asked.map(([name]) => name)).toEqual(['organizationLife/statistics/getThematicPartyDayRatio'])

  // What one year has shown does not stand under another.
  const drawn = async () => (await see('主题党日完成率')).closest('section')!.querySelector('figure')
  expect(await drawn()).not.toBeNull()
  demo.fail('organizationLife/statistics/getThematicPartyDayRatio', 'break')
  const year = new Date().getFullYear()
  await tap(`${year}年`)
  await tap(`${year - 1}年`)
  await tap('确认')
  await see('没有加载成功，点这里重试')
  // The title stands, but the figure drawn for the current year must be gone once the year before
  // it fails to load.
  expect(await drawn()).toBeNull()
})

test('the cockpit tells the place only to the first', async () => {
  const demo = await openApp({ phone: classic })
  // The name of 19 characters is one too long and is shown as 18 with three dots. The answer also
  // carries place 3, for which no line about the member's own place may appear.
  const list = [{ _id: '1', name: '甲', bumenName: '甲'.repeat(19), totalScore: 9 }]
  answering(demo, 'scoreRanking/statistics/getUserScoreRanking', { success: true, data: { list, sort: 3, allPage: 1 } })
  openScreen('dy/manage/staticData/indexData')
  await tap('积分排名')
  await see(`${'甲'.repeat(18)}...`)
  expect(find(/^我的排名/)).toBeUndefined()
  await tap('支部排名')
  const { data } = await askAs(demo, classic, 'scoreRanking/statistics/getBumenScoreRanking')
  await tap(data.list[0].name)
  await onScreen('dy/mine/scoreDetailBumen')
})

test('an organisation is found by its name, and holds for its own part', async () => {
  const demo = await openApp({ phone: revised })
  openScreen('gaiban/manage/statistic/statistics')
  await answered()
  await tap('学习情况')
  await see('(软件研发党支部)')
  const asked = watchRequests(demo)
  // This entry sends nothing: the log compared below starts with the search for 财务.
  await enter('搜索组织', 'abc')
  await enter('搜索组织', '财务')
  await tap('财务党支部')
  await see('(财务党支部)')
  await answered()
  const { _id: bumenId } = demo.tenant.branches.find(({ name }) => name === '财务党支部')!
  const time = `${new Date().getFullYear()}-01-01`
  expect(asked).toEqual([
    ['app/count/getBumenId2', { bumename: '财务' }],
    ['app/count/getCurve', { time, bumenId }],
  ])
  await enter('搜索组织', '没有这个')
  // A search without a result empties the field and leaves the organisation chosen before in
  // place.
  await until(() => expect((find('搜索组织') as HTMLInputElement).value).toBe(''))
  await see('(财务党支部)')
})
