/*
 * Checks the two map screens. The first draws a marker for each row of a prepared answer and
 * filters by keyword. The second picks an address and hands it to the window beneath, which must
 * be open and listening before the picker is opened.
 */
import { expect, test } from 'vitest'
import { readPlaces } from '../../src/statistic/maps/branch_map'
import { answering, enter, openApp, openScreen, see, tap, until } from '../phone'

const pins = () => [...document.querySelectorAll<HTMLElement>('.map-pin')].map(pin => pin.title)

test('markers follow the keyword as it was typed, and tell texts as texts', async () => {
  const demo = await openApp({ phone: '13800000003' })
  // Rows are read by position: longitude, latitude, name and further texts. Coordinates may be
  // numbers or numeric texts, and the row without them gets no marker.
  const rows = [
    [114.3, 30.5, 'A一支部', '', '<b>大道</b>1号', '张三', '139'],
    ['114.4', '30.6', 'a二支部', '', '', '', ''],
    ['', null, '没有位置'],
  ]
  answering(demo, 'app/djMap/findMapBumenById', { data: rows })
  openScreen('gaiban/manage/maps/mapSt', { mapId: '1' })
  await until(() => expect(pins()).toEqual(['A一支部', 'a二支部']))
  // The keyword is neither trimmed nor freed of case: the trailing blank finds nothing though both
  // names contain 支部, and A leaves out the name with a small a. An empty keyword brings back both.
  for (const [text, found] of [
    ['支部 ', []],
    ['', ['A一支部', 'a二支部']],
    ['A', ['A一支部']],
  ] as const) {
    await enter('请输入关键字', text)
    await tap('搜索')
    await until(() => expect(pins()).toEqual(found))
  }
  document.querySelector<HTMLElement>('.map-pin')!.click()
  await see('地址：<b>大道</b>1号')
  expect(readPlaces('<html>')).toBeUndefined()
})

test('an address is chosen by its name or by a long press', async () => {
  await openApp({ phone: '13800000003' })
  const opener = openScreen('gaiban/manage/maps/map')
  const heard: object[] = []
  opener.on('address', detail => heard.push(detail))
  openScreen('gaiban/manage/maps_map')
  await enter('请输入地址', '港口')
  await tap('搜索')
  const name = () => document.querySelector<HTMLInputElement>('[placeholder=当前选中位置的地址]')!.value
  await until(() => expect(name()).toBe('港口一路'))
  const map = document.querySelector('.map-view')!
  const { x, y } = map.getBoundingClientRect()
  // A long press arrives as a contextmenu event. The point lies 60 pixels in from the corner of
  // the map.
  map.dispatchEvent(new MouseEvent('contextmenu', { clientX: x + 60, clientY: y + 60, bubbles: true }))
  // A point picked on the map has no name, so the old one is cleared and a new one has to be
  // typed.
  await until(() => expect(name()).toBe(''))
  await enter('当前选中位置的地址', '码头')
  await tap('确认选定位置')
  await until(() => expect(heard).toMatchObject([{ address: '码头', longitude: expect.any(Number) }]))
})
