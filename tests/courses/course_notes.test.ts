/*
 * Takes a note on a course through its life: written with a picture, commented on by another
 * member, answered and deleted, then reported and liked in tests of their own. The editions differ
 * in endpoints, comment type and the name of the id field, which the table of the first test
 * supplies. Requests are watched and the demo's notes read, so that both the sent fields and their
 * effect are checked.
 */
import { expect, test } from 'vitest'
import { courseNotes } from '../../demo/courses/course_notes'
import { courses } from '../../demo/courses/courses'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import { account, answered, askAs, enter, gone, onScreen, openApp, openScreen, see, tap, watchRequests } from '../phone'

test.each([
  ['gaiban/funmodule/studys', 'app/bsaegained/', 91, 'gainedId', '13800000003', '13800000004'],
  ['dy/theme/studys', 'app/newbsaegained/', 92, 'basegainedId', '13800000001', '13800000002'],
])('a note on a course in %s is written, answered and taken back', async (folder, api, type, id, phone, other) => {
  const demo = await openApp({ phone })
  const asked = watchRequests(demo)
  // The latest request counts, since `sendMessage` is asked more than once.
  const last = (name: string) => asked.findLast(([endpoint]) => endpoint === name)?.[1]
  const [{ _id: baseId }] = courses(demo.tenant)
  openScreen(`${folder}/publish`, { baseId })
  // Blanks alone count as no content and bring up the message. The blank after a real text,
  // further down, is sent as typed.
  await enter('您的学习心得...', '  ')
  await tap('发表')
  await see('请填写消息内容')
  await tap('确认')
  await enter('您的学习心得...', '听了两遍 ')
  // The picture is laid ready first, because the tap on the album takes it at once.
  willChoose(await picture(40, 30))
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('删除图片1')
  // After an odd answer text and picture must still be there: the second tap on 发表 sends them
  // without their being entered again.
  demo.fail(`${api}sendMessage`, 'odd')
  await tap('发表')
  await see('发布失败')
  await tap('确认')
  demo.fail(`${api}sendMessage`, null)
  await tap('发表')
  await see('发布成功')
  await answered()
  const [note] = courseNotes(demo.tenant)
  const images = note.pictures.join()
  // Without this the comparison below would also hold if the picture had been lost on both sides.
  expect(images).not.toBe('')
  expect(last(`${api}sendMessage`)).toEqual({ baseId, type: '0', realContent: '听了两遍 ', images, anonymous: '0' })
  expect(last(`${api}updateHeartNum`)).toEqual({ personalBaseId: baseId })

  await askAs(demo, other, 'comment/add', { type: String(type), typeId: note._id, realContent: '我也去听' })
  openScreen(`${folder}/gainedDetail`, { messageId: note._id })
  await see('无分类')
  await tap('我也去听')
  await tap('回复')
  await enter(`回复:${account(demo, other).name}`, '一起去')
  await tap('发布')
  // Two entries: the other member's comment and the reply to it.
  await see('(2)')
  expect(last('comment/reply')).toMatchObject({ type: String(type), typeId: note._id })
  await tap('更多')
  // One's own note offers deletion in the place of reporting.
  await gone('举报')
  await tap('删除')
  await tap('确认')
  await see('删除消息成功！')
  expect(last(`${api}delMessage`)).toEqual({ [id]: note._id })
  expect(courseNotes(demo.tenant)).not.toContain(note)
})

test.each(['gaiban/funmodule/studys', 'dy/theme/studys'])(
  'in %s whoever reports a note stays with it',
  async folder => {
    const phone = '13800000003'
    const demo = await openApp({ phone })
    // Someone else's note is needed, as reporting is not offered on one's own.
    const note = courseNotes(demo.tenant).find(({ userId }) => userId !== account(demo, phone)._id)!
    openScreen(`${folder}/gainedDetail`, { messageId: note._id })
    await tap('更多')
    await tap('举报')
    await tap('提交')
    await tap('确认')
    await onScreen(`${folder}/gainedDetail`)
  },
)

test('a note on a course has one number of likes, wherever and in whichever edition it is read', async () => {
  const phone = '13800000003'
  const demo = await openApp({ phone })
  const { data: notes } = await askAs(demo, phone, 'app/bsaegained/list')
  // A note not yet liked by this member, so that the tap adds one and does not take one away.
  const { _id: messageId, zanTimes } = notes.find(({ zaned }: { zaned: boolean }) => !zaned)
  openScreen('gaiban/funmodule/studys/gainedDetail', { messageId })
  await see(`点赞${zanTimes}`)
  openScreen('gaiban/study/gainedDetail', { messageId })
  await tap(`点赞${zanTimes}`)
  await see(`点赞${zanTimes + 1}`)
  // The window beneath showed the old number when the like was given above it, and must have
  // caught up when it is uncovered.
  topWindow()!.close()
  await see(`点赞${zanTimes + 1}`)
  const classic = await askAs(demo, '13800000001', 'app/newbsaegained/detail', { basegainedId: messageId })
  expect(classic.zanTimes).toBe(zanTimes + 1)
})
