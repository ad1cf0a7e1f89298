/*
 * Drives the upload screens for photos, minutes and attendance of meetings already held, in the
 * classic and the revised edition. A test opens the app on a demo server, takes a meeting object
 * out of the tenant's data and taps through the screens. It then inspects that same object, so
 * what was saved is seen without another request. demo.fail puts one endpoint out of order until
 * it is given null: 'break' leads to the app's own failure message, 'refuse' to the message sent
 * by the server.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { type Meeting, meetingRecord, meetingState, meetings } from '../../demo/meets/meetings'
import type { Demo } from '../../demo/server'
import { findWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import { answering, find, gone, onScreen, openApp, openScreen, see, tap, until, watchRequests } from '../phone'

const folder = { classic: '/dy/theme/meets/', revised: '/gaiban/funmodule/conferActivities/meeting/' }
const officers = { classic: '13800000001', revised: '13800000003' }

/** An officer's meeting that is over and has no photos. */
function heldMeeting(demo: Demo, type: number): Meeting {
  return meetings(demo.tenant).find(
    meeting => meeting.type === type && !meeting.minutes && meetingState(meeting) === 3,
  )!
}

async function addPictures(count: number): Promise<void> {
  // The choice is lined up before the taps, so it is ready when the album is asked for. The first
  // argument runs 10, 11, 12, which keeps the pictures of one call distinct.
  willChoose(...(await Promise.all(Array.from({ length: count }, (_, at) => picture(10 + at, 10)))))
  await tap('添加图片')
  await tap('从手机相册选择')
}

test('nine pictures at most; the new ones are sent first, then the stored ones that were kept', async () => {
  const demo = await openApp({ phone: officers.classic })
  const meeting = heldMeeting(demo, 0)
  // Seven stored photos leave room for two. Five more would make twelve and are turned down as a
  // whole: the two added afterwards still fit and end at nine.
  meeting.scenePhotos = ['1', '2', '3', '4', '5', '6', '7']
  const asked = watchRequests(demo)
  openScreen(`${folder.classic}upmeetingimg`, { upmeetid: meeting._id })
  await see('删除图片7')
  await addPictures(5)
  await see('对不起，你选择的图片太多了')
  await tap('确认')
  await addPictures(2)
  await see('删除图片9')
  expect(find('添加图片')).toBeUndefined()
  // The labels count positions, not ids. Taking out 3 and then 1 removes the stored photos '3' and
  // '1', so five stored and two new ones remain, which is why the last label below is 7.
  await tap('删除图片3')
  await see('添加图片')
  await tap('删除图片1')

  // With the file upload broken, the list of photos must not be sent either, or the meeting would
  // lose the removed photos without gaining the new ones.
  demo.fail('file/uploadPublic', 'break')
  await tap('保存提交')
  await see('上传失败！')
  await tap('确认')
  expect(asked.some(([endpoint]) => endpoint.endsWith('sceneUpfile'))).toBe(false)
  await see('删除图片7')
  demo.fail('file/uploadPublic', null)
  demo.fail('app/newconference/sceneUpfile', 'refuse')
  const save = await see('保存提交')
  // Two clicks with no await between them, so the second lands while the first save is still under
  // way.
  save.click()
  save.click()
  await see('请勿重复提交！')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('app/newconference/sceneUpfile', null)
  await tap('保存提交')
  await see('上传成功')
  const uploads = asked.filter(([endpoint]) => endpoint === 'file/uploadPublic')
  // One that failed and one that arrived: pictures that are there do not travel again.
  expect(uploads).toHaveLength(2)
  // The new ids lead the stored list. Consecutive numbers show that the two pictures kept the
  // order in which they were chosen.
  const [first, second, ...kept] = meeting.scenePhotos
  expect(kept).toEqual(['2', '4', '5', '6', '7'])
  expect(Number(second)).toBe(Number(first) + 1)
})

test('photos that did not load cannot be replaced', async () => {
  const demo = await openApp({ phone: officers.classic })
  demo.fail('app/newconference/findById', 'break')
  openScreen(`${folder.classic}upmeetingimg`, { upmeetid: heldMeeting(demo, 0)._id })
  await see('网络请求失败！')
  await tap('确认')
  expect(find('添加图片')).toBeUndefined()
  expect(find('保存提交')).toBeUndefined()
  demo.fail('app/newconference/findById', null)
  await tap('重新加载')
  await see('添加图片')
})

test('minutes need a text or a picture, and arrive as they were written', async () => {
  const cases = [
    ['classic', 0, '请记录或图片至少上传一样！', '  一、学习原文 \n二、讨论'],
    ['revised', 101, '请记录或者图片信息至少上传一样！', '<p>一、学习原文</p><p>二、讨论</p>'],
  ] as const
  for (const [edition, type, refusal, minutes] of cases) {
    const demo = await openApp({ phone: officers[edition] })
    const meeting = heldMeeting(demo, type)
    openScreen(`${folder[edition]}upmeetingrecord`, { upmeetid: meeting._id })
    await see('添加图片')
    const field = await until(() => {
      const found = document.querySelector<HTMLElement>('section.root textarea, section.root [contenteditable]')
      expect(found).toBeTruthy()
      return found!
    })
    await userEvent.click(field)
    // Blanks alone count as no text. They are cleared afterwards, since both editions are compared
    // with the exact text, and classic even keeps its leading and trailing spaces.
    await userEvent.keyboard('   ')
    await tap('保存提交')
    await see(refusal)
    await userEvent.clear(field)
    await userEvent.click(field)
    await userEvent.keyboard(edition === 'classic' ? '  一、学习原文 {Enter}二、讨论' : '一、学习原文{Enter}二、讨论')
    await tap('保存提交')
    await see('上传成功')
    expect([meeting.minutes, meeting.minutePictures]).toEqual([minutes, []])
  }
})

test('everybody invited stands in exactly one list, and the last step closes the whole chain', async () => {
  const demo = await openApp({ phone: officers.revised })
  const meeting = heldMeeting(demo, 101)
  // The type changes only after the search for a 101 meeting. The record handed to the screen is
  // built from the changed meeting, so it lists the same four people.
  Object.assign(meeting, { type: 102, attendances: meeting.attendances.slice(0, 4) })
  const conference = meetingRecord(demo.tenant, meeting, '/')
  const names = conference.toConferUser!.map(({ name }) => name)
  const hub = openScreen(`${folder.revised}myagenda`, { type: 1 })
  await see('我参与的')
  const reload = vi.fn()
  hub.on('refresh', reload)
  openScreen(`${folder.revised}recordlaunch`, { type: 1, mode: 'jilu' })
  openScreen(`${folder.revised}recordlaunchcase`, { conference })

  await tap(/^出席人员/)
  await tap('全选')
  await tap(`移除${names[1]}`)
  await tap('确认(3)')
  await see('应出席人员4人，已选择3人')
  await tap('下一步')
  await see('还有人员未被选择')
  await tap(/^缺勤人员/)
  await see(names[1])
  // Three of the four are already present, so the list for absentees offers just the one left
  // over.
  expect(names.filter(name => find(name))).toEqual([names[1]])
  await tap(names[1])
  await tap('确认(1)')
  // Who leaves a list can be chosen for another one.
  await tap(/^出席人员/)
  await tap(`移除${names[0]}`)
  await tap('确认(2)')
  await tap(/^请假人员/)
  await tap(names[0])
  await tap('确认(1)')
  demo.fail('app/conference/upUserRecoud', 'refuse')
  await tap('下一步')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail('app/conference/upUserRecoud', null)
  // The next step would have nothing to add photos to.
  const usual = answering(demo, 'app/conference/upUserRecoud', { success: true })
  // A success that carries no data is treated as a failure, and the choices made so far survive
  // it.
  await tap('下一步')
  await see('发布失败')
  usual()
  await see('应出席人员4人，已选择4人')
  await tap('下一步')
  await see('拍照上传')
  // In the order of the names: the first is on leave (4), the second absent (5), the other two
  // present (2).
  expect(meeting.attendances.map(({ recorded }) => recorded)).toEqual([4, 5, 2, 2])

  await tap('拍照上传')
  await addPictures(1)
  await see('删除图片1')
  await tap('保存提交')
  await see('点击上传')
  await gone('拍照上传')
  await tap('保存提交')
  await see('发布成功')
  await onScreen(hub.path)
  // Publishing must refresh the hub once, although three screens close on the way back to it.
  await until(() => expect(reload).toHaveBeenCalledOnce())
  expect(['recordlaunch', 'recordlaunchcase', 'recordupmeetingdata'].filter(id => findWindow(`${id}.html`))).toEqual([])
})
