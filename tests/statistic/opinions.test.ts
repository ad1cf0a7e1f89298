/*
 * Follows one report from an empty form to the demo's store. The first submission is stopped on
 * the phone, the second is refused by the server, and the third goes through without anything
 * being entered again.
 */
import { expect, test } from 'vitest'
import { sentOpinions } from '../../demo/statistic/opinions'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { picture, willChoose } from '../media'
import { enter, openApp, openScreen, see, tap, until } from '../phone'

test('a report keeps what was typed until the server has taken it, with the first nine pictures', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const screen = openScreen('dy/manage/option/up', { type: 1 })
  await see('监督举报')
  // A title of blanks counts as empty, though the blanks around a real title are kept when it is
  // sent.
  await enter('请输入标题', '  ')
  await tap('提交')
  await until(() => expect(pendingToast()).toBe('请填写标题'))
  await enter('请输入标题', ' 标题 ')
  await enter('请输入内容', '内容')
  const photo = await picture(20, 20)
  // Offers ten pictures, one more than a report takes. The ninth is the last to appear, and the
  // button for adding more goes away.
  willChoose(...Array.from({ length: 10 }, () => photo))
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('删除图片9')
  expect(document.querySelector('[aria-label=添加图片]')).toBeNull()
  demo.fail('mh/advice/upsert.mh', 'refuse')
  await tap('提交')
  // Closes the message about the refusal. The form behind it is still filled.
  await tap('确认')
  demo.fail('mh/advice/upsert.mh', null)
  await tap('提交')
  await until(() => expect(screen.closed).toBe(true))
  expect(pendingToast()).toBe('提交成功')
  const [sent] = sentOpinions(demo.tenant)
  expect(sent).toMatchObject({ title: ' 标题 ', content: '内容', phone: '', type: '1' })
  expect(sent.images.split(',')).toHaveLength(9)
})
