/*
 * Checks the search screen `dy/index/search`: its stored history, the paging of its hits, and the
 * screen each kind of hit opens. The history is read straight from storage under `searchHistory`,
 * while searches are read from the watched requests as `title|page`. So 港口|1 means the first page
 * for 港口. The last test serves one hit of every kind it knows and one of a kind it does not.
 */
import { expect, test } from 'vitest'
import type { Demo } from '../../demo/server'
import { storage } from '../../src/platform/storage'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { answering, enter, find, onScreen, openApp, see, tap, until, watchRequests } from '../phone'

const field = '请输入关键字'
const history = () => JSON.parse(storage.read('searchHistory') ?? '[]')

/** Opens the search, and notes each page that it asks for. */
async function openSearch(): Promise<{ demo: Demo; asked: () => string[] }> {
  const demo = await openApp({ phone: '13800000001' })
  const requests = watchRequests(demo)
  // A function, because `requests` keeps growing and has to be filtered anew at each look.
  const asked = () =>
    requests.filter(([name]) => name === 'reuseRetrieveAll/search').map(([, { title, page }]) => `${title}|${page}`)
  createWindow('/dy/index/search').show()
  await see(field)
  return { demo, asked }
}

test('the history keeps each text once, in the order of its first use', async () => {
  const { asked } = await openSearch()
  // Texts are compared as typed, so 港口 with a trailing space is an entry of its own, and so is the
  // empty text. Six searches run, but the second 党员 and the second empty text add nothing, which
  // leaves four entries.
  for (const text of ['党员', '港口 ', '港口', '党员', '', '']) {
    await enter(field, text)
    await tap('搜索')
  }
  await until(() => expect(asked()).toHaveLength(6))
  expect(history()).toEqual(['党员', '港口 ', '港口', ''])
  await enter(field, '港')
  // The history shows only while the field is empty.
  expect(find('历史搜索')).toBeUndefined()
  await enter(field, '')
  const entries = (await see('历史搜索')).closest('section')!.querySelectorAll<HTMLElement>('div > button')
  // Pressing an entry searches at once from page 1, without the search button, and leaves the
  // history at four.
  entries[1].click()
  await until(() => expect(asked().at(-1)).toBe('港口|1'))
  expect(history()).toHaveLength(4)
  await enter(field, '')
  await tap('清空')
  await see('暂无搜索记录')
  // Clearing removes the key itself and does not store an empty list.
  expect(storage.read('searchHistory')).toBeNull()
})

test('later pages belong to the search whose hits are shown, and a failed search begins anew', async () => {
  const { demo, asked } = await openSearch()
  await enter(field, '党')
  await tap('搜索')
  await see('办公室党支部党员大会')
  // The new text is typed but not yet searched for, so scrolling must still fetch page 2 of 党.
  await enter(field, '党支部')
  // A `main` inside an inert element is passed over.
  const scroll = () => document.querySelector('main:not([inert] *)')?.scrollTo(0, 1e6)
  scroll()
  await until(() => expect(asked()).toEqual(['党|1', '党|2']))
  demo.fail('reuseRetrieveAll/search', 'break')
  await tap('搜索')
  await tap('确认')
  demo.fail('reuseRetrieveAll/search', null)
  // The failed search has taken the earlier hits away, so those seen below come from loading
  // again.
  expect(find('办公室党支部党员大会')).toBeUndefined()
  await tap('重新加载')
  await see('办公室党支部党员大会')
  // The failed search and its repetition both ask for page 1. Requests after these two are not
  // compared.
  expect(asked().slice(2, 4)).toEqual(['党支部|1', '党支部|1'])
})

test('each kind of hit has its label and opens its screen; an unknown kind only shows itself', async () => {
  // The last entry is the name under which the opened screen receives the id of the hit.
  const kinds: [type: number, label: string, path: string, id: string][] = [
    [1, '新闻', 'theme/imgtext/imgtext', 'newsId'],
    [3, '活动', 'theme/activity/detail', 'activityid'],
    [4, '会议', 'theme/meets/detail', 'detaillsId'],
    [5, '论坛', 'theme/interaction/messageDetail', 'messageId'],
    [6, '活动', 'theme/activity/detail', 'activityid'],
    [7, '活动', 'theme/imgtext/imgtext', 'newsId'],
    [8, '奖惩', 'theme/honour/sectiondetail', 'activityid'],
    [9, '奖惩', 'theme/honour/peopledetail', 'activityid'],
    [10, '通知公告', 'manage/inform/detail', 'detailid'],
    [11, '通知公告', 'manage/inform/detail', 'detailid'],
    [12, '学习', 'theme/studys/curriculumDetail', 'curriclumid'],
    [13, '信箱', 'theme/consultation/mailboxDetail', 'mailboxId'],
    [15, '本地资源库', 'theme/imgtext/lilbraryNews', 'newsId'],
    [16, '网络学习资源库', 'theme/imgtext/lilbraryNews', 'newsId'],
    [18, '网络新闻资源库', 'theme/imgtext/librarydetail', 'newsId'],
    [19, '任务', 'theme/task/detail', 'dId'],
  ]
  const { demo } = await openSearch()
  const meeting = { userId: '9', type: 0, classifystate: '7011', classifystateText: '政治生活', actCode: 'x' }
  const related = 'reuseFunctionCategory/getConferenceRelevantParameter'
  // `more` is sent along but is missing from the parameters expected below: only the fields of
  // `meeting` may be passed on.
  answering(demo, related, { success: true, data: { ...meeting, more: 1 } })
  // 14 is not among `kinds`, so its row must show its title without being a button.
  const data = [14, ...kinds.map(([type]) => type)].map(functionType => ({
    _id: `h${functionType}`,
    title: `第${functionType}类`,
    functionType,
    createTime: '2026-05-04',
  }))
  answering(demo, 'reuseRetrieveAll/search', { success: true, data: { data, page: 1, pages: 1 } })
  const asked = watchRequests(demo)
  await tap('搜索')
  expect((await see('第14类')).closest('button')).toBeNull()
  for (const [type, label, path, id] of kinds) {
    const title = await see(`第${type}类`)
    expect(title.closest('button')!.textContent).toBe(`第${type}类${label}2026-05-04`)
    title.click()
    await onScreen(`dy/${path}`)
    expect(topWindow()!.id).toBe(`${path.split('/').at(-1)}.html`)
    // A hit of type 1 passes just { newsId: 'h1' }. Only type 4 adds the fields of the meeting and
    // `modelType`; for the others the spread of `false` adds nothing.
    expect(topWindow()!.params).toEqual({ [id]: `h${type}`, ...(type === 4 && { ...meeting, modelType: 1 }) })
    topWindow()!.close()
  }
  expect(asked).toContainEqual([related, { conferenceId: 'h4' }])
})
