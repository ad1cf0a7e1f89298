import { expect, test } from 'vitest'
import { readPlaces } from '../../src/statistic/maps/branch_map'
import { answering, enter, openApp, openScreen, see, tap, until } from '../phone'

const pins = () => [...document.querySelectorAll<HTMLElement>('.map-pin')].map(pin => pin.title)

test('markers follow the keyword as it was typed, and tell texts as texts', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const rows = [
    [114.3, 30.5, 'A一支部', '', '<b>大道</b>1号', '张三', '139'],
    ['114.4', '30.6', 'a二支部', '', '', '', ''],
    ['', null, '没有位置'],
  ]
  answering(demo, 'app/djMap/findMapBumenById', { data: rows })
  openScreen('gaiban/manage/maps/mapSt', { mapId: '1' })
  await until(() => expect(pins()).toEqual(['A一支部', 'a二支部']))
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
