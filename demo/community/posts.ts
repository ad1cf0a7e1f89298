/*
 * Holds the messages and promises that members post, and decides who may read them and how they
 * are answered. One array per tenant starts with samples from several sources, sorted newest
 * first, and publishing adds to its front. Requests that read go through readable, which applies
 * the rule of closed groups, and then through postRecord, which turns file ids into addresses and
 * adds the author, the group name and the reactions. The notes board builds on the same post,
 * ownPast and shownPost, and hides anonymous authors itself.
 */
import dayjs from 'dayjs'
import { type ContentKind, contentKinds } from '../../src/community/content_kinds'
import type { PostRecord } from '../../src/community/posts/post_record'
import {
  byId,
  type Call,
  collection,
  done,
  type Endpoints,
  listed,
  needFields,
  needPerson,
  page,
  query,
  Refusal,
} from '../answers'
import { articles } from '../home/articles'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { lines, recordId, recordsOf } from '../tenant/module_records'
import { takeBack } from '../tenant/removed'
import type { Person, Tenant } from '../tenant/tenant'
import { groups } from './groups'
import { freshId, reactionsTo } from './social'

/** What a member has written for others: on the forum, the promise board or the notes board. */
export interface Post {
  _id: string
  /** The forum module that it was posted in. */
  speciaColumnId: string
  userId: string
  /** The author's branch, where it is not the one that everybody knows. */
  bumenName?: string
  /**
   * Either 1 or 0 in the samples; a sent value that is no number is stored as 0.
   */
  anonymous: number
  /** The group, the tenant for everybody, or "0" on the promise board. */
  groupId: string
  /**
   * The value 9 marks a promise and decides the board, the kind of reactions and the filters.
   * Samples otherwise take the type of their group, or 2 outside of groups.
   */
  type: number
  content: string
  /** File ids, or whole addresses. */
  pictures: string[]
  video?: string
  createTime: string
  forwardType?: string
  /**
   * The id of the news or other item passed on; it is read together with forwardType.
   */
  forwardTypeId?: string
  forwardImages?: string[]
}

/** What members write: text, pictures, and what else is special about the message. */
const written = lines(`
今天带徒弟上桥吊，他第一次独立完成了一个整船的装卸。看着他从发抖到稳稳当当，比我自己拿奖还高兴。|port,city|
支部的读书角换了新书，最下面一层是给孩子们留的。|book|
请教各位：组织生活会的发言提纲，大家一般写几条？我写了三条，总觉得还差点什么。||匿名
江滩志愿服务收获满满，捡了十二袋垃圾，也认识了六位新朋友。下个月还有一场，欢迎一起来！|farm,bridge,people,port|
昨晚的雨真大，泵房值守的同志们辛苦了。|tower|
分享一段防汛演练的现场，沙袋码放的手法大家可以看看。||视频
老班长今天退休。四十年，他的工具箱里没有少过一把扳手。|medal|
建议食堂增加夜班窗口，哪怕只有一碗热面也好。||匿名
党课上讲到的那位灯塔守护人，原来就是我们拖轮队的前辈。有照片为证。|tower,bridge|
新系统上线第三天，调度响应快了不少，给软件研发的同志点赞。|city|
每天上班前读十页书，坚持了一百天。||
周末带孩子参观了纪念馆，他问我：爷爷那时候怕不怕？我想了很久。|flag|`)

const promised = lines(`
我承诺：每周到现场走一遍，把班组提的问题当天答复。|port|
我承诺：带好两名徒弟，一年内让他们独立上岗。|people|
我承诺：节约每一度电、每一张纸，从自己的办公桌做起。||
我承诺：汛期手机不关机，三十分钟内到岗。||视频
我承诺：每月读完一本书，并在支部讲一讲。|book,flag|`)

/**
 * The still picture for the sample film. shownPost adds it for that film alone.
 */
const cover = storeDrawing('harbourCover', drawing('port', 'dusk'))

const skies = ['day', 'dusk', 'field'] as const

/**
 * The filter is needed because splitting an empty text gives one empty motif. The sky moves on
 * with each picture, and its number is part of the stored name: at 4, the second picture has (4 +
 * 1) % 3 = 2, so "city" is stored as forumcity2 with the sky "field".
 */
const pictures = (motifs: string, at: number) =>
  motifs
    .split(',')
    .filter(Boolean)
    .map((motif, picture) => {
      const sky = (at + picture) % 3
      return storeDrawing(`forum${motif}${sky}`, drawing(motif as Motif, skies[sky]))
    })

/**
 * Builds a sample whose age grows with at: 0 is three hours old, 1 is 27 hours old. What stands in
 * where is spread last and so replaces the defaults, such as the groupId that otherwise makes the
 * post one for everybody.
 */
export function post(
  _id: string,
  at: number,
  author: Person,
  [content, motifs, special]: string[],
  where: Partial<Post> = {},
): Post {
  return {
    _id,
    speciaColumnId: '',
    userId: author._id,
    anonymous: special === '匿名' ? 1 : 0,
    groupId: author.tenantId,
    type: 2,
    content,
    pictures: pictures(motifs, at),
    video: special === '视频' ? 'harbour.mp4' : undefined,
    createTime: dayjs()
      .subtract(at * 24 + 3, 'hour')
      .format('YYYY-MM-DD HH:mm:ss'),
    ...where,
  }
}

/** Every forum module and forum category has messages; one has several pages. */
const inModules = recordsOf([5], (category, place, tenant) =>
  Array.from({ length: category.actCode === 'huDongJiaoLiu' ? 26 : 5 + ((place * 3) % 7) }, (_, at) => {
    const author = tenant.firstPeople[(at * 37 + place * 11) % tenant.firstPeople.length]
    // Out of five messages, the first two stand in no group and the others go to the second, third
    // and fourth group: at 3 gives groups(tenant)[2].
    const group = at % 5 > 1 ? groups(tenant)[(at % 5) - 1] : undefined
    // An undefined bumenName is harmless here, since shownPost then falls back to the author's own
    // branch. The fifth message gets a very long branch name.
    return post(recordId(category, at), at, author, written[(at + place * 3) % written.length], {
      speciaColumnId: category._id,
      bumenName: at === 4 ? `${tenant.name}${author.bumenName}江岸滨江片区联合学习第一小组活动中心` : undefined,
      ...(group && { groupId: group._id, type: group.type }),
    })
  }),
)

/** News that a member has passed on. */
function forwarded(tenant: Tenant): Post {
  // Takes the second article, so the tenant needs at least two. The motifs are left empty because
  // the banner replaces the pictures afterwards.
  const { _id, title, banner } = articles(tenant)[1]
  return {
    ...post('620001', 1, tenant.firstPeople[9], [title, '', ''], { forwardType: 'news', forwardTypeId: _id }),
    pictures: [banner],
    forwardImages: [banner],
  }
}

/** Whoever a newcomer signs in as has written something before, one of them more than a page. */
export const ownPast = (tenant: Tenant, from: number, make: (id: string, at: number, author: Person) => Post): Post[] =>
  tenant.firstPeople
    .filter(({ phone, pub }) => phone.startsWith('138') && !pub)
    .flatMap((author, place) =>
      Array.from({ length: author.phone.endsWith('3') ? 13 : 3 }, (_, at) =>
        make(`${from + place * 100 + at}`, 30 + at * 9 + place, author),
      ),
    )

/** All that members have posted, the newest first. */
export const posts = collection((tenant): Post[] => {
  // The steps of 23 spread the five authors over positions 5 to 97, so firstPeople must have at
  // least 98 entries. The groupId "0" matches no group, which leaves promises readable for
  // everybody.
  const promises = promised.map((promise, at) =>
    post(`${630001 + at}`, at, tenant.firstPeople[at * 23 + 5], promise, { groupId: '0', type: 9 }),
  )
  // The at handed over by ownPast starts at 30, so these are at least a month old. At 39 divides
  // by three and gives 39 % 4 = 3, the fourth group; at 40 does not, so that post is for
  // everybody.
  const earlier = ownPast(tenant, 650101, (id, at, author) => {
    const group = at % 3 ? undefined : groups(tenant)[at % 4]
    return post(id, at, author, written[at % written.length], group && { groupId: group._id, type: group.type })
  })
  // The four sources overlap in time, so they have to be sorted together. Later posts need no
  // sorting, as publish puts them in front.
  return [...inModules(tenant), forwarded(tenant), ...promises, ...earlier].sort((a, b) =>
    b.createTime.localeCompare(a.createTime),
  )
})

/** What stands in a group that looks at who wants to join is for its members, and for whoever wrote it. */
export function mayRead(tenant: Tenant, { _id }: Person, { groupId, userId }: Post): boolean {
  // The groupId may also be the tenant's id or "0". Neither finds a group, and the optional
  // chaining below then lets everybody read.
  const group = groups(tenant).find(group => group._id === groupId)
  return !group?.checked || group.members.has(_id) || userId === _id
}

/**
 * Worked out anew on each call, so joining or leaving a group takes effect with the next request.
 */
export const readable = ({ tenant, user }: Call) => posts(tenant).filter(post => mayRead(tenant, user, post))

const isPromise = ({ type }: Post) => type === 9
/**
 * Reactions are kept by kind and id, so answers and counts for a post have to use the same kind.
 */
export const postKind = (post: Post): ContentKind => (isPromise(post) ? contentKinds.promise : contentKinds.message)

/** A post as the asking person sees it. */
export function shownPost(call: Call, kind: ContentKind, found: Post, groupName?: string): PostRecord {
  // These three are taken out because the answer carries them as addresses, not as the stored ids.
  // The anonymous flag stays in, since noteRecord needs it to know whom to hide.
  const { pictures, video, forwardImages, ...post } = found
  const { tenant, origin } = call
  // Forwarded posts may hold whole addresses, which must not get the origin put before them. For
  // the same reason the square suffix below goes on file ids alone.
  const address = (id: string) => (id.startsWith('http') ? id : `${origin}files/${id}`)
  const author = tenant.person(post.userId)
  return {
    ...post,
    createTime: post.createTime.slice(0, 16),
    userName: author?.name ?? '',
    avatar: author?.avatar,
    bumenName: post.bumenName ?? author?.bumenName,
    groupName,
    realContent: post.content,
    imageUrls: pictures.map(id => (id.startsWith('http') ? id : address(`${id}!square`))),
    imagePreviewUrls: pictures.map(address),
    vedioUrls: video ? [address(video)] : [],
    coverUrl: video === 'harbour.mp4' ? address(cover) : '',
    forwardImages: forwardImages?.map(address),
    ...reactionsTo(call, kind, post._id),
  }
}

export const postRecord = (call: Call) => (found: Post) =>
  shownPost(call, postKind(found), found, groups(call.tenant).find(({ _id }) => _id === found.groupId)?.name)

function publish({ tenant, user, fields }: Call) {
  // Without a groupId the post goes to the tenant's id, which stands for everybody. As on the
  // notes board, the text may come under either name.
  const { content, realContent = content, images = '', vedios, groupId = tenant._id, type, anonymous } = fields
  needFields({ realContent }, ['realContent'], '请填写消息内容')
  const group = groups(tenant).find(({ _id }) => _id === groupId)
  // Refuses posting into an existing group by someone outside it. An id that matches no group
  // passes, which is what lets posts for everybody and promises through.
  if (group && !group.members.has(user._id)) throw new Refusal('您不在这个群里')
  const { speciaColumnId = '', forwardType, forwardTypeId, forwardImages } = fields
  // The new post goes to the front to keep the order newest first. The forward fields are added as
  // a set, or not at all when forwardType is missing.
  posts(tenant).unshift({
    _id: freshId(tenant),
    userId: user._id,
    speciaColumnId,
    groupId,
    content: realContent,
    type: Number(type),
    anonymous: Number(anonymous) || 0,
    pictures: listed(images),
    video: vedios,
    createTime: dayjs().format('YYYY-MM-DD HH:mm:ss'),
    ...(forwardType && { forwardType, forwardTypeId, forwardImages: listed(forwardImages) }),
  })
  return done
}

export const forum: Endpoints = {
  'speciaColumnData/group/messageList': call => query(readable(call), call.fields, postRecord(call)),
  /** Promises stand on their own board. */
  'group/messageList'(call) {
    const { groupId, userId, type } = call.fields
    // Comparing the two conditions for equality splits the boards: type "9" gives promises alone,
    // and any other or missing type gives everything but promises. An empty groupId or userId does
    // not narrow the list.
    const found = readable(call).filter(
      post =>
        isPromise(post) === (type === '9') &&
        (!groupId || post.groupId === groupId) &&
        (!userId || post.userId === userId),
    )
    return page(found, call.fields, postRecord(call))
  },
  /** All at once, the number of comments by another name. */
  'group/messageListByUser': call =>
    readable(call)
      .filter(post => !isPromise(post) && post.userId === call.fields.userId)
      .map(postRecord(call))
      .map(({ commentTimes: commentCount, ...post }) => ({ ...post, commentCount })),
  'group/messageDetail': call => postRecord(call)(byId(readable(call), call.fields.messageId)),
  'group/sendMessage': publish,
  'reuse/group/sendMessage': publish,
  'group/delMessage'(call) {
    const { tenant, fields } = call
    // Looks in the whole array, not in readable, and then lets the author alone go on. The check
    // has to precede takeBack so that a refused request changes nothing.
    const post = byId(posts(tenant), fields.messageId)
    needPerson(call, post.userId, '只能删除自己的消息')
    takeBack(tenant, posts(tenant), post)
    return done
  },
}
