/*
 * Checks the way of files through the app: chosen on the phone, checked and made smaller, kept
 * under a local path, uploaded, and downloaded again. The tests call the methods of a Vek made for
 * the top window and look at the stored files, the messages and the callbacks. Uploads normally
 * reach the demo server; useTransport puts prepared answers in its place. willChoose has to be
 * called before the method that asks for a file, as it sets what the user will pick.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Demo } from '../../demo/server'
import { keptWidth } from '../../src/core/client/upload_client'
import { createVek, type Vek } from '../../src/core/client/vek'
import { files } from '../../src/platform/files'
import { useTransport } from '../../src/platform/http'
import { runtime } from '../../src/platform/runtime'
import { pendingToast, shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, recording, takenAt, willChoose } from '../media'
import { gone, openApp, see, tap, until } from '../phone'

let demo: Demo
let vek: Vek

// Both variables are renewed for each test, and the system is reset because some tests switch it
// to ios or android.
beforeEach(async () => {
  demo = await openApp({ phone: '13800000001' })
  vek = createVek(topWindow()!)
  runtime.system = 'other'
})

const width = async (path: string) => (await createImageBitmap((await files.read(path))!)).width
const stored = async (address: string) => (await demo.fetch(new Request(new URL(address, location.href)))).blob()

test('the width that a large picture keeps', () => {
  const kb = 1024
  // With a limit of 600 KB, a file twice as large keeps 0.85 of its width on ios, and one a
  // thousand times as large still keeps 0.7. Android keeps the full width.
  const cases: [typeof runtime.system, number, number][] = [
    ['ios', 1200 * kb, 0.85],
    ['ios', 600 * kb, 1],
    ['ios', 600_000 * kb, 0.7],
    ['android', 1200 * kb, 1],
  ]
  for (const [system, bytes, kept] of cases) {
    runtime.system = system
    expect(keptWidth(bytes, 600)).toBeCloseTo(kept, 2)
  }
})

test('chosen pictures are handed on, the large ones as smaller copies', async () => {
  const large = await picture(600, 300)
  const small = await picture(40, 20)
  // Half the size of the large picture in KB, so it is twice the limit, as in the first case
  // above: 600 × 0.85 gives a width of 510.
  const limit = large.size / 1024 / 2
  for (const [system, folder, kept] of [
    ['ios', '_doc/camera/', 0.85],
    ['android', '_documents/', 1],
  ] as const) {
    runtime.system = system
    const asked = willChoose(large, small)
    const paths: string[] = []
    await vek.pickFileUpload(2, path => paths.push(path), limit)
    await until(() => expect(paths).toHaveLength(2))
    const widths = await Promise.all(paths.map(width))
    // Compared as sets, since the order in which the pictures are handed on is not fixed here.
    expect(new Set(widths)).toEqual(new Set([600 * kept, 40]))
    const copy = paths[widths.indexOf(600 * kept)]
    expect((await createImageBitmap((await files.read(copy))!)).height).toBe(300 * kept)
    expect(copy).toMatch(new RegExp(`^${folder}\\d+\\.jpeg$`))
    // Holds for android too, where the width stays: there the saving comes from writing the
    // picture again.
    expect((await files.read(copy))!.size).toBeLessThan(large.size * 0.7)
    // The context of the recorded call is the file input on which it was made.
    expect(asked.mock.contexts[0]).toMatchObject({ multiple: true, accept: 'image/*' })
  }
  // What a browser cannot write again travels as it is.
  const dot = await (await fetch('data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///ywAAAAAAQABAAACAUwAOw==')).blob()
  // The spaces bring the file above the limit of 1 KB, so the app has a reason to shrink it, yet
  // its size must come out unchanged.
  willChoose(new File([dot, ' '.repeat(3000)], 'a.gif', { type: dot.type }))
  const path = await new Promise<string>(done => vek.uploadPictureFromCamera(1, done, 1))
  expect((await files.read(path))?.size).toBe(dot.size + 3000)
})

test('a photo does not tell where it was taken, and stays upright', async () => {
  const photo = await takenAt(await picture(40, 20), 'N30.59 E114.30')
  const tellsPlace = async (file: Blob) => (await file.text()).includes('N30.59')
  // Makes sure of the starting point: the photo does contain the place, and its 40 by 20 pixels
  // are shown turned, thus 20 wide.
  expect([await tellsPlace(photo), (await createImageBitmap(photo)).width]).toEqual([true, 20])
  willChoose(photo)
  const path = await new Promise<string>(done => vek.pickFileUpload(1, done))
  // The turning is stored beside the place in the photo's metadata, so a copy without metadata
  // must have its pixels turned to stay 20 wide.
  expect([await tellsPlace((await files.read(path))!), await width(path)]).toEqual([false, 20])
})

test('a full form, too many pictures and a cancelled choice', async () => {
  const asked = willChoose()
  const callback = vi.fn()
  // The first argument is how many more may be added; 0 and less are refused before the user is
  // asked to choose.
  const full: [() => Promise<void>, string][] = [
    [() => vek.uploadPictureFromCamera(0, callback), '对不起您不能再添加图片了'],
    [() => vek.uploadVideoFromCamera(0, callback), '对不起您不能再添加视频了'],
    [() => vek.pickFileUpload(-1, callback), '对不起您不能再添加图片了'],
    [() => vek.pickFileUpload1(0, true, 'square', callback), '对不起您不能再添加图片了'],
  ]
  for (const [add, message] of full) {
    await add()
    await see(message)
    await tap('确认')
  }
  // Has to come before the next call, which does open the choice and gets nothing from it.
  expect(asked).not.toHaveBeenCalled()
  await vek.uploadVideoFromCamera(1, callback)
  expect(pendingToast()).toBe('取消了选择')
  const one = await picture(10, 10)
  willChoose(one, one, one)
  // Three pictures for two places: the whole choice is refused, instead of the first two being
  // taken.
  await vek.pickFileUpload(2, callback)
  await see('对不起，你选择的图片太多了')
  expect(callback).not.toHaveBeenCalled()
})

test('what only has the name of a picture or a film is not taken', async () => {
  const named = (name: string, type: string, content = '') => new File([content], name, { type })
  const taken = vi.fn()
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>'
  // Only the second file is taken. The drawing is refused although it is well-formed, and the bad
  // files do not hold up the good one.
  willChoose(
    named('空.png', 'image/png'),
    await picture(10, 10),
    named('信.png', 'image/png', '不是图片'),
    named('图.svg', 'image/svg+xml', drawing),
  )
  await vek.pickFileUpload(9, taken)
  await see('有图片是空的、已损坏或格式不支持，没有添加')
  await tap('确认')
  expect(taken).toHaveBeenCalledOnce()
  for (const content of ['', '不是视频，只是一段文字']) {
    willChoose(named('片.mp4', 'video/mp4', content))
    await vek.uploadVideoFromCamera(1, taken)
    await see('有视频是空的、已损坏或格式不支持，没有添加')
    await tap('确认')
  }
  const film = await (await fetch(new URL('../../demo/pictures/harbour.mp4', import.meta.url))).blob()
  willChoose(new File([film], '港.mp4', { type: 'video/mp4' }))
  await vek.uploadVideoFromCamera(1, taken)
  // The picture and the real film; neither of the two false films has added a call.
  expect(taken).toHaveBeenCalledTimes(2)
})

test('uploads answer their ids in order, private ones without their addresses', async () => {
  await files.write('_doc/a.wav', recording(1))
  await files.write('_doc/b.wav', recording(2))
  for (const isPrivate of [true, false]) {
    // b goes before a, and the two differ in size, so the sizes below show whether the ids follow
    // the order of the paths.
    const ids = await new Promise<string[]>(done => vek.uploadFiles(['_doc/b.wav', '_doc/a.wav'], isPrivate, '', done))
    expect(ids.join()).toMatch(/^\d+,\d+$/)
    const sizes = await Promise.all(ids.map(async id => (await stored(`/files/${id}`)).size))
    expect(sizes).toEqual([recording(2).size, recording(1).size])
    expect(vek.window.state.waiting).toBeNull()
    const part = new Request(`${location.origin}/files/${ids[0]}`, { headers: { range: 'bytes=44-' } })
    const { status, headers } = await demo.fetch(part)
    // The file has 8044 bytes, so a range from 44 to the end stops at index 8043.
    expect([status, headers.get('content-range')]).toEqual([206, 'bytes 44-8043/8044'])

    willChoose(await picture(30, 10), await picture(20, 10))
    const uploaded: [address: string, id: string][] = []
    await vek.pickFileUpload1(9, isPrivate, 'square', (...file) => uploaded.push(file))
    // A public address ends with the id and "!square", the style passed in; a private one ends
    // with the id alone.
    expect(uploaded.map(([address, id]) => address.split('/').at(-1) === id + (isPrivate ? '' : '!square'))).toEqual([
      true,
      true,
    ])
    expect((await createImageBitmap(await stored(uploaded[0][0]))).width).toBe(30)
  }
  // An empty list still calls back, so a form without files can go on.
  expect(await new Promise(done => vek.uploadFiles([], true, '', done))).toEqual([])
})

test('an upload that failed says so, releases the form and never looks like an empty success', async () => {
  await files.write('_doc/a.wav', recording(1))
  // The last three answers look like successes but do not fit the files: no id, no list, or an id
  // for a file that is not on the phone. A message from the server is preferred to the general
  // one.
  const cases: [answer: Response, paths: string[], message: string][] = [
    [new Response('', { status: 500 }), [], '上传失败！'],
    [new Response('no json'), [], '上传失败！'],
    [Response.json({ success: false, message: '空间已满' }), [], '空间已满'],
    [Response.json({ data: [] }), ['_doc/a.wav'], '上传失败！'],
    [Response.json({ data: null }), ['_doc/a.wav'], '上传失败！'],
    [Response.json({ data: ['1'] }), ['_doc/gone.wav'], '上传失败！'],
  ]
  const errors = vi.spyOn(globalThis, 'reportError').mockImplementation(() => {})
  for (const [answer, paths, message] of cases) {
    useTransport(async () => answer)
    const callback = vi.fn()
    const ended = vi.fn()
    await vek.uploadFiles(paths, true, 'square', callback, { ended })
    await see(message)
    await tap('确认')
    // The callback is not called, while ended is called once without arguments, and the window no
    // longer waits.
    expect([callback.mock.calls, ended.mock.calls, vek.window.state.waiting]).toEqual([[], [[]], null])
  }
  errors.mockRestore()
})

test('videos go to the object storage with the key that the server gives', async () => {
  await files.write('_doc/camera/1.mp4', recording(1))
  const answer = await new Promise<{ key: string }>(done =>
    vek.uploadvideos(['_doc/camera/1.mp4'], false, answer => done(answer as { key: string })),
  )
  expect((await stored(`/files/${answer.key}`)).type).toBe('video/mp4')
  // The key has to be fetched before the upload, so refusing it stops the video. ended must still
  // be called, or the next await would never finish.
  demo.fail('back/super/file/upToken', 'refuse')
  const callback = vi.fn()
  await new Promise<void>(ended => vek.uploadvideos(['_doc/camera/1.mp4'], false, callback, { ended }))
  expect([callback.mock.calls.length, shownBox()?.text]).toEqual([0, '演示服务器拒绝了这次请求'])
})

test('a download tells how far it is and hands on the file; a silent one says nothing', async () => {
  const content = new Uint8Array(1000).fill(7)
  let more = () => {}
  // A function and not one shared answer, because the body of a response can be read only once.
  const answer = () => {
    const body = new ReadableStream({
      start(stream) {
        stream.enqueue(content.slice(0, 456))
        more = () => {
          stream.enqueue(content.slice(456))
          stream.close()
        }
      },
    })
    return new Response(body, { headers: { 'content-length': '1000' } })
  }
  useTransport(async () => answer())
  const file = new Promise<string>(done => vek.download('/files/5.pdf', done))
  await see('下载中')
  // 456 of 1000 bytes are 45.6 percent, shown rounded down.
  await until(() => expect(document.querySelector('progress')?.value).toBe(45))
  more()
  expect(await file).toMatch(/^_downloads\/\d+\.pdf$/)
  expect((await files.read(await file))?.size).toBe(1000)
  expect(pendingToast()).toBe('下载完成！')
  await gone('下载中')

  // Starts afresh, so that the message of the first download cannot be taken for one of the silent
  // download. The transport is set afterwards, since the new demo comes with its own.
  await openApp()
  vek = createVek(topWindow()!)
  useTransport(async () => answer())
  const silent = new Promise<string>(done => vek.download('/files/5', done, 'nothing'))
  // Until the new request has started its stream, more still belongs to the first one, which is
  // closed and throws; until tries again after that.
  await until(() => more())
  await silent
  expect([pendingToast(), vek.window.state.waiting]).toEqual([undefined, null])
  const callback = vi.fn()
  useTransport(async () => new Response('', { status: 404 }))
  await vek.download('/files/6', callback, 'nothing')
  expect(pendingToast()).toBeUndefined()
  // The same failure without the word "nothing" is reported with its status, but even then the
  // callback gets no file.
  await vek.download('/files/6', callback)
  expect([callback.mock.calls.length, pendingToast()]).toEqual([0, '下载失败:404'])
})
