/*
 * Comments are written, answered, reported and deleted here by tapping through the screens, and
 * the outcome is read from the screen, from the demo's data or from the requests sent. The reader
 * holds the phone, while askAs lets a member act on the same demo without a screen. commentsOn
 * hands out the stored list itself, newest first, so where a test empties it beforehand, the
 * counts and positions that follow are exact.
 */
import { expect, test } from 'vitest'
import { posts } from '../../demo/community/posts'
import { commentsOn, reports } from '../../demo/community/social'
import { articles } from '../../demo/home/articles'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  gone,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const reader = '13800000003'
const other = '13800000004'

/** Where comments are written: in the detail itself, or on a page of their own. */
const details = [
  { path: 'gaiban/forum/messageDetail', id: 'messageId', type: 80, answer: 'page' },
  { path: 'dy/theme/interaction/messageDetail', id: 'messageId', type: 80, answer: 'page' },
  { path: 'gaiban/news/detail', id: 'newsId', type: 99, page: true, answer: 'page' },
  { path: 'gaiban/news/librarydetail', id: 'newsId', type: 99, answer: 'here', hint: '评论' },
]

// `page` says that a first comment has a form of its own, `answer` where an answer is written, and
// the two can differ: gaiban/forum/messageDetail takes the comment in place but the answer on a
// page. `hint` matters only without `page`.
for (const { path, id, type, page, answer, hint = '输入评论内容' } of details) {
  test(`${path}: one member comments, another answers, and both see it at once`, async () => {
    const demo = await openApp({ phone: reader })
    const [{ _id }] = id === 'messageId' ? posts(demo.tenant) : articles(demo.tenant)
    commentsOn(demo.tenant, type, _id).splice(0)
    const colleague = account(demo, other)
    await askAs(demo, other, 'comment/add', { type: String(type), typeId: _id, realContent: '我先说一句' })

    openScreen(path, { [id]: _id })
    await see('我先说一句')
    // The list was emptied above, so the colleague's comment alone gives (1), and the reader's own
    // makes it (2).
    await see('(1)')
    // What was typed survives a refusal.
    demo.fail('comment/add', 'refuse')
    if (page) await tap('写评论...')
    const field = page ? '写评论...' : hint
    const send = page ? '发布' : '回复'
    await enter(field, '我也来说')
    await tap(send)
    await tap('确认')
    demo.fail('comment/add', null)
    // Nothing is typed again, so this second attempt sends 我也来说 only if the form kept it through
    // the refusal.
    await tap(send)
    await onScreen(path)
    await see('我也来说')
    await see('(2)')

    await tap('我先说一句')
    if (answer === 'page') {
      await tap('回复')
      await enter(`回复:${colleague.name}`, '说得对')
      await tap('发布')
    } else {
      await enter(`回复${colleague.name}`, '说得对')
      await tap('回复')
    }
    await onScreen(path)
    await see('说得对')
    await see(`${account(demo, reader).name}回复${colleague.name}`)
    // Asked as the colleague, so that the order is proved for the second member too and not just
    // on the reader's screen: newest first, with the answer among the comments.
    const seen = await askAs(demo, other, 'comment/query', { 'type|integer': String(type), typeId: _id })
    expect(seen.data.map(({ content }: { content: string }) => content)).toEqual(['说得对', '我也来说', '我先说一句'])
  })
}

test('one deletes one’s own comments and reports those of others', async () => {
  const demo = await openApp({ phone: reader })
  const [{ _id }] = posts(demo.tenant)
  // `all` stays bound to the stored list: after the deletion below, all[0] is the other member's
  // comment, whose id the report must carry, not that of the post.
  const all = commentsOn(demo.tenant, 80, _id)
  all.splice(0)
  await askAs(demo, other, 'comment/add', { type: '80', typeId: _id, content: '卖表的' })
  await askAs(demo, reader, 'comment/add', { type: '80', typeId: _id, content: '打错了' })
  openScreen('gaiban/forum/messageDetail', { messageId: _id })
  await tap('打错了')
  await gone('举报')
  await tap('删除')
  await tap('确认')
  await gone('打错了')
  await see('(1)')
  expect(pendingToast()).toBe('删除成功!')

  await tap('卖表的')
  await gone('删除')
  await tap('举报')
  await tap('其他')
  await enter('请填写举报原因...', '广告')
  await tap('提交')
  await tap('确认')
  await onScreen('gaiban/forum/messageDetail')
  expect(reports(demo.tenant)[0].fields).toMatchObject({
    type: '2',
    typeId: all[0]._id,
    monitorId: '0',
    montName: '广告',
  })
})

test('a news item that has been reported closes; its author deletes it instead', async () => {
  const demo = await openApp({ phone: reader })
  const asked = watchRequests(demo)
  // The remainder picks the sides: the test takes the reader as author of an article whose id
  // divides by 7. An id of 14 gives 0 and suits `own`; 15 gives 1, which is truthy, and suits
  // `foreign`.
  const own = articles(demo.tenant).find(({ _id }) => Number(_id) % 7 === 0)!
  const foreign = articles(demo.tenant).find(({ _id }) => Number(_id) % 7)!
  const below = topWindow()!.path
  openScreen('gaiban/news/detail', { newsId: foreign._id })
  await tap('更多')
  await gone('删除')
  await tap('举报')
  await tap('不实信息')
  await tap('提交')
  await tap('确认')
  await onScreen(below)

  openScreen('gaiban/news/detail', { newsId: own._id })
  await tap('更多')
  await gone('举报')
  await tap('删除')
  await tap('确认')
  await onScreen(below)
  expect(articles(demo.tenant)).not.toContain(own)
  expect(asked.find(([name]) => name === 'news/remove')?.[1]).toEqual({ newId: own._id })
})

test('a comment is opened by itself with the answers to it, and answered there', async () => {
  const demo = await openApp({ phone: reader })
  const [{ _id: typeId }] = posts(demo.tenant)
  await askAs(demo, reader, 'comment/add', { type: '80', typeId, content: '谁有照片？' })
  const [{ _id: parentId }] = commentsOn(demo.tenant, 80, typeId)
  await askAs(demo, other, 'comment/reply', { type: '80', typeId, parentId, content: '我有' })
  openScreen('gaiban/commentDetail', { parentId })
  await see('谁有照片？')
  await see('我有')
  const field = document.querySelector<HTMLInputElement>('[placeholder=评论]')!
  // The keyboard still composes the word when the button is tapped.
  field.focus()
  // No compositionend follows, so a form that takes over its text only at the end of a composition
  // would have nothing to send here.
  field.dispatchEvent(new CompositionEvent('compositionstart'))
  field.value = '发给我吧'
  field.dispatchEvent(new InputEvent('input', { isComposing: true }))
  await tap('确定')
  await see('发给我吧')
  await answered()
  await until(() =>
    expect(commentsOn(demo.tenant, 80, typeId)[0]).toMatchObject({ content: '发给我吧', root: { _id: parentId } }),
  )
  // A message may lead to one that is no more, and some servers answer with others then.
  answering(demo, 'comment/query', { data: [{ _id: '2', type: 80, typeId, content: '别人的话' }], page: 1, pages: 1 })
  // The answer holds comment 2 where 1 was asked for, so it must not be shown; the empty answer
  // further down gets a different message.
  openScreen('gaiban/commentDetail', { parentId: '1' })
  await see('没有找到这条评论')
  answering(demo, 'comment/query', { data: [], page: 1, pages: 1 })
  openScreen('gaiban/commentDetail', { parentId: '1' })
  await see('这条评论已被删除')
})

test('whoever deletes the comment that they were answering writes a new one', async () => {
  const demo = await openApp({ phone: reader })
  const [{ _id: typeId }] = articles(demo.tenant)
  commentsOn(demo.tenant, 99, typeId).splice(0)
  await askAs(demo, reader, 'comment/add', { type: '99', typeId, content: '打错了' })
  openScreen('gaiban/news/librarydetail', { newsId: typeId })
  await tap('打错了')
  await see(`回复${account(demo, reader).name}`)
  await tap('删除')
  await see('确定删除？')
  await tap('确认')
  await gone('打错了')
  await enter('评论', '这回对了')
  await tap('回复')
  await see('这回对了')
  // The reader had been answering the deleted comment. Without a root the new text is a comment of
  // its own and not an answer to something gone.
  expect(commentsOn(demo.tenant, 99, typeId)[0].root).toBeUndefined()
})

test('after a comment has been deleted, the ones that follow are all still there', async () => {
  const demo = await openApp({ phone: reader })
  const [{ _id: typeId }] = posts(demo.tenant)
  commentsOn(demo.tenant, 80, typeId).splice(0)
  // Counting down puts 第1条 in last and therefore at the top, so the screen reads from 1 to 25.
  for (let at = 25; at > 0; at--) {
    await askAs(demo, reader, 'comment/add', { type: '80', typeId, content: `第${at}条\n\n\n\n` })
  }
  openScreen('gaiban/forum/messageDetail', { messageId: typeId })
  await tap('第1条')
  await tap('删除')
  await tap('确认')
  await gone('第1条')
  // Scrolling to the last row on each try brings in the following pages. A deletion moves the
  // later comments up by one, so a page fetched by its number alone would skip one; the sequence
  // from 第2条 (at = 0) to 第25条 (at = 23) would show such a gap.
  await until(() => {
    const rows = [...document.querySelectorAll('article')]
    rows.at(-1)!.scrollIntoView()
    const shown = rows.flatMap(({ textContent }) => textContent?.match(/第\d+条/) ?? [])
    expect(shown).toEqual(Array.from({ length: 24 }, (_, at) => `第${at + 2}条`))
  })
})
