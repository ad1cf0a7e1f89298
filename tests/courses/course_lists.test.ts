/*
 * Taps through the course catalogue, the themes, the member's own courses and the collection, and
 * compares what is shown and asked for with the demo server's data. `rows` reads the courses from
 * the window on top. The second test runs once for each edition's folder and expects every step to
 * stay in that folder.
 */
import { expect, test } from 'vitest'
import { categories, subjects } from '../../demo/courses/courses'
import { studyOf } from '../../demo/courses/enrolments'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import { account, answered, gone, onScreen, openApp, openScreen, see, tap, until, watchRequests } from '../phone'

const phone = '13800000003'
const folder = 'gaiban/funmodule/studys'
/**
 * A course is recognised by the clamped element that holds its name. The window is looked up at
 * each call, because the one on top changes during a test.
 */
const rows = () => [...document.querySelectorAll(`[data-window="${topWindow()!.serial}"] button:has(.line-clamp-2)`)]

test('the catalogue is ordered and narrowed, and a category of the first level only shows those below it', async () => {
  const demo = await openApp({ phone })
  const asked = watchRequests(demo)
  openScreen(`${folder}/curriculumList`)
  // The fields of each request for the sorted list, in the order they were made.
  const sent = () => asked.filter(([name]) => name === 'app/resourcebase/appSort').map(([, fields]) => fields)
  await see('党章公开课')
  await tap('综合排序')
  await tap('按课时排序')
  await tap('全部课程')
  const [, { second }] = categories
  await tap('履职能力')
  const offered = [...document.querySelectorAll('.van-tree-select__item')].map(({ textContent }) => textContent)
  expect(offered).toEqual(second.map(({ name }) => name))
  await tap(second[1].name)
  await gone('党章公开课')
  await tap('全部课程')
  await tap('全部')
  // Going back leaves the panel first, and not the screen.
  pressBack()
  await gone('收起')
  await answered()
  // One request each for opening, for the new order and for the category of the second level.
  // Neither a category of the first level nor the tap on 全部 before going back may add another.
  expect(sent()).toEqual([
    { num: '1', classificationId: '' },
    { num: '4', classificationId: '' },
    { num: '4', classificationId: second[1]._id },
  ])
  const shown = rows().map(row => row.querySelector('.line-clamp-2')!.textContent)
  expect(shown).toEqual(['班组长能力提升', '港口安全管理', '应急处置与救援'])
})

test.each([folder, 'dy/theme/studys'])(
  'in %s themes and collections lead to the course page beside them',
  async where => {
    const demo = await openApp({ phone })
    const [theme] = subjects(demo.tenant)
    openScreen(`${where}/themelist`)
    await see(`课程数量:${theme.required.length}`)
    await tap(theme.name)
    // Exact equality, so the list of a theme receives its id and type and nothing more.
    expect(topWindow()!.params).toEqual({ thisId: theme._id, thisType: 1 })
    await tap(theme.required[0].name)
    expect(topWindow()).toMatchObject({
      path: `${where}/curriculumDetail`,
      id: 'curriculumDetail.html',
      params: { curriclumid: theme.required[0]._id },
    })

    const study = studyOf(demo.tenant, account(demo, phone))
    // More than three courses are needed, or the three rows below would not show that the page
    // cuts the list short.
    expect(study.joined.length).toBeGreaterThan(3)
    openScreen(`${where}/myStudys`)
    await until(() => expect(rows()).toHaveLength(3))
    await tap('更多')
    await tap('我的收藏')
    await onScreen(`${where}/collection`)
    await until(() => expect(rows()).toHaveLength(study.collected.length))
    // What was given up on the course page is gone from the list.
    rows()[0].dispatchEvent(new MouseEvent('click', { bubbles: true }))
    await onScreen(`${where}/curriculumDetail`)
    // The server's data is changed directly, so the list can only learn of it by asking again when
    // the course page above it closes.
    study.collected = study.collected.slice(1)
    topWindow()!.close()
    await until(() => expect(rows()).toHaveLength(study.collected.length))
  },
)
