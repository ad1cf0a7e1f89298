/*
 * Holds the demo server to one set of figures, without opening any screen. Questions go straight
 * to its endpoints in the name of an account, and the answers that different screens draw on are
 * added up and compared. Because the points are worked out in several places on the way to those
 * answers, a change to one of them shows here as a difference.
 */
import { expect, test } from 'vitest'
import { notes } from '../../demo/community/notes'
import { createDemo } from '../../demo/server'
import { askAs } from '../phone'

const phones = ['13800000001', '13800000002', '13800000003', '13800000004', '13900000200']

test('all screens are told the same points, before and after a member earns and loses some', async () => {
  const demo = createDemo()
  const sum = (numbers: number[]) => numbers.reduce((all, number) => all + number, 0)

  // Adds up a member's points in five ways and returns the total once all agree. Bars, history and
  // standing are asked for category by category, so their sums match only if no category is
  // missing or counted twice.
  async function totalOf(phone: string): Promise<number> {
    const ask = (endpoint: string, fields = {}) => askAs(demo, phone, endpoint, fields)
    const { _id: userId, bumenId } = demo.tenant.account(phone)!
    const { data: total } = await ask('app/score/getTotalScore', { userId })
    const { data: charts } = await ask('app/score/getUserCharts', { page: '1' })
    const { data: rank } = await ask('app/score/getUserRank')
    const { data: categories } = await ask('app/personnelIntegral/scoreCategoryList')
    const told = { charts: charts.user.totalScore, categories: 0, bars: 0, history: 0, branch: 0 }
    for (const { _id: scoreCategordId, name } of categories) {
      const standing = await ask('app/score/processingIntegralInformation', { name, userId })
      const bars = await ask('app/score/getColumnPicture', { scoreCategordId, userId })
      // The large size fetches the history in one page; a partial one would make the sum too
      // small.
      const history = await ask('app/ScorePartyMember/getScoreDetail', { name, userId, size: '9999' })
      told.categories += standing.data.message.titleMap[name]
      told.bars += sum(bars.data.map(({ total }: { total: number }) => total))
      told.history += sum(history.data.map(({ score }: { score: number }) => score))
    }
    const { data: members } = await ask('app/score/getgetRankBumenUser', { bumenId })
    told.branch = members.find(({ _id }: { _id: string }) => _id === userId).totalScore
    // Compared as one object, so a failure shows at once which of the sources differ.
    expect(told).toEqual({ charts: total, categories: total, bars: total, history: total, branch: total })
    expect(rank).toBe(charts.sort)
    const { data: branches } = await ask('app/score/getRankBumen')
    // sort is a place counted from 1. The branch found there must be the member's own, with a
    // total equal to the sum over its members.
    expect(branches.message[branches.sort - 1]).toMatchObject({
      bumenId,
      total: sum(members.map(({ totalScore }: { totalScore: number }) => totalScore)),
    })
    return total
  }

  for (const phone of phones) expect(await totalOf(phone)).toBeGreaterThan(100)
  const phone = phones[3]
  const before = await totalOf(phone)
  const ask = (endpoint: string, fields = {}) => askAs(demo, phone, endpoint, fields)
  const today = async () => (await ask('app/ScorePartyMember/getTodayScoreByUserId')).data.allScore
  // The day may already have points, so the checks below look at the difference.
  const gained = await today()
  await ask('app/score/insertRecordMessage', { type: '99', typeId: '5001', time: '30' })
  await ask('comment/add', { type: '99', typeId: '5001', content: '好' })
  await ask('study/gained/sendMessage', { content: '今天学到了很多' })
  // The three actions together bring 5 points, to the total and to today alike.
  expect([await totalOf(phone), await today()]).toEqual([before + 5, gained + 5])
  // Takes the first note in the list as the one just sent. Deleting it costs 3 points, so 5 - 3 =
  // 2 remain.
  const [{ _id: gainedId }] = notes(demo.tenant)
  await ask('study/gained/delMessage', { gainedId })
  expect([await totalOf(phone), await today()]).toEqual([before + 2, gained + 2])
})

test('every branch has points from both of the last years', async () => {
  const demo = createDemo()
  // Taken from the clock, so the demo's records have to move along with the current date.
  const years = [0, 1].map(ago => String(new Date().getFullYear() - ago))
  for (const { _id, hasChild } of demo.tenant.branches) {
    // Branches with others below them are skipped.
    if (hasChild) continue
    const found = new Set<string>()
    for (const { _id: userId } of demo.tenant.members(_id).slice(0, 5)) {
      const { data } = await askAs(demo, phones[0], 'app/ScorePartyMember/getScoreDetail', { userId, size: '999' })
      for (const { createTime } of data) found.add(createTime.slice(0, 4))
    }
    // Further years may occur; the current and the previous one must.
    expect([...found]).toEqual(expect.arrayContaining(years))
  }
})
