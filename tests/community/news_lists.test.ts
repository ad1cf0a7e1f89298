/*
 * Lists of news, party affairs and columns are shown, mostly from prepared answers, and the tests
 * check which rows appear, what opens from them and which requests go out. An answer set by
 * answering serves until it is ended or replaced. Reading time comes from performance.now, which
 * is mocked so that seconds pass without waiting, and getObj reads what the app has kept on the
 * phone.
 */
import { expect, test, vi } from 'vitest'
import { articles } from '../../demo/home/articles'
import { cacheKeys, getObj } from '../../src/core/client/session_store'
import { topWindow } from '../../src/platform/windows/windows'
import {
  answered,
  answering,
  enter,
  find,
  gone,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const reader = '13800000003'
/**
 * One page of one, so a list has no reason to ask for more.
 */
const page = (data: unknown[]) => ({ data, page: 1, pages: 1 })
/** Beside the stored files, so that it can load. */
const picture = '../images/guide1.svg'
const field = '请输入关键字'

test('party affairs open whatever their type is; what was read for a whole second counts', async () => {
  const demo = await openApp({ phone: reader })
  const affair = { type: 7, categoryName: '公示', releaseTime: '今天', times: 0 }
  answering(demo, 'partyAffairs/findpartyAffairsByCategoryId', {
    ...page([
      { _id: '1', title: '有内容', content: '<p>一句话</p>', ...affair },
      { _id: '2', title: '没有内容', content: null, ...affair },
    ]),
  })
  answering(demo, 'partyAffairs/findPartyAffairsById', { _id: '1', title: '公示全文', content: '' })
  openScreen('gaiban/manage/partyAffairs/newslist')
  // The text of the whole row is compared: title, content without its markup, category, time and
  // times, run together. A content of null becomes 暂无内容.
  expect((await see('有内容')).closest('button')!.textContent).toBe('有内容一句话公示今天0')
  expect((await see('没有内容')).closest('button')!.textContent).toBe('没有内容暂无内容公示今天0')
  const asked = watchRequests(demo)
  const now = vi.spyOn(performance, 'now')
  for (const [title, seconds] of [
    ['有内容', 0.9],
    ['没有内容', 59.9],
  ] as const) {
    // The clock is set before opening and again before closing. 1000 to 1900 is 0.9 s and reports
    // nothing; 1000 to 60900 is 59.9 s and is reported as 59.
    now.mockReturnValue(1000)
    await tap(title)
    await onScreen('gaiban/manage/partyAffairs/partyAffairsdetails')
    now.mockReturnValue(1000 + seconds * 1000)
    topWindow()!.close()
  }
  now.mockRestore()
  await until(() => expect(asked.some(([name]) => name.startsWith('app/score'))).toBe(true))
  // Both details were answered with _id 1, so typeId 2 shows that the report goes by the row that
  // was opened.
  expect(asked.filter(([name]) => name.startsWith('app/score'))).toEqual([
    ['app/score/insertRecordMessage', { type: '99', straight: '1', typeId: '2', time: '59' }],
  ])
})

test('news that its author deletes leaves the list that it was opened from', async () => {
  const demo = await openApp({ phone: reader })
  const { title, categoryId } = articles(demo.tenant).find(({ _id }) => Number(_id) % 7 === 0)!
  openScreen('gaiban/index/newslist', { golistid: categoryId })
  await tap(title)
  await tap('更多')
  await tap('删除')
  await tap('确认')
  await onScreen('gaiban/index/newslist')
  await gone(title)
})

test('the search for news keeps each term once, cuts long texts, and shows known hits without a network', async () => {
  const demo = await openApp({ phone: reader })
  const title = (length: number) => '一二三四五六七八九十'.repeat(5).slice(0, length)
  const hit = { type: 0, releaseTime: '今天', times: 3, logo: picture, categoryName: '六个字的分类' }
  const end = answering(demo, 'newsInteg/findNewsByCategoryId', {
    ...page([
      { ...hit, typeId: '1', title: title(22), categoryName: '五个字分类' },
      { ...hit, typeId: '5201', title: title(23), type: 1 },
      { ...hit, typeId: '3', title: title(40), logo: '' },
      { ...hit, typeId: '4', title: title(41), logo: '', type: 2 },
    ]),
  })
  const asked = watchRequests(demo)
  openScreen('gaiban/news/search')
  await see('暂无搜索记录')
  // The spaces are trimmed before the request, the repeated term is kept once, and the blank one
  // is sent as an empty title but leaves no term behind.
  for (const term of [' 港口 ', '港口', '  ']) {
    await enter(field, term)
    await tap('搜索')
    await see(title(22))
  }
  const searches = asked.filter(([name]) => name.startsWith('newsInteg')).map(([, fields]) => fields)
  expect(searches).toEqual(['港口', '港口', ''].map(term => ({ page: '1', categoryId: 'All', title: term })))
  expect(getObj(cacheKeys.newsSearch)).toEqual(['港口'])

  const rows = [...document.querySelectorAll('.paged-list .border-b')].map(({ textContent }) => textContent)
  // With a picture 22 characters fit and 23 become 21 and dots; without one 40 fit and 41 become
  // 39 and dots. A category of five characters stays, one of six is cut to four.
  expect(rows).toEqual([
    `${title(22)}五个字分类今天3`,
    `${title(21)}...六个字的今天3`,
    `${title(40)}六个字的今天3`,
    `${title(39)}...六个字的今天3`,
  ])
  expect((await see(`${title(39)}...`)).closest('button')).toBeNull()
  await tap(`${title(21)}...`)
  await onScreen('gaiban/news/librarydetail')
  topWindow()!.close()

  // From here on neither the prepared answer nor a network is there, so the hits can only come
  // from what the earlier search left on the phone.
  end()
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  ;(await see(field)).focus()
  // Focusing the field puts the kept terms in place of the hits.
  await gone(title(22))
  await tap('港口')
  expect(await see(field)).toHaveProperty('value', '港口')
  await tap('搜索')
  await see(title(22))
  online.mockRestore()

  ;(await see(field)).focus()
  await tap('清空')
  await tap('确认')
  await see('暂无搜索记录')
  expect(getObj(cacheKeys.newsSearch)).toEqual([])
})

test('a column shows its articles and links as its tab wants; what members ask there stays there', async () => {
  const demo = await openApp({ phone: reader })
  const column = (_id: string, parentId: string, functionType: number, showBanner: number | string) => ({
    _id,
    parentId,
    functionType,
    showBanner,
    speciaColumnName: `栏目${_id}`,
  })
  const columns = [
    column('1', '9', 1, '0'),
    column('2', '9', 1, 1),
    column('3', '9', 2, 0),
    column('11', '1', 1, 1),
    column('12', '1', 1, 1),
  ]
  answering(demo, 'speciaColumn/queryThreeAndFour', { success: true, data: columns })
  const item = { createTime: '今天', categoryName: '分类', logo: picture }
  answering(demo, 'speciaColumnData/new/query', {
    success: true,
    data: [
      { ...item, _id: '5001', title: '文章', subheading: '' },
      {
        ...item,
        _id: '6',
        title: '链接',
        onlyConnect: '1',
        realContent: '<p> <a href="x">https://example.org/</a></p>',
      },
      { ...item, _id: '7', title: '坏链接', onlyConnect: 1, realContent: 'javascript:alert(1)' },
    ],
  })
  const asked = watchRequests(demo)
  openScreen('gaiban/index/specialList', { pId: '9', pName: '专栏' })
  const row = async (title: string) => (await see(title)).closest('button')!
  // The tab decides about pictures, not the column within it: 栏目1 has showBanner '0' and shows
  // them although column 11 has 1, while 栏目2 with 1 shows none further down.
  expect((await row('文章')).textContent).toBe('文章分类今天')
  expect((await row('文章')).querySelector('img')).not.toBeNull()
  // 栏目1 has columns of its own, so its first one, 11, is asked for; 栏目2 has none and is asked for
  // itself.
  expect(asked.filter(([name]) => name.includes('new/query')).map(([, fields]) => fields)).toEqual([
    { categoryId: '11' },
    { categoryId: '2' },
  ])
  asked.length = 0
  await tap('栏目12')
  await until(() => expect(asked).toEqual([['speciaColumnData/new/query', { categoryId: '12' }]]))
  expect((await see('栏目12')).closest('button')!.ariaPressed).toBe('true')
  expect(find('提问')).toBeUndefined()
  await tap('链接')
  await onScreen('gaiban/index/openUrl')
  // The address comes from the text of the link, not from its href, which is just x.
  expect(topWindow()!.params).toEqual({ urls: 'https://example.org/' })
  topWindow()!.close()
  await tap('坏链接')
  await see('这个链接的地址不正确，请联系管理员')
  expect(document.querySelector('iframe[src^=javascript]')).toBeNull()
  topWindow()!.close()

  // A report that cannot be sent waits for a better time.
  const now = vi.spyOn(performance, 'now').mockReturnValue(1000)
  await tap('文章')
  await onScreen('gaiban/news/detail')
  now.mockReturnValue(5500)
  demo.fail('score/studyTimeScore', 'break')
  topWindow()!.close()
  now.mockRestore()
  // 1000 to 5500 is 4.5 s, reported as 4.
  const report = { type: 99, typeId: '5001', libSore: 0, time: 4 }
  expect(getObj(cacheKeys.ajaxForce)).toMatchObject([{ url: 'score/studyTimeScore', data: report }])

  await tap('栏目2')
  expect((await row('文章')).querySelector('img')).toBeNull()
  await tap('栏目3')
  // The office adds one meanwhile.
  const data = [column('0', '9', 2, 0), ...columns]
  answering(demo, 'speciaColumn/queryThreeAndFour', { success: true, data })
  topWindow()!.refresh()
  await settled()
  await answered()
  await tap('提问')
  expect(topWindow()!.params).toMatchObject({ isSpecial: '3' })
  await enter('这一刻的想法...', '预备期从哪天算起？')
  await tap('发表')
  await onScreen('gaiban/index/specialList')
  await see('预备期从哪天算起？')
})
