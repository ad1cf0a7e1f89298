/*
 * Study notes are published, read, answered, liked and reported on the board and in their details,
 * by one member on the phone and another through askAs. Screens lie on top of one another in the
 * document, so a change made in the detail must also reach the board below it. Fake timers, held
 * answers and a replaced fetch create the moments that some tests need.
 */
import { expect, test, vi } from 'vitest'
import { notes } from '../../demo/community/notes'
import { reports } from '../../demo/community/social'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import {
  account,
  askAs,
  enter,
  find,
  gone,
  holding,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

test('a note goes to its group, is read by others, answered, and taken back', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const asked = watchRequests(demo)
  openScreen('gaiban/study/gainedList')
  await tap('发布')
  await enter('学习心得...', ' 三点体会 ')
  await tap('发表')
  await see('请选择要发送消息的群组')
  await tap('确认')
  await tap('选择群组')
  await tap('完成')
  await see('无分类')
  await tap('选择群组')
  await tap('专题党课心得')
  await tap('完成')
  willChoose(await picture(40, 30))
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('删除图片1')
  demo.fail('study/gained/sendMessage', 'refuse')
  await tap('发表')
  await tap('确认')
  demo.fail('study/gained/sendMessage', null)
  await tap('发表')
  await onScreen('gaiban/study/gainedList')
  await see('三点体会')
  const [note] = notes(demo.tenant)
  // The last attempt counts, as the first was refused. Its text keeps the outer spaces, and the
  // images go as the ids stored with the note, joined by commas.
  const sent = asked.filter(([name]) => name === 'study/gained/sendMessage').at(-1)![1]
  expect(sent).toEqual({
    groupId: '922',
    type: '2',
    realContent: ' 三点体会 ',
    anonymous: '0',
    images: note.pictures.join(','),
  })
  expect(note.pictures).toHaveLength(1)

  await askAs(demo, '13800000004', 'comment/add', { type: '90', typeId: note._id, realContent: '学到了' })
  await tap('三点体会')
  await see('专题党课心得')
  await tap('学到了')
  await tap('回复')
  await enter(`回复${account(demo, '13800000004').name}`, '互相学习')
  await tap('发布')
  await see('互相学习')
  await see('(2)')
  pressBack()
  await onScreen('gaiban/study/gainedList')
  // The comment and the answer to it both count.
  await see('评论2')
  await tap('三点体会')
  await tap('更多')
  await gone('举报')
  await tap('删除')
  await tap('确认')
  await onScreen('gaiban/study/gainedList')
  await gone('三点体会')
})

test('the board waits between two notes, also under another screen; a group does not', async () => {
  await openApp({ phone: '13800000003' })
  openScreen('gaiban/study/gainedList')
  await see('发布')
  // Faking starts before the publish screen opens, so the countdown runs on the fake clock from
  // its beginning; setTimeout is not in the list and stays real.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date', 'performance'] })
  try {
    find('发布')!.click()
    await onScreen('gaiban/study/publish')
    await vi.advanceTimersByTimeAsync(1000)
    pressBack()
    // One second spent on the publish screen leaves 29 of 30. After 30 seconds 0s is shown and the
    // button is still held; after 31 it reads 发布 again.
    await see('剩余时间29s')
    find('剩余时间29s')!.click()
    await vi.advanceTimersByTimeAsync(29_000)
    await see('剩余时间0s')
    // The tap during the wait must have opened nothing.
    expect(topWindow()!.path).toBe('gaiban/study/gainedList')
    await vi.advanceTimersByTimeAsync(1000)
    await see('发布')
  } finally {
    // Also needed after a failure, or the tests that follow would run on a clock that stands
    // still.
    vi.useRealTimers()
  }
  openScreen('gaiban/study/gainedGroup', { groupId: '921', groupName: '党史学习' })
  for (let time = 0; time < 2; time++) {
    await tap('发布')
    await onScreen('gaiban/study/publish')
    pressBack()
    await onScreen('gaiban/study/gainedGroup')
  }
})

test('two quick taps send one like, and it counts on the board after the note has been left, or its answer lost', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const asked = watchRequests(demo)
  const [{ _id: gainedId, content }] = notes(demo.tenant)
  openScreen('gaiban/study/gainedList')
  await see(content)
  // Reads the buttons anew in document order: those of the board come first, that of the detail
  // opened over it last.
  const likes = () => [...document.querySelectorAll<HTMLElement>('[aria-label^=点赞]')]
  const before = Number(likes()[0].textContent)
  openScreen('gaiban/study/gainedDetail', { gainedId })
  await see('输入评论内容')
  const arrive = holding(demo, 'zan/addZan')
  // Both taps come before the held answer, so the second finds the first like still under way.
  likes().at(-1)!.click()
  likes().at(-1)!.click()
  pressBack()
  arrive()
  await until(() => expect(likes()[0].ariaPressed).toBe('true'))
  expect(likes()[0].textContent).toBe(String(before + 1))
  expect(asked.filter(([name]) => name.startsWith('zan/'))).toHaveLength(1)

  const usual = demo.fetch
  // The demo carries out the request before its answer is swapped for a 504, so the like is stored
  // although the phone hears of a failure.
  demo.fetch = async request => {
    const answer = await usual.call(demo, request)
    return request.url.endsWith('zan/addZan') ? new Response('', { status: 504 }) : answer
  }
  const other = likes().findIndex(({ ariaPressed }) => ariaPressed === 'false')
  likes()[other].click()
  await see('没有收到回复，刚才的操作可能已经成功，请确认后再重试')
  await until(() => expect(likes()[other].ariaPressed).toBe('true'))
})

test('a face leads to its person, unless the author is hidden; a report takes its words along', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const hidden = notes(demo.tenant).find(({ anonymous }) => anonymous)!
  const named = notes(demo.tenant).find(({ anonymous }) => !anonymous)!
  named.content = '署名的体会'
  // Asking for the notes of the hidden author's userId must not return this one, or it would give
  // its author away.
  const { data } = await askAs(demo, '13800000003', 'study/gained/gainedList', { userId: hidden.userId })
  expect(data).not.toContainEqual(expect.objectContaining({ _id: hidden._id }))
  openScreen('gaiban/study/gainedList')
  const face = async ({ content }: { content: string }) =>
    (await see(content)).closest('article')!.querySelector<HTMLElement>('button:has(img)')!
  ;(await face(named)).click()
  await onScreen('gaiban/mine/userSelf')
  expect(topWindow()!.params).toEqual({ userId: named.userId })
  topWindow()!.close()
  ;(await face(hidden)).click()
  await onScreen('gaiban/study/gainedDetail')
  await tap('更多')
  await tap('举报')
  await enter('请填写举报原因...', '抄来的')
  await tap('提交')
  await tap('确认')
  await onScreen('gaiban/study/gainedList')
  expect(reports(demo.tenant)[0].fields).toMatchObject({ type: '3', monitorId: '0', montName: '抄来的' })
})
