/*
 * Group membership and group chat are played from the screens down to the demo's data: joining,
 * leaving, founding a group and talking in it. Where an office or another member would act, a test
 * changes the demo directly through accept, group.members or askAs. Answers are replaced, refused
 * or held back in places, so that what the screens do in the meantime can be checked.
 */
import { expect, test } from 'vitest'
import { accept, groups } from '../../demo/community/groups'
import { posts } from '../../demo/community/posts'
import { articles } from '../../demo/home/articles'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import {
  account,
  answering,
  askAs,
  enter,
  find,
  gone,
  holding,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const [member, other] = ['13800000003', '13800000004']

test('a member finds a group, applies, is taken in, and leaves it from its chat', async () => {
  const demo = await openApp({ phone: member })
  const asked = watchRequests(demo)
  const group = groups(demo.tenant).find(({ name }) => name === '志愿服务小分队')!
  const { _id } = account(demo, member)
  // Counts the messages that the server hands to this member: none before the group has taken them
  // in, some afterwards.
  const read = async () => (await askAs(demo, member, 'group/messageList', { groupId: group._id })).total
  expect(await read()).toBe(0)
  openScreen('gaiban/forum/groupSearh')
  await see('读书')
  await tap('更多')
  await tap(group.name)
  await tap('申请加入')
  // The button now reads 申请中, and tapping it brings only a notice; the single joinGroup below
  // proves that no second application went out.
  await tap('申请中')
  await see('审核中请等待')
  await tap('确认')
  expect(asked.filter(([name]) => name === 'group/joinGroup')).toEqual([['group/joinGroup', { groupId: group._id }]])

  accept(demo.tenant, group, _id)
  expect(await read()).toBeGreaterThan(0)
  topWindow()!.close()
  await onScreen('gaiban/forum/groupMore')
  topWindow()!.close()
  await onScreen('gaiban/forum/groupSearh')
  await tap(group.name)
  await onScreen('gaiban/forum/forword')
  await tap('群组详情')
  await tap('退出该群')
  await tap('确认')
  await onScreen('gaiban/forum/forword')
  expect([pendingToast(), group.members.has(_id)]).toEqual(['退群成功', false])
  await enter('消息', '还在吗')
  await tap('发送')
  await see('您不在这个群里')
  await tap('确认')
  topWindow()!.close()
  await gone(group.name)
})

test('in the classic edition a group is left from the list, and stays there when that fails', async () => {
  const demo = await openApp({ phone: '13800000002' })
  // Leaves this member in no group but 书友会, so that the list offers a single 我要退群.
  for (const group of groups(demo.tenant)) if (group.name !== '书友会') group.members.clear()
  openScreen('dy/theme/interaction/groupSearh')
  // Holds for the first round only: status 0 makes leaving fail and the group stays, then end()
  // lets the demo itself answer the second attempt.
  const end = answering(demo, 'group/quitGroup', { status: 0 })
  for (const said of ['操作失败', '退群成功']) {
    await tap('我要退群')
    await see('你确定要退出该群吗？')
    await tap('确认')
    await see(said)
    await tap('确认')
    if (said === '操作失败') await see('书友会')
    end()
  }
  await gone('书友会')
})

test('a member applies for a group with a picture, and finds it in the list', async () => {
  const demo = await openApp({ phone: member })
  openScreen('gaiban/forum/groupSearh')
  await tap('建群')
  await enter('名称不超过20个字', '   ')
  await tap('提交')
  await see('请填写群组名称')
  await tap('确认')
  await enter('名称不超过20个字', '江边跑步')
  await enter('请输入', '周二一起跑')
  willChoose(await picture(30, 30))
  await tap('点击上传图片')
  await see('删除图片1')
  await tap('点击上传图片')
  await see('对不起您不能再添加图片了')
  await tap('确认')
  await tap('开启加入群组审核')
  await tap('提交')
  await onScreen('gaiban/forum/groupSearh')
  await see('江边跑步')
  const [group] = groups(demo.tenant)
  // One tap on the switch left `checked` false, and `logo` holds digits only, the id of the
  // uploaded picture.
  expect(group).toMatchObject({ name: '江边跑步', checked: false, logo: expect.stringMatching(/^\d+$/) })
})

test('two members talk in a group; what could not be sent stays in the box', async () => {
  const demo = await openApp({ phone: member })
  const [{ _id: newsId }] = articles(demo.tenant)
  const say = (fields: object) =>
    askAs(demo, other, 'group/sendMessage', { groupId: '882', type: '2', realContent: '几点开始？', ...fields })
  await say({ forwardType: 'news', forwardTypeId: newsId, realContent: '看看这条' })
  await say({ anonymous: '1' })
  openScreen('gaiban/forum/forword', { groupId: '882', name: '书友会' })
  await see('几点开始？')
  // find looks once and does not wait, so the message itself has to be on screen first.
  expect(find(account(demo, other).name)).toBeUndefined()

  const button = async () => (await see('发送')).closest('button')!
  await enter('消息', '  ')
  expect((await button()).disabled).toBe(true)
  await enter('消息', '七点半')
  demo.fail('group/sendMessage', 'refuse')
  await tap('发送')
  await tap('确认')
  demo.fail('group/sendMessage', null)
  // What is typed while a message is under way belongs to the next one.
  const arrive = holding(demo, 'group/sendMessage')
  await tap('发送')
  await enter('消息', '七点半，带上书')
  // Has to be in place before arrive(): the conversation is read again once the message is
  // through, and the next message must go out while that is still pending.
  const show = holding(demo, 'group/messageList')
  arrive()
  // The field held 七点半，带上书 when 七点半 arrived: only the sent part is cut from its front, and the
  // rest waits there for the next message.
  await until(async () => expect((await see('消息')).closest('input')!.value).toBe('，带上书'))
  // Nobody waits for the conversation before the next message.
  await tap('发送')
  const own = () => posts(demo.tenant).filter(({ userId }) => userId === account(demo, member)._id)
  await until(() => expect(own()[0].content).toBe('，带上书'))
  show()
  await see('七点半')
  expect(own()[1]).toMatchObject({ content: '七点半', groupId: '882', type: 2, anonymous: 0, pictures: [] })

  await tap('看看这条')
  await onScreen('gaiban/news/detail')
  expect(topWindow()!.params).toEqual({ newsId })
})
