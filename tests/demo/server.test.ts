import { expect, test } from 'vitest'
import { endpointTable, query } from '../../demo/answers'
import { oddities } from '../../demo/failures'
import { articles } from '../../demo/home/articles'
import { createDemo, type Demo } from '../../demo/server'
import { studyItems } from '../../demo/study/study_library'
import { askAs, meetingCalled } from '../phone'

const officer = '13800000003'

const ask = (demo: Demo, endpoint: string, fields: Record<string, string> = {}) =>
  demo.fetch(new Request(`http://demo/r/${endpoint}`, { method: 'POST', body: new URLSearchParams(fields) }))

test('an endpoint that two tables hold is refused when the server starts', () => {
  const work = () => null
  expect(() => endpointTable({ news: { 'a/b': work, 'a/c': work }, mine: { 'a/b': work } })).toThrow(
    'The endpoint "a/b" stands in news and in mine: keep one of them.',
  )
})

test('of a long list only the records of the asked page are built', () => {
  const people = Array.from({ length: 5000 }, (_, at) => ({ at, odd: at % 2 }))
  const built: number[] = []
  const answer = query(people, { odd: '1', page: '2', size: '3' }, ({ at }) => built.push(at) && { name: `${at}` })
  expect(answer).toEqual({
    data: [{ name: '7' }, { name: '9' }, { name: '11' }],
    page: 2,
    pages: 834,
    total: 2500,
    size: 3,
  })
  expect(built).toEqual([7, 9, 11])
})

test('a misspelt way to fail is refused, and what has been told before stays', async () => {
  const demo = createDemo()
  const tell = async (how: string) => (await demo.fetch(new Request(`http://demo/r/demo/fail?how=${how}`))).status
  expect([await tell('break'), await tell('brake'), (await ask(demo, 'user/mine')).status]).toEqual([200, 400, 500])
})

test('an odd endpoint answers with another wrong shape each time', async () => {
  const demo = createDemo()
  const fields = { access_token: demo.signIn(officer).token.access_token, parentId: '2001' }
  const usual = await (await ask(demo, 'manage/bumen/findBumens', fields)).json()
  demo.fail('*', 'odd')
  const answers: string[] = []
  for (let time = 0; time <= Object.keys(oddities).length; time++) {
    const answer = await ask(demo, 'manage/bumen/findBumens', fields)
    expect(answer.status).toBe(200)
    answers.push(await answer.text())
  }
  expect(answers[0]).toMatch(/^<!doctype html>/)
  expect(answers.slice(1, 3)).toEqual(['ok', '{}'])
  expect(JSON.parse(answers[3])).toEqual([{ _id: usual[0]._id }, ...usual.slice(1)])
  expect(answers.at(-1)).toBe(answers[0])
})

test('whoever gets a shared link reads what it is about, without an account', async () => {
  const demo = createDemo()
  const [article] = articles(demo.tenant)
  const film = studyItems(demo.tenant).items.find(({ type }) => type === 1)!
  const shared = { [`share/news/${article._id}`]: article.title, [`share/video/${film._id}`]: film.title }
  for (const [link, title] of Object.entries(shared)) {
    const page = await (await demo.fetch(new Request(`http://demo/r/${link}`))).text()
    expect(new DOMParser().parseFromString(page, 'text/html').querySelector('h1')?.textContent).toBe(title)
  }
})

test('a token ends with its log-out, and only that one', async () => {
  const demo = createDemo()
  const [left, other] = [demo.signIn(officer), demo.signIn(officer)].map(({ token }) => token)
  await ask(demo, 'user/logout', left)
  expect((await ask(demo, 'user/mine', left)).status).toBe(401)
  expect((await ask(demo, 'user/mine', other)).status).toBe(200)
})

test('a cancelled meeting stays as it was, whoever still has its form open', async () => {
  const demo = createDemo()
  const meeting = meetingCalled(demo, '党课：读懂高质量发展')
  const form = {
    _id: meeting._id,
    title: '改过的党课',
    meetType: meeting.meetType,
    type: '101',
    address: '礼堂',
    content: '无',
    attendtime: meeting.start,
    endTime: meeting.end,
    forBumenId: meeting.forBumenId,
    userIds: meeting.userId,
  }
  await askAs(demo, officer, 'app/conference/disById', { conferId: meeting._id })
  expect(await askAs(demo, officer, 'app/conference/upBasic', form)).toEqual({
    success: false,
    message: '会议已取消，不能再变更',
  })
  expect(meeting.title).toBe('党课：读懂高质量发展')
})
