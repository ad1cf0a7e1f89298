import { expect, test } from 'vitest'
import { defineComponent } from 'vue'
import { page } from '../../demo/answers'
import { useVek } from '../../src/core/client/vek'
import { PagedList } from '../../src/core/kit/lists/paged_list'
import { type Pages, readPage, usePages } from '../../src/core/kit/lists/pages'
import { Page } from '../../src/core/kit/page/page'
import { useTransport } from '../../src/platform/http'
import { createWindow } from '../../src/platform/windows'
import { screens } from '../../src/screens'
import { gone, openApp, see, settled, tap, until } from '../phone'

const names = Array.from({ length: 45 }, (_, at) => `第${at + 1}行`)

/** A screen with one list, and what its server does. */
async function openList(
  answer: (fields: Record<string, string>) => Response | Promise<Response>,
): Promise<Pages<string>> {
  await openApp()
  useTransport(async request => answer(Object.fromEntries(new URLSearchParams(await request.text()))))
  let pages!: Pages<string>
  const path = `test/list${++lists}`
  screens[path] = {
    load: async () => ({
      default: defineComponent(() => {
        pages = usePages<string>(useVek(), 'some/list', () => ({ text: search }))
        return () => (
          <Page title="列表">
            <PagedList pages={pages} row={name => <p class="h-[60px]">{name}</p>} />
          </Page>
        )
      }),
    }),
  }
  createWindow(`/${path}`).show()
  await until(() => expect(pages).toBeDefined())
  return pages
}
let search = ''
let lists = 0

test('the shapes in which pages arrive', () => {
  const bare = { data: [1], page: 1, pages: 2 }
  const cases: [unknown, unknown[], boolean][] = [
    [bare, [1], true],
    [{ success: true, data: { ...bare, page: '2' } }, [1], false],
    [[1, 2], [1, 2], false],
    [{ data: [3] }, [3], false],
    [{ success: false }, [], false],
    ['', [], false],
  ]
  for (const [answer, items, more] of cases) expect(readPage(answer)).toEqual({ items, more })
})

test('a list loads page after page to its end, and a page that failed is tried again', async () => {
  const asked: string[] = []
  const failures = [new Response('', { status: 500 }), Response.json({ success: false })]
  const pages = await openList(fields => {
    asked.push(fields.page)
    if (fields.page === '3' && failures.length) return failures.shift()!
    return Response.json(page(names, { ...fields, size: '20' }))
  })
  await see('第20行')
  const scroll = () => document.querySelector('main:not([inert] *)')?.scrollTo(0, 1e6)
  scroll()
  await see('第40行')
  scroll()
  await tap('确认')
  await see('没有加载成功，点这里重试')
  expect(pages.items).toHaveLength(40)
  await tap('没有加载成功，点这里重试')
  await until(() => expect(asked).toHaveLength(4))
  await tap('没有加载成功，点这里重试')
  await see('第45行')
  await see('没有更多了')
  expect(asked).toEqual(['1', '2', '3', '3', '3'])
})

test('an answer that a newer search has overtaken is dropped', async () => {
  const late: (() => void)[] = []
  const pages = await openList(({ text }) => {
    if (text !== 'slow') return Response.json([`${text}的结果`])
    return new Promise(resolve => late.push(() => resolve(Response.json(['旧结果']))))
  })
  search = 'slow'
  pages.refresh()
  search = 'fast'
  pages.refresh()
  await see('fast的结果')
  await until(() => expect(late).toHaveLength(1))
  late[0]()
  await settled()
  await gone('旧结果')
  expect(pages.items).toEqual(['fast的结果'])
})

test('an empty list says so', async () => {
  await openList(() => Response.json({ success: true, data: { data: [], page: 1, pages: 0 } }))
  await see('暂无内容')
})
