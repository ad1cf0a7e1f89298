import { expect, test } from 'vitest'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import { answering, moduleOf, openApp, openScreen, until } from '../phone'

test('a like shows on every screen that shows the post, and so does a newer answer', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const post = { _id: '5', userName: '某人', content: '一句话', createTime: '', zanTimes: 2, zaned: false }
  const endpoint = 'speciaColumnData/group/messageList'
  const open = () => openScreen('dy/theme/multistage', moduleParams(moduleOf(demo, 'huDongJiaoLiu')))
  const likes = () =>
    [...document.querySelectorAll<HTMLElement>('[aria-label^=点赞]')].map(({ textContent, ariaPressed }) => [
      textContent,
      ariaPressed,
    ])
  const shown = (...expected: string[][]) => until(() => expect(likes()).toEqual(expected))

  const end = answering(demo, endpoint, { data: [post], page: 1, pages: 1 })
  open()
  await shown(['2', 'false'])
  open()
  await shown(['2', 'false'], ['2', 'false'])
  const { length } = likes()
  document.querySelectorAll<HTMLElement>('[aria-label^=点赞]')[length - 1].click()
  await until(() => expect(likes()[0][1]).toBe('true'))
  expect(likes()[0]).toEqual(likes()[1])

  end()
  answering(demo, endpoint, { data: [{ ...post, zanTimes: 40 }], page: 1, pages: 1 })
  open()
  await shown(['40', 'false'], ['40', 'false'], ['40', 'false'])
})
