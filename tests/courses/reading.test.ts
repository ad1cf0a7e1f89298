/*
 * Plays a signed-in member who reads the daily articles, comments, likes and browses columns on
 * the phone against a demo server. The setup opens the app and records requests in `asked`, and
 * `sent` gives the fields of those to one endpoint. `giveArticle` replaces the server's article
 * and returns a function that puts the usual answer back. Checks run both ways: what the screen
 * shows, and how often and with what fields the server was asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { commentsOn } from '../../demo/community/social'
import type { Demo } from '../../demo/server'
import { daysAgo } from '../../demo/tenant/module_records'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast } from '../../src/platform/windows/dialogs'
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
  screenOnTop,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'gaiban/funmodule/rudDtuy'
/** The third day of the theme that runs: the first that is still to be read. */
const dayId = '680103'

let demo: Demo
let asked: ReturnType<typeof watchRequests>

beforeEach(async () => {
  demo = await openApp({ phone: '13800000004' })
  asked = watchRequests(demo)
})

/**
 * Refused requests are included, which is how the tests tell a second attempt from the first.
 */
const sent = (endpoint: string) => asked.filter(([name]) => name === endpoint).map(([, fields]) => fields)

/**
 * `type` reaches the answer only inside the default `data`. A given `data` replaces that default,
 * and null stays null because defaults fill in only for undefined.
 */
interface Article {
  readTime?: number
  type?: string
  lines?: number
  data?: unknown
}

/** The server gives this article from now on, whichever is asked for. */
const giveArticle = ({ readTime, type = '0', lines = 1, data = { type } }: Article = {}) =>
  answering(demo, 'wx/diurRecords/findById', {
    entity: { _id: dayId, title: '灯塔', content: '<p>守塔人的日记</p>'.repeat(lines), readTime },
    data,
  })

/**
 * The points travel in the address as `integral=5`; the screen later announces them as 积分+5.
 */
const openArticle = () =>
  openScreen(`${folder}/detailsChallenge?id=${dayId}&integral=5&title=${encodeURIComponent('第三天：灯塔')}`)

test('whoever reads a day’s article to its end opens the next day', async () => {
  // Emptied in place on the server's own list, so that the one comment counted later is the one
  // that the reading itself leaves.
  commentsOn(demo.tenant, 909, dayId).splice(0)
  const below = screenOnTop()!
  openScreen(`${folder}/oneDay?pagename=${encodeURIComponent('读书 打卡')}`)
  await see('读书 打卡')
  await tap('十五天读懂一座港')
  await see(/^第十五天：/)
  expect(sent('wx/diurNews/queryManual')).toMatchObject([{ size: '15' }])
  // The fourth day stays locked until the third has been read.
  const locked = (await see(/^第四天：/)).closest('button')!
  expect(locked.disabled).toBe(true)

  const usual = giveArticle()
  await tap('第三天：灯塔里的日记')
  await see('暂无评论。')
  await tap('完成阅读')
  await see('积分+5')
  await gone('完成阅读')
  await see('#灯塔#')
  await see('(共1条)')
  // Without this, the fourth day would be given the article of the third.
  usual()
  pressBack()
  await tap(/^第四天：/)
  await onScreen(`${folder}/detailsChallenge`)
  // A wait would take the first step back.
  await answered()
  // One step back must close one screen at once, so nothing is awaited in this loop: from the
  // fourth day to the list of days, the themes, and the screen that was there at the start.
  for (const screen of [`${folder}/dailyDetails`, `${folder}/oneDay`, below]) {
    pressBack()
    expect(screenOnTop()).toBe(screen)
  }
})

test('whoever has read all that is open reads on the next day', async () => {
  const read = (day: string) => askAs(demo, '13800000004', 'wx/diurRecords/finishRead', { newsId: `6801${day}` })
  // Days 03 to 06 can be read today, one after another; 07 is refused until the date moves on.
  for (const day of ['03', '04', '05', '06']) expect((await read(day)).success).toBe(true)
  expect((await read('07')).message).toBe('这一天的阅读还没有开放')
  // The argument is worked out while the new spy still passes calls through, so it is the real
  // time plus one day. From then on the clock stands still.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 24 * 60 * 60 * 1000)
  expect((await read('07')).success).toBe(true)
})

test('the reading is confirmed after its time, once, and only with the whole article in view', async () => {
  // An ending of … marks a disabled button. A long article first offers only 查看更多, type 1 never
  // offers the confirmation, and `data` may be an object, null or a list. Null and an empty list
  // count as type 0.
  const cases: [Article, buttons: string[]][] = [
    [{}, ['完成阅读']],
    [{ lines: 40 }, ['查看更多']],
    [{ readTime: 30 }, ['完成阅读 …']],
    [{ type: '1' }, []],
    [{ type: '1', lines: 40 }, ['查看更多']],
    [{ data: null }, ['完成阅读']],
    [{ data: [] }, ['完成阅读']],
    [{ data: [{ type: '0' }] }, ['完成阅读']],
    [{ data: [{ type: '1' }] }, []],
  ]
  for (const [article, buttons] of cases) {
    const usual = giveArticle(article)
    const window = openArticle()
    const shown = () =>
      ['查看更多', '完成阅读'].flatMap(label => {
        const button = find(label)?.closest('button')
        return button ? [button.disabled ? `${label} …` : label] : []
      })
    await see('灯塔')
    await until(() => expect(shown(), JSON.stringify(article)).toEqual(buttons))
    // Only the long articles set `lines`. Once unfolded, they offer the confirmation unless their
    // type is 1, the only type these long cases name.
    if (article.lines) {
      await tap('查看更多')
      await until(() => expect(shown()).toEqual(article.type ? [] : ['完成阅读']))
    }
    window.close()
    usual()
  }

  // Short enough to wait for in real time: the button starts disabled and becomes usable by
  // itself.
  giveArticle({ readTime: 0.6 })
  openArticle()
  const button = (await see('完成阅读')).closest('button')!
  expect(button.disabled).toBe(true)
  await until(() => expect(button.disabled).toBe(false))
})

test.each([200, 504])('a failed confirmation can be given again, and says so in one comment only', async status => {
  giveArticle()
  const usual = demo.fetch
  demo.fetch = async request => {
    const answer = await usual.call(demo, request)
    // The server has already stored the comment; only the status is changed. With 504 the app
    // takes it for a failure, and must still complete the task without sending the comment again.
    return request.url.endsWith('wx/comment/add') ? new Response(answer.body, { status }) : answer
  }
  openArticle()
  demo.fail('wx/diurRecords/finishRead', 'refuse')
  await tap('完成阅读')
  await tap('确认')
  await answered()
  demo.fail('wx/diurRecords/finishRead', null)
  await tap('完成阅读')
  await see('完成任务')
  // The refused confirmation is sent again in full, but both attempts together leave one comment.
  expect(sent('wx/diurRecords/finishRead')).toEqual([{ newsId: dayId }, { newsId: dayId }])
  expect(sent('wx/comment/add')).toEqual([{ type: '909', typeId: dayId, realContent: '灯塔' }])
})

test('a comment is liked and answered; what fails changes nothing', async () => {
  const [comment] = commentsOn(demo.tenant, 909, dayId)
  // Leaves one comment, so there is a single like button to find and the reply makes the count 2.
  commentsOn(demo.tenant, 909, dayId).splice(1)
  openArticle()
  const liked = () => find('赞')?.closest('button')?.ariaPressed
  demo.fail('wx/zan/addZan', 'refuse')
  await tap('赞')
  await tap('确认')
  demo.fail('wx/zan/addZan', null)
  expect(liked()).toBe('false')
  for (const state of ['true', 'false']) {
    await tap('赞')
    await until(() => expect(liked()).toBe(state))
  }
  const target = { type: '100', typeId: comment._id }
  // Two likes were sent, the refused one and the one that held, and one withdrawal.
  expect([sent('wx/zan/addZan'), sent('wx/zan/deleZan')]).toEqual([[target, target], [target]])

  await tap('评论')
  // Nothing has been typed yet. The two replies checked below are the refused one and its repeat,
  // so this tap must send none.
  await tap('发布')
  await settled()
  await enter('写评论...', '同感')
  demo.fail('wx/comment/reply', 'refuse')
  await tap('发布')
  await tap('确认')
  demo.fail('wx/comment/reply', null)
  // The text isn't typed again, so a refused reply has to stay in the field.
  await tap('发布')
  await see('#同感#')
  await see('(共2条)')
  const reply = { type: '909', typeId: dayId, parentId: comment._id, realContent: '同感' }
  expect(sent('wx/comment/reply')).toEqual([reply, reply])
  // The time of reading goes on.
  expect(sent('wx/diurRecords/findById')).toHaveLength(1)
})

test('the saying of the week is liked, kept and commented on, and each is told', async () => {
  const typeId = '660008'
  openScreen('gaiban/study/mywordDetail', { newsid: typeId })
  await see('退休老船长 顾长河')
  // The steps build on each other: the like raises 10 to 11, and only then does the label for
  // taking it back match. 收藏 keeps its label in both states, so the endpoint and the message tell
  // them apart.
  const taps: [label: RegExp, endpoint: string, said: string][] = [
    [/^点赞10$/, 'zan/addZan', '点赞成功'],
    [/^点赞11$/, 'zan/deleZan', '取消成功'],
    [/^收藏$/, 'partyAffairs/favor', '收藏成功'],
    [/^收藏$/, 'partyAffairs/delFavor', '取消成功'],
  ]
  for (const [label, endpoint, said] of taps) {
    await tap(label)
    await until(() => expect([pendingToast(), sent(endpoint)]).toEqual([said, [{ type: '911', typeId }]]))
  }
  const before = sent('app/celebratedDictum/getCelebratedDictumById').length
  // Spaces alone are refused, while a real text is sent with its outer spaces kept.
  for (const text of ['  ', ' 说得好 ']) {
    await enter('输入评论内容', text)
    await tap('回复')
    await until(() => expect(pendingToast()).toBe(text.trim() ? '评论成功' : '评论内容不能为空'))
  }
  await see('13')
  expect(sent('comment/add')).toEqual([{ type: '911', typeId, realContent: ' 说得好 ' }])
  // Only the comment that was accepted loads the saying again; the blank one doesn't.
  expect(sent('app/celebratedDictum/getCelebratedDictumById')).toHaveLength(before + 1)
  await see(new RegExp(`^${daysAgo(0)} \\d\\d:\\d\\d:\\d\\d$`))
  // There is nothing to be done about a comment but to like it.
  await tap('说得好')
  await settled()
  expect(find('回复')).toBeUndefined()
})

test('a column is chosen by its title', async () => {
  // On `work`, an unknown or absent type falls back to 工作动态 with code 4.
  const cases: [path: string, type: string | undefined, title: string, code: string][] = [
    ['partyDiscipline', undefined, '党章党规', '1'],
    ['work', 'Kiravel之声', 'Kiravel之声', '0'],
    ['work', '改革政策', '改革政策', '3'],
    ['work', '别的', '工作动态', '4'],
    ['work', undefined, '工作动态', '4'],
  ]
  for (const [path, type, title, code] of cases) {
    const window = openScreen(`gaiban/study/${path}`, { type })
    await see(title)
    const fields = { page: '1', size: '10', 'type|integer': code }
    // Requests of earlier cases stay in the record, so only the latest one is compared.
    await until(() => expect(sent('similarNews/findsimilarNewsByCategoryId').at(-1)).toEqual(fields))
    window.close()
  }
})
