import dayjs from 'dayjs'
import type { GroupMember, GroupRecord, OwnGroup } from '../../src/community/groups/group_record'
import { byId, type Call, collection, done, type Endpoints, needFields, page, Refusal, result } from '../answers'
import { storeDrawing } from '../phone/files'
import { notifyPerson } from '../phone/phones'
import { drawing, type Motif } from '../pictures/drawings'
import { daysAgo, lines } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'

/** A group of the forum. Who is in it is kept by user id, with the part that each has: 0 owner, 1 helper, 2 member. */
interface ForumGroup extends Required<Omit<GroupRecord, 'count'>> {
  type: number
  members: Map<string, number>
  /** Somebody looks at who wants to join. */
  checked: boolean
  applied: Set<string>
  /** Whom the owner has sent away. */
  removed: Set<string>
}

const described = lines(`
881|读书|1|每月共读一本书，周五晚上交流。|book
882|书友会|1|好书推荐、旧书交换，也写一写读后感。|
883|志愿服务小分队|0|江滩清洁、敬老院探访、义务讲解，报名都在这里。|farm
884|摄影爱好者|2|拍港口，拍江水，拍身边的人。|port`)

/** Those that a newcomer signs in as. */
const isAccount = ({ phone }: Person) => phone.startsWith('1380000000')

/** Of the first two groups, whose members all of them are. */
const owners = ['13800000001', '13800000003']

export const groups = collection((tenant): ForumGroup[] =>
  described.map(([_id, name, type, content, motif], at) => ({
    _id,
    name,
    type: Number(type),
    content,
    checked: at !== 3,
    // Somebody waits to be taken in.
    applied: new Set(owners[at] ? [tenant.people[41 + at]._id] : []),
    removed: new Set(at === 3 ? tenant.people.filter(isAccount).map(({ _id }) => _id) : []),
    logo: motif && storeDrawing(`group${motif}`, drawing(motif as Motif, 'day')),
    createDate: daysAgo(200 + at * 40),
    members: new Map(
      tenant.firstPeople
        .filter((person, place) => (isAccount(person) ? owners[at] : place % (17 + at * 5) === at))
        .sort((a, b) => Number(b.phone === owners[at]) - Number(a.phone === owners[at]))
        .map(({ _id }, place) => [_id, Math.min(place, 2)]),
    ),
  })),
)

const groupRecord = ({ members, checked: _, applied: __, removed: ___, ...group }: ForumGroup): GroupRecord => ({
  ...group,
  count: members.size,
})

const ownGroups = (tenant: Tenant, { _id }: Person) => groups(tenant).filter(({ members }) => members.has(_id))

const asked = ({ tenant, fields }: Call) => byId(groups(tenant), fields.groupId, '群组不存在或已解散')

/** What the user can do is told by name. */
function standing({ members, applied }: ForumGroup, { _id }: Person): string {
  if (members.has(_id)) return '退出该群'
  return applied.has(_id) ? '申请中' : '申请加入'
}

/** Takes in someone who has applied. */
export function accept(tenant: Tenant, { _id, name, members, applied }: ForumGroup, userId: string): void {
  if (!applied.delete(userId)) return
  members.set(userId, 2)
  notifyPerson(tenant, userId, { type: '702', typeId: _id, title: name, text: '您的入群申请已通过' })
}

/** How long the owner of a group takes to look at an application, in ms. */
const reviewTime = 20_000

export const groupEndpoints: Endpoints = {
  /** Where someone may post: before the groups stands the space of all. Asked page by page, it is every group. */
  'group/selectGroupList': ({ tenant, user, fields }) =>
    fields.page
      ? result(page(groups(tenant), fields, groupRecord))
      : result([{ _id: tenant._id, name: '公开', type: 2 }, ...ownGroups(tenant, user).map(groupRecord)]),
  'group/myGroupList': ({ tenant, user, fields }) =>
    page(
      ownGroups(tenant, user),
      fields,
      ({ _id, name, logo }): OwnGroup => ({ groupId: _id, groupName: name, groupLogo: logo }),
    ),
  'group/groupDetail'(call) {
    const group = asked(call)
    return { success: true, message: standing(group, call.user), data: groupRecord(group) }
  },
  /** Answers a bare list. */
  'group/groupMember': call =>
    [...asked(call).members].map(([id, role]): GroupMember => {
      const { name = '', avatar } = call.tenant.person(id) ?? {}
      return { userName: name, avatar, role }
    }),
  'group/joinGroup'(call) {
    const { tenant, user } = call
    const group = asked(call)
    if (group.members.has(user._id)) throw new Refusal('您已经是群成员')
    group.applied.add(user._id)
    if (group.checked) setTimeout(() => accept(tenant, group, user._id), reviewTime)
    else accept(tenant, group, user._id)
    return done
  },
  'group/quitGroup'(call) {
    if (!asked(call).members.delete(call.user._id)) throw new Refusal('您不在这个群里')
    return done
  },
  'group/upsert'({ tenant, user, fields }) {
    const { name, content, logo = '', needcheck } = fields
    needFields(fields, ['name', 'content'], '请填写群组名称和描述')
    groups(tenant).unshift({
      _id: tenant.newId(),
      name,
      content,
      logo,
      type: 1,
      checked: needcheck === '1',
      applied: new Set(),
      removed: new Set(),
      createDate: dayjs().format('YYYY-MM-DD'),
      members: new Map([[user._id, 0]]),
    })
    return { success: true }
  },
}
