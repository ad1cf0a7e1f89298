/*
 * Checks both styles of the favourites list: how a record is worded by its type, and how the list
 * follows what happens in the details opened from it. Some tests feed made-up records through a
 * replaced answer to fix the exact wording; the others use the demo's own data and act as its
 * users through askAs.
 */
import { expect, test, vi } from 'vitest'
import { posts } from '../../demo/community/posts'
import { topWindow } from '../../src/platform/windows/windows'
import { answered, answering, askAs, find, gone, onScreen, openApp, openScreen, see, tap, until } from '../phone'

/**
 * The button around the text is the row, so its content includes the figure beside the title.
 */
const rowOf = async (text: string) => (await see(text)).closest('button')!

test('a revised favourite tells its figure by its own type', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const twenty = '一二三四五六七八九十一二三四五六七八九十'
  // Twenty characters fit; with 21 the title becomes 19 and three dots. Type 2 counts seconds, so
  // 59 is 00:59, and type 3 counts kilobytes: 1024 is still shown in KB, while 2048 becomes 2.00M.
  // Types come as numbers and as text, and markup in a title must appear as plain characters.
  const cases: [title: string, record: object, shown: string, text: string][] = [
    [twenty, { type: 99, datSose: 150, typeName: '要闻' }, twenty, '150'],
    [`${twenty}二`, { type: '2', datSose: 59 }, '一二三四五六七八九十一二三四五六七八九...', '00:59'],
    ['六十秒', { type: 1, datSose: 60 }, '六十秒', '01:00'],
    ['文档一', { type: 3, datSose: 1024 }, '文档一', '1024.00KB'],
    ['文档二', { type: '3', datSose: 2048 }, '文档二', '2.00M'],
    ['<b>标题</b>', { type: 101, datSose: 7 }, '<b>标题</b>', '7'],
  ]
  // The record is spread last, so its typeName, where it has one, replaces the null.
  const data = cases.map(([title, record], at) => ({ typeId: `${at}`, typeName: null, title, imgUrl: '', ...record }))
  answering(demo, 'favor/fpByUserId', { data, page: 1, pages: 1 })
  openScreen('/gaiban/mine/myfavor')
  for (const [, , shown, text] of cases) expect((await rowOf(shown)).textContent).toMatch(new RegExp(`${text}$`))
  await tap('文档一')
  // Tapping a document opens no window.
  expect(topWindow()?.path).toBe('gaiban/mine/myfavor')
})

test('what is dropped in its detail is gone from the list, and from the count', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const count = () => askAs(demo, '13800000003', 'favor/favorcount')
  const before: number = await count()
  openScreen('/gaiban/mine/myfavor')
  // The taps go on from the tab that the previous case left open, so the order of the cases
  // matters.
  const kinds: [taps: string[], screen: string][] = [
    [[], 'gaiban/news/detail'],
    [['新闻', '互动'], 'gaiban/forum/messageDetail'],
    [['互动', '学习心得'], 'gaiban/study/gainedDetail'],
    [['音视频', '视频'], 'gaiban/study/videoSub'],
    [['全部', '音视频', '音频'], 'gaiban/study/voiceSub'],
  ]
  for (const [taps, screen] of kinds) {
    for (const text of taps) await tap(text)
    const rows = () => [...document.querySelectorAll<HTMLElement>('.paged-list button:not([inert] *)')]
    await until(() => expect(rows().length).toBeGreaterThan(0))
    // Loading has to be over before the rows are counted, or a late page could pass for the change
    // expected below.
    await answered()
    const { length, 0: first } = rows()
    first.click()
    await onScreen(screen)
    await answered()
    await tap(/^收藏/)
    await answered()
    topWindow()!.close()
    // A different count or a different first row shows that the list followed. The screen stands
    // on both sides only to name the case when this fails.
    await until(() => expect([screen, rows().length, rows()[0]]).not.toEqual([screen, length, first]))
  }
  expect(await count()).toBe(before - kinds.length)
})

test('a post that its author deletes is gone from the favourites too', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const content = '这条我自己收藏了'
  await askAs(demo, '13800000003', 'group/sendMessage', { content, type: '2' })
  // The newest post comes first, so this is the one just sent.
  const [{ _id: typeId }] = posts(demo.tenant)
  await askAs(demo, '13800000003', 'favor/addFavor', { type: '101', typeId })
  openScreen('/gaiban/mine/myfavor')
  await tap('新闻')
  await tap('互动')
  await tap(content)
  await onScreen('gaiban/forum/messageDetail')
  await tap('更多')
  await tap('删除')
  await tap('确认')
  // Deleting leads back to the list by itself; no window is closed here.
  await onScreen('gaiban/mine/myfavor')
  await gone(content)
})

test('figures of favourites follow what is done in their details', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const content = '这条大家都会点赞'
  await askAs(demo, '13800000001', 'group/sendMessage', { content, type: '2' })
  const [{ _id: typeId }] = posts(demo.tenant)
  await askAs(demo, '13800000002', 'favor/addFavor', { type: '101', typeId })
  openScreen('/dy/mine/myCollection')
  await tap('互动')
  const likes = async () => (await see(content)).closest('article')!.querySelector('[title=点赞]')!.textContent
  expect(await likes()).toBe('0')
  await tap(content)
  await onScreen('dy/theme/interaction/messageDetail')
  // Liking, taking it back and liking again ends at one. Each tap names the current figure, so it
  // waits until the one before has taken effect.
  await tap('点赞0')
  await tap('点赞1')
  await tap('点赞0')
  await see('点赞1')
  topWindow()!.close()
  // The list was loaded when the figure was 0 and has to show 1 once the detail is closed.
  await until(async () => expect(await likes()).toBe('1'))
})

test('classic favourites hide whoever is anonymous, and say how far a course is', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const post = { userName: '王芳', createTimeFormat: '昨天', content: '' }
  // 28 characters. With one more the name is cut to 27 and three dots, and the six of groupName
  // are cut to four in the same way.
  const branch = '一二三四五六七八九十一二三四五六七八九十一二三四五六七八'
  const kept: Record<string, object[]> = {
    999: [{ title: '要闻一', createTime: '2026-03-08', categoryName: '栏目', times: 3 }, null!],
    101: [
      { ...post, _id: 'p1', anonymous: 1, bumenName: '办公室' },
      { ...post, _id: 'p2', userName: '李强', bumenName: `${branch}九`, groupName: '一二三四五六' },
    ],
    1001: [0, 0.5, 1].map(userSpeedOfProgress => ({ name: `课程${userSpeedOfProgress}`, userSpeedOfProgress })),
  }
  const usual = demo.fetch
  demo.fetch = async request => {
    // The body is read only for this endpoint, because a request whose body has been read could
    // not be passed on to the usual server.
    if (!request.url.endsWith('favor/getMyFavor')) return usual.call(demo, request)
    const records = kept[new URLSearchParams(await request.text()).get('type')!]
    const data = records.map((relevanceData, at) => ({ typeId: `${at}`, relevanceData }))
    return Response.json({ success: true, data: { data, page: 1, pages: 1 } })
  }
  // One of the news has gone.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  openScreen('/dy/mine/myCollection')
  expect((await rowOf('要闻一')).querySelector('img')).toBeNull()
  await tap('互动')
  await see('李强')
  await see(`${branch.slice(0, 27)}...`)
  await see('一二三四...')
  await see('无分类')
  await see('暂无')
  // The post marked anonymous must show neither its author nor the branch.
  expect([find('王芳'), find('办公室')]).toEqual([undefined, undefined])
  await tap('课程')
  // Progress 0 reads as not studied, 1 as studied, and a value between them, here 0.5, as
  // unfinished.
  for (const [name, state] of Object.entries({ 课程0: '未学习', '课程0.5': '未完成', 课程1: '已学习' })) {
    expect((await rowOf(name)).textContent).toContain(state)
  }
  await tap('课程1')
  await onScreen('dy/theme/studys/curriculumDetail')
  // 课程1 is the third record, and its typeId is its position, hence 2.
  expect(topWindow()).toMatchObject({ id: 'curriculumDetail.html', params: { curriclumid: '2' } })
  await gone('课程0')
})
