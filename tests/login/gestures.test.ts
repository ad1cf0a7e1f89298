/*
 * Checks the pattern pad by itself and then the login settings that use it. Points are numbered 1
 * to 9 row by row; a route is what the finger does, a pattern what the pad reports. The settings
 * are kept per member, under logintype, openlocker and locker followed by the phone number, and
 * the last of these holds the pattern. Within a test the steps build on each other, so notices,
 * switches and stored values are compared along the way.
 */
import { expect, test } from 'vitest'
import { createApp, nextTick } from 'vue'
import { currentUserSet, get, settingValue, storedLogin } from '../../src/core/client/session_store'
import { GesturePad } from '../../src/core/kit/forms/gesture_pad'
import { credentials, loadCredentials } from '../../src/platform/credentials'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow } from '../../src/platform/windows/windows'
import { draw, enter, find, gone, onScreen, openApp, see, tap, until } from '../phone'

const member = '13800000001'

const drawOnScreen = async (route: string) => draw(await see(/^手势图案/), route)

/**
 * The login is stored as well because changing a pattern is checked against it; once it has been
 * removed, the password dialog ends in an error.
 */
async function openSettings(phone = member) {
  const demo = await openApp({ phone })
  storedLogin.write(phone, 'demo1234')
  createWindow('/dy/mine/loginsettings').show()
  await see('开启二次登录校验')
  return demo
}

/**
 * Gives undefined when no such switch is on the screen, so comparing with 'false' also proves that
 * the switch is there.
 */
const isOn = (label: string) =>
  document.querySelector(`[role=switch][aria-label="${label}"]`)?.getAttribute('aria-checked')

test('a pattern takes in the points that its lines cross, and none twice', async () => {
  const drawn: string[] = []
  // In 1379 the line from 3 to 7 crosses 5 and the one from 7 to 9 crosses 8, which gives 1235789.
  // In 5195 the 5 is already taken when the line from 1 to 9 crosses it and when the finger
  // returns, so 519 remains. From 2 to 4 no point lies between.
  const cases: [route: string, pattern: string][] = [
    ['1379', '1235789'],
    ['19', '159'],
    ['82', '852'],
    ['46', '456'],
    ['213', '213'],
    ['5195', '519'],
    ['24', '24'],
    ['1683', '1683'],
    ['7', '7'],
  ]
  const ground = document.createElement('div')
  document.body.replaceChildren(ground)
  // push returns the new length, so the nine patterns of the table are accepted and a tenth is
  // answered with false.
  const app = createApp(GesturePad, { onDraw: (pattern: string) => drawn.push(pattern) <= cases.length })
  app.mount(ground)
  const pad = ground.firstElementChild!
  for (const [route] of cases) draw(pad, route)
  expect(drawn).toEqual(cases.map(([, pattern]) => pattern))
  // A cancelled stroke is not reported, so the count stays at nine and the line disappears.
  draw(pad, '1236', 'pointercancel')
  expect(drawn).toHaveLength(cases.length)
  const line = () => pad.querySelector('polyline')
  await nextTick()
  expect(line()).toBeNull()
  // It reaches as far as the finger.
  draw(pad, '1', 'pointermove')
  const { right, bottom } = pad.getBoundingClientRect()
  const finger = { pointerId: 1, clientX: right, clientY: bottom, bubbles: true }
  pad.dispatchEvent(new PointerEvent('pointermove', finger))
  await nextTick()
  const way = line()!.getAttribute('points')!.split(/[ ,]/)
  // The line runs from the centre of point 1 at 50,50 to the pad's lower right corner at 300,300,
  // although no second point was reached.
  expect(way.map(at => Math.round(Number(at)))).toEqual([50, 50, 300, 300])
  pad.dispatchEvent(new PointerEvent('pointercancel', finger))
  // A refused one can be seen for a moment.
  draw(pad, '1236')
  await nextTick()
  expect(line()).not.toBeNull()
  await until(() => expect(line()).toBeNull())
  app.unmount()
})

test('a member sets a pattern, and later changes it with the password', async () => {
  await openSettings()
  expect(find('手势登录')).toBeUndefined()
  await tap('开启二次登录校验')
  await see('开启后下次登录将需要重新输入账号密码,且可以使用手势密码校验登录。')
  expect([get(`logintype${member}`), get(`openlocker${member}`)]).toEqual(['true', 'false'])
  await tap('忘记手势图案？')
  await see('您还未设置过手势密码，无法修改手势密码')

  await tap('手势登录')
  await onScreen('dy/mine/locker')
  // Three points are too few. A pattern that is too simple or differs from the first also discards
  // the first, so 1254 has to be confirmed anew in the fourth step, and 1258 counts as a first
  // drawing again after the mismatch.
  const steps: [route: string, toast: string][] = [
    ['125', '设定的手势太简单了'],
    ['1254', '请确认手势设定'],
    ['125', '设定的手势太简单了'],
    ['1254', '请确认手势设定'],
    ['1258', '两次手势不一致,请重新设定'],
    ['1258', '请确认手势设定'],
  ]
  for (const [route, toast] of steps) {
    await drawOnScreen(route)
    await see(toast)
    // Nothing is stored until the same pattern has been drawn twice in a row.
    expect(settingValue(`locker${member}`)).toBeUndefined()
  }
  await drawOnScreen('1258')
  await see('解锁手势设定成功，以后用户只需使用手势解锁而无需输入密码登录。')
  await onScreen('dy/mine/loginsettings')
  await until(() => expect(isOn('手势登录')).toBe('true'))

  await tap('忘记手势图案？')
  await enter('密码', 'demo123')
  await tap('确定')
  await see('密码错误,请重试')
  await tap('忘记手势图案？')
  await enter('密码', 'demo1234')
  await tap('确定')
  await onScreen('dy/mine/locker')
  await drawOnScreen('7412')
  await see('请确认手势设定')
  await drawOnScreen('7412')
  await see('图案修改成功！')
  await onScreen('dy/mine/loginsettings')
  // Pending writes are awaited and the credentials loaded again, so that the pattern is seen to
  // outlast the memory. It must not stand readable in localStorage.
  await credentials.settled()
  await loadCredentials()
  expect(settingValue(`locker${member}`)).toBe('7412')
  expect(JSON.stringify(localStorage)).not.toContain('7412')

  await tap('开启二次登录校验')
  await gone('手势登录')
  expect([get(`logintype${member}`), get(`openlocker${member}`)]).toEqual(['false', 'true'])
  await tap('开启二次登录校验')
  await see('手势登录')
  // Switching the second check off and on turns gesture login off but keeps the pattern, so the
  // next tap succeeds without drawing.
  expect([isOn('手势登录'), get(`openlocker${member}`)]).toEqual(['false', 'false'])
  await tap('手势登录')
  await see('设置成功')
  expect(get(`openlocker${member}`)).toBe('true')
})

test('without a pattern gesture login shows off, without a kept password no pattern is changed', async () => {
  const demo = await openSettings()
  await tap('开启二次登录校验')
  await tap('手势登录')
  await drawOnScreen('1254')
  await see('请确认手势设定')
  pressBack()
  await onScreen('dy/mine/loginsettings')
  await until(() => expect(isOn('手势登录')).toBe('false'))
  // Leaving before the confirmation keeps openlocker at 'true', yet the switch shows off because
  // there is no pattern to go with it.
  expect([get(`openlocker${member}`), settingValue(`locker${member}`)]).toEqual(['true', undefined])

  await tap('手势登录')
  for (const toast of ['请确认手势设定', /^解锁手势设定成功/]) {
    await drawOnScreen('1254')
    await see(toast)
  }
  await onScreen('dy/mine/loginsettings')
  storedLogin.remove()
  await tap('忘记手势图案？')
  // The empty field must not pass as equal to a password that is no longer stored.
  await tap('确定')
  await see('密码错误,请重试')

  currentUserSet(demo.signIn('13800000002') as Parameters<typeof currentUserSet>[0])
  createWindow('/dy/mine/loginsettings').show()
  await until(() => expect(find('手势登录')).toBeUndefined())
  await tap('开启二次登录校验')
  await tap('忘记手势图案？')
  await see('您还未设置过手势密码，无法修改手势密码')
  // The second member is told that no pattern is set, while the values of the first stay untouched
  // under their own phone number.
  expect([get(`openlocker${member}`), settingValue(`locker${member}`)]).toEqual(['true', '1254'])
})
