/*
 * Checks the entries of the party work menu and the life of a video meeting's room, from the
 * choice of a role to giving the room back. The meeting tests watch the requests from before the
 * menu opens and keep those under `zhumu/`, so the number and order of these calls is what they
 * measure. The roles come from `user/myfunction` while the menu loads. They decide whether a press
 * starts the meeting at once or first offers 普通用户 and 管理员.
 */
import { expect, test } from 'vitest'
import { pressBack } from '../../src/platform/windows/back_key'
import { shownBox } from '../../src/platform/windows/dialogs'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import {
  answered,
  find,
  gone,
  holding,
  onScreen,
  openApp,
  screenOnTop,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const menu = 'gaiban/index/partWork'

/** What the meeting service was asked. */
const toService = (asked: ReturnType<typeof watchRequests>) => asked.filter(([name]) => name.startsWith('zhumu/'))

async function openMenu(path = menu) {
  const window = createWindow(`/${path}`)
  window.show()
  await see('视频会议')
  // The roles come without a sign on the page.
  await answered()
  return window
}

test('an entry opens its screen', async () => {
  await openApp({ phone: '13800000004' })
  await openMenu()
  const meetings = 'gaiban/funmodule/conferActivities/meeting/myagenda'
  // Entries without parameters must open with an empty object; the id is compared only where one
  // is given.
  const entries: [label: string | RegExp, path: string, params?: object, id?: string][] = [
    ['专题会议', meetings, { type: 2 }, 'myagenda.html'],
    [/^组织生活会\s民主评议$/, 'gaiban/funmodule/organization/menu', {}, 'menu.html'],
    ['党费缴纳', 'gaiban/manage/Party_pay'],
    ['随手拍', 'gaiban/forum/tab-webview-subpage-forum', {}, 'forum/tab-webview-subpage-forum.html'],
  ]
  for (const [label, path, params = {}, id] of entries) {
    await tap(label)
    await onScreen(path)
    const opened = topWindow()!
    expect(opened.params).toEqual(params)
    if (id) expect(opened.id).toBe(id)
    opened.close()
  }
})

test('a member joins a video meeting at once, and its resources are given back once', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const asked = watchRequests(demo)
  // The start stands in the menu and on a screen of its own; both are open.
  await openMenu()
  await openMenu('dy/theme/videoMeeting')
  await tap(/^视频会议$/)
  // The code is read off the box because the release further down must name this very room.
  const zcode = (await see(/zcode：ZM\d+/)).textContent?.match(/ZM\d+/)?.[0]
  await tap('确认')
  await until(() => expect(toService(asked)).toHaveLength(2))
  // Two calls are enough to end the wait above. Settling gives a surplus call, such as a second
  // release from the other open screen, time to show up.
  await settled()
  expect(toService(asked)).toEqual([
    ['zhumu/getResources', { type: '2' }],
    ['zhumu/releaseResources', { zcode }],
  ])
})

test('whoever goes back while a video meeting is prepared gives its room back', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const asked = watchRequests(demo)
  // The answer is held back until `release()` is called, so the back press surely falls into the
  // preparation.
  const release = holding(demo, 'zhumu/getResources')
  await openMenu('dy/theme/videoMeeting')
  await tap(/^视频会议$/)
  await see('加载中...')
  pressBack()
  await gone('加载中...')
  // The room arrives only now, when nobody wants it any more, and still has to be given back.
  release()
  await until(() =>
    expect(toService(asked).map(([name]) => name)).toEqual(['zhumu/getResources', 'zhumu/releaseResources']),
  )
  // Going back ended the loading only: the screen beneath stays, and no meeting box follows the
  // late answer.
  expect([screenOnTop(), shownBox()]).toEqual(['dy/theme/videoMeeting', null])
})

test('who may lead a video meeting chooses the role first', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const asked = watchRequests(demo)
  await openMenu()
  await tap('视频会议')
  await see('普通用户')
  await tap('取消')
  await gone('普通用户')
  // Cancelling the choice must not take a room.
  expect(toService(asked)).toEqual([])
  demo.fail('zhumu/getResources', 'refuse')
  await tap('视频会议')
  await tap('管理员')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  // 管理员 asks with type 1, where the member above asked with 2. The refused request brought no
  // room, so no release follows.
  expect(toService(asked)).toEqual([['zhumu/getResources', { type: '1' }]])
  expect(find('视频会议（演示）')).toBeUndefined()
})

test('a video meeting that is wanted before the roles have come asks for them again', async () => {
  const demo = await openApp({ phone: '13800000003' })
  demo.fail('user/myfunction', 'refuse')
  const asked = watchRequests(demo)
  await openMenu()
  // This closes the message about the roles that failed with the menu; the second 确认 closes the
  // one caused by the press.
  await tap('确认')
  await tap('视频会议')
  await tap('确认')
  expect(toService(asked)).toEqual([])
  // With the failure lifted, the next press fetches the roles itself and offers the choice,
  // without the menu being opened again.
  demo.fail('user/myfunction', null)
  await tap('视频会议')
  await see('普通用户')
})
