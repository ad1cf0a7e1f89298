/*
 * Runs the offline course screens of the phone app while the browser reports no network. Two lists
 * in the session store feed the screens: chapters, and the courses they belong to by `_id`. The
 * tests open a screen, tap what is visible by its text, then check the store, the parameters of
 * the top window or a spied link click. Only the deleting test changes the lists, and it counts on
 * their order.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getObj, set } from '../../src/core/client/session_store'
import { files } from '../../src/platform/files'
import { shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { gone, onScreen, openApp, openScreen, see, tap, until } from '../phone'

const megabyte = 1048576
/**
 * 30 of 120 played gives the 25.00% on the row, and three chapters of one megabyte give 3.00MB on
 * the course.
 */
const chapter = (course: string, id: string, type: number, others = {}) => ({
  _id: course,
  chapterId: id,
  title: `课件${id}`,
  type,
  size: megabyte,
  downUrl: `_downloads/${id}`,
  allTime: 120,
  finishedTime: 30,
  ...others,
})
/**
 * Course b's chapter stands between those of course a, so removal has to go by course and not by
 * position. Chapter 3 has no total time, hence no played share.
 */
const chapters = [
  chapter('a', '1', 0),
  chapter('b', '4', 1),
  chapter('a', '2', 1),
  chapter('a', '3', 2, { allTime: undefined }),
]
/**
 * The name carries markup, yet the screens must list it as plain 党章公开课.
 */
const courses = [
  { _id: 'a', personalBaseName: '<b>党章</b>公开课' },
  { _id: 'b', personalBaseName: '港口安全' },
]
const folder = 'gaiban/funmodule/studys/'
const registries = () => [getObj<object[]>('_studyDownloads'), getObj<object[]>('_curriclumDownloads')]

beforeEach(async () => {
  await openApp({ phone: '13800000003' })
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  set('_studyDownloads', chapters)
  set('_curriclumDownloads', courses)
})

test('what was downloaded is listed by course and opens from the phone without a network', async () => {
  openScreen(`${folder}offLineCourse`)
  await see('1个课件')
  await tap('党章公开课')
  await see('3个课件 3.00MB')
  const cases: [title: string, path: string][] = [
    ['课件1', 'video'],
    ['课件2', 'audio'],
  ]
  for (const [title, path] of cases) {
    const row = (await see(title)).closest('button')
    expect(row?.textContent).toContain('已播25.00%')
    await tap(title)
    await onScreen(folder + path)
    const entry = chapters.find(chapter => chapter.title === title)!
    const { data, ...others } = topWindow()!.params
    // The player gets the whole entry as JSON text in `data`; `recordId` is the course's id, not
    // the chapter's.
    expect([JSON.parse(data as string), others]).toEqual([entry, { downurl: entry.downUrl, recordId: 'a' }])
    topWindow()!.close()
  }
  await files.write('_downloads/3', new Blob(['x'], { type: 'application/pdf' }))
  // A document opens through a link click, which is stubbed so that the browser doesn't act on it.
  const shown = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  expect((await see('课件3')).closest('button')?.textContent).not.toContain('已播')
  await tap('课件3')
  await until(() => expect(shown).toHaveBeenCalledOnce())
})

test('what is kept of the study library stands below the courses', async () => {
  await files.write('_downloads/5', new Blob(['x'], { type: 'application/pdf' }))
  set('_downloads', [
    { type: 2, typeId: '7', title: '港口之声', url: '_downloads/7', duration: 90, size: 2048 },
    { type: 3, typeId: '5', title: '讲解词', fileid: '5', url: '_downloads/5', size: '2.00M' },
    { type: 3, typeId: '6', title: '导游图', fileid: '6', url: '_downloads/6' },
  ])
  openScreen(`${folder}offLineCourse`)
  await see('党章公开课')
  await see('2.00M')
  // An entry without a size shows its title alone, with no empty or zero size beside it.
  expect((await see('导游图')).closest('button')?.textContent).toBe('导游图')
  const shown = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  await tap('讲解词')
  await until(() => expect(shown).toHaveBeenCalledOnce())
  await tap('港口之声')
  await onScreen('gaiban/study/voiceSub')
  expect(topWindow()!.params).toEqual({ studyId: '7' })
  // Whoever has signed in since has no answer about it any more.
  await see('00:00/01:30')
  expect(shownBox()).toBeNull()
})

test('chapters are taken off the list, and their course with the last of them', async () => {
  openScreen(`${folder}offLineCourse`)
  await tap('党章公开课')
  await tap('编辑')
  await onScreen(`${folder}offLineCourseEdit`)
  await tap('课件2')
  await tap('删除(1)')
  await see('确定删除所选内容吗？')
  await tap('取消')
  await see('删除失败！')
  // Cancelling reports a failure and must leave both lists untouched.
  expect(registries()).toEqual([chapters, courses])
  await tap('删除(1)')
  await tap('确定')
  await see('删除成功！')
  expect(registries()).toEqual([chapters.filter(({ chapterId }) => chapterId !== '2'), courses])
  await tap('全选')
  await tap('删除(2)')
  await tap('确定')
  await see('暂无数据')
  // Chapters 1 and 3 were course a's last, so its entry goes too; chapter 4 and course b stay.
  expect(registries()).toEqual([[chapters[1]], [courses[1]]])
  // The screens beneath show it, too.
  await tap('返回')
  await tap('返回')
  await onScreen(`${folder}offLineCourse`)
  await gone('党章公开课')
  await see('港口安全')
})
