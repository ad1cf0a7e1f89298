/*
 * Takes the login, activation, registration and password screens through typed input, the server's
 * answers and what is left on the phone. Fields and buttons are found by their visible text, and a
 * test then compares the notice, the topmost window and the stored state. Two things are stored
 * apart from each other: the current user, on whom isLogined depends, and storedLogin with phone
 * and password. Failures are staged through the demo server or by replacing its fetch, and later
 * steps rely on what earlier ones left in the fields.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { json } from '../../demo/server'
import {
  currentUser,
  currentUserSet,
  get,
  isLogined,
  settingSet,
  storedLogin,
} from '../../src/core/client/session_store'
import { createVek } from '../../src/core/client/vek'
import { toMain } from '../../src/core/shell/login/edition_switch'
import { phoneStore } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answering,
  draw,
  enter,
  find,
  gone,
  onScreen,
  openApp,
  openScreen,
  screenOnTop,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const classic = '13800000001'
const revised = '13800000003'
const waiting = '13800000006'

/**
 * Waits for the field to appear before reading it, so it can follow directly on a change of
 * screen.
 */
const typedIn = async (field: string) => ((await see(field)) as HTMLInputElement).value

/**
 * Fields are filled in the order of the object. Without a button nothing is sent, which lets a
 * test prepare a form and submit it later.
 */
async function fill(fields: Record<string, string>, button?: string): Promise<void> {
  for (const [field, value] of Object.entries(fields)) await enter(field, value)
  if (button) await tap(button)
}

test('which screen follows a sign-in', async () => {
  await openApp()
  // Edition 1, as number or string, leads to dy/main, and other values to gaiban/main. With
  // ownFrame the edition is ignored, so edition 1 stays in gaiban/main. A valid of -1, again in
  // either form, goes before both and leads to the activation screen of the login's own kind.
  const cases: [login: string, own: boolean, user: object, next: string][] = [
    ['/dy/login_new', false, { edition: 1 }, 'dy/main'],
    ['/dy/login_new', false, { edition: '1' }, 'dy/main'],
    ['/dy/login_new', false, { edition: 2 }, 'gaiban/main'],
    ['/dy/login_new', false, { edition: 0 }, 'gaiban/main'],
    ['/gaiban/login_new', false, {}, 'gaiban/main'],
    ['/gaiban/login_new', false, { edition: 1 }, 'dy/main'],
    ['/gaiban/loginnew', true, { edition: 1 }, 'gaiban/main'],
    ['/dy/codelogin', true, { edition: 2 }, 'dy/main'],
    ['/dy/login_new', false, { edition: 1, valid: -1 }, 'dy/respwd'],
    ['/gaiban/loginnew', true, { edition: 1, valid: '-1' }, 'gaiban/respwd'],
  ]
  for (const [path, ownFrame, user, next] of cases) {
    const login = openScreen(path)
    currentUserSet({ user: { _id: '1', name: '', phone: classic, ...user }, token: { access_token: 'a' } })
    toMain(createVek(login), { ownFrame })
    // Path and user stand on both sides just to name the row that fails. Whoever still has to
    // activate the account does not count as signed in.
    expect([path, user, topWindow()?.path, isLogined()]).toEqual([path, user, next, !next.endsWith('respwd')])
    // Both windows are closed so that the next row does not find this one's result on top.
    topWindow()?.close()
    login.close()
  }
})

test('a failed classic login is told, keeps what was typed and never blocks the next one', async () => {
  const demo = await openApp()
  // Blanks count as no code, and the code is checked before the phone number: 1234 is not
  // complained about until a code has been typed.
  await fill({ 请输入手机号: '1234', 请输入验证码: '  ' }, '登录')
  await see('请输入验证码!')
  await fill({ 请输入验证码: '1111' }, '登录')
  await see('请输入正确的手机号')
  const captcha = () => document.querySelector<HTMLImageElement>('img[src*="capt/image"]')!.src
  const first = captcha()
  expect(first).toMatch(/\/r\/user\/capt\/image\?fff=2&clientid=\w+$/)
  await fill({ 请输入手机号: classic, 请输入密码: 'demo1234' }, '登录')
  await see('验证码错误')
  // After the refusal the counter in the address goes from 2 to 3 while the client id stays the
  // same, so a new picture is fetched for the same client.
  await until(() => expect(captcha()).toBe(first.replace('fff=2', 'fff=3')))
  expect([await typedIn('请输入密码'), await typedIn('请输入验证码')]).toEqual(['demo1234', '1111'])

  // Bound and put aside before the spy takes its place, so that the server's real answers can
  // return after the staged failures.
  const answer = demo.fetch.bind(demo)
  // A message from the server is shown as it is. An answer that is not JSON and a broken
  // connection both end in the general notice.
  const failures: [told: string, answer: () => Promise<Response>][] = [
    ['账号已锁定', async () => json({ errorMessage: '账号已锁定' }, 400)],
    ['网络请求失败！', async () => new Response('<html>', { status: 502 })],
    ['网络请求失败！', () => Promise.reject(new TypeError('no network'))],
  ]
  await fill({ 请输入验证码: '8888' })
  const asked = vi.spyOn(demo, 'fetch')
  for (const [told, fail] of failures) {
    asked.mockImplementation(fail)
    await tap('登录')
    await see(told)
    await tap('确认')
    // The last two rows tell the same text, so the old box has to be gone before the next one can
    // be recognised.
    await gone(told)
  }
  expect([isLogined(), storedLogin.read()]).toEqual([false, { phone: null, password: null }])

  asked.mockImplementation(answer)
  demo.fail('user/login', 'silent')
  await tap('登录')
  // The press gives up the unanswered request. It counts neither as a failure nor as the first
  // press towards quitting.
  pressBack()
  await see('登录')
  expect(find(/网络请求失败|再按一次/)).toBeUndefined()
  demo.fail('user/login', null)
  await tap('登录')
  await onScreen('dy/main')
  expect([currentUser()?.phone, storedLogin.read()]).toEqual([classic, { phone: classic, password: 'demo1234' }])
  expect(JSON.stringify(localStorage)).not.toContain('demo1234')
  topWindow()?.close()
  await fill({ 请输入验证码: '8888' })
  // The enter key submits like the button. Just the code was typed again; the phone and password
  // fields are still filled.
  await userEvent.keyboard('{Enter}')
  await onScreen('dy/main')
})

test('the look of the login comes from the server and becomes the theme', async () => {
  const demo = await openApp()
  // The first login screen has to finish storing its theme, or its late write could mix with the
  // staged answers.
  await until(() => expect(get('Theme')).not.toBeNull())
  const look = { path: '/a".png', placeState: '1', themecolor: '#1155cc', colorCode: '#ee8800', remarks: '组织部' }
  // A placeState of '1' moves the form by -70%, 0 by -50%, and none or null by -20%. Values are
  // checked one by one: in the last row the number 5 gives way to the default colour and the
  // object in headerImg is dropped, while the valid button colour is kept.
  const cases: [answer: object, theme: object, moved: string][] = [
    [{ data: { ...look, headerImg: 'h.png' } }, { color: '#1155cc', btncolor: '#ee8800', headerImg: 'h.png' }, '-70%'],
    [{ data: { ...look, placeState: 0 } }, { color: '#1155cc', btncolor: '#ee8800' }, '-50%'],
    [{ success: true }, { color: '#ce0000', btncolor: '#ce0000' }, '-20%'],
    [
      { data: { path: null, placeState: null, themecolor: 5, colorCode: '#ee8800', headerImg: {} } },
      { color: '#ce0000', btncolor: '#ee8800' },
      '-20%',
    ],
  ]
  for (const [answer, theme, moved] of cases) {
    vi.spyOn(demo, 'fetch').mockImplementation(async () => json(answer))
    const login = openScreen('/dy/login_new')
    await until(() => expect(JSON.parse(get('Theme') ?? '{}')).toEqual(theme))
    await until(() =>
      expect(find('请输入手机号')?.closest<HTMLElement>('[style*=transform]')?.style.transform).toBe(
        `translateY(${moved})`,
      ),
    )
    // The second value of each expected theme is btncolor, which has to arrive as the button
    // colour. The login sets no header of its own, even in the row with a headerImg.
    expect([login.state.theme['--theme-button'], login.state.theme['--theme-header']]).toEqual([
      Object.values(theme)[1],
      undefined,
    ])
    login.close()
  }
  // The real fetch has to be back, because the refusal is staged inside the demo server.
  vi.mocked(demo.fetch).mockRestore()
  demo.fail('app/loginPage/queryByTenantId', 'refuse')
  localStorage.setItem('Theme', 'kept')
  openScreen('/dy/login_new')
  await tap('确认')
  await see('请输入手机号')
  // A refused request leaves the stored theme alone, even one that is not JSON.
  expect(get('Theme')).toBe('kept')
})

test('whatever lies on the phone, the app starts', async () => {
  const demo = await openApp()
  // The texts are JSON of the wrong shape and, at the end, no JSON at all. Each is put under the
  // seven keys at once before the app starts again on the same storage.
  for (const text of ['5', '"x"', 'null', '[]', '{"user":5,"token":5}', '{"color":5,"btncolor":[]}', '{broken']) {
    for (const key of ['_currentUser', 'Theme', 'new_Font', '_ajaxCache', '_ajaxForce', '_phone', '_playTime']) {
      localStorage.setItem(key, text)
    }
    await openApp({ again: demo })
    await see('登录')
    expect(Number.parseFloat(document.documentElement.style.fontSize)).toBeCloseTo(17)
  }
})

test('with a full phone nobody goes on as the person before', async () => {
  await openApp({ phone: '13800000001' })
  // Writing alone fails, as on a full phone. The member who was signed in before must not remain
  // the current user when the new session cannot be stored.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  await fill({ 请输入手机号: '13800000002', 请输入密码: 'demo1234', 请输入验证码: '8888' }, '登录')
  await see('手机存储空间不足，登录没有成功，请清理后重试')
  full.mockRestore()
  expect([isLogined(), topWindow()?.path]).toEqual([false, 'dy/login_new'])
})

test('an account that waits for it is activated, and then signs in', async () => {
  const demo = await openApp()
  await fill({ 请输入手机号: waiting, 请输入密码: 'demo1234', 请输入验证码: '8888' }, '登录')
  await onScreen('dy/respwd')
  // The phone number is stored although nobody is signed in yet.
  expect([isLogined(), storedLogin.read().phone]).toEqual([false, waiting])
  // The code has three characters and the passwords differ, yet the length is told first. The
  // passwords are compared next, and the server judges the code last.
  await fill({ 请输入验证码: '888', 请输入新密码: 'neu-1', 请确认新的密码: 'neu-2' }, '完成')
  await see('验证码长度不能少于4')
  await fill({ 请输入验证码: '1111' }, '完成')
  await tap('确认')
  await fill({ 请确认新的密码: 'neu-1' }, '完成')
  await see('短信验证码错误')
  await tap('确认')
  // A wrong code leaves the account waiting on the server, so the form can be sent again.
  expect(account(demo, waiting).valid).toBe(-1)
  await fill({ 请输入验证码: '8888' }, '完成')
  await onScreen('dy/login_new')
  expect(await typedIn('请输入密码')).toBe('')
  await fill({ 请输入密码: 'neu-1', 请输入验证码: '8888' }, '登录')
  await onScreen('dy/main')
})

test('a phone that asks again wants the pattern, and after five wrong ones the password', async () => {
  const demo = await openApp({ phone: classic })
  // Opens the app again on the same server and goes to the login; what the test has stored on the
  // phone stays in force.
  const start = async () => {
    await openApp({ phone: classic, again: demo })
    openScreen('/dy/login_new')
  }
  storedLogin.write(classic, 'demo1234')
  // Gesture login is switched on but no pattern is stored yet, so the first start falls back on
  // the form, with an empty password in spite of the stored one.
  for (const key of ['logintype', 'openlocker']) localStorage.setItem(key + classic, 'true')
  await start()
  expect([await typedIn('请输入手机号'), await typedIn('请输入密码')]).toEqual([classic, ''])

  settingSet(`locker${classic}`, '1258')
  const drawn = async (route: string) => draw(await see(/^手势图案/), route)
  // Four wrong patterns count down from 4 to 1. In the first round the fifth is right and signs
  // in; in the second it is wrong, and the password form takes the place of the pad.
  for (const right of [true, false]) {
    await start()
    for (const left of [4, 3, 2, 1]) {
      await drawn('1256')
      await see(`解锁手势错误，还能尝试 ${left} 次。`)
    }
    await drawn(right ? '1258' : '1256')
    if (right) await onScreen('dy/main')
  }
  expect(await typedIn('请输入密码')).toBe('')
  expect(find(/^手势图案/)).toBeUndefined()
  await start()
  await tap('切换登录方式')
  await tap('忘记密码')
  pressBack()
  // The password must stay empty after the way of logging in has been switched and another screen
  // has been visited.
  expect(await typedIn('请输入密码')).toBe('')
})

test('whoever wants to be asked again types the password on every login, also once the session has run out', async () => {
  const demo = await openApp()
  storedLogin.write(classic, 'demo1234')
  localStorage.setItem(`logintype${classic}`, 'true')
  // With a session and without one, the three login screens have to stay on top, fill in the phone
  // number and leave the password empty.
  for (const signedIn of [true, false]) {
    for (const login of ['dy/login_new', 'gaiban/login_new', 'gaiban/loginnew']) {
      currentUserSet(signedIn ? (demo.signIn(classic) as Parameters<typeof currentUserSet>[0]) : null)
      openScreen(`/${login}`)
      await settled()
      expect([screenOnTop(), await typedIn('请输入手机号'), await typedIn('请输入密码')]).toEqual([login, classic, ''])
    }
  }
})

test('a code is asked for once a minute, and signing in by it leaves no credentials', async () => {
  const demo = await openApp()
  storedLogin.write(revised, 'demo1234')
  openScreen('/dy/codelogin')
  const button = '获取短信验证码'
  demo.fail('user/SMSCode/sendSMSCode', 'refuse')
  await tap(button)
  // A refused request does not start the minute, so the button can be used again below.
  await tap('确认')
  demo.fail('user/SMSCode/sendSMSCode', null)
  const asked = watchRequests(demo)
  // Clock and timers are faked together, so that they agree however the remaining seconds are
  // worked out.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date', 'performance'] })
  try {
    const ask = await see(button)
    // The second click comes before any answer, and another follows at 1秒. Still a single request
    // may go out.
    ask.click()
    ask.click()
    await see('验证码发送成功，请注意接收短信信息！')
    await see('60秒')
    await vi.advanceTimersByTimeAsync(59_000)
    ;(await see('1秒')).click()
    expect(asked).toEqual([['user/SMSCode/sendSMSCode', { phone: revised }]])
    await vi.advanceTimersByTimeAsync(1000)
    await see('获取验证码')
  } finally {
    vi.useRealTimers()
  }
  await tap('获取验证码')
  await see('60秒')
  await tap('密码登录')
  openScreen('/dy/codelogin')
  // Leaving and opening the screen again brings the button back with its first label, although the
  // previous count had just started.
  await see(button)

  await fill({ 请输入短信验证码: '1111' }, '登录')
  await see('短信验证码错误')
  // A wrong code changes nothing that is stored. Only the successful login by code further down
  // clears both phone and password.
  expect([isLogined(), storedLogin.read().password]).toEqual([false, 'demo1234'])
  const usual = demo.fetch
  demo.fetch = async () => Response.error()
  await fill({ 请输入短信验证码: '8888' }, '登录')
  await see('网络请求失败！')
  await tap('确认')
  demo.fetch = usual
  await tap('登录')
  await onScreen('dy/main')
  expect([currentUser()?.phone, storedLogin.read()]).toEqual([revised, { phone: null, password: null }])
})

test('someone new registers, signs in and belongs to no branch', async () => {
  const demo = await openApp()
  storedLogin.write(revised, 'demo1234')
  // The login is opened beneath the registration, which returns to it when it succeeds.
  openScreen('/gaiban/login_new')
  openScreen('/gaiban/register')
  const asked = watchRequests(demo)
  // The stored number belongs to someone who is registered already, so it is not offered here.
  expect(await typedIn('请输入手机号')).toBe('')
  const form = { 请输入手机号: revised, 请输入姓名: '新成员', 请输入验证码: '8888', 请输入密码: 'neu-1' }
  await fill({ ...form, 请确认密码: 'neu-2' }, '注册')
  await tap('确认')
  // Passwords that differ are caught before anything is sent, and the other fields keep their
  // text.
  expect([asked, await typedIn('请输入姓名')]).toEqual([[], '新成员'])
  await fill({ 请确认密码: 'neu-1' }, '注册')
  await see('该手机号已注册')
  await tap('确认')
  const phone = '13711112222'
  await fill({ 请输入手机号: phone }, '获取验证码')
  await see('验证码发送成功!')
  await tap('注册')
  await see('注册成功，请登录!')
  // The first request, the refused attempt with the registered number, is skipped. What follows is
  // one request for the code and one registration.
  expect(asked.slice(1)).toEqual([
    [`user/registercode/${phone}`, {}],
    ['user/register', { phone, name: '新成员', code: '8888', password: 'neu-1', tenantid: '1001' }],
  ])
  await onScreen('gaiban/login_new')
  await fill({ 请输入手机号: phone, 请输入密码: 'neu-1' }, '登录')
  await onScreen('gaiban/main')
  // A pub of 1 with an empty bumenId is how a member without a branch looks.
  expect([currentUser()?.name, currentUser()?.pub, currentUser()?.bumenId]).toEqual(['新成员', 1, ''])
})

test('the revised login signs in anew with what is stored; refused, it keeps everything', async () => {
  const demo = await openApp({ phone: classic })
  const asked = watchRequests(demo)
  const session = get('_currentUser')
  openScreen('/gaiban/login_new').close()
  await see('请输入手机号')
  // With a session but no stored login there is nothing to sign in with, so no request is made.
  expect(asked.filter(([endpoint]) => endpoint === 'user/login')).toEqual([])

  storedLogin.write(classic, 'old')
  const login = openScreen('/gaiban/login_new')
  await see('手机号或密码错误')
  await gone('加载中...')
  // The refused sign-in replaces neither the running session nor the stored login.
  expect([get('_currentUser'), storedLogin.read()]).toEqual([session, { phone: classic, password: 'old' }])
  // The server's password is changed to match the stored one, so the reload succeeds with
  // unchanged data on the phone.
  account(demo, classic).password = 'old'
  login.reload()
  await onScreen('dy/main')
  expect(get('_currentUser')).not.toBe(session)
  const fields = { phone: classic, password: 'old', device: 'android', clientid: phoneStore.read('clientId') }
  expect(asked.filter(([endpoint]) => endpoint === 'user/login').at(-1)?.[1]).toMatchObject(fields)

  // Emptied in place, because the watcher goes on adding to this same array.
  asked.splice(0)
  openScreen('/gaiban/loginnew')
  await onScreen('gaiban/main')
  // This login goes on with the session that exists and does not sign in anew.
  expect(asked.filter(([endpoint]) => endpoint === 'user/login')).toEqual([])
})

test('a member sets a new password', async () => {
  const demo = await openApp({ phone: classic })
  storedLogin.write(classic, 'demo1234')
  const screen = openScreen('/dy/mine/password')
  const asked = watchRequests(demo)
  // One number is a digit short, one a digit too long, and one has a 2 in second place. None of
  // them may reach the server.
  for (const phone of ['1380000000', '138000000011', '12800000001']) {
    await fill({ 请输入手机号: phone }, '获取验证码')
    await see('请输入正确的手机号码！')
  }
  expect(asked).toEqual([])
  // A well-formed number that the server does not accept is told as a failure. The known one
  // appears twice because this screen lets a code be asked for again at once.
  for (const [phone, told] of [
    ['13999999999', '验证码发送失败！'],
    [classic, '验证码发送成功！'],
    [classic, '验证码发送成功！'],
  ]) {
    await fill({ 请输入手机号: phone }, '获取验证码')
    await see(told)
    await tap('确认')
    await gone(told)
  }
  await fill({ 短信验证码: '8888', 请输入新的密码: 'neu-1', 请确认新的密码: 'neu-2' }, '修改密码')
  await see('两次密码输入的不一致，请重新输入')
  await tap('确认')
  expect(asked.map(([endpoint]) => endpoint)).not.toContain('user/changePassword')
  // An answer that says nothing is no yes.
  const usual = answering(demo, 'user/changePassword', {})
  await fill({ 请确认新的密码: 'neu-1' }, '修改密码')
  await see('密码修改失败')
  await tap('确认')
  usual()
  await tap('修改密码')
  await see('密码修改成功')
  // The screen stays open and the member signed in, and the stored password follows the new one,
  // so a later login from storage still fits.
  expect([account(demo, classic).password, screen.closed, isLogined()]).toEqual(['neu-1', false, true])
  expect(storedLogin.read()).toEqual({ phone: classic, password: 'neu-1' })
})

test('the back key quits a login only when it is pressed twice within a second', async () => {
  await openApp()
  for (const path of ['/dy/login_new', '/gaiban/login_new']) {
    openScreen(path)
    await see('请输入手机号')
    pressBack()
    await see('再按一次退出应用')
    // Slightly more than a second, so that the press has lapsed before the next one comes.
    await new Promise(resolve => setTimeout(resolve, 1050))
  }
  pressBack()
  // The last press in the loop is too old to count, so this one is a first press again; the one
  // right after it quits.
  expect(document.body.textContent).not.toContain('已退出')
  pressBack()
  await until(() => expect(document.body.textContent).toContain('已退出'))
})
