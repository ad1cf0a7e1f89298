/*
 * Letters go from a member to a secretary and back in two mailboxes, with one test for each row of
 * a table and another for the state that the list shows. In the table's tests a single phone plays
 * both roles: the writer sends, handTo gives the phone to the secretary, and the list is opened
 * anew for the answer. Screens, stored letters and recorded requests are compared.
 */
import { expect, test } from 'vitest'
import { letters } from '../../demo/community/letters'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import {
  account,
  answered,
  enter,
  find,
  gone,
  handTo,
  moduleOf,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

/** Where letters are listed, and who writes to whom. */
const mailboxes = [
  {
    list: 'dy/theme/multistage',
    code: 'shuJiXinXiang',
    write: '发布',
    writer: '13800000002',
    secretary: '13800000001',
    recipients: ['manage/newmailbox/selectsecList', { actCode: 'shuJiXinXiangManage' }],
  },
  {
    list: 'gaiban/manage/mailboxList',
    write: '写信',
    writer: '13800000004',
    secretary: '13800000003',
    recipients: ['manage/mailbox/selectsecList', {}],
  },
]

// `code` separates the two mailboxes: with it the list opens through a module, the requests go to
// newmailbox and the recipient is already set; without it the writer has to choose one.
for (const { list, code, write, writer, secretary, recipients } of mailboxes) {
  test(`${list}: a member writes a letter with pictures, the secretary answers it once`, async () => {
    const demo = await openApp({ phone: writer })
    const asked = watchRequests(demo)
    const { _id: masterId, name } = account(demo, secretary)
    const openList = () => openScreen(list, code ? moduleParams(moduleOf(demo, code)) : {})
    openList()
    await tap(write)
    await tap('发布')
    await see('请填写标题')
    await tap('确认')
    await enter('标题不超过20个字', '楼道的灯')
    if (!code) {
      await tap('发布')
      await see('请选择要发送消息的书记')
      await tap('确认')
      await tap('选择信箱收件人')
      await tap(new RegExp(`^软件研发党支部.*${name}$`))
    }
    await see(new RegExp(`${name}$`))
    await enter('请输入内容', '三楼的灯坏了')

    const photo = await picture(30, 20)
    // Draws an id just before the uploads, which then get the next three: if it is 500, the images
    // are 501 to 503. A second upload after the refusal would put other ids into the letter.
    const last = Number(demo.tenant.newId())
    willChoose(photo, photo, photo)
    await tap('点击上传图片')
    await see('删除图片3')
    await answered()
    demo.fail(`manage/${code ? 'newmailbox' : 'mailbox'}/upsert`, 'refuse')
    await tap('发布')
    await tap('确认')
    demo.fail(`manage/${code ? 'newmailbox' : 'mailbox'}/upsert`, null)
    await tap('发布')
    await onScreen(list)
    await see('楼道的灯')
    const [letter] = letters(demo.tenant)
    expect(letter).toMatchObject({ title: '楼道的灯', content: '三楼的灯坏了', masterId })
    // Each has been uploaded once.
    expect(letter.images.map(Number)).toEqual([1, 2, 3].map(place => last + place))
    expect(asked.filter(([name]) => name.endsWith('/upsert')).at(-1)?.[1].anonymous).toBe('1')
    expect(asked).toContainEqual(recipients)

    // Nobody but the secretary can answer.
    await tap('楼道的灯')
    await see('三楼的灯坏了')
    expect(find('回复')).toBeUndefined()

    handTo(demo, secretary)
    openList()
    await see('楼道的灯')
    // In the party work a secretary writes no letters.
    expect(!!find(write)).toBe(!!code)
    await tap('楼道的灯')
    await tap('回复')
    await see('请填写回复内容！')
    await tap('确认')
    await enter('回复内容不超过400字', '今天就换')
    await tap('回复')
    await onScreen(list)
    expect(pendingToast()).toBe('回复成功!')
    // The list has to show the answer in the letter's own row, without being opened again.
    await until(() => expect(find('楼道的灯')!.closest('button')!.textContent).toContain('已回复'))
    await tap('楼道的灯')
    await see('今天就换')
    await gone('回复')
  })
}

test('the list says that a letter has been answered as soon as its writer has read so', async () => {
  const phone = '13800000004'
  const demo = await openApp({ phone })
  const own = letters(demo.tenant).filter(({ userId }) => userId === account(demo, phone)._id)
  const letter = own.find(({ replyContent }) => !replyContent)!
  // Looks the row up anew on each call, so it also reads a list that has been redrawn.
  const state = () => find(letter.title)!.closest('button')!.textContent
  openScreen('gaiban/manage/mailboxList')
  await see(letter.title)
  expect(state()).toContain('未回复')
  // Changes the stored letter behind the open list, which hears nothing of it; reading the letter
  // is what brings the answer to the phone, and the list must take it from there.
  Object.assign(letter, { replyContent: '今天就换', replyTime: letter.createTime })
  await tap(letter.title)
  await see('今天就换')
  topWindow()!.close()
  await until(() => expect(state()).toContain('已回复'))
})
