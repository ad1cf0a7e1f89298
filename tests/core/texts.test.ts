/*
 * Checks the functions that turn values into display texts, and the one that reads typed numbers;
 * they are called directly, without a window or a store.
 */
import { expect, test } from 'vitest'
import { clockText, cutText, orNone, timeRange } from '../../src/core/client/texts'
import { typedNumber } from '../../src/core/client/typed_number'

test('long texts are cut, with dots or without', () => {
  // Exactly 28 signs, which still fit. One more, and 27 are kept with dots after them.
  const branch = '一二三四五六七八九十'.repeat(3).slice(0, 28)
  expect(cutText(branch, 28, 27)).toBe(branch)
  expect(cutText(`${branch}九`, 28, 27)).toBe(`${branch.slice(0, 27)}...`)
  expect([cutText('五个字的组', 5, 4), cutText('六个字的小组', 5, 4)]).toEqual(['五个字的组', '六个字的...'])
  expect(cutText('十六个字的共青团组织名称不带省略号', 15, 15, '')).toBe('十六个字的共青团组织名称不带省')
  expect([cutText(null, 6), cutText(20261223, 4)]).toEqual(['', '2026...'])
})

test('what a record leaves out says so, or leaves its place empty', () => {
  // 0 is a value and is shown, unlike the empty text.
  expect([undefined, null, '', 0, '党支部'].map(orNone)).toEqual(['暂无', '暂无', '暂无', '0', '党支部'])
  const ranges = [timeRange('9:00', '10:00'), timeRange('9:00', undefined), timeRange(null, undefined)]
  expect(ranges).toEqual(['9:00~10:00', '9:00~', ''])
  // Seconds are rounded down, and minutes run past 59 instead of turning into hours.
  expect([0, 61.9, 6000].map(clockText)).toEqual(['00:00', '01:01', '100:00'])
})

test('a number is read as it is meant, pasted or typed sign by sign', () => {
  const cases = {
    '12.5': '12.5',
    '8,5': '8.5',
    '8。5': '8.5',
    '１２．５': '12.5',
    '－５': '-5',
    '—5': '-5',
    '1,234.50': '1234.50',
    '1.234,50': '1234.50',
    '0,125': '0.125',
  }
  for (const [text, meant] of Object.entries(cases)) {
    expect(typedNumber(text), text).toBe(meant)
    // Each result is the input for the next sign, so a half-typed "8," must already leave
    // something that "5" can complete.
    expect(
      [...text].reduce((shown, sign) => typedNumber(shown + sign), ''),
      text,
    ).toBe(meant)
  }
  expect(typedNumber('1,234,567')).toBe('1234567')
})
