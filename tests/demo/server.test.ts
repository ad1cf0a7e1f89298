/*
 * Sends requests straight to the demo server, without going through screens, and checks answers,
 * stored state and refusals. Nearly every test that needs a server makes its own with createDemo,
 * so sessions, meetings and orders do not leak between tests; uploadLimits is shared by the module
 * and has to be put back. Requests are mostly forms posted through ask, or through askAs in the
 * name of a phone number, while file uploads and plain GET addresses call demo.fetch directly.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { endpointTable, query } from '../../demo/answers'
import { evaluations } from '../../demo/assessment/evaluations'
import { oddities } from '../../demo/failures'
import { articles } from '../../demo/home/articles'
import { uploadLimits } from '../../demo/phone/files'
import { orders } from '../../demo/phone/orders'
import { createDemo, type Demo } from '../../demo/server'
import { studyItems } from '../../demo/study/study_library'
import { createTenant } from '../../demo/tenant/tenant'
import { onTheWay } from '../../demo/tenant/tenant_seeds'
import { account, askAs, meetingCalled, until } from '../phone'

const officer = '13800000003'

/**
 * Adds no session of its own: a caller who wants to be signed in passes access_token among the
 * fields. The bare response is returned, so that status and headers can be checked as well as the
 * body.
 */
const ask = (demo: Demo, endpoint: string, fields: Record<string, string> = {}) =>
  demo.fetch(new Request(`http://demo/r/${endpoint}`, { method: 'POST', body: new URLSearchParams(fields) }))

test('an endpoint that two tables hold is refused when the server starts', () => {
  // The same function stands under both keys, so the refusal rests on the repeated name alone, not
  // on a difference between the handlers.
  const work = () => null
  expect(() => endpointTable({ news: { 'a/b': work, 'a/c': work }, mine: { 'a/b': work } })).toThrow(
    'The endpoint "a/b" stands in news and in mine: keep one of them.',
  )
})

test('of a long list only the records of the asked page are built', () => {
  const people = Array.from({ length: 5000 }, (_, at) => ({ at, odd: at % 2 }))
  const built: number[] = []
  // push returns the new length, which is at least 1, so the && goes on to the record. The odd
  // positions are 1, 3, 5, 7, 9, 11 and so on; page 2 of size 3 skips the first three and yields
  // 7, 9 and 11. The 2500 matches make 834 pages, as 2500 / 3 is rounded up.
  const answer = query(people, { odd: '1', page: '2', size: '3' }, ({ at }) => built.push(at) && { name: `${at}` })
  expect(answer).toEqual({
    data: [{ name: '7' }, { name: '9' }, { name: '11' }],
    page: 2,
    pages: 834,
    total: 2500,
    size: 3,
  })
  expect(built).toEqual([7, 9, 11])
})

test('a misspelt way to fail is refused, and what has been told before stays', async () => {
  const demo = createDemo()
  const tell = async (how: string) => (await ask(demo, 'demo/fail', { how })).status
  // The entries are awaited in order. The misspelt word gets 400, and the 500 after it shows that
  // the first setting still holds; with no endpoint named, that setting covers user/mine too.
  expect([await tell('break'), await tell('brake'), (await ask(demo, 'user/mine')).status]).toEqual([200, 400, 500])
  // The form of its page sends an empty field for all of them, and works whatever fails.
  expect(await (await ask(demo, 'demo/fail', { endpoint: '', how: '' })).text()).toContain('所有请求：恢复正常')
  // Nobody is signed in, so 401 is the ordinary answer and shows that the failure has been lifted.
  expect((await ask(demo, 'user/mine')).status).toBe(401)
})

test('an odd endpoint answers with another wrong shape each time', async () => {
  const demo = createDemo()
  const fields = { access_token: demo.signIn(officer).token.access_token, parentId: '2001' }
  // Taken before the endpoint is made odd, as the measure for the answer that is only partly
  // damaged.
  const usual = await (await ask(demo, 'manage/bumen/findBumens', fields)).json()
  demo.fail('*', 'odd')
  const answers: string[] = []
  // Runs once more than there are oddities, so the last answer has to be the first one again.
  for (let time = 0; time <= Object.keys(oddities).length; time++) {
    const answer = await ask(demo, 'manage/bumen/findBumens', fields)
    expect(answer.status).toBe(200)
    answers.push(await answer.text())
  }
  expect(answers[0]).toMatch(/^<!doctype html>/)
  expect(answers.slice(1, 3)).toEqual(['ok', '{}'])
  // The fourth shape is valid JSON in which only the first record is cut down to its _id; the
  // others are whole.
  expect(JSON.parse(answers[3])).toEqual([{ _id: usual[0]._id }, ...usual.slice(1)])
  expect(answers.at(-1)).toBe(answers[0])
})

test('whoever gets a shared link reads what it is about, without an account', async () => {
  const demo = createDemo()
  const [article] = articles(demo.tenant)
  const film = studyItems(demo.tenant).items.find(({ type }) => type === 1)!
  const shared = { [`share/news/${article._id}`]: article.title, [`share/video/${film._id}`]: film.title }
  for (const [link, title] of Object.entries(shared)) {
    // A plain GET without a token, as a browser sends it when somebody opens the link.
    const page = await (await demo.fetch(new Request(`http://demo/r/${link}`))).text()
    expect(new DOMParser().parseFromString(page, 'text/html').querySelector('h1')?.textContent).toBe(title)
  }
})

test('a token ends with its log-out, and only that one', async () => {
  const demo = createDemo()
  // One person signs in twice and holds two tokens. Logging out with the first must leave the
  // second working.
  const [left, other] = [demo.signIn(officer), demo.signIn(officer)].map(({ token }) => token)
  await ask(demo, 'user/logout', left)
  expect((await ask(demo, 'user/mine', left)).status).toBe(401)
  expect((await ask(demo, 'user/mine', other)).status).toBe(200)
})

test('a cancelled meeting stays as it was, whoever still has its form open', async () => {
  const demo = createDemo()
  const meeting = meetingCalled(demo, '党课：读懂高质量发展')
  // Filled in before the meeting is cancelled, like a form that was left open. It is complete, so
  // the refusal cannot come from an empty field.
  const form = {
    _id: meeting._id,
    title: '改过的党课',
    meetType: meeting.meetType,
    type: '101',
    address: '礼堂',
    content: '无',
    attendtime: meeting.start,
    endTime: meeting.end,
    forBumenId: meeting.forBumenId,
    userIds: meeting.userId,
  }
  await askAs(demo, officer, 'app/conference/disById', { conferId: meeting._id })
  expect(await askAs(demo, officer, 'app/conference/upBasic', form)).toEqual({
    success: false,
    message: '会议已取消，不能再变更',
  })
  expect(meeting.title).toBe('党课：读懂高质量发展')
})

test('whatever the size of the crowd, those on the way to membership can sign in', () => {
  for (const crowd of [0, 1, 2, 300, 1000, 2000, 4000, 6000]) {
    const { account } = createTenant({ crowd })
    // A missing account gives a pair of undefined instead of an exception, and the comparison then
    // shows which person is absent.
    const found = onTheWay.map(([phone]) => [account(phone)?.edition, account(phone)?.type])
    expect(found).toEqual(onTheWay.map(([, , edition, type]) => [edition, type]))
  }
})

test('the results of thousands of people come at once', async () => {
  const demo = createDemo({ crowd: 3000 })
  const { _id } = evaluations(demo.tenant).find(({ finishState }) => finishState === 2)!
  const { bumenId } = account(demo, '13800000001')
  const began = performance.now()
  const published = await askAs(demo, '13800000001', 'assessStatistics/getResultScore', { assessStatisticsId: _id })
  const branches = { basicId: _id, organizationId: bumenId }
  const counted = await askAs(demo, '13800000001', 'democratic/organizationCheck/queryOrganizationResult', branches)
  // It takes 0.1 s; what grows with the square of the people takes half a minute.
  expect(performance.now() - began).toBeLessThan(3000)
  // Makes sure that the crowd really is in the result; a quick but nearly empty answer would meet
  // the time limit as well.
  expect(published.total).toBeGreaterThan(2000)
  expect(counted.data[1][0].totalScore).toBeGreaterThan(50)
})

const fileForm = (fields: Record<string, string>, content: string) => {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields)) body.append(name, value)
  body.append('file', new File([content], '1.mp4', { type: 'video/mp4' }))
  return body
}

test('a stored file is written once, by whoever got its key', async () => {
  const demo = createDemo()
  const store = async (fields: Record<string, string>, content: string) =>
    (await demo.fetch(new Request('http://demo/files/', { method: 'POST', body: fileForm(fields, content) }))).json()
  const stored = async (key: string) => (await demo.fetch(new Request(`http://demo/files/${key}`))).text()
  const refusal = { success: false, message: '没有上传这个文件的许可' }
  // Two permits of the same person, each a key with its own token.
  const [own, other] = [
    await askAs(demo, officer, 'back/super/file/upToken'),
    await askAs(demo, officer, 'back/super/file/upToken'),
  ]
  // A token fits only its own key. This refusal must not use up the key either, since the rightful
  // upload comes next.
  expect(await store({ key: own.key, token: other.token }, 'foreign')).toEqual(refusal)
  expect(await store(own, 'first')).toEqual({ key: own.key })
  expect(await store(own, 'second')).toEqual(refusal)
  // Reads the file back, because the refusal of the second upload alone would not prove that the
  // content was left untouched.
  expect(await stored(own.key)).toBe('first')
})

test('what is too large is refused in words, alone and together with what is there', async () => {
  const demo = createDemo()
  const { access_token } = demo.signIn(officer).token
  const upload = async (size: number) => {
    const body = fileForm({ access_token }, 'x'.repeat(size))
    return (await demo.fetch(new Request('http://demo/r/file/uploadPublic', { method: 'POST', body }))).json()
  }
  const usual = { ...uploadLimits }
  // With 2 MB for one upload and 1.5 MB for all, 3 MB breaks the first limit and 1 MB passes.
  // Another 1 MB is small enough by itself but would bring the sum to 2 MB.
  Object.assign(uploadLimits, { each: 2 * 2 ** 20, together: 1.5 * 2 ** 20 })
  // Registered as a hook so that the limits return even when an expectation below fails; later
  // tests share the same object.
  onTestFinished(() => void Object.assign(uploadLimits, usual))
  expect(await upload(3 * 2 ** 20)).toEqual({ success: false, message: '文件太大，一次最多上传2MB' })
  expect((await upload(2 ** 20)).data).toHaveLength(1)
  expect(await upload(2 ** 20)).toEqual({ success: false, message: '服务器的存储空间已满' })
})

test('a new password ends the other sessions of a person, and of nobody else', async () => {
  const demo = createDemo()
  const [own, other, colleague] = [officer, officer, '13800000004'].map(phone => demo.signIn(phone).token.access_token)
  const fields = { phone: officer, code: '8888', password: 'neu12345', access_token: own }
  expect(await (await ask(demo, 'user/changePassword', fields)).json()).toEqual({ status: 1 })
  const states = [own, other, colleague].map(
    async access_token => (await ask(demo, 'user/mine', { access_token })).status,
  )
  // The session that changed the password goes on, the officer's second one ends, and the
  // colleague's is untouched.
  expect(await Promise.all(states)).toEqual([200, 401, 200])
})

test('an uploaded file has one type, which no browser takes for a page', async () => {
  const demo = createDemo()
  const body = new FormData()
  body.append('access_token', demo.signIn(officer).token.access_token)
  // The declared type names two types in one value. The file must be served under the first alone,
  // with nosniff keeping browsers from guessing another from the content.
  body.append('file', new File(['<script>'], '1.png', { type: 'image/png,text/html' }))
  const { data } = await (
    await demo.fetch(new Request('http://demo/r/file/uploadPublic', { method: 'POST', body }))
  ).json()
  const { headers } = await demo.fetch(new Request(`http://demo/files/${data[0]}`))
  expect([headers.get('content-type'), headers.get('x-content-type-options')]).toEqual(['image/png', 'nosniff'])
  const long = await ask(demo, 'user/login', { phone: 'x'.repeat(3 * 2 ** 20) })
  expect(await long.json()).toMatchObject({ success: false })
})

test('an address that any web page can hold neither pays an order, starts a build nor sets a password', async () => {
  const demo = createDemo()
  // Sends GET, which a link or an image on a foreign page can trigger; ask sends POST. The test
  // sets the two against each other on the same endpoints.
  const get = async (path: string) => (await demo.fetch(new Request(`http://demo/r/${path}`))).text()
  await get(`user/changePassword?phone=${officer}&code=8888&password=fremd`)
  expect(demo.tenant.account(officer)!.password).toBe('demo1234')
  const order = JSON.parse(await get('wxPay/unifiedOrder?totalFee=12.5&payRecordId=77')).data
  // Cuts the address down to what follows /r/, so that the very same endpoint and query can be
  // sent once with GET and once with POST.
  const notify = order.notify.split('/r/')[1]
  await get(notify)
  expect(orders(demo.tenant).get(order.orderId)?.paid).toBe(false)
  await ask(demo, notify)
  expect(orders(demo.tenant).get(order.orderId)?.paid).toBe(true)

  let finish = () => {}
  // A build that stays unfinished until finish is called, which gives the second request time to
  // arrive while the first is running.
  const make = vi.fn(async () => {
    await new Promise<void>(resolve => {
      finish = resolve
    })
    return { version: '2', file: new Blob() }
  })
  demo.packages.make = make
  await get('demo/package?kind=newer')
  expect(make).not.toHaveBeenCalled()
  // Not awaited here: the answer comes only after finish, so waiting at this point would block the
  // test.
  const first = ask(demo, 'demo/package', { kind: 'newer' })
  // Until make has run, finish is still the empty function, and calling it would release nothing.
  await until(() => expect(make).toHaveBeenCalled())
  expect(await (await ask(demo, 'demo/package', { kind: 'newer' })).text()).toContain('上一个升级包还在制作')
  finish()
  expect(await (await first).text()).toContain('已提供')
  expect(make).toHaveBeenCalledOnce()
})

test('answers travel compressed', async () => {
  // Uses the global fetch instead of demo.fetch, so the headers are those that a caller of the
  // served address gets.
  const { headers } = await fetch('/r/user/mine')
  expect([headers.get('content-type'), headers.get('content-encoding')]).toEqual([
    'application/json;charset=utf-8',
    'gzip',
  ])
})
