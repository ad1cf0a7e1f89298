/*
 * Checks what `vek` sends to the server, which answers reach a screen's callback and what the user
 * is told about the others. Before each test a new app is opened, the transport is replaced by one
 * that records requests and takes its answers from a queue, and a session is set. ask sends one
 * request and resolves when it has ended, so a test queues its answers first, asks, and then looks
 * at the results, the message box and the window. Tests about time, lateness or closed screens
 * call ajax themselves, because they must act while the request is still open.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { masked } from '../../src/core/client/request_client'
import { createVek, type Vek } from '../../src/core/client/vek'
import { useTransport } from '../../src/platform/http'
import { phoneStore } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast, shownBox } from '../../src/platform/windows/dialogs'
import { allWindows, topWindow } from '../../src/platform/windows/windows'
import { find, gone, openApp, see, settled, tap, until } from '../phone'

/** What the last request looked like, and what the next ones are answered. */
let sent: { address: string; body: string; method: string }[]
/**
 * Taken from the front, one for each request. An Error makes the request fail, 'never' leaves it
 * open until it is aborted, and an empty queue answers `{}`.
 */
let answers: (Response | Error | 'never')[]
let vek: Vek

/**
 * The `&` in the token shows whether it is escaped: it has to arrive as t%261.
 */
const session = { user: { _id: '1', name: '甲', phone: '13800000001' }, token: { access_token: 't&1' } }
const reply = (value: unknown, status = 200) =>
  new Response(typeof value === 'string' ? value : JSON.stringify(value), { status })

beforeEach(async () => {
  await openApp()
  sent = []
  answers = []
  useTransport(async request => {
    // The body is read before the entry is added, so `sent` grows a moment after ajax returns.
    sent.push({ address: request.url, body: await request.text(), method: request.method })
    const answer = answers.shift() ?? reply({})
    // Like a real fetch, an open request rejects when its signal aborts. Without this, tests that
    // abort or run into a limit would never see an end.
    if (answer === 'never')
      return new Promise((_, reject) => request.signal.addEventListener('abort', () => reject(new Error('aborted'))))
    if (answer instanceof Error) throw answer
    return answer
  })
  // The first test has no earlier `vek` and takes the top window; later ones get a window that the
  // previous `vek` opens. The session comes after, since it is set through the new one.
  vek = createVek(vek?.open('x') ?? topWindow()!)
  vek.currentUserSet(session)
})

/**
 * The getter stays replaced until vi.restoreAllMocks, which the tests that go offline call at
 * their end.
 */
const offline = () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)

/** Sends one request and tells what came of it once it has ended. */
async function ask(url = 'user/mine', options: Parameters<Vek['ajax']>[3] = {}, fields = {}): Promise<unknown[]> {
  const got: unknown[] = []
  // `ended` comes after the spread and so cannot be overridden. An empty result means that the
  // callback was never called, whereas [null] means that it was called with null.
  await new Promise<void>(ended => vek.ajax(url, fields, answer => got.push(answer), { ...options, ended }))
  return got
}

test('addresses, escaping and the token of a request', async () => {
  const root = `${location.origin}/r/`
  // The array [1, 2] becomes 1%2C2, undefined is left out, and 0 and '' are sent. An access_token
  // among the fields is replaced where it stands, which is why it comes before `zero`. A `~` marks
  // a complete address, and a GET carries its fields on in the query, here after an existing `?`.
  const cases = [
    { url: '/user/mine', address: `${root}user/mine`, body: 'access_token=t%261' },
    {
      url: 'a/b',
      fields: {
        'in:state|array-integer': [1, 2],
        t: 'a&b=c+d #é',
        access_token: 'old',
        none: undefined,
        zero: 0,
        empty: '',
      },
      address: `${root}a/b`,
      body: 'in%3Astate%7Carray-integer=1%2C2&t=a%26b%3Dc%2Bd%20%23%C3%A9&access_token=t%261&zero=0&empty=',
    },
    { url: '~https://other.example/x', address: 'https://other.example/x', body: 'access_token=t%261' },
    { url: 'a/b?c=1', method: 'GET', fields: { d: 2 }, address: `${root}a/b?c=1&d=2&access_token=t%261`, body: '' },
  ]
  for (const { url, fields, address, body, method } of cases) {
    await ask(url, { method }, fields)
    expect(sent.at(-1)).toEqual({ address, body, method: method ?? 'POST' })
  }
})

test('only answers that can be used reach the screen; the others are told', async () => {
  // `got` is what the callback receives and `told` the text of the box. `success: false` is still
  // an answer for the screen, while a bare `message` is a refusal and goes to the user. `noload`
  // silences an unreachable server but not the 401.
  const cases: [answer: Response | Error, got: unknown[], told: string | null, noload?: boolean][] = [
    [reply({ success: false }), [{ success: false }], null],
    [reply({ success: true, message: '好' }), [{ success: true, message: '好' }], null],
    [reply('plain text'), ['plain text'], null],
    [reply('0'), [0], null],
    [reply({ message: '不行' }), [], '不行'],
    [reply({ fl: 'error', me: '密码错误' }), [], '密码错误'],
    [reply({ fl: 'error' }), [], '网络请求失败！'],
    [reply({ errorMessage: '缺少字段' }, 400), [], '缺少字段'],
    [reply({ errorCode: 7 }, 401), [], '未授权的请求！', true],
    [reply('no json', 400), [], null],
    [reply('', 500), [], '网络请求失败！'],
    [new Error('unreachable'), [], '网络请求失败！'],
    [new Error('unreachable'), [], null, true],
  ]
  for (const [answer, got, told, noload] of cases) {
    answers.push(answer)
    expect(await ask('x', { noload })).toEqual(got)
    expect(shownBox()?.text ?? null).toBe(told)
    // The box must be put away, or the next row would read the text of this one.
    if (told) await tap('确认')
  }
})

test('an expired session ends once, closes the screens and leads back to the start', async () => {
  vek.set('_ajaxForce', [1])
  // Both requests belong to one session, so whichever refusal comes second meets a session that
  // has already ended.
  answers.push(reply({ errorCode: 1003 }, 401), reply({ errorCode: 1003 }, 401))
  vek.ajax('a')
  vek.ajax('b')
  await see('会话过期，请重新登陆!')
  expect(vek.isLogined()).toBe(false)
  expect(vek.get('_ajaxForce')).toBeNull()
  expect(vek.window.closed).toBe(true)
  expect(allWindows()[0].path).toBe('dy/index')
  expect(pendingToast()).toBe('会话过期，请重新登陆!')
})

test('a late refusal to an earlier session leaves the present one alone', async () => {
  // `answer` is assigned inside the transport. The request leaves with the old token, and its
  // refusal is held back until the new session is in place.
  let answer!: (response: Response) => void
  useTransport(() => new Promise(resolve => (answer = resolve)))
  const ended = ask()
  vek.currentUserSet({ ...session, token: { access_token: 'new' } })
  answer(reply({ errorCode: 1003 }, 401))
  await ended
  expect(vek.isLogined()).toBe(true)
})

test('a screen inside another one asks in any case, and only what the server refuses is told', async () => {
  // Being offline stops an ordinary request, but a framed one is sent all the same; the count of
  // `sent` at the end proves it for each row. The expired session in the third row is neither told
  // nor ended.
  offline()
  const cases: [answer: Response | Error, got: unknown[], told: string | null][] = [
    [reply([1]), [[1]], null],
    [reply({ message: '不行' }), [], '不行'],
    [reply({ errorCode: 1003 }, 401), [], null],
    [reply('', 500), [], null],
    [new Error('unreachable'), [], null],
  ]
  for (const [answer, got, told] of cases) {
    answers.push(answer)
    expect(await ask('x', { framed: true })).toEqual(got)
    expect(shownBox()?.text ?? null).toBe(told)
    if (told) await tap('确认')
  }
  expect([sent.length, vek.isLogined()]).toEqual([cases.length, true])
  vi.restoreAllMocks()
})

test('offline, a kept answer serves under the session that got it', async () => {
  answers.push(reply([1, 2]), reply({ data: null }))
  await ask('list', { cache: true }, { page: 1 })
  await ask('none', { cache: true })
  offline()
  expect(await ask('list', { cache: true }, { page: 1 })).toEqual([[1, 2]])
  // Even that there is nothing.
  expect((await ask('none', { cache: true })).map(answer => 'data' in (answer as object))).toEqual([true])
  // Still the two from before: going offline, both questions were answered from what had been
  // kept.
  expect(sent).toHaveLength(2)
  // The fields are part of what an answer is kept under, so page 2 finds nothing and the callback
  // gets null. `noload` holds back the box that the last request below does show.
  expect(await ask('list', { cache: true, noload: true }, { page: 2 })).toEqual([null])
  expect(shownBox()).toBeNull()
  // A new session drops the kept answers, so one account cannot see the lists of another.
  vek.currentUserSet({ ...session, token: { access_token: 'new' } })
  expect(vek.get('_ajaxCache')).toBeNull()
  expect(await ask('list', { cache: true }, { page: 1 })).toEqual([null])
  await see('无网络连接！')
  vi.restoreAllMocks()
})

test('the oldest kept answers make room for new ones', async () => {
  // The last is too large to be kept, and pushes nothing out.
  for (const [at, size] of [400_000, 400_000, 400_000, 400_000, 1_200_000].entries()) {
    answers.push(reply('x'.repeat(size)))
    await ask(`big/${at}`, { cache: true })
  }
  // Two answers of 400,000 characters fit and three do not: the third pushes out big/0 and the
  // fourth big/1. The last, with 1,200,000, would not fit even alone and leaves the others in
  // place.
  const kept = Object.keys(vek.getObj<object>('_ajaxCache') ?? {})
  expect(kept.map(key => key.match(/big\/\d/)?.[0])).toEqual(['big/2', 'big/3'])
})

test('a forced request stays listed until an answer settles it', async () => {
  // The first is an error and settles nothing, so its request stays listed. The second says no as
  // well, but `success: false` counts as an answer and takes its request off the list.
  answers.push(reply({ fl: 'error', me: '忙' }), reply({ success: false, message: '不行' }))
  await ask('first', { force: true })
  await ask('second', { force: true })
  expect(vek.getObj<{ url: string }[]>('_ajaxForce')?.map(({ url }) => url)).toEqual(['first'])
})

test('the waiting dialog blocks its window until the first answer; an aborted request ends in silence', async () => {
  answers.push('never', reply({}))
  const ended = vi.fn()
  // `ended` serves as callback and as end signal at once, so a single call also proves that no
  // answer was handed over.
  const held = vek.ajax('held', {}, ended, { ended })
  await see('加载中...')
  // The answer to this request takes the dialog away although `held` is still open.
  await ask('other')
  await gone('加载中...')
  held?.abort()
  await until(() => expect(ended).toHaveBeenCalledOnce())
  expect(shownBox()).toBeNull()
})

test('a silent server ends a wait after a while, unless it holds the request on purpose', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  answers.push('never', 'never')
  const ended = vi.fn()
  // `limit: 0` lets this request stay open without end, and `nowait` keeps it from showing the
  // dialog.
  vek.ajax('ticket', {}, () => {}, { limit: 0, nowait: true, ended })
  // Not awaited yet, as it can end only when the faked clock has been moved on.
  const silent = ask('silent')
  // The end of the wait lies between 29 and 31 seconds: nothing has happened at the first mark,
  // and at the second the dialog has given way to the box.
  await vi.advanceTimersByTimeAsync(29_000)
  expect([vek.window.state.waiting, shownBox()]).toEqual(['加载中...', null])
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  expect(await silent).toEqual([])
  expect([vek.window.state.waiting, shownBox()?.text]).toEqual([null, '网络请求失败！'])
  expect(ended).not.toHaveBeenCalled()
})

test('going back ends the wait first, in silence, and then the screen', async () => {
  const form = vek.open('/gaiban/mine/password')
  await see('修改密码')
  // The back key and the button on the page must act alike: the first use ends the request and
  // leaves the form open without a message.
  for (const goBack of [pressBack, () => find('返回')!.click()]) {
    answers.push('never')
    const ended = vi.fn()
    createVek(form).ajax('save', {}, undefined, { ended })
    await see('加载中...')
    goBack()
    await until(() => expect(ended).toHaveBeenCalledOnce())
    expect([form.closed, form.state.waiting, shownBox()]).toEqual([false, null, null])
    await gone('加载中...')
  }
  // Nothing is waiting any more, so the same key now closes the form.
  pressBack()
  expect(form.closed).toBe(true)
})

test('a screen that has been left or built anew hears nothing of its broken network', async () => {
  answers.push('never', reply({}))
  vek.ajax('slow', {}, undefined, { limit: 50 })
  // Rebuilds the screen while the request is open, before its limit of 50 ms has run out.
  vek.window.reload()
  const later = createVek(vek.window)
  // The rebuilt screen shows a wait of its own in the same window. If the old request still had a
  // say, its end would clear this dialog or put up a box.
  later.loading()
  await settled()
  expect([later.window.state.waiting, shownBox()]).toEqual(['加载中...', null])
})

test('an answer that comes after the screen has closed does nothing to it', async () => {
  const callback = vi.fn()
  vek.ajax('slow', {}, callback)
  vek.closeMe()
  await until(() => expect(vek.window.state.waiting).toBeNull())
  await settled()
  expect(callback).not.toHaveBeenCalled()
})

test('what the server still says to an app that has ended is not told in the next one', async () => {
  let finish = () => {}
  // `start` runs while the stream is constructed, so `finish` is ready at once. The response has
  // begun by then, but its body stays open until `finish` is called.
  const body = new ReadableStream({
    start(stream) {
      finish = () => {
        stream.enqueue(new TextEncoder().encode('{"success":false,"message":"内容不存在"}'))
        stream.close()
      }
    },
  })
  answers.push(new Response(body))
  vek.ajax('news/detail')
  await until(() => expect(sent).toHaveLength(1))
  await settled()
  // The next app has to be open before the refusal is completed, as the test is about whose box it
  // would appear in.
  await openApp()
  finish()
  await settled()
  expect(shownBox()).toBeNull()
})

test('the console never shows a secret', () => {
  const body = 'phone=138&password=p1&newPassword=p2&code=8888&sign=s&access_token=t'
  // The phone number stays readable. Below, a token that is an object is replaced as a whole,
  // together with its id.
  expect(masked(body)).toBe('phone=138&password=***&newPassword=***&code=***&sign=***&access_token=***')
  expect(masked('{"user":{"name":"甲"},"token":{"access_token":"t","id":5}}')).toBe(
    '{"user":{"name":"甲"},"token":"***"}',
  )
  // JSON inside a JSON string has its quotes escaped, so the secret stands there as \"s\". It has
  // to be found in that form too, and the text around it must stay as it was.
  const within = JSON.stringify({ data: JSON.stringify({ appSecret: 's', id: 5 }) })
  expect(masked(within)).toBe(within.replace('\\"s\\"', '\\"***\\"'))
})

test('connection types have the names that screens know', () => {
  const cases = { wireless: 'wifi', wired: 'ethernet', '4G': '4g', unknown: 'unknown', none: 'none', other: undefined }
  for (const [type, name] of Object.entries(cases)) {
    // The stored type is replaced in each round and read anew: '4G' comes out as '4g', and a type
    // without a name gives undefined.
    phoneStore.write('connection', type)
    expect(vek.networkState()).toBe(name)
  }
})
