/*
 * Shows lists, details and tabs in windows of the phone and answers their requests from functions
 * that each test supplies. Most list tests go through openList, which hands back the pages object,
 * so that a test can load, renew or restart directly and compare the object with what is drawn.
 * The variables that an answer reads, such as a mark or a flag for failure, are changed between
 * requests to play a server whose data changes. The search text is shared by the whole file and is
 * read whenever a list made by openList asks.
 */
import { expect, test, vi } from 'vitest'
import { page as browser } from 'vitest/browser'
import { defineComponent, type VNode } from 'vue'
import { page } from '../../demo/answers'
import { recordOf } from '../../src/core/client/records'
import { useVek, type Vek } from '../../src/core/client/vek'
import type { DetailKind } from '../../src/core/kit/details/detail_kind'
import { useDetail } from '../../src/core/kit/details/use_detail'
import { RowPicture } from '../../src/core/kit/display/row_picture'
import { listScreen } from '../../src/core/kit/lists/list_screen'
import { useListTab } from '../../src/core/kit/lists/list_tab'
import { PagedList } from '../../src/core/kit/lists/paged_list'
import { type Pages, readPage, usePages } from '../../src/core/kit/lists/pages'
import { Page } from '../../src/core/kit/page/page'
import { type TabPage, TabPages } from '../../src/core/kit/page/tab_pages'
import { useTransport } from '../../src/platform/http'
import { createWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { picture } from '../media'
import { gone, openApp, see, settled, tap, until } from '../phone'

/**
 * With 20 to a page these make pages of 20, 20 and 5, so the third is the last.
 */
const names = Array.from({ length: 45 }, (_, at) => `第${at + 1}行`)

const row = ({ _id }: { _id: string }) => (
  <p key={_id} class="h-[60px]">
    {_id}
  </p>
)

/** A screen with one list, and what its server does. */
async function openList(
  answer: (fields: Record<string, string>) => Response | Promise<Response>,
): Promise<Pages<string>> {
  await openApp()
  useTransport(async request => answer(Object.fromEntries(new URLSearchParams(await request.text()))))
  let pages!: Pages<string>
  show(() => {
    // The fields come from a function, so a changed search text counts from the next load on.
    pages = usePages<string>(useVek(), 'some/list', () => ({ text: search }))
    return () => (
      <Page title="列表">
        <PagedList
          pages={pages}
          row={name => (
            <p key={name} class="h-[60px]">
              {name.trim()}
            </p>
          )}
        />
      </Page>
    )
  })
  // The screen is loaded asynchronously, and pages has no value until its setup has run.
  await until(() => expect(pages).toBeDefined())
  return pages
}
let search = ''
let screensShown = 0

function show(setup: () => () => VNode): void {
  // A new path for each call, since a screen is kept by its path and would otherwise show up again
  // with its old setup.
  const path = `test/screen${++screensShown}`
  screens[path] = { load: async () => ({ default: defineComponent(setup) }) }
  createWindow(`/${path}`).show()
}

test('the shapes in which pages arrive', () => {
  // Page 1 of 2, so more is to come. The same rows under page '2' are the last, which also shows
  // that a number may arrive as text.
  const bare = { data: [1], page: 1, pages: 2 }
  const cases: [unknown, unknown[], boolean][] = [
    [bare, [1], true],
    [{ success: true, data: { ...bare, page: '2' } }, [1], false],
    [[1, 2], [1, 2], false],
    [{ data: [3, undefined] }, [3], false],
    [{ data: [1], params: { page: 1, pages: 2 } }, [1], true],
    // A flag, the rows, and the paging.
    [{ success: true, data: [0, [1, 2], { page: 1, pages: 3 }, {}] }, [1, 2], true],
    [{ success: true, data: [1, [], { page: 1, pages: 0 }] }, [], false],
    // The page does not say its number; here the second of three was asked for.
    [{ sort: 7, list: [1], allPage: 3 }, [1], true],
    [{ data: { list: [1], allPage: 2 } }, [1], false],
    ['', [], false],
    [{ success: true, data: undefined }, [], false],
  ]
  // The 2 is the page that was asked for, and it serves answers that do not tell their own: with
  // allPage 3 more follows, with allPage 2 nothing does.
  for (const [answer, items, more] of cases) expect(readPage(answer, 2)).toMatchObject({ items, more })
  // Undefined means that the answer is no page at all, which a list treats as a failure. That
  // differs from an empty page, as the empty text and the success without data give above.
  for (const answer of ['<html></html>', 7, {}, { success: false }, { data: 'text' }, { data: {} }]) {
    expect(readPage(answer)).toBeUndefined()
    expect(recordOf(answer)).toBeUndefined()
  }
  expect([recordOf({ name: 'a' }), recordOf({ success: true, data: { name: 'a' } })]).toEqual(
    Array(2).fill({ name: 'a' }),
  )
})

test('a list loads page after page to its end, and a page that failed is tried again', async () => {
  const asked: string[] = []
  // Two kinds of failure, one told by the status and one only by the body. Both are used up on
  // page 3, so the third try succeeds.
  const failures = [new Response('', { status: 500 }), Response.json({ success: false })]
  const pages = await openList(fields => {
    // Noted before the failure is chosen, so tries that fail are counted too.
    asked.push(fields.page)
    if (fields.page === '3' && failures.length) return failures.shift()!
    return Response.json(page(names, { ...fields, size: '20' }))
  })
  await see('第20行')
  // Of the windows in the document, those that lie behind are inert; this takes the main part of
  // one that is not. The distance is far too great on purpose, as the browser stops at the end.
  const scroll = () => document.querySelector('main:not([inert] *)')?.scrollTo(0, 1e6)
  scroll()
  await see('第40行')
  scroll()
  await tap('确认')
  await see('没有加载成功，点这里重试')
  // A failed page must not cost the two that were loaded.
  expect(pages.items).toHaveLength(40)
  await tap('没有加载成功，点这里重试')
  // Waits until the second try has been sent, so the next tap is a third try.
  await until(() => expect(asked).toHaveLength(4))
  await tap('没有加载成功，点这里重试')
  await see('第45行')
  await see('没有更多了')
  expect(asked).toEqual(['1', '2', '3', '3', '3'])
})

test('a list that gets more room asks for what fits there, once', async () => {
  const rows = names.map(_id => ({ _id }))
  // One list scrolls with its page, the other inside a tab of a page that is fixed. Both have to
  // notice that their room has grown.
  const lists = {
    alone(vek: Vek) {
      const pages = usePages<{ _id: string }>(vek, 'some/list')
      return () => <PagedList pages={pages} row={row} />
    },
    'in a tab'(vek: Vek) {
      const tab = useListTab(vek, { title: '名单', endpoint: 'some/list', search: '找人', row })
      return () => <TabPages pages={[tab]} />
    },
  }
  for (const [place, setup] of Object.entries(lists)) {
    await openApp()
    const asked: string[] = []
    useTransport(async request => {
      const fields = Object.fromEntries(new URLSearchParams(await request.text()))
      asked.push(fields.page)
      return Response.json(page(rows, { ...fields, size: '20' }))
    })
    show(() => {
      const list = setup(useVek())
      return () => <Page fixed={place !== 'alone'}>{list()}</Page>
    })
    await see('第20行')
    await settled()
    // The place is part of the comparison so that a failure tells which of the two lists it was.
    expect([place, ...asked]).toEqual([place, '1'])
    // Twenty rows of 60 pixels are 1200 high: enough for 812, too few for 1400. The second page
    // makes 2400, so a third must not be asked for.
    await browser.viewport(375, 1400)
    try {
      await see('第40行')
      await settled()
      expect([place, ...asked]).toEqual([place, '1', '2'])
    } finally {
      // Later tests count on this size, so it is set back even when the expectations fail.
      await browser.viewport(375, 812)
    }
  }
})

test('a list renewed after some reading holds all its pages at once, and loses nothing when that fails', async () => {
  let mark = ''
  let broken = false
  const pages = await openList(fields =>
    broken
      ? new Response('', { status: 500 })
      : Response.json(
          page(
            names.map(name => name + mark),
            { ...fields, size: '20' },
          ),
        ),
  )
  await see('第20行')
  pages.more()
  await see('第40行')
  const lengths = new Set<number>()
  mark = '已阅'
  pages.renew()
  await until(() => {
    // Every look at the list notes its length. Had the rows been emptied, or replaced one page at
    // a time, a number other than 40 could turn up here.
    lengths.add(pages.items.length)
    // Row 40 closes the second page, so its new text shows that both pages have been renewed.
    expect(pages.items[39]).toBe('第40行已阅')
  })
  expect([pages.items[0], ...lengths, pages.finished]).toEqual(['第1行已阅', 40, false])

  broken = true
  pages.renew()
  await until(() => expect(pages.loading).toBe(false))
  // The old rows stay and the list does not count as failed, so the call to more below can simply
  // go on with page 3.
  expect([pages.items.length, pages.failed]).toEqual([40, false])
  broken = false
  pages.more()
  await see('第45行已阅')
})

test('rows that come in above leave the reader in place, whether or not the browser sees to that', async () => {
  // With none the browser does not hold the scroll position when something is added above, so the
  // list has to correct it by itself. With auto the two must not both do it.
  for (const anchor of ['auto', 'none']) {
    // A copy, because the rows added below would otherwise get into the names that other tests
    // use.
    const rows = [...names]
    const pages = await openList(() => Response.json(rows))
    await see('第20行')
    const main = document.querySelector<HTMLElement>('main:not([inert] *)')!
    main.style.setProperty('overflow-anchor', anchor)
    // Row 20 begins 19 × 60 = 1140 pixels down the list, so it is in view from here.
    main.scrollTop = 1000
    const place = async () => (await see('第20行')).getBoundingClientRect().top
    const before = await place()
    rows.unshift('新来的', '更新的')
    pages.renew()
    await see('新来的')
    await settled()
    // Two new rows of 60 pixels would push it down by 120. A difference below half a pixel is let
    // pass.
    expect(await place()).toBeCloseTo(before, 0)
  }
})

test('what a detail shows is not undone by an earlier answer that comes late', async () => {
  await openApp()
  // Holds one function for each request, in the order in which they were sent. Nothing is answered
  // until the test calls one, with the title to answer.
  const late: ((title: string) => void)[] = []
  useTransport(() => new Promise(resolve => late.push(title => resolve(Response.json({ title })))))
  const kind: DetailKind<{ title: string }, { record: { title: string } }> = {
    param: 'id',
    title: '详情',
    reads: () => ({ record: ['some/record', {}] }),
    record: ({ record }) => record,
    pages: ({ title }) => [{ blocks: [{ text: title }] }],
  }
  let vek!: Vek
  show(() => {
    vek = useVek()
    return useDetail(vek, kind)
  })
  await until(() => expect(late).toHaveLength(1))
  // Asks again while the first request is still open, so that two are under way.
  vek.window.refresh()
  await until(() => expect(late).toHaveLength(2))
  late[1]('已办理')
  await see('已办理')
  // The first request is answered last. Its title is older than the one on display and has to be
  // ignored.
  late[0]('待办理')
  await settled()
  await see('已办理')
})

test('a list that begins anew does so at its top, also below other words', async () => {
  await openApp()
  useTransport(async () => Response.json({ data: names, page: 1, pages: 1 }))
  let pages!: Pages<string>
  show(() => {
    pages = usePages<string>(useVek(), 'some/list')
    return () => (
      <Page title="列表">
        <p class="h-10">说明</p>
        <PagedList pages={pages} row={name => <p class="h-[60px]">{name}</p>} />
      </Page>
    )
  })
  await see('第45行')
  const scroller = [...document.querySelectorAll('main')].at(-1)!
  scroller.scrollTop = 900
  // A frame passes so that the list can learn of the scrolling before it begins anew.
  await new Promise(requestAnimationFrame)
  pages.restart()
  await until(() => expect(pages.ready).toBe(true))
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
  // The words above the list are 40 pixels high, so at 40 the first row stands at the upper edge.
  // A little less is fine, but never further down the list.
  expect(scroller.scrollTop).toBeLessThanOrEqual(40)
})

test('a search shows its results from the first one', async () => {
  await openApp()
  // The answer is the same for any search, so the list is as long afterwards as before. The way
  // back to the top cannot come from a shorter list.
  useTransport(async () => Response.json(names.map(_id => ({ _id }))))
  const people = () => ({ title: '名单', endpoint: 'some/list', search: '找人', row })
  screens['test/people'] = { load: async () => ({ default: listScreen({ people }) }), options: { list: 'people' } }
  createWindow('/test/people').show()
  const scroller = (await see('第45行')).closest('.overflow-y-auto')!
  scroller.scrollTop = 900
  await tap('搜索')
  await until(() => expect(scroller.scrollTop).toBe(0))
  await see('第45行')
  // Looked at again once the results are drawn, in case the old position is restored with them.
  expect(scroller.scrollTop).toBe(0)
})

test('of a long answer only the rows in view are drawn, down to the last one', async () => {
  const many = Array.from({ length: 5000 }, (_, at) => `第${at + 1}行`)
  const pages = await openList(() => Response.json(many))
  await see('第1行')
  const rows = () => document.querySelectorAll('.paged-list p')
  // All 5000 rows would be 300,000 pixels high. The list may draw what is in view and some rows
  // around it, but far from all.
  expect(rows().length).toBeLessThan(100)
  const scroller = document.querySelector('.paged-list')!.closest('main')!
  const end = (element: Element) => element.getBoundingClientRect().bottom
  // The last row drawn has to reach the lower edge, or the reader would see a gap there.
  await until(() => expect(end([...rows()].at(-1)!)).toBeGreaterThanOrEqual(end(scroller)))
  await until(() => {
    // Set again on each try, since a single jump need not arrive at the last row while rows are
    // still being drawn.
    scroller.scrollTop = scroller.scrollHeight
    expect(rows()[rows().length - 1].textContent).toBe('第5000行')
  })
  expect(pages.items).toHaveLength(5000)
})

test('an answer that a newer search has overtaken is dropped', async () => {
  const late: (() => void)[] = []
  const pages = await openList(({ text }) => {
    if (text !== 'slow') return Response.json([`${text}的结果`])
    // A slow search is kept open until the test lets its answer go.
    return new Promise(resolve => late.push(() => resolve(Response.json(['旧结果']))))
  })
  search = 'slow'
  // The text is changed between two loads that follow each other directly. That one slow request
  // is found below shows that the first load still took the old text.
  pages.load()
  search = 'fast'
  pages.load()
  await see('fast的结果')
  await until(() => expect(late).toHaveLength(1))
  late[0]()
  // Time for the late answer to do harm, before the test looks whether it did.
  await settled()
  await gone('旧结果')
  expect(pages.items).toEqual(['fast的结果'])
})

test('an empty list says so', async () => {
  await openList(() => Response.json({ success: true, data: { data: [], page: 1, pages: 0 } }))
  await see('暂无内容')
})

test('a login page in the place of a list is a failure, and one broken row leaves the others', async () => {
  // The broken row is reported to the console. The spy keeps that out of the output and proves
  // that it happened.
  const report = vi.spyOn(console, 'error').mockImplementation(() => {})
  // The first answer is a page of HTML with a good status, so only its body can show that it is no
  // list. In the second, the object in the middle has no trim, so drawing that row throws.
  const answers = [new Response('<html>请登录上网</html>'), Response.json(['第一行', { name: '第二行' }, '第三行'])]
  await openList(() => answers.shift()!)
  // This button shows that the first answer was taken for a failure; the tap fetches the second.
  await tap('重新加载')
  await see('第三行')
  await see('第一行')
  expect(report).toHaveBeenCalled()
  report.mockRestore()
})

/** A finger that moves to the left over an element, as pages that swipe hear it. */
function pullLeft(element: Element): void {
  // Begins 200 pixels inside the element and ends 150 further left, with one step between.
  const { left, top } = element.getBoundingClientRect()
  for (const [type, moved] of [
    ['touchstart', 0],
    ['touchmove', 60],
    ['touchmove', 150],
    ['touchend', 150],
  ] as const) {
    const touch = new Touch({ identifier: 1, target: element, clientX: left + 200 - moved, clientY: top + 5 })
    // At the end no finger is left on the screen, so the lists of touches are empty and only
    // changedTouches still names it.
    const touches = type === 'touchend' ? [] : [touch]
    element.dispatchEvent(
      new TouchEvent(type, {
        touches,
        targetTouches: touches,
        changedTouches: [touch],
        bubbles: true,
        cancelable: true,
      }),
    )
  }
}

test('tabs tell of each change, the way back to the first too, and only the page on display can be reached', async () => {
  await openApp()
  const shown: number[] = []
  // Seven long titles are wider than the phone, so their row has something to scroll.
  const inner: TabPage[] = ['甲', '乙', '丙', '丁', '戊', '己', '庚'].map(title => ({
    title: `${title}类会议的名称`,
    content: () => <p>{title}类的内容</p>,
  }))
  const pages: TabPage[] = [
    { title: '第一页', content: () => <input placeholder="第一页的字段" /> },
    { title: '第二页', content: () => <TabPages pages={inner} /> },
    { title: '第三页', content: () => <p>第三页的内容</p> },
  ]
  show(() => () => (
    <Page fixed>
      <TabPages pages={pages} onChange={at => shown.push(at)} />
    </Page>
  ))
  await see('第一页的字段')
  await gone('甲类的内容')
  await tap('第二页')
  const page = await see('甲类的内容')
  const width = document.querySelector('.phone')!.clientWidth
  // The page inside has to be as wide as the phone, although it stood out of view before this tap.
  expect(page.closest('.van-swipe-item')!.clientWidth).toBe(width)
  await gone('第一页的字段')

  // The row of titles can be pulled without moving the pages around it; the page below it moves them.
  pullLeft(page.closest('.tab-pages')!.querySelector('.van-tabs__wrap')!)
  await settled()
  // One change so far, from the tap; the pull on the titles added none.
  expect(shown).toEqual([1])
  await tap('第一页')
  await settled()
  pullLeft(await see('第一页的字段'))
  await see('甲类的内容')
  await tap('第一页')
  // To the second by a tap, back by a tap, to the second by a pull, and back again.
  expect(shown).toEqual([1, 0, 1, 0])
})

test('a tall picture is cut to the place that it has', async () => {
  await openApp()
  const address = URL.createObjectURL(await picture(30, 90))
  show(() => () => (
    <Page title="图片">
      <span class="grid aspect-[2/1] w-[200px] place-items-center">
        <RowPicture address={address} icon="flag" />
      </span>
    </Page>
  ))
  const shown = await until(() => {
    const found = document.querySelector<HTMLImageElement>(`img[src="${address}"]`)!
    // The natural height is known only once the picture has loaded; until then this fails and is
    // tried again.
    expect(found.naturalHeight).toBe(90)
    return found
  })
  // A place 200 wide at two to one is 100 high. Drawn at full width, a picture of 30 by 90 would
  // be 600 high, so it has to be cut.
  for (const box of [shown, shown.parentElement!]) expect(box.getBoundingClientRect().height).toBe(100)
})
