/*
 * Checks the flag ceremony and the address of the counselling service. The height of the flag and
 * the end of the anthem are plain functions of position and length, tested with numbers. The last
 * test plays the real recording and follows the class begun, which marks a ceremony under way.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { signedAddress } from '../../src/statistic/counselling'
import { flagHeight, isOver } from '../../src/statistic/flag/flag_height'
import { press } from '../media'
import { openApp, openScreen, see, tap, until } from '../phone'

test('the flag climbs with the anthem, which ends with its last whole second', () => {
  // The height grows evenly with the position: half of 187.4 seconds gives 16.4176, midway between
  // foot and top.
  expect([0, 93.7, 187.4].map(at => flagHeight(at, 187.4).toFixed(4))).toEqual(['5.1176', '16.4176', '27.7176'])
  // A length of 0 would divide by zero, so the flag stays at the foot and, as checked below, the
  // anthem is not over.
  expect(flagHeight(0, 0)).toBeCloseTo(5.1176, 3)
  expect([186.9, 187].map(at => isOver(at, 187.4))).toEqual([false, true])
  expect(isOver(0, 0)).toBe(false)
})

test('the counselling service gets a signature, never the secret', () => {
  // The digest is taken over the plain values, while the address carries them encoded. The & in
  // the name would otherwise split the query.
  const address = signedAddress('https://a/', { name: '甲&b', phone: '138', _id: '5' }, 'quiet')
  // The digest of "userName=甲&b&userPhone=138&userId=5&qyxlAppSecret=quiet".
  expect(address).toBe(
    `https://a/?userName=${encodeURIComponent('甲&b')}&userPhone=138&userId=5&qyxlAppSign=FC7C4ED78C58CF5E8071015277914681`,
  )
})

test('the anthem starts, pauses, and begins anew after its end', async () => {
  await openApp({ phone: '13800000001' })
  openScreen('dy/index/raisingNationalFlag')
  await see('00:47')
  const start = await see('升国旗唱国歌')
  // Only a real click may make a sound.
  await press(start)
  await see('00:01')
  await tap('暂停')
  const track = await see('播放进度')
  expect(start.className).toContain('begun')
  // Clicks a fraction of a pixel before the right edge, which moves playback almost to the end, so
  // the test need not wait for it.
  await userEvent.click(track, { position: { x: track.clientWidth - 0.3, y: 20 } })
  await until(() => expect(start.className).not.toContain('begun'))
  await press(await see('播放'))
  await see('00:00')
  await see('暂停')
  expect(start.className).toContain('begun')
})
