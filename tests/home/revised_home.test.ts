/*
 * Checks the home tab `gaiban/main` over fixed news: headlines, rows, the ways out, the time
 * reported for an article, and loading again after a failure. `openHome` wraps the demo's `fetch`,
 * notes the news and record requests in `asked`, and swaps the successful answers for the
 * categories and lists defined here. Tests that need a failure or a delay pass `prepare`, which
 * runs after the wrapping and before the window is created.
 */
import { expect, test, vi } from 'vitest'
import type { Demo } from '../../demo/server'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { answered, find, gone, onScreen, openApp, see, tap, until } from '../phone'

/**
 * Type 0 opens `news/detail` and type 1 `news/librarydetail`; a row of type 2 is no button.
 */
const item = (typeId: string, title: string, more = {}) => ({ typeId, type: 0, title, releaseTime: '今天', ...more })
const slider = (_id: string) => ({ _id, banner: _id, title: `头图${_id}` })
const page = (data: unknown[]) => ({ data, page: 1, pages: 1 })

/**
 * 甲 comes first, so its picture must not become a headline. 乙 gives two, 丙 none and 丁 one, which
 * makes the 1/3 that the tests look for.
 */
const categories = [
  { _id: 'a', name: '甲', sliders: [slider('1')] },
  { _id: 'b', name: '乙', sliders: [slider('2'), slider('3')] },
  { _id: 'c', name: '丙' },
  { _id: 'd', name: '丁', sliders: [slider('4')] },
]
const lists: Record<string, unknown[]> = {
  a: [
    item('11', '八个字', { categoryName: '一二三四五六七八', shrcontent: '<b>摘要</b>', times: 7 }),
    item('12', '九个字', { categoryName: '一二三四五六七八九', type: 1 }),
    item('13', '别的', { type: 2 }),
    item('14', '第四篇'),
    item('15', '第五篇'),
  ],
}

/** Opens the home tab over news of the test's own, and notes what is asked. */
async function openHome(prepare?: (demo: Demo) => void): Promise<{ demo: Demo; asked: string[] }> {
  const demo = await openApp({ phone: '13800000003' })
  const asked: string[] = []
  const answer = demo.fetch
  demo.fetch = async request => {
    const [, endpoint] = request.url.split('/r/')
    // A body can be read only once, so a clone is read here and the request itself stays whole for
    // the demo.
    const fields = new URLSearchParams(await request.clone().text())
    // The token is dropped so that the notes can be compared as plain text.
    fields.delete('access_token')
    if (/^newsInteg|insertRecord/.test(endpoint)) asked.push(`${endpoint.split('/').at(-1)} ${fields}`.trim())
    // The demo is asked first even where its answer is replaced, so that a failure set with
    // `demo.fail` still reaches the screen.
    const reply = await answer.call(demo, request)
    if (reply.status !== 200) return reply
    if (endpoint.endsWith('AllCategories')) return Response.json(categories)
    // This has to stand before the next line, whose ending also fits `findhotNewsByCategoryId`.
    if (endpoint.endsWith('hotNewsByCategoryId')) return Response.json(page([item('21', '精选一')]))
    if (endpoint.endsWith('NewsByCategoryId')) return Response.json(page(lists[fields.get('categoryId')!] ?? []))
    return reply
  }
  // A `fetch` that `prepare` installs wraps the one above, so a request it delays is noted only
  // once it is let through.
  prepare?.(demo)
  createWindow('/gaiban/main').show()
  await see('为您精选')
  return { demo, asked }
}

test('headlines come from every category but the first; rows say what their article is', async () => {
  const { asked } = await openHome()
  await see('1/3')
  await see('江岸集团')
  expect(document.body.textContent).not.toContain('头图1')
  const text = async (title: string) => (await see(title)).closest('.border-b')!.textContent
  // A category name of eight characters stays whole; one of nine is cut to eight with dots behind
  // it. A missing summary becomes 暂无内容, and a missing count leaves nothing.
  expect(await text('八个字')).toBe('八个字摘要一二三四五六七八今天7')
  expect(await text('九个字')).toBe('九个字暂无内容一二三四五六七八...今天')
  expect((await see('别的')).closest('button')).toBeNull()
  await until(() =>
    expect(asked).toEqual([
      'findNewsAllCategories',
      'findhotNewsByCategoryId page=1&size=5',
      ...['a', 'b', 'c', 'd'].map(id => `findNewsByCategoryId page=1&size=5&categoryId=${id}`),
    ]),
  )
  // Only category a has rows in `lists`; the others get an empty page.
  await tap('乙')
  await see('暂无内容')
})

test('every way out of the home tab, and the time spent on an article', async () => {
  const { asked } = await openHome()
  await see('八个字')
  // The request for d is the last one at the start. Waiting for it keeps it from landing in
  // `asked` after that has been emptied.
  await until(() => expect(asked.at(-1)).toContain('categoryId=d'))
  const now = vi.spyOn(performance, 'now')
  const ways: [what: string, path: string, id: string, params: object, timed?: boolean][] = [
    ['搜索', 'news/search', '../news/search.html', {}],
    ['扫一扫', 'tools/barcode_scan2', '../tools/barcode_scan2.html', {}],
    ['头图2', 'news/detail', 'detail.html', { newsId: '2' }, true],
    ['八个字', 'news/detail', 'detail.html', { newsId: '11' }, true],
    ['九个字', 'news/librarydetail', 'librarydetail.html', { newsId: '12' }, true],
    ['精选一', 'news/detail', 'detail.html', { newsId: '21' }, true],
  ]
  for (const [what, path, id, params, timed] of ways) {
    asked.length = 0
    const target = await see(what)
    // Only the longer visit is told, in whole seconds rounded down: 2.7 gives time=2, and 0.9
    // sends nothing. `asked` is emptied once for both visits, so exactly one record may stand
    // there.
    for (const seconds of [0.9, 2.7]) {
      now.mockReturnValue(1000)
      target.click()
      await onScreen(`gaiban/${path}`)
      expect(topWindow()).toMatchObject({ id, params })
      now.mockReturnValue(1000 + seconds * 1000)
      topWindow()!.close()
    }
    const told = Object.values(params).map(newsId => `insertRecordMessage type=99&straight=1&typeId=${newsId}&time=2`)
    await until(() => expect(asked).toEqual(timed ? told : []))
  }
  // The clock must run again before the remaining screens are opened.
  now.mockRestore()
  // Both buttons carry the same text, so only their order on the page tells them apart.
  const [category, hot] = [...document.querySelectorAll<HTMLElement>('main button')].filter(
    ({ textContent }) => textContent === '查看更多',
  )
  category.click()
  await onScreen('gaiban/index/newslist')
  expect(topWindow()).toMatchObject({ id: 'newslist.html', params: { golistid: 'a', Nav: '甲' } })
  topWindow()!.close()
  hot.click()
  await onScreen('gaiban/index/hostnews')
})

test('a part that failed can be loaded again where it stands', async () => {
  const failing = 'newsInteg/findNewsAllCategories'
  // The failure is set before the window exists, so it meets the first load of the categories; the
  // selected news loads all the same.
  const { demo } = await openHome(demo => demo.fail(failing, 'break'))
  await answered()
  await tap('确认')
  await see('精选一')
  expect(find('甲')).toBeUndefined()
  demo.fail(failing, null)
  await tap('没有加载成功，点这里重试')
  await see('1/3')
  await see('八个字')
  await gone('没有加载成功，点这里重试')
})

test('who scrolls while the categories are on their way stays there', async () => {
  let arrive = () => {}
  const arrival = new Promise<void>(resolve => {
    arrive = resolve
  })
  await openHome(demo => {
    const answer = demo.fetch
    // Only the categories wait for `arrival`. The other requests go through, so there is already
    // something to scroll.
    demo.fetch = async request => {
      if (request.url.endsWith('AllCategories')) await arrival
      return answer.call(demo, request)
    }
  })
  const main = (await see('精选一')).closest('main')!
  main.scrollTop = 150
  // This shows that the page is long enough to scroll before the categories come; otherwise the
  // last check would prove nothing.
  expect(main.scrollTop).toBe(150)
  arrive()
  await see('八个字')
  expect(main.scrollTop).toBe(150)
})
