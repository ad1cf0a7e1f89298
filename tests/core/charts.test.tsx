/*
 * Opens a chart as a screen of its own and works it as a finger would: by its buttons, by clicks
 * on a bar and by a sideways pull. The coordinates of clicks and pulls are read from the drawn
 * numbers, so a test waits for the animation to end before it measures. How long names are cut
 * into lines is tried apart from any chart.
 */
import { getInstanceByDom } from 'echarts/core'
import { expect, test } from 'vitest'
import { defineComponent, shallowRef } from 'vue'
import { Chart } from '../../src/core/kit/charts/chart'
import { inEvenLines, inPairs } from '../../src/core/kit/charts/chart_look'
import type { ChartRecord } from '../../src/core/kit/charts/chart_record'
import { createWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { find, gone, openApp, pause, see, tap, until } from '../phone'

/**
 * Value and place go together, so a bar can be found by its number: the one that shows 14 has
 * index 13. With a window of 6, 14 bars make pages of 6, 6 and 2.
 */
const bars = (count: number): ChartRecord => ({
  kind: 'bars',
  items: Array.from({ length: count }, (_, at) => ({ name: `支部${at + 1}`, value: at + 1 })),
  window: 6,
  paged: true,
})

async function openChart(first: ChartRecord) {
  await openApp()
  const chart = shallowRef(first)
  const taps: number[] = []
  const page = defineComponent(() => () => <Chart chart={chart.value} onTap={at => taps.push(at)} />)
  const path = `test/chart${++opened}`
  screens[path] = { load: async () => ({ default: page }) }
  createWindow(`/${path}`).show()
  await see('支部1')
  return { chart, taps }
}
let opened = 0

/** Waits until all bars stand, and what stays of an old page has faded out. */
const still = () =>
  until(() => {
    const place = document.querySelector<HTMLElement>('[_echarts_instance_]')!
    expect(getInstanceByDom(place)!.getZr().animation.isFinished()).toBe(true)
  })

/** What a finger meets that comes down on the number over a bar. */
function over(value: number) {
  const numbers = [...document.querySelectorAll('text')].filter(text => text.textContent === String(value))
  const { x, y, width, height } = numbers.at(-1)!.getBoundingClientRect()
  const at = { clientX: x + width / 2, clientY: y + height / 2 }
  return { at, target: document.elementFromPoint(at.clientX, at.clientY)! }
}

const fire = (target: Element, type: string, at: MouseEventInit) =>
  target.dispatchEvent(new MouseEvent(type, { ...at, bubbles: true, cancelable: true }))

test('long names stand in lines of two letters', () => {
  expect(['心得', '每日一读', '三会一课呀', ''].map(inPairs)).toEqual(['心得', '每日\n一读', '三会\n一课\n呀', ''])
  // With three letters to a line, five become 3 and 2, but four become 2 and 2 and not 3 and 1.
  expect(['每日一读', '三会一课呀', '12月', '考试'].map(name => inEvenLines(name, 3))).toEqual([
    '每日\n一读',
    '三会一\n课呀',
    '12月',
    '考试',
  ])
})

test('a chart of many bars turns its pages, and a tap tells the place among all of them', async () => {
  const { chart, taps } = await openChart(bars(14))
  await see('1/3')
  expect([find('支部6'), find('支部7')].map(Boolean)).toEqual([true, false])
  await tap('下一页')
  await tap('下一页')
  // The third tap finds the last page on display and must leave it there.
  await tap('下一页')
  await see('3/3')
  await see('支部14')
  await gone('支部6')
  await still()
  const { at, target } = over(14)
  for (const type of ['mousedown', 'mouseup', 'click']) fire(target, type, at)
  await until(() => expect(taps).toEqual([13]))
  // Two pixels from the edge of the drawing there is no bar, so this click must add no place.
  const beside = { ...at, clientX: target.closest('svg')!.getBoundingClientRect().x + 2 }
  for (const type of ['mousedown', 'mouseup', 'click']) fire(target, type, beside)
  expect(taps).toEqual([13])
  chart.value = bars(8)
  await see('1/2')
  await see('支部1')
  await gone('支部14')
})

test('a pull sideways brings the others into view', async () => {
  await openChart({ ...bars(7), paged: false })
  await still()
  const { at, target } = over(4)
  fire(target, 'mousedown', at)
  // Seven bars share a window of 6, so the pull of 130 pixels has to bring in the last and push
  // out the first.
  for (let by = 0; by <= 130; by += 10) {
    fire(target, 'mousemove', { ...at, clientX: at.clientX - by })
    await pause(16)
  }
  fire(target, 'mouseup', at)
  await see('支部7')
  await gone('支部1')
})
