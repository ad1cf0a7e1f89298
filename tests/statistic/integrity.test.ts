/*
 * Checks the birthday page and the sharing of a letter against the demo server. The birthday tests
 * take the first birthday straight from the demo's data and open its page by that id. They then
 * compare the page, the logged requests and the stored comments.
 */
import { expect, test } from 'vitest'
import { birthdays } from '../../demo/statistic/integrity'
import { answered, enter, openApp, openScreen, see, settled, tap, watchRequests } from '../phone'

const folder = 'dy/manage/highlaw_R'

test('a like goes to the member, its removal to the birthday, and a comment out when its field is left', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const asked = watchRequests(demo)
  const { _id, person, likedBy } = birthdays(demo.tenant)[0]
  const likes = likedBy.size
  openScreen(`${folder}/birthday-index`, { name: _id })
  await tap(`点赞${likes}`)
  // The label names the action and the count, while the text inside holds the count alone.
  expect((await see(`取消点赞${likes + 1}`)).textContent).toBe(String(likes + 1))
  await tap(`取消点赞${likes + 1}`)
  await see(`点赞${likes}`)
  // Blanks are no comment. Leaving the field now sends nothing, as the list below holds a single
  // comment.
  await enter('有什么话想对Ta说...', '   ')
  await tap(/同志 :$/)
  await enter('有什么话想对Ta说...', ' 祝贺您 ')
  await tap(/同志 :$/)
  await see('评论成功！')
  await tap('确认')
  await see('祝贺您 ——刘晓梅')
  const sent = asked.filter(([endpoint]) => /zan|delZan|\/comment$/.test(endpoint)).map(([, fields]) => fields)
  // The field birthUserId carries the member's id for a like but the birthday's id for its
  // removal. The comment goes out without the blanks around it.
  expect(sent).toMatchObject([
    { typeId: _id, birthUserId: person._id, birthUserName: person.name },
    { birthUserId: _id },
    { comment: '祝贺您', userId: person._id },
  ])
})

test('the tap that leaves takes no comment back', async () => {
  const demo = await openApp({ phone: '13800000002' })
  // The array is taken before anything is sent and counted at the end, so it has to be the one the
  // demo adds to.
  const [{ _id, comments }] = birthdays(demo.tenant)
  const screen = openScreen(`${folder}/birthday-index`, { name: _id })
  await enter('有什么话想对Ta说...', '祝贺您')
  await tap('返回')
  await see('评论成功！')
  expect(screen.closed).toBe(true)
  expect(comments.filter(({ comment }) => comment === '祝贺您')).toHaveLength(1)
})

test('a letter counts as shared only once the other app has confirmed it', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const asked = watchRequests(demo)
  const shares = () => asked.filter(([endpoint]) => endpoint === 'app/proposeBook/share').length
  openScreen(`${folder}/cyGovernment`)
  // The counts are running totals: a refusal leaves 0, and the confirmed share after it makes 1.
  for (const [answer, count] of [
    ['拒绝', 0],
    ['发送', 1],
  ] as const) {
    await tap('分享')
    await tap('微信')
    await tap(answer)
    await settled()
    // Waits for requests under way, or the 0 after a refusal could be read too early to prove
    // anything.
    await answered()
    expect(shares()).toBe(count)
  }
  await see('分享成功！')
})
