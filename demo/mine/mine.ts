/*
 * Keeps a tenant's honours and punishments and the applications to join a branch, and answers the
 * requests for them and for the address book. `rewards` is generated from the first people, and
 * deeds.ts reads it as well to give points for those with status '1'. `applications` starts empty
 * and holds at most one entry for each person.
 */
import dayjs from 'dayjs'
import type { Book } from '../../src/mine/address_book'
import type { Reward } from '../../src/mine/own/own_record'
import { collection, done, type Endpoints, page, Refusal, result } from '../answers'

interface GivenReward extends Reward {
  _id: string
  userId: string
}

const awards = ['优秀共产党员', '优秀党务工作者', '学习之星', '先进工作者', '志愿服务标兵']

/**
 * Worked out once when the module loads, so it stays the same while the process runs.
 */
const lastYear = dayjs().year() - 1

/** Every third member has been honoured once or twice, and a few have been punished before. */
export const rewards = collection<GivenReward[]>(tenant =>
  tenant.firstPeople
    .filter(person => !person.pub && (person.phone.startsWith('138') || Number(person._id) % 3 === 0))
    .flatMap(person => {
      // The number decides how many and which. For 9 there are 1 + 9 % 2 = 2 honours, the awards
      // at (9 + 0) % 5 = 4 and (9 + 1) % 5 = 0, and no punishment, as 9 % 4 is 1.
      const number = Number(person._id)
      const given = { userId: person._id, toname: tenant.branches[0].name }
      return [
        ...[lastYear, lastYear - 1].slice(0, 1 + (number % 2)).map((year, at) => ({
          _id: tenant.newId(),
          ...given,
          status: '1',
          fromtRecordTime: `${year}-07-01`,
          name: `${year}年度${awards[(number + at) % awards.length]}`,
        })),
        ...(number % 4 === 3 || person.phone.startsWith('138')
          ? [{ _id: tenant.newId(), ...given, status: '2', name: '党内警告', fromtRecordTime: '2021-03-12' }]
          : []),
      ]
    }),
)

interface Application {
  userId: string
  bumenId: string
  content: string
}

/** Who wants to join which branch; the branches review them. */
export const applications = collection<Application[]>(() => [])

export const mine: Endpoints = {
  'outcome/query': ({ tenant, user, fields }) =>
    result(
      page(
        rewards(tenant).filter(({ userId }) => userId === user._id),
        fields,
      ),
    ),
  /** An officer sees all branches, a member those that share the own one's parent. */
  'user/twoquery'({ tenant, user }): Book {
    const parent = tenant.branch(user.bumenId)?.parentId
    const bumen = tenant.branches.filter(({ parentId }) => user.officer || parentId === parent)
    const users = bumen.map(({ _id }) => [
      _id,
      tenant.members(_id).map(({ _id, name, avatar }) => ({ _id, name, avatar })),
    ])
    // All chosen branches are named, but one without members has no entry in `users`.
    return {
      bumen: bumen.map(({ _id, name }) => ({ _id, name })),
      users: Object.fromEntries(users.filter(([, people]) => people.length)),
    }
  },
  'application/add'({ tenant, user, fields }) {
    const { bumenId, content } = fields
    if (!tenant.branch(bumenId)) throw new Refusal('没有找到这个支部')
    if (!user.pub || !content?.trim()) return { status: 0 }
    const others = applications(tenant).filter(({ userId }) => userId !== user._id)
    // Changes the list in place: the infinite count removes everything, then the others go back in
    // with the new application. A second application thus replaces the person's first. `others`
    // must be made before this, while the list is still full.
    applications(tenant).splice(0, Number.POSITIVE_INFINITY, ...others, { userId: user._id, bumenId, content })
    return done
  },
}
