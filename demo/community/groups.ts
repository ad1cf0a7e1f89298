import { collection, type Endpoints, result } from '../answers'
import { daysAgo, lines } from '../tenant/module_records'

/** A group of the forum. Who is in it is kept by user id, with the part that each has: 0 owner, 1 helper, 2 member. */
export interface ForumGroup {
  _id: string
  name: string
  type: number
  logo: string
  content: string
  createDate: string
  members: Map<string, number>
}

const described = lines(`
881|读书|1|每月共读一本书，周五晚上交流。
882|书友会|1|好书推荐、旧书交换，也写一写读后感。
883|志愿服务小分队|0|江滩清洁、敬老院探访、义务讲解，报名都在这里。
884|摄影爱好者|2|拍港口，拍江水，拍身边的人。`)

export const groups = collection((tenant): ForumGroup[] =>
  described.map(([_id, name, type, content], at) => ({
    _id,
    name,
    type: Number(type),
    logo: '',
    content,
    createDate: daysAgo(200 + at * 40),
    members: new Map(
      tenant.people
        // The accounts that one signs in with are in the first two.
        .filter(({ phone }, person) => (phone.startsWith('1380000000') ? at < 2 : person % (17 + at * 5) === at))
        .map(({ _id }, place) => [_id, Math.min(place, 2)]),
    ),
  })),
)

export const groupEndpoints: Endpoints = {
  /** Where someone may post: before the groups stands the space of all. */
  'group/selectGroupList': ({ tenant, user }) =>
    result([
      { _id: tenant._id, name: '公开', type: 2 },
      ...groups(tenant)
        .filter(({ members }) => members.has(user._id))
        .map(({ _id, name, type }) => ({ _id, name, type })),
    ]),
}
