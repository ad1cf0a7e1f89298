/*
 * Serves the political birthdays of the day, with their likes and comments, and a list of proposal
 * letters. Both lists come from collection for a tenant, and the handlers change the found records
 * in place, so they rely on getting the same records back at the next call. Likes find a birthday
 * by its own id, while comments find it by the id of the person.
 */
import dayjs from 'dayjs'
import type {
  BirthdayComment,
  BirthdayListItem,
  BirthdayPerson,
  ProposalLetter,
} from '../../src/statistic/integrity/integrity_record'
import { byId, type Call, collection, done, type Endpoints, needFields, result } from '../answers'
import type { Person } from '../tenant/tenant'

/**
 * Carries two ids: _id names the birthday itself, person._id the member whose day it is.
 */
interface Birthday {
  _id: string
  person: Person
  wish?: string
  /**
   * Ids of users; as a set it counts a repeated like once.
   */
  likedBy: Set<string>
  comments: { comment: string; userId: string }[]
}

/**
 * Handed out in turn, so every third person has no wish.
 */
const wishes = [
  '今天是您的政治生日。愿您不忘入党时的誓言，在平凡的岗位上继续发光发热。',
  '祝您政治生日快乐！感谢您多年来为支部工作付出的心血。',
  undefined,
]
const greetings = ['政治生日快乐！', '向老党员学习，向您致敬！', '初心不改，一起加油！']

/** Those who joined the party on this day of some year. */
export const birthdays = collection(tenant => {
  // Compares month and day only, so the year of joining plays no part.
  const members = tenant.people.filter(({ regParty }) => regParty.endsWith(dayjs().format('-MM-DD')))
  return members.map((person, at): Birthday => {
    // Spreads likes and comments unevenly. The first person gets nobody; the second gets five
    // likes and (1 + 2) % 4 = 3 comments. More than three cannot come up, which is why three
    // greetings are enough.
    const others = tenant.people.slice(10, 10 + ((at * 5) % 9))
    const comments = others
      .slice(0, (at + 2) % 4)
      .map(({ _id: userId }, place) => ({ comment: greetings[place], userId }))
    const likedBy = new Set(others.map(({ _id }) => _id))
    return { _id: tenant.newId(), person, wish: wishes[at % wishes.length], likedBy, comments }
  })
})

const letters = collection(tenant =>
  [
    '致全体党员干部家属的廉政倡议书',
    '“清风护航”节日廉洁过节倡议书',
    '关于规范婚丧喜庆事宜、厚植文明新风的倡议书',
    '拒绝舌尖上的浪费倡议书',
  ].map((typeName, at) => ({
    _id: tenant.newId(),
    typeName,
    shares: 0,
    createTime: dayjs()
      .subtract(at * 23 + 2, 'day')
      .format('YYYY-MM-DD 09:30:00'),
  })),
)

/**
 * The comment calls send the member's id, so each birthday is wrapped under that id for byId. The
 * wrapped birthday is still the stored one, so changes to its comments last.
 */
const ofMember = ({ tenant, fields }: Call): Birthday =>
  byId(
    birthdays(tenant).map(birthday => ({ _id: birthday.person._id, birthday })),
    fields.userId,
  ).birthday

export const integrity: Endpoints = {
  'app/polityBirth/queryUser': ({ tenant }) =>
    result(
      birthdays(tenant).map(
        ({ _id, person: { name, avatar } }): BirthdayListItem => ({
          _id,
          userName: name,
          avatar,
          createTime: dayjs().format('YYYY-MM-DD'),
        }),
      ),
    ),
  'app/polityBirth/queryUserById'({ tenant, fields, user }) {
    // Despite its name, birthUserId holds the _id from the list of birthdays. The userId in the
    // answer is the member's id, which the comment calls need.
    const { person, wish, likedBy } = byId(birthdays(tenant), fields.birthUserId)
    return result<BirthdayPerson>({
      userId: person._id,
      userName: person.name,
      avatar: person.avatar,
      birthday: person.regParty,
      wordTemplate: wish,
      zanTimes: likedBy.size,
      zaned: likedBy.has(user._id) ? 1 : 0,
    })
  },
  'app/polityBirth/queryComment'(call) {
    const comments = ofMember(call).comments.map(
      ({ comment, userId }): BirthdayComment => ({
        comment,
        commentUserName: call.tenant.person(userId)?.name ?? '',
      }),
    )
    return result({ total: comments.length, data: comments })
  },
  'app/polityBirth/comment'(call) {
    needFields(call.fields, ['comment'], '评论内容不能为空')
    // New comments go to the front, so the latest is listed first.
    ofMember(call).comments.unshift({ comment: call.fields.comment, userId: call.user._id })
    return { success: true, message: '评论成功！' }
  },
  'app/polityBirth/zan'({ tenant, fields, user }) {
    byId(birthdays(tenant), fields.typeId).likedBy.add(user._id)
    return done
  },
  'app/polityBirth/delZan'({ tenant, fields, user }) {
    byId(birthdays(tenant), fields.birthUserId).likedBy.delete(user._id)
    return done
  },
  'app/proposeBook/query': ({ tenant }) =>
    result(letters(tenant).map(({ shares, ...letter }): ProposalLetter => letter)),
  'app/proposeBook/share'({ tenant, fields }) {
    // The count stays on the server: the query strips shares from each letter.
    byId(letters(tenant), fields.bookId).shares++
    return done
  },
}
