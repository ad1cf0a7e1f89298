/*
 * Covers the screens that show points: rankings of people and branches, the dashboard of
 * categories and the yearly report. One account is used for the dy paths and another for the
 * gaiban paths. Where the order or overlap of answers matters, a test wraps demo.fetch and passes
 * on to the usual one, so the screens meet late, failing or repeated data. The first test needs no
 * app and checks the functions behind the figures.
 */
import { expect, test } from 'vitest'
import { kindBars } from '../../src/mine/points/person_points'
import { studyPie } from '../../src/mine/points/points_dashboard'
import { signed } from '../../src/mine/points/points_history'
import { average } from '../../src/mine/points/rankings'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  find,
  gone,
  onScreen,
  openApp,
  openScreen,
  pause,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const classic = '13800000001'
const revised = '13800000003'

test('figures as they are read', () => {
  // Zero gets a plus, and text that already has its sign is left as it is.
  expect([0, 5, -2, '+3', '-1'].map(signed)).toEqual(['+0', '+5', '-2', '+3', '-1'])
  expect(
    [
      [10, 11, 12],
      [10, 11],
      [-1, -2],
    ].map(average),
  ).toEqual([11, 10, -1])
  const totals = [
    { typeName: '心得', total: 6 },
    { typeName: '心得', total: -3 },
  ]
  // Two totals of the same type stay apart: the negative one gets its own bar, named as a
  // deletion. The pie takes the positive one alone, and an empty pie gets a placeholder slice of
  // 0.
  expect(kindBars(totals).items.map(({ name }) => name)).toEqual(['心得', '删除心得'])
  expect(studyPie(totals).items).toEqual([{ name: '心得', value: 6 }])
  expect(studyPie([]).items).toEqual([{ name: '暂无数据', value: 0 }])
})

test('the classic ranking is narrowed, and takes its category along to a person', async () => {
  const demo = await openApp({ phone: classic })
  const asked = watchRequests(demo)
  /** The questions with which the list began. */
  const charts = () =>
    asked.filter(([name, { page }]) => name === 'app/score/getUserCharts' && page === '1').map(([, fields]) => fields)
  openScreen('dy/mine/scoreRankUser')
  await see(/^我的排名：\d+$/)
  expect(charts()).toEqual([{ page: '1', frameworkType: '0' }])
  await tap('筛选')
  await tap('互动积分')
  await see('积分类型：互动积分')
  // Left without confirming it, the rows are still those of before.
  await tap('筛选')
  await see('积分类型：全部')
  await tap('筛选')
  await tap('团组织')
  // Nothing loads until it is confirmed.
  expect(charts()).toHaveLength(1)
  await tap('确定')
  // The officer is too old for the youth league.
  await see('我的排名：--')
  const categoryId = '903'
  // The category tapped earlier was never confirmed, yet the filter kept it, so confirming sends
  // it together with the newly chosen framework.
  expect(charts().at(-1)).toEqual({ page: '1', frameworkType: '2', categoryId })
  await tap('第一名')
  await onScreen('dy/mine/scoreDetailUser')
  // The person's page receives the category with the tap and shows that one alone.
  expect(topWindow()?.params).toMatchObject({ categoryData: { _id: categoryId, name: '互动积分' } })
  // One category stands without a row of titles.
  await see('互动积分获取规则')
  expect(find('互动积分')).toBeUndefined()
  await tap(/^互动积分：-?\d+/)
  await onScreen('dy/mine/historyrecords')
  expect(topWindow()?.params).toMatchObject({ userName: '互动积分' })
})

test('the places go on from page to page, also when somebody slips from one to the next', async () => {
  const demo = await openApp({ phone: revised })
  const usual = demo.fetch
  let last: { _id: string } | undefined
  // Puts the last person of one page in place of the first of the next, as happens when somebody
  // drops a place between two requests. The first page passes unchanged, since last is still
  // unset.
  demo.fetch = async request => {
    const response = await usual.call(demo, request)
    if (!request.url.endsWith('getUserCharts')) return response
    const answer = await response.json()
    const { list } = answer.data
    if (last) list.splice(0, 1, last)
    last = list.at(-1)
    // The body has been read by now, so the changed answer needs a new response.
    return Response.json(answer)
  }
  openScreen('gaiban/mine/scoreRankUser')
  await see('10')
  const list = (await see('10')).closest<HTMLElement>('.overflow-y-auto')!
  // Scrolling is repeated with each try, because the next page has to load before the list can go
  // further.
  await until(() => {
    list.scrollBy(0, 9000)
    expect(find('12') && find('20')).toBeTruthy()
  })
  // The repeated person already stands at 10, so place 11 stays empty and the following rows keep
  // their numbers. Numbering the rows as drawn would move them all up by one.
  expect([find('第三名')?.textContent, find('11')]).toEqual([expect.anything(), undefined])
})

test('a branch opens its members; without members there are no averages', async () => {
  const demo = await openApp({ phone: revised })
  const { bumenId, bumenName } = account(demo, revised)
  openScreen('gaiban/mine/scoreRankBumen')
  await tap(/^第\d+名$/)
  await onScreen('gaiban/mine/scoreDetailBumen')
  expect(topWindow()?.params).toEqual({ bumenId, bumenName })
  await see('平均学习积分')
  topWindow()?.close()
  const points = { totalScore: 9, scoreStudy: 4, scoreActivity: 5 }
  // With a single member the averages equal that member's own points, which makes the expected
  // text easy to check.
  const end = answering(demo, 'app/score/getgetRankBumenUser', { success: true, data: [{ _id: '1', ...points }] })
  openScreen('gaiban/mine/scoreDetailBumen', { bumenId, bumenName })
  const averages = (await see('平均总积分')).closest('dl')!
  expect(averages.textContent).toBe('平均总积分9平均学习积分4平均活动积分5')
  topWindow()?.close()
  end()
  // An empty branch would mean dividing by zero, so the averages are left out altogether.
  answering(demo, 'app/score/getgetRankBumenUser', { success: true, data: [] })
  openScreen('gaiban/mine/scoreDetailBumen', { bumenId, bumenName })
  await see('暂无内容')
  expect(find('平均学习积分')).toBeUndefined()
})

test('the dashboard keeps the order of the categories, whatever order the answers have', async () => {
  const demo = await openApp({ phone: revised })
  const usual = demo.fetch
  demo.fetch = async request => {
    // Reads a clone, because a body can be read once and the usual fetch still needs it.
    const fields = new URLSearchParams(await request.clone().text())
    const standing = request.url.endsWith('processingIntegralInformation')
    // The first category answers last and another one fails. The tabs must still follow the order
    // of the categories, with the failed one dropped.
    if (standing && fields.get('name') === '学习积分') await pause(200)
    if (standing && fields.get('name') === '组织生活积分') return new Response('', { status: 500 })
    return usual.call(demo, request)
  }
  openScreen('gaiban/index/discuss')
  await see(/^NO\.\d+$/)
  await see(/^学习积分:\d+$/)
  await answered()
  await tap('确认')
  await gone('组织生活积分')
  const titles = [...document.querySelectorAll('.van-tab__text')].map(({ textContent }) => textContent)
  expect(titles).toEqual(['学习积分', '互动积分'])
  await tap('查看详情')
  await onScreen('gaiban/mine/historyrecords')
  // The details take the name of the tab in view as userName.
  expect(topWindow()?.params).toEqual({ userId: account(demo, revised)._id, userName: '学习积分' })
})

test('points that came for no category at all can be asked for again', async () => {
  const demo = await openApp({ phone: revised })
  const endpoint = 'app/score/processingIntegralInformation'
  // Here no category gets a usable answer. Unlike a single failure, which costs one tab, this
  // offers to load again.
  demo.fail(endpoint, 'odd')
  openScreen('gaiban/index/discuss')
  await see('重新加载')
  demo.fail(endpoint, null)
  await tap('重新加载')
  await see(/^学习积分:\d+$/)
})

test('the year moves slide by slide, with dashes where no answer came', async () => {
  const demo = await openApp({ phone: classic })
  demo.fail('app/yearReport/query', 'break')
  openScreen('dy/manage/yearParty/index')
  await tap('确认')
  await tap('立即查看')
  await see('今年，你一共学习了--小时，')
  // Seven taps lead to the last slide, where there is no further button.
  for (let slide = 2; slide < 9; slide++) await tap('下一页')
  await see('今年，你一共缴纳了--元党费。')
  expect(find('下一页')).toBeUndefined()
})
