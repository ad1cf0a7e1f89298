/*
 * Posts are written, liked, commented on, forwarded and deleted, and the tests compare the screens
 * with the demo's stored posts, where the newest stands first. Screens opened over one another
 * stay in the document, so the buttons of a lower one can be read while another covers it.
 * Prepared answers, refusals and a second member's requests bring about what the phone could not
 * cause by itself.
 */
import { expect, test } from 'vitest'
import { posts } from '../../demo/community/posts'
import { commentsOn } from '../../demo/community/social'
import { articles } from '../../demo/home/articles'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, recording, willChoose } from '../media'
import {
  account,
  answering,
  askAs,
  enter,
  gone,
  handTo,
  moduleOf,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
} from '../phone'

test('a like shows on every screen that shows the post, and so does a newer answer', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const post = { _id: '5', userName: '某人', content: '一句话', createTime: '', zanTimes: 2, zaned: false }
  const endpoint = 'speciaColumnData/group/messageList'
  const open = () => openScreen('dy/theme/multistage', moduleParams(moduleOf(demo, 'huDongJiaoLiu')))
  // One pair of count and pressed state for each like button in the document, thus one for each
  // time the screen was opened, since the answer holds a single post.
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
  // The last button belongs to the screen on top; the one below has to change with it.
  document.querySelectorAll<HTMLElement>('[aria-label^=点赞]')[length - 1].click()
  await until(() => expect(likes()[0][1]).toBe('true'))
  expect(likes()[0]).toEqual(likes()[1])

  end()
  // zaned null counts as not liked. The new answer must replace count and state on the two older
  // screens too, hence three equal pairs.
  answering(demo, endpoint, { data: [{ ...post, zanTimes: 40, zaned: null }], page: 1, pages: 1 })
  open()
  await shown(['40', 'false'], ['40', 'false'], ['40', 'false'])
})

/** Films and pictures as the phone hands them over. */
const film = new File([recording(1)], 'film.mp4', { type: 'video/mp4' })

test('posts with pictures, with a film and to a group reach the circle; their author takes one back', async () => {
  const demo = await openApp({ phone: '13800000003' })
  openScreen('gaiban/forum/tab-webview-subpage-forum')
  const publish = async (text: string) => {
    await tap('发布')
    await enter('这一刻的想法...', text)
  }
  const add = async (from: string, ...chosen: File[]) => {
    // The files are laid out first, for the taps that follow take them up.
    willChoose(...chosen)
    await tap('添加图片')
    await tap(from)
  }
  const own = () => posts(demo.tenant).filter(({ userId }) => userId === account(demo, '13800000003')._id)

  await publish('   ')
  await tap('发表')
  await see('请填写消息内容')
  await tap('确认')
  await enter('这一刻的想法...', '九张照片')
  const photo = await picture(40, 30)
  await add('从手机相册选择', ...Array.from({ length: 9 }, () => photo))
  await see('删除图片9')
  await add('拍照', photo)
  await see('对不起您不能再添加图片了')
  await tap('确认')
  demo.fail('group/sendMessage', 'refuse')
  await tap('发表')
  await tap('确认')
  demo.fail('group/sendMessage', null)
  await tap('发表')
  await onScreen('gaiban/forum/tab-webview-subpage-forum')
  await see('九张照片')
  // With no group chosen the post goes to the tenant itself.
  expect(own()[0]).toMatchObject({ groupId: demo.tenant._id, type: 2, video: undefined })
  // The tenth picture was turned away, and the retry after the refusal still sends the other nine.
  expect(own()[0].pictures).toHaveLength(9)

  await publish('一段录像')
  await add('录像', film)
  await see('删除视频')
  await add('拍照', photo)
  await see('已经存在视频！不能上传图片！')
  await tap('确认')
  await tap('选择群组')
  await tap('书友会')
  await tap('完成')
  // Whoever looks at the groups again leaves the post where it was.
  await tap('选择群组')
  await see('书友会')
  await tap('完成')
  await see('书友会')
  await tap('发表')
  await see('一段录像')
  // A film makes the type 1, where the post with pictures had 2, and leaves the pictures empty.
  expect(own()[0]).toMatchObject({ groupId: '882', type: 1, pictures: [] })
  expect(own()[0].video).toBeTruthy()

  const seen = await askAs(demo, '13800000004', 'group/messageList', { groupId: '882' })
  expect(seen.data[0]).toMatchObject({ content: '一段录像', zanTimes: 0, favorTimes: 0, commentTimes: 0 })
  await tap('一段录像')
  await tap('更多')
  await tap('删除')
  await tap('确认')
  await onScreen('gaiban/forum/tab-webview-subpage-forum')
  await gone('一段录像')
  // The id was read before the deletion, so the server is asked about a post that has gone
  // meanwhile.
  const late = { type: '80', typeId: seen.data[0]._id, realContent: '拍得好' }
  expect((await askAs(demo, '13800000004', 'comment/add', late)).message).toBe('内容已被删除，不能再评论')
  await see('九张照片')
})

test('a post takes along all that was chosen for it, however soon it is sent', async () => {
  const demo = await openApp({ phone: '13800000003' })
  openScreen('gaiban/forum/publish')
  await enter('这一刻的想法...', '四张大照片')
  const photo = await picture(1800, 1200)
  // Checks the material itself: the picture must be over 614400 bytes, so that there is still work
  // to do on the four when 发表 is tapped.
  expect(photo.size).toBeGreaterThan(600 * 1024)
  willChoose(photo, photo, photo, photo)
  await tap('添加图片')
  await tap('从手机相册选择')
  await tap('发表')
  await until(() => expect(posts(demo.tenant)[0]).toMatchObject({ content: '四张大照片', pictures: { length: 4 } }))
})

test('a comment written in the detail counts in the feed below, which keeps its place', async () => {
  const demo = await openApp({ phone: '13800000003' })
  openScreen('gaiban/forum/tab-webview-subpage-forum')
  // The tenth post, not counting those of type 9, closes the first page of ten, so it stands well
  // down the feed.
  const last = posts(demo.tenant).filter(({ type }) => type !== 9)[9]
  // A number taken now: the stored list grows with the comment, this does not.
  const { length } = commentsOn(demo.tenant, 80, last._id)
  await see(last.content)
  const [scroller] = [...document.querySelectorAll('main')].slice(-1)
  scroller.scrollTop = 900
  await tap(last.content)
  await enter('输入评论内容', '看到了')
  await tap('回复')
  await see('看到了')
  pressBack()
  await onScreen('gaiban/forum/tab-webview-subpage-forum')
  await see(`评论${length + 1}`)
  expect(scroller.scrollTop).toBeGreaterThan(0)

  // What one has just posted stands in sight.
  await tap('发布')
  await enter('这一刻的想法...', '早班开始了')
  await tap('发表')
  await see('早班开始了')
  // One's own new post appears at the top, so the feed has to give up the place it kept after the
  // detail.
  await until(() => expect(scroller.scrollTop).toBe(0))
})

test('news is passed on to the circle, and leads back to itself from there', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const [article] = articles(demo.tenant)
  openScreen('gaiban/news/detail', { newsId: article._id })
  await tap('更多')
  await tap('转发到党员朋友圈')
  await see('公开')
  await tap('发表')
  await onScreen('gaiban/news/detail')
  const [post] = posts(demo.tenant)
  expect(post).toMatchObject({ content: article.title, forwardType: 'news', forwardTypeId: article._id })
  // Another member takes the phone, so the way back to the article is proved for someone other
  // than the one who passed it on.
  handTo(demo, '13800000004')
  openScreen('gaiban/forum/messageDetail', { messageId: post._id })
  await until(() => expect(document.querySelector('[alt=图片1]')).toBeTruthy())
  await tap(article.title)
  await onScreen('gaiban/news/detail')
  expect(topWindow()!.params).toEqual({ newsId: article._id })
})

test('what is posted while someone reads shows no other post twice', async () => {
  const demo = await openApp({ phone: '13800000003' })
  openScreen('gaiban/forum/tab-webview-subpage-forum')
  const cards = () => document.querySelectorAll('.post-card').length
  await until(() => expect(cards()).toBe(10))
  // The new post moves the others one place down, so the second page begins with the tenth card
  // again. Dropping it leaves 10 + 10 - 1 = 19.
  await askAs(demo, '13800000004', 'group/sendMessage', { realContent: '刚刚发布', type: '2' })
  document.querySelector('.post-card:last-of-type')!.scrollIntoView()
  await until(() => expect(cards()).toBe(19))
})
