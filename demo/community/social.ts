import dayjs from 'dayjs'
import type { CommentRecord } from '../../src/community/comments/comment_record'
import { type ContentKind, contentKinds } from '../../src/community/content_kinds'
import type { Reactions } from '../../src/community/reactions'
import {
  byId,
  type Call,
  collection,
  type Endpoints,
  type Fields,
  needFields,
  needPerson,
  query,
  Refusal,
  result,
} from '../answers'
import { isRemoved, takeBack } from '../tenant/removed'
import type { Tenant } from '../tenant/tenant'

/** What members think of anything that they can read: likes, favourites, comments and reports, by type and id. */

type Code = number | string
type Mark = 'zan' | 'favor'

const now = () => dayjs().format('YYYY-MM-DD HH:mm:ss')
const earlier = (hours: number) => dayjs().subtract(hours, 'hour').format('YYYY-MM-DD HH:mm:ss')

/** What was done before this server began goes by the last digits of a record's id. */
const seedOf = (typeId: string) => Number(typeId.slice(-4)) || 0

/** For what is written from now on: nobody has liked or commented on it yet. */
export const freshId = (tenant: Tenant) => `${tenant.newId()}0000`

/** A note on a course is one of the notes, under whichever code an edition or the notes board asks for it. */
const keyOf = (type: Code, typeId: string) => `${[91, 92].includes(Number(type)) ? 90 : type} ${typeId}`

/** The demo accounts keep some of everything, but for the two who are new. */
const keepers = collection(({ people }) => people.filter(({ phone }) => /^1380000000[1-4]$/.test(phone)))

/** Who gave a like or a favourite to what, and when. */
const marks = collection(() => new Map<string, Map<string, string>>())

export function givers(tenant: Tenant, mark: Mark, type: Code, typeId: string): Map<string, string> {
  const key = `${mark} ${keyOf(type, typeId)}`
  const known = marks(tenant).get(key)
  if (known) return known
  const seed = seedOf(typeId)
  const count = mark === 'zan' ? (seed * 7) % 23 : (seed * 3) % 9
  const early = tenant.firstPeople.slice((seed * 13) % tenant.firstPeople.length).slice(0, count)
  if (mark === 'favor' && seed % 9 === 1) early.push(...keepers(tenant))
  const given = new Map(early.map(({ _id }, at) => [_id, earlier(at * 9 + 5 + (seed % 200))]))
  marks(tenant).set(key, given)
  return given
}

/** Answers the new count as a bare number. */
const mark = (what: Mark, given: boolean) => (call: Call) => {
  const { type, typeId } = call.fields
  const all = givers(call.tenant, what, type, typeId)
  if (given) all.set(call.user._id, now())
  else all.delete(call.user._id)
  return all.size
}

export interface Comment {
  _id: string
  type: string
  typeId: string
  userId: string
  content: string
  createTime: string
  /** The comment that this one answers. */
  root?: Comment
}

const said = [
  '说得好，我们支部也准备这样做。',
  '向一线的同志们学习！',
  '请问材料在哪里可以下载？',
  '昨天开会刚讨论过这件事，很有启发。',
  '期待下一期。',
  '写得很实在，转给班组的同志看看。\n大家都说，早就该这么办了。',
  '支持！',
  '我当年也在那条船上，看到照片眼眶都热了。谢谢把这些事情记下来的同志，也谢谢一直守在那里的每一个人。',
]

/** Comments by what they are about, the newest first. */
const comments = collection(() => new Map<string, Comment[]>())

export function commentsOn(tenant: Tenant, type: Code, typeId: string): Comment[] {
  const key = keyOf(type, typeId)
  const known = comments(tenant).get(key)
  if (known) return known
  const seed = seedOf(typeId)
  const all: Comment[] = []
  for (let at = 0; at < (seed * 5) % 14; at++) {
    all.unshift({
      _id: `${type}${typeId}${String(at + 1).padStart(2, '0')}`,
      type: String(type),
      typeId,
      userId: tenant.firstPeople[(seed * 17 + at * 29) % tenant.firstPeople.length]._id,
      content: said[(seed + at) % said.length],
      createTime: earlier(2.9 - at / 5),
      root: at % 4 === 3 ? all[1] : undefined,
    })
  }
  comments(tenant).set(key, all)
  return all
}

/** What has been written since this server began. */
export const writtenComments = collection((): Comment[] => [])

export const everyComment = (tenant: Tenant) => [...comments(tenant).values()].flat()

/** What members think of a record, as the asking person sees it. Whatever can be reacted to carries this. */
export function reactionsTo({ tenant, user }: Call, kind: ContentKind, typeId: string): Required<Reactions> {
  const { type, favorType = type, commentType = type } = kind
  const zan = givers(tenant, 'zan', type, typeId)
  const favor = givers(tenant, 'favor', favorType, typeId)
  return {
    zaned: zan.has(user._id),
    zanTimes: zan.size,
    favored: favor.has(user._id),
    favorTimes: favor.size,
    commentTimes: commentsOn(tenant, commentType, typeId).length,
  }
}

const commentRecord =
  (call: Call) =>
  ({ root, createTime, userId, ...comment }: Comment): CommentRecord => {
    const author = call.tenant.person(userId)
    return {
      ...comment,
      userId,
      userName: author?.name ?? '',
      userAvatar: author?.avatar,
      bumenName: author?.bumenName,
      createTimeStr: createTime.slice(0, 16),
      realContent: comment.content,
      createTimeFormat: createTime,
      tparentId: root?._id ?? 0,
      rootuserName: root && call.tenant.person(root.userId)?.name,
      ...reactionsTo(call, contentKinds.comment, comment._id),
      commentTimes: everyComment(call.tenant).filter(({ root }) => root?._id === comment._id).length,
    }
  }

function write({ tenant, user, fields }: Call, root?: Comment) {
  const { type, typeId, content, realContent = content } = fields
  needFields({ realContent }, ['realContent'], '请输入评论内容')
  if (isRemoved(tenant, typeId)) throw new Refusal('内容已被删除，不能再评论')
  const written = { _id: freshId(tenant), userId: user._id, content: realContent, createTime: now(), root }
  const comment = { ...written, type, typeId }
  commentsOn(tenant, type, typeId).unshift(comment)
  writtenComments(tenant).unshift(comment)
  return { success: true }
}

interface Report {
  userId: string
  fields: Fields
}

export const reports = collection((): Report[] => [])

const reasons = ['垃圾广告', '不实信息', '不当言论', '泄露他人隐私', '与内容无关']

export const social: Endpoints = {
  'zan/addZan': mark('zan', true),
  'zan/deleZan': mark('zan', false),
  'favor/addFavor': mark('favor', true),
  'favor/deleFavor': mark('favor', false),
  'partyAffairs/favor': call => result(mark('favor', true)(call)),
  'partyAffairs/delFavor': call => result(mark('favor', false)(call)),
  /** Answers stand among the comments; asked with a comment as their parent, they come alone. */
  'comment/query'(call) {
    const { parentId, 'type|integer': type, typeId, ...others } = call.fields
    const all = type && typeId ? commentsOn(call.tenant, type, typeId) : everyComment(call.tenant)
    const found = Number(parentId) ? all.filter(({ root }) => root?._id === parentId) : all
    return query(found, others, commentRecord(call))
  },
  'comment/add': call => write(call),
  'comment/reply': call => write(call, byId(everyComment(call.tenant), call.fields.parentId, '这条评论已被删除')),
  'comment/remove'(call) {
    const comment = byId(everyComment(call.tenant), call.fields.id, '这条评论已被删除')
    needPerson(call, comment.userId, '只能删除自己的评论')
    const all = commentsOn(call.tenant, comment.type, comment.typeId)
    all.splice(all.indexOf(comment), 1)
    takeBack(call.tenant, writtenComments(call.tenant), comment)
    return { success: true }
  },
  'MonFilter/queryAll': () => result(reasons.map((name, at) => ({ _id: `${701 + at}`, name }))),
  'report/upsert'({ tenant, user, fields }) {
    const { access_token: _, ...report } = fields
    reports(tenant).push({ userId: user._id, fields: report })
  },
}
