/*
 * Tests the lists behind the kinds of modules: what they ask the server for, where a tap on a row
 * leads, how they page, fail and load again, and what a row makes of its record. Most tests open a
 * module in the demo app as one user, act on the list in the top window and compare with the
 * request log or the server's records. Several change those records while the list is covered by
 * another window, to see it catch up on the way back. The last test calls the functions behind the
 * rows directly, without an app.
 */
import { expect, test, vi } from 'vitest'
import { groups } from '../../demo/community/groups'
import { letters } from '../../demo/community/letters'
import { posts } from '../../demo/community/posts'
import { givers } from '../../demo/community/social'
import { courses } from '../../demo/courses/courses'
import type { Demo } from '../../demo/server'
import { functionModules } from '../../demo/tenant/function_modules'
import { daysAgo, titled } from '../../demo/tenant/module_records'
import type { ListedEvaluation } from '../../src/assessment/evaluations/evaluation_record'
import { evaluationClass } from '../../src/assessment/evaluations/evaluation_row'
import { contentKinds } from '../../src/community/content_kinds'
import { pictureOf } from '../../src/core/client/stored_files'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import { percentDone } from '../../src/courses/course_line'
import { summaryOf, timesRead } from '../../src/custom_pages/rows/listed_article'
import { statisticsLines } from '../../src/custom_pages/rows/statistics_row'
import { allWindows, topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answering,
  askAs,
  find,
  gone,
  meetingCalled,
  moduleOf,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const officer = '13800000001'

/**
 * Gives the module back because its id is part of the expected fields and parameters.
 */
function openModule(demo: Demo, actCode: string) {
  const module = moduleOf(demo, actCode)
  openScreen('dy/theme/multistage', moduleParams(module))
  return module
}

/** Pulls the list on display up to its end. */
function pullUp(): void {
  // Looks in the top window alone, as the windows below it stay in the document with lists of
  // their own. Of the boxes that can scroll it takes the first with more content than room. With
  // none, as before the rows have come, it does nothing, so callers repeat it.
  const screen = document.querySelector(`[data-window="${topWindow()!.serial}"]`)
  const lists = [...(screen?.querySelectorAll('.overflow-y-auto') ?? [])]
  const list = lists.find(({ scrollHeight, clientHeight }) => scrollHeight > clientHeight)
  if (list) list.scrollTop = list.scrollHeight
}

/**
 * One module and what is expected of it. The expected fields and parameters are functions, because
 * the module's id is known only once the app is open.
 */
interface Case {
  code: string
  endpoint: string
  /** What is sent beside the page, the id being the module's. */
  fields: (id: string) => Record<string, string>
  tap: string | RegExp
  screen: string
  params: (id: string) => object
}

/**
 * Ids of records made for a module are its id and a number of three digits: for the module 12 the
 * first is 12001.
 */
const first = (id: string) => `${id}001`
const article = { titles: '结对共建送技术下乡', type: '1' }
/**
 * The task list sends its filter even when nothing is chosen, with each field as an empty string.
 */
const noFilter = { startDate: '', endDate: '', executeState: '', 'regex:publishBumenName': '', 'regex:title': '' }

/**
 * One entry for each kind of list. A row is found by its text, and where the id of its record
 * cannot be told beforehand, any string will do.
 */
const cases: Case[] = [
  {
    code: 'jiTuanYaoWen',
    endpoint: 'reuseSimilarNews/query',
    fields: categoryId => ({ categoryId, size: '10' }),
    tap: article.titles,
    screen: 'theme/imgtext/imgtext',
    params: id => ({ newsId: first(id), ...article }),
  },
  {
    code: 'xinWenZiLiao',
    endpoint: 'libraryNews/findNewsByFunId',
    fields: categoryId => ({ categoryId, size: '10' }),
    tap: article.titles,
    screen: 'theme/imgtext/librarydetail',
    params: () => ({ newsId: expect.any(String), ...article }),
  },
  {
    code: 'jiangHuaJingShen',
    endpoint: 'docData/queryByCatId',
    // The same module id goes by another name at nearly every endpoint, here classIds; a mix-up
    // would show in the exact comparison below.
    fields: classIds => ({ classIds, size: '10' }),
    tap: '在集团年中工作会议上的讲话',
    screen: 'theme/imgtext/lilbraryNews',
    params: id => ({ newsId: first(id), titles: '在集团年中工作会议上的讲话', type: '1' }),
  },
  {
    code: 'GQTHuoDongZhanKai',
    endpoint: 'app/manage/newactivity/findActivitys',
    fields: categoryId => ({ categoryId, 'type|integer': '2', size: '10' }),
    tap: /^已报/,
    screen: 'theme/activity/detail',
    params: () => ({ activityid: expect.any(String) }),
  },
  {
    code: 'threeLessonsDangKe',
    endpoint: 'app/newconference/queryme',
    fields: meetType => ({ meetType, size: '10' }),
    tap: titled('M月党课（补录）', daysAgo(95)),
    screen: 'theme/meets/detail',
    params: classifystate => ({
      detaillsId: expect.any(String),
      userId: expect.any(String),
      type: 0,
      classifystate,
      classifystateText: '党课',
      modelType: 2,
      actCode: 'threeLessonsDangKe',
    }),
  },
  {
    code: 'tongZhiGongGao',
    endpoint: 'newnotice/newNoticeDetail',
    fields: id => ({ 'newNotice.functionId': id, size: '10' }),
    tap: /^关于/,
    screen: 'manage/inform/detail',
    params: () => ({ detailid: expect.any(String) }),
  },
  {
    code: 'GBRSGLGanBuJianDu',
    endpoint: 'manage/newmailbox/queryUser',
    fields: type => ({ type, size: '10' }),
    tap: '宿舍区路灯不亮的问题',
    screen: 'theme/consultation/mailboxDetail',
    params: () => ({ mailboxId: expect.any(String) }),
  },
  {
    code: 'biXiuKeCheng',
    endpoint: 'app/newresourcebase/appSort',
    // Courses send num beside page, both for the first page.
    fields: typeId => ({ num: '1', typeId, size: '10' }),
    tap: '党章公开课',
    screen: 'theme/studys/curriculumDetail',
    params: id => ({ curriclumid: first(id) }),
  },
  {
    code: 'renWuZhongXin',
    endpoint: 'mission/getMissionList',
    fields: id => ({ reuseFunctionCategoryId: id, ...noFilter, size: '20' }),
    tap: '查看结果',
    screen: 'theme/task/detail',
    params: () => ({ dId: expect.any(String) }),
  },
  ...(['Assess', 'Commit'] as const).map(sort => ({
    code: sort === 'Assess' ? 'dangJianKaoHe' : 'minZhuPingYi',
    endpoint: 'demo/partyCheck/queryAppBasicList',
    fields: (functionCategoryId: string) => ({ functionCategoryId, size: '20' }),
    tap: sort === 'Assess' ? '年度党建考核' : '年度民主评议',
    screen: `theme/party${sort}/detail`,
    // The two sorts of evaluation differ in module, title and screen, but share the endpoint and
    // these parameters.
    params: (id: string) => ({ baseid: first(id), selfState: '2', otherState: '-1', ruleType: '1' }),
  })),
]

test.each(cases)('$code: what is asked for, and where a row leads', async ({ code, endpoint, fields, ...row }) => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  const { _id } = openModule(demo, code)
  await tap(row.tap)
  await onScreen(`dy/${row.screen}`)
  expect(topWindow()!.params).toEqual(row.params(_id))
  // The first request to the endpoint is the one from opening the list. If there was none, taking
  // it apart fails the test.
  const [, sent] = asked.find(([name]) => name === endpoint)!
  // Compared as a whole, so a field too many fails just as a missing one does.
  expect(sent).toEqual({ page: '1', ...fields(_id) })
})

test('lists go on to their last page; statistics and courses show one answer', async () => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  const pagesOf = (endpoint: string) => asked.filter(([name]) => name === endpoint).map(([, { page }]) => page)
  // Scrolling and looking are repeated together, since each new page moves the end of the list
  // further down.
  async function pullTo(text: string) {
    await until(() => {
      pullUp()
      expect(find(text), text).toBeDefined()
    })
  }
  openModule(demo, 'tongZhiGongGao')
  await pullTo('没有更多了')
  // One more pull at the end must not ask for a fourth page.
  pullUp()
  expect(pagesOf('newnotice/newNoticeDetail')).toEqual(['1', '2', '3'])

  openModule(demo, 'renWuZhongXin')
  await pullTo('没有更多了')
  // Rows are numbered through all pages.
  await see('41')
  expect(find('51')).toBeUndefined()

  openModule(demo, 'biXiuKeCheng')
  await pullTo('没有更多了')
  await see('应急处置与救援')
  for (const state of ['未学习', '未完成', '已学习']) await see(state)
  // Checked after the end of the list has been reached, so the course is really left out and not
  // just still to come.
  expect(find('班组长能力提升')).toBeUndefined()

  openModule(demo, 'shuJuTongJi')
  // Adds up those who liked each message, taken from the server's own records: likes of 2, 0 and 3
  // would give 5.
  const likes = posts(demo.tenant).map(({ _id }) => givers(demo.tenant, 'zan', contentKinds.message.type, _id).size)
  await see(`点赞数量（${likes.reduce((all, given) => all + given, 0)}个）`)
  expect(pagesOf('app/newresourcebase/appSort')).toEqual(['1'])
  // The statistics are asked for once and without a page, hence the single undefined.
  expect(pagesOf('reuseStatistics/getReuseStatistics')).toEqual([undefined])
})

test('a list that fails keeps what it shows, and can be asked for again', async () => {
  const demo = await openApp({ phone: officer })
  demo.fail('newnotice/newNoticeDetail', 'refuse')
  openModule(demo, 'DYGLTongZhiGongGao')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  // The failure is lifted before the tap, so that the second attempt gets an answer.
  demo.fail('newnotice/newNoticeDetail', null)
  await tap('重新加载')
  await see('未阅')
  topWindow()!.close()

  openModule(demo, 'tongZhiGongGao')
  await see('未阅')
  // The first page is already there, so this failure hits the next one. The pull is repeated until
  // the message about the network comes up.
  demo.fail('newnotice/newNoticeDetail', 'break')
  await until(() => {
    pullUp()
    expect(find('网络请求失败！')).toBeDefined()
  })
  await tap('确认')
  await see('没有加载成功，点这里重试')
  // The rows of the first page still stand above the line that offers another attempt.
  await see('未阅')
})

test('lists are asked for again on the way back', async () => {
  const demo = await openApp({ phone: officer })
  openModule(demo, 'GBRSGLGanBuJianDu')
  await tap('宿舍区路灯不亮的问题')
  await onScreen('dy/theme/consultation/mailboxDetail')
  // The replies are emptied on the server while the letter covers the list. The list can show the
  // change only by asking again once the letter is hidden.
  for (const letter of letters(demo.tenant)) letter.replyContent = ''
  topWindow()!.hide()
  await gone('已回复')
  await see('未回复')

  openModule(demo, 'biXiuKeCheng')
  await tap('党章公开课')
  await onScreen('dy/theme/studys/curriculumDetail')
  const { _id: baseId } = courses(demo.tenant).find(({ name }) => name === '党章公开课')!
  // Sent to the server directly and not through the screen, so nothing on the page has told the
  // list of the new entry.
  await askAs(demo, officer, 'app/newbsaegained/sendMessage', { baseId, realContent: '学完了' })
  topWindow()!.hide()
  await see('心得数：1')

  openModule(demo, 'threeLessonsDangKe')
  await tap(titled('M月党课（补录）', daysAgo(95)))
  await onScreen('dy/theme/meets/detail')
  meetingCalled(demo, titled('M月党课（补录）', daysAgo(95))).title = '九月党课（已更正）'
  topWindow()!.hide()
  await see('九月党课（已更正）')

  // The same holds when the module itself did not load: coming back from another screen tries
  // again, without a tap on the button to reload.
  demo.fail('user/myfunction', 'break')
  openModule(demo, 'DYGLTongZhiGongGao')
  await tap('确认')
  await see('重新加载')
  demo.fail('user/myfunction', null)
  openScreen('dy/mine/settings')
  await see('设置')
  topWindow()!.hide()
  await see('未阅')
  expect(find('重新加载')).toBeUndefined()
})

test('an article opens once for a double tap, and whole seconds of reading are reported', async () => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  // The spy leaves the clock running until the helper below gives it a time.
  const now = vi.spyOn(performance, 'now')
  const reports = () => asked.filter(([name]) => name === 'app/score/newinserRecord').map(([, fields]) => fields)
  async function read(title: string, seconds: number) {
    const row = (await see(title)).closest('button')!
    // Both clicks come before anything else can run, as with a fast double tap; hiding one article
    // must then lead straight back to the list.
    row.click()
    row.click()
    await onScreen('dy/theme/imgtext/imgtext')
    const start = performance.now()
    // Sets the clock ahead instead of waiting. The half seconds leave room for the moment between
    // the opening of the article and this reading: 61.5 and a little more still make 61 whole
    // seconds.
    now.mockImplementation(() => start + seconds * 1000)
    topWindow()!.hide()
    await onScreen('dy/theme/multistage')
    now.mockReset()
  }
  const { _id } = openModule(demo, 'jiTuanYaoWen')
  await read('结对共建送技术下乡', 0.5)
  // Half a second makes no whole second, so nothing is reported.
  expect(reports()).toEqual([])
  await read('全年货物吞吐量再创新高', 61.5)
  await until(() => expect(reports()).toHaveLength(1))
  // The third article of the module was read for 61.5 seconds and is reported with 61.
  expect(reports()[0]).toMatchObject({ straight: '1', reuseFunctionId: _id, typeId: `${_id}003`, time: '61' })

  // It opens a moment after the tap, but not for somebody who has left by then.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  find('结对共建送技术下乡')!.click()
  topWindow()!.close()
  await gone('结对共建送技术下乡')
  await vi.advanceTimersByTimeAsync(1000)
  expect(allWindows().map(({ path }) => path)).not.toContain('dy/theme/imgtext/imgtext')
})

test('a forum message is liked and favoured in its row, and hides who wants to be hidden', async () => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  const { _id } = functionModules(demo.tenant).find(({ actCode }) => actCode === 'huDongJiaoLiu')!
  const all = posts(demo.tenant)
  const message = all.find(({ speciaColumnId }) => speciaColumnId === _id)!
  const author = demo.tenant.person(message.userId)!
  // One message is enough, written by someone who does not want to be named.
  const group = groups(demo.tenant).find(({ name }) => name === '志愿服务小分队')!
  group.members.set(account(demo, officer)._id, 2)
  // Changes the content of the array and not the variable, so the server sees the single message
  // too. Being anonymous and in a group are set on a copy.
  all.splice(0, all.length, { ...message, anonymous: 1, groupId: group._id })
  openModule(demo, 'huDongJiaoLiu')
  // The group's name is cut to four characters and dots: 志愿服务小分队 becomes 志愿服务...
  await see('志愿服务...')
  const screen = document.querySelector(`[data-window="${topWindow()!.serial}"]`)!
  // The word stands in for two things about the author, whose name and department must then be
  // found nowhere in the window.
  expect(screen.textContent!.match(/匿名/g)).toHaveLength(2)
  expect(screen.querySelector('[aria-label=详情]')).toBeNull()
  expect(screen.textContent).not.toContain(author.name)
  expect(screen.textContent).not.toContain(author.bumenName)

  // Both buttons go through the same steps. The middle entry holds the endpoints to add and to
  // take back, parted by a space; the last is the type sent for this sort of mark.
  for (const [label, kind, type] of [
    ['点赞', 'zan/addZan zan/deleZan', '80'],
    ['收藏', 'favor/addFavor favor/deleFavor', '101'],
  ]) {
    // Looked up anew at each use, and by the beginning of its label, so that a row drawn again
    // does not leave the test with an old element.
    const button = () => screen.querySelector<HTMLElement>(`[aria-label^="${label}"]`)!
    // The mark and the count are compared as a pair, since they have to change together.
    const given = () => [button().getAttribute('aria-pressed'), Number(button().textContent)]
    const [, before] = given() as [string, number]
    const [add, remove] = kind.split(' ')
    expect(given()).toEqual(['false', before])
    demo.fail(add, 'refuse')
    button().click()
    await tap('确认')
    // A refused request must leave neither a mark nor a higher count behind.
    expect(given()).toEqual(['false', before])
    demo.fail(add, null)
    button().click()
    await until(() => expect(given()).toEqual(['true', before + 1]))
    button().click()
    await until(() => expect(given()).toEqual(['false', before]))
    const sent = asked.filter(([name]) => name === add || name === remove)
    // Three clicks, three requests: the refused one, the one that went through, and the one that
    // took it back.
    expect(sent.map(([name]) => name)).toEqual([add, add, remove])
    expect(sent[0][1]).toMatchObject({ type, typeId: message._id })
  }
  // Tapping the two buttons must not count as a tap on the row, which would have opened the
  // message.
  await onScreen('dy/theme/multistage')
  await tap('志愿服务...')
  await onScreen('dy/theme/interaction/groupMessage')
  expect(topWindow()!.params).toMatchObject({ groupName: '志愿服务小分队', pbumname: author.bumenName })
})

test('tasks that have not begun have no result to look at', async () => {
  const demo = await openApp({ phone: officer })
  openModule(demo, 'renWuZhongXin')
  await see('1')
  const screen = document.querySelector(`[data-window="${topWindow()!.serial}"]`)!
  // Relies on the button standing right after the state in the row, and collects for each row in
  // that state whether the button is disabled.
  const disabled = (state: string) =>
    [...screen.querySelectorAll('span')]
      .filter(({ textContent }) => textContent === state)
      .map(({ nextElementSibling }) => (nextElementSibling as HTMLButtonElement).disabled)
  // A set of just true means that all such rows are disabled and that there is at least one, as no
  // rows would give an empty set.
  expect(new Set(disabled('未开始'))).toEqual(new Set([true]))
  expect(new Set(disabled('未完成'))).toEqual(new Set([false]))
})

test('what a record lacks leaves its place empty', async () => {
  const demo = await openApp({ phone: officer })
  const others = {
    huDongJiaoLiu: 'speciaColumnData/group/messageList',
    shuJuTongJi: 'reuseStatistics/getReuseStatistics',
  }
  // The two kinds of list that have no case above are added by hand.
  for (const [code, endpoint] of [...cases.map(row => [row.code, row.endpoint]), ...Object.entries(others)]) {
    // The endpoint answers with one record that has nothing but an id, on the only page, so the
    // list does not go on asking. The function returned ends this before the next module is
    // opened.
    const end = answering(demo, endpoint, { data: [{ _id: '1' }], page: 1, pages: 1 })
    openModule(demo, code)
    const rows = () => document.querySelector(`[data-window="${topWindow()!.serial}"] .van-list`)
    // Waits for a real row: as long as the first element belongs to the list component itself, or
    // there is no list yet, nothing has been drawn.
    await until(() => expect(rows()?.firstElementChild?.matches('[class^=van-list]')).toBe(false))
    // The whole markup is searched, so a value missing in an attribute such as a picture's address
    // is found as well as one in the text.
    expect(rows()!.outerHTML, code).not.toMatch(/undefined|NaN|null/)
    topWindow()!.close()
    end()
  }
})

test('what rows make of their records', () => {
  // The word undefined as a text counts as no picture, and the banner takes its place.
  expect(pictureOf({ logo: 'undefined', banner: 'b' })).toMatch(/\/b$/)
  expect(pictureOf({ logo: 'a', banner: 'b' })).toMatch(/\/a$/)
  expect(pictureOf({ logo: '', banner: 'undefined' })).toBeUndefined()
  const listed = [3, 5].map(times => ({ _id: `${times}`, categoryId: '1', title: '', createTime: '', times }))
  // The first round is there for its effects: asking how often an article was read must not change
  // the number, so the second round gives 3 and 5 again.
  listed.map(timesRead)
  expect(listed.map(timesRead)).toEqual([3, 5])
  // Tags go and their text stays, but a script goes with its content, and the spaces around are
  // trimmed.
  expect(summaryOf('<p> 甲<b>乙</b></p><script>丙</script> ')).toBe('甲乙')
  // Shares become percentages with at most two decimals. In floating point 0.57 times 100 falls
  // just short of 57, and 0.1 + 0.7 just short of 0.8; both must still come out whole.
  expect([0, 0.12345, 0.57, 0.1 + 0.7, 1].map(percentDone)).toEqual([0, 12.34, 57, 80, 100])

  // The numbers all differ, so a line that took the wrong count would show it.
  const counts = { newNum: 1, num: 7, userNum: 9, dianZanNum: 12, pingLunNum: 3, shouCangNum: 5 }
  const statistics: [name: string, functionType: number, lines: string[]][] = [
    ['新闻', 1, ['新闻数量（1个）']],
    ['会议', 4, ['会议数量（7个）', '会议人次（9次）']],
    ['学习', 12, ['课件数量（7个）', '学习人次（9次）']],
    ['论坛', 5, ['点赞数量（12个）', '评论数量（3个）', '收藏收藏（5次）']],
    ['统计', 14, []],
  ]
  for (const [name, functionType, lines] of statistics) {
    expect(statisticsLines({ name, functionType, ...counts }), name).toEqual(lines)
  }

  // Goes through each frameworkType with checkType 1 for persons and 2 for organisations. The
  // value 4 is unknown and gives an empty text, without even the word that was passed in.
  const who = [0, 1, 2, 3, 4].map(frameworkType =>
    [1, 2].map(checkType => evaluationClass({ frameworkType, checkType } as ListedEvaluation, '考核')),
  )
  expect(who).toEqual([
    ['党员考核', '党组织考核'],
    ['会员考核', '工会组织考核'],
    ['团员考核', '团组织考核'],
    ['人员考核', '行政组织考核'],
    ['', ''],
  ])
})
