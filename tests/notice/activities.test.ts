/*
 * Tests activities in the classic and the revised edition, from the button rules as plain
 * functions up to whole runs through the screens. A run opens the app as one account, works the
 * screens by their visible texts, and then reads the requests that went out or the activity in the
 * demo's own store. The store hands out the objects it works with, so a test can alter an activity
 * before a screen asks for it and look at the same object afterwards. What other people do
 * meanwhile is sent straight to the server with askAs, and the open screen stays as it is.
 */
import { expect, test } from 'vitest'
import { activities, activitySignIn } from '../../demo/notice/activities'
import type { Demo } from '../../demo/server'
import type { DetailButton } from '../../src/core/kit/details/detail_kind'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import { classicButtons, revisedButtons } from '../../src/notice/activities/activity_details'
import { chineseNumber } from '../../src/notice/activities/topic_list'
import { phoneStore } from '../../src/platform/storage'
import { said, take, type, write } from '../form_filling'
import { picture, willChoose } from '../media'
import {
  account,
  answered,
  answering,
  askAs,
  find,
  handTo,
  moduleOf,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

/**
 * For each edition one account that organises and one that takes part. The screens under 'dy/' are
 * opened with the classic pair, those under 'gaiban/' with the revised pair.
 */
const officers = { classic: '13800000001', revised: '13800000003' }
const members = { classic: '13800000002', revised: '13800000004' }

/** A star for those that are due, a cross for those that do nothing. */
const told = (buttons: DetailButton[]) =>
  buttons.map(({ text, main, act }) => text + (main ? '*' : '') + (act ? '' : '×')).join(' ')

test('the buttons of an activity follow from its state and what the user did', () => {
  // The state goes in as text, while enrollState stays as given, so the rows cover both a number
  // and a text there.
  const about = (state: number, enrolled = false, isSign = 0, enrollState: number | string = 1) => ({
    _id: '1',
    title: '',
    sinState: String(state),
    enrolled,
    isSign,
    enrollState,
  })
  // Each row has the expected buttons, whether the user organises, and then the arguments of about
  // in their order; what a row leaves out takes the default. So [false, 1, true] is an enrolled
  // member at state 1 who has not signed: withdrawing does nothing any more, and signing in is
  // due.
  const revised: [buttons: string, organises: boolean, ...Parameters<typeof about>][] = [
    ['签到二维码× 上传活动记录× 报名 签到×', true, 0],
    ['签到二维码* 上传活动记录* 报名 签到', true, 1],
    ['签到二维码× 上传活动记录* 报名× 签到', true, 2],
    ['报名* 签到×', false, 0],
    ['报名* 签到', false, 1],
    ['取消报名 签到×', false, 0, true],
    ['取消报名× 签到*', false, 1, true],
    ['取消报名× 签到×', false, 1, true, 1],
    ['报名× 签到', false, 2],
    ['报名× 签到', false, 2, true],
  ]
  for (const [buttons, organises, ...state] of revised)
    expect(told(revisedButtons(about(...state), organises)), String(state)).toBe(buttons)

  // An organiser gets no buttons for enrolling here, and at state 1 the record can be uploaded
  // without being due. An enrollState of '0' stops enrolling as well as withdrawing.
  const classic: typeof revised = [
    ['签到二维码× 上传活动记录×', true, 0],
    ['签到二维码* 上传活动记录', true, 1],
    ['签到二维码× 上传活动记录*', true, 2],
    ['报名* 签到×', false, 0],
    ['报名× 签到×', false, 0, false, 0, '0'],
    // Unlike in the revised edition, until the end.
    ['取消报名 签到*', false, 1, true],
    ['取消报名× 签到*', false, 1, true, 0, '0'],
    ['取消报名 签到×', false, 1, true, 1],
    ['报名*× 签到×', false, 2],
  ]
  for (const [buttons, organises, ...state] of classic)
    expect(told(classicButtons(about(...state), organises)), String(state)).toBe(buttons)
  // The button speaks of editing as soon as there is content: a listed picture, some text, or an
  // image inside the markup. A lone line break still counts as empty.
  const records: [record: string, images: string[], words: string][] = [
    ['', ['7'], '编辑活动记录'],
    ['<p>已完成</p>', [], '编辑活动记录'],
    ['<p><img src="x"></p>', [], '编辑活动记录'],
    ['<p><br></p>', [], '上传活动记录'],
  ]
  for (const [activitRecoud, images, words] of records)
    expect(told(classicButtons({ ...about(1), activitRecoud, images }, true)), activitRecoud).toContain(words)
})

// The wording changes from ten on: 10 is 十 alone, 11 has no 一 in front, 20 has no digit behind,
// and 32 has digits on both sides.
test('topics are counted as they are spoken', () => {
  expect([1, 9, 10, 11, 20, 32].map(chineseNumber)).toEqual(['一', '九', '十', '十一', '二十', '三十二'])
})

/** A tap on the place for pictures below a label, and what is then chosen from the gallery. */
async function add(label: string, ...files: File[]): Promise<void> {
  willChoose(...files)
  // Places for pictures share one aria-label, so the wanted one is reached through the group of
  // cells around its own label.
  const cell = (await see(label)).closest('.van-cell-group')!
  cell.querySelector<HTMLElement>('[aria-label="添加图片"]')!.click()
  await tap('从手机相册选择')
  await answered()
}

/**
 * The text of a picker row, counted from the clock, so that a time taken with it lies after one
 * taken without it in whatever year the test runs.
 */
const nextYear = `${new Date().getFullYear() + 1}年`

const called = (demo: Demo, title: string) => activities(demo.tenant).find(activity => activity.title === title)!

test('an activity is launched once all is there, and keeps what was typed until the server takes it', async () => {
  const demo = await openApp({ phone: officers.revised })
  openScreen('gaiban/manage/activityList')
  await tap('发起')
  await onScreen('gaiban/manage/activitylaunch')
  // With no start chosen yet, the end cannot be chosen and the form asks for the start.
  await tap('结束时间')
  await said('请选择会议开始时间')
  // Each row names the fault that the next attempt to publish reports, and the step taken after
  // it. The order is that of the form's own checks. The fourth step does not mend its fault: it
  // moves the start a year past the end, which the fifth row then finds. Times are checked before
  // the place, so the missing place is reported again in the sixth.
  const steps: [fault: string, mend: () => Promise<void>][] = [
    ['请填活动标题', () => type('活动标题', '码头晨跑')],
    ['请选择活动开始时间', () => take('开始时间')],
    ['请选择活动结束时间', () => take('结束时间')],
    ['请填写活动地址', () => take('开始时间', nextYear)],
    ['结束时间应在开始时间之后', () => take('结束时间')],
    ['请填写活动地址', () => type('活动地点', '三号码头')],
    ['请填写活动内容', () => write('一起跑步')],
  ]
  for (const [fault, mend] of steps) {
    await tap('发布')
    await said(fault)
    await mend()
  }
  // Letters are dropped and so is the leading zero, which leaves the '24' expected in the request.
  await type('提前提醒时间(小时)', 'a02b4')
  await add('banner图片', await picture(20, 10))
  // Watching begins after the picture was chosen, so the one upload counted at the end belongs to
  // publishing. Later attempts send the number it returned and do not upload again.
  const asked = watchRequests(demo)
  const sent = () => asked.filter(([endpoint]) => endpoint === 'manage/activity/upsert').map(([, fields]) => fields)
  // From here the server refuses each upsert until lifted is called.
  const lifted = answering(demo, 'manage/activity/upsert', { success: false })
  await tap('发布')
  await said('发布失败')
  lifted()
  // The app takes the kind of connection from the phone's store, so this entry alone brings up the
  // offline message. It has to be set back before the last attempt.
  phoneStore.write('connection', 'none')
  await tap('发布')
  await see('无网络连接！')
  await tap('确认')
  phoneStore.write('connection', 'wireless')
  await tap('发布')
  await onScreen('gaiban/manage/activityList')
  await see('码头晨跑')
  // The refused request and the accepted one must be equal, which shows that neither failure lost
  // or changed a field of the form.
  const [first, last] = [sent()[0], sent().at(-1)!]
  expect(last).toEqual(first)
  expect(last).toMatchObject({ content: '<p>一起跑步</p>', preAlertHour: '24', categoryId: '', logo: '' })
  expect(last.banner).toMatch(/^\d+$/)
  // The picture travelled once.
  expect(asked.filter(([endpoint]) => endpoint === 'file/uploadPublic')).toHaveLength(1)
})

test('members enrol, withdraw and are refused once it is full; the list beneath counts along', async () => {
  const demo = await openApp({ phone: members.revised })
  const activity = called(demo, '青年读书分享会')
  // With one place and nobody enrolled, the first to enrol fills the activity. The user gets in
  // and withdraws, the other member then takes the place, and the user's second attempt is
  // refused.
  Object.assign(activity, { people: [], places: 1, invited: undefined, title: '只有一个名额' })
  openScreen('gaiban/manage/activityList')
  await tap('只有一个名额')
  await tap('报名')
  await see('取消报名')
  await see('已报名1人：')
  // The list stays in the document beneath the detail, so its row can be read without going back.
  // The row is looked up afresh on each call, since drawing the list again may replace it.
  const list = document.querySelector('[data-screen="gaiban/manage/activityList"]')!
  const row = () => [...list.querySelectorAll('button')].find(it => it.textContent?.includes('只有一个名额'))!
  expect(row().textContent).toContain('已报1')
  await tap('取消报名')
  await see('已报名0人：')
  expect(row().textContent).toContain('已报0')
  // The other member comes in by the classic endpoint and still takes the place from a revised
  // user: both editions work on the same activity.
  await askAs(demo, members.classic, 'app/manage/newactivity/enroll', { activityId: activity._id })
  await tap('报名')
  await see('名额已满')
  await tap('确认')
  expect(find('取消报名')).toBeUndefined()
})

test('a member signs in by the organiser’s code, and only after enrolling', async () => {
  const demo = await openApp({ phone: officers.revised })
  const { _id } = account(demo, officers.revised)
  // The officer has to be the organiser of this activity and it has to be open for signing in, or
  // the button for the code would be missing or idle.
  const activity = activities(demo.tenant).find(it => activitySignIn.open(it) && it.userId === _id)!
  activity.people = []
  const { _id: activityId } = activity
  openScreen('gaiban/manage/activityDetail', { activityId })
  const issued = watchRequests(demo)
  await tap('签到二维码')
  await until(() => expect(issued.some(([endpoint]) => endpoint.includes('qrSinId/'))).toBe(true))
  // The organiser's screen asks at an address that ends in the encoded ticket. Decoded, it is the
  // singId that a member has to send.
  const singId = decodeURIComponent(issued.find(([endpoint]) => endpoint.includes('qrSinId/'))![0].split('qrSinId/')[1])

  const signIn = () => askAs(demo, members.revised, 'manage/activity/sinConfer', { activityId, singId })
  // The same ticket is refused before enrolling and accepted afterwards, so a refusal must not use
  // it up.
  expect(await signIn()).toMatchObject({ message: '您还没有报名，请先报名再签到' })
  await askAs(demo, members.revised, 'manage/activity/enroll', { activityId })
  expect(await signIn()).toMatchObject({ success: true })
  await see(/林雪签到成功/)
  await tap('取消')
  await see('已报名1人：')
  expect(activity.people).toEqual([{ userId: account(demo, members.revised)._id, signed: expect.any(String) }])
})

test('a classic activity for chosen people names them, and a logo that does not arrive is not shown', async () => {
  const demo = await openApp({ phone: officers.classic })
  const module = moduleOf(demo, 'zhuTiDangRi')
  openScreen('dy/theme/multistage', moduleParams(module))
  await tap('发布')
  await onScreen('dy/theme/activity/launch')
  // Opened from a module, the form asks for no category; the module's own _id goes out as
  // categoryId.
  expect(find('分类')).toBeUndefined()
  await tap('人员选择')
  await said('请选择组织部门')
  await tap('组织部门')
  await tap('中共江岸集团委员会')
  await tap('确认')
  await type('活动标题', '清洁码头')
  // Only digits and the point are kept, which gives the '1.5' expected below.
  await type('提前提醒时间(小时)', '1小时.5')
  await take('开始时间')
  await take('结束时间')
  // Puts the start a year after the end. The form reports this before it misses the participants.
  await take('开始时间', nextYear)
  await type('地点', '三号码头')
  await write('擦亮码头')
  await tap('提交')
  await said('结束时间应在开始时间之后')
  await take('结束时间')
  await tap('提交')
  await said('请选择参与人员')
  await tap('人员选择')
  await tap('刘晓梅')
  await tap(/^确认/)
  await onScreen('dy/theme/activity/launch')

  // This form uploads a picture as soon as it is chosen, so the failure shows before anything is
  // submitted, and no button to delete it may appear.
  demo.fail('file/uploadPublic', 'break')
  await add('logo图片', await picture(20, 10))
  await see('上传失败！')
  await tap('确认')
  expect(find('删除图片1')).toBeUndefined()
  demo.fail('file/uploadPublic', null)
  await add('logo图片', await picture(20, 10))
  await see('删除图片1')

  const asked = watchRequests(demo)
  await tap('提交')
  await onScreen('dy/theme/multistage')
  await see('清洁码头')
  const [, fields] = asked.find(([endpoint]) => endpoint === 'app/manage/newactivity/upsert')!
  expect(fields).toMatchObject({
    type: '0',
    categoryId: module._id,
    isScope: '1',
    notiyList: account(demo, members.classic)._id,
    preAlertHour: '1.5',
    logo: expect.stringMatching(/^\d+$/),
    banner: '',
    imges: '',
  })
  // Whoever was not chosen neither sees it nor can join.
  const { _id: activityId } = called(demo, '清洁码头')
  // The server itself refuses here, whatever a screen would have shown.
  expect(await askAs(demo, members.revised, 'manage/activity/enroll', { activityId })).toMatchObject({
    message: '您不在本次活动的参加范围内',
  })
})

test('a classic record wants something new, and names new pictures before the others', async () => {
  const demo = await openApp({ phone: officers.classic })
  const { _id } = account(demo, officers.classic)
  const activity = activities(demo.tenant).find(({ userId, images }) => userId === _id && images.length)!
  // A blank space is no text, and the pictures already there are nothing new, so saving is refused
  // until a picture is added.
  activity.activitRecoud = '<p>&nbsp;</p>'
  // Both are enrolled, but just the second has signed; that is why one person is counted as
  // present and named.
  activity.people = [{ userId: _id }, { userId: account(demo, members.classic)._id, signed: '09:00' }]
  // A copy, so that a change made to the list in place cannot alter what is expected.
  const before = [...activity.images]
  openScreen('dy/theme/activity/detail', { activityid: activity._id })
  await tap('编辑活动记录')
  await see('删除图片2')
  await tap('保存提交')
  await said('请记录或图片至少上传一样！')
  await add('图片', await picture(20, 10))
  await see('删除图片3')
  await tap('保存提交')
  await onScreen('dy/theme/activity/detail')
  expect(activity.images).toEqual([expect.any(String), ...before])
  expect(before).not.toContain(activity.images[0])
  await tap('活动管理')
  expect((await see('实际参加人员(1人)：')).nextElementSibling!.textContent).toBe('刘晓梅')
  handTo(demo, members.classic)
  openScreen('dy/theme/activity/detail', { activityid: activity._id })
  await see('暂无活动记录')
  // That something is missing proves little until the screen has come to rest; before that it may
  // just not be drawn yet.
  await settled()
  expect(find('活动管理')).toBeUndefined()
})

test('a list of activities is narrowed by time or by category, never by both', async () => {
  const demo = await openApp({ phone: members.revised })
  // They are asked for again with the menu.
  demo.fail('manage/activity/findActivityCategorys', 'break')
  openScreen('gaiban/manage/activityList')
  await see('沿江志愿清洁日')
  demo.fail('manage/activity/findActivityCategorys', null)
  const asked = watchRequests(demo)
  // Each choice has to clear the other menu: the week gives '1' and no category, the category
  // empties the time, and 全部 under time empties the category.
  for (const [menu, choice] of [
    ['活动时间', '最近一周'],
    ['活动分类', '志愿服务'],
    ['活动时间', '全部'],
  ]) {
    await tap(menu)
    await tap(choice)
    await answered()
  }
  const categoryId = moduleOf(demo, 'zhiYuanFuWu')._id
  const lists = asked.filter(([endpoint]) => endpoint === 'manage/activity/findActivitys')
  expect(lists.map(([, { tcond, categoryId }]) => [tcond, categoryId])).toEqual([
    ['1', ''],
    ['', categoryId],
    ['', ''],
  ])
  expect(find('发起')).toBeUndefined()
})

test('an officer whose rights did not come has them after a return', async () => {
  const demo = await openApp({ phone: officers.revised })
  demo.fail('user/myfunction', 'break')
  openScreen('gaiban/manage/activityList')
  await tap('确认')
  expect(find('发起')).toBeUndefined()
  demo.fail('user/myfunction', null)
  // The screen on top is of no interest in itself. Closing it brings the list back to the front,
  // and the missing button must then appear without a reload.
  const above = openScreen('dy/mine/settings')
  await see('设置')
  above.close()
  await see('发起')
})
