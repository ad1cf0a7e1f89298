/*
 * Generates a tenant's forum messages from a fixed set of texts and answers them as the asking
 * person sees them. The text, author, group and pictures of a message follow from its position and
 * the place of its category, so no random choice is involved. Stored messages hold only file ids;
 * messageRecord turns these into addresses on the origin of the call. Likes and favourites are not
 * stored with a message but read through reaction on each request, so a change made there shows in
 * the next list.
 */
import { contentKinds } from '../../src/community/content_kinds'
import type { PostRecord } from '../../src/community/posts/post_record'
import { type Call, type Endpoints, query } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { daysAgo, lines, recordId, recordsOf } from '../tenant/module_records'
import { reaction } from './reactions'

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

/**
 * One drawing serves as the cover of every message with a video, so it is stored once, when the
 * module loads.
 */
const drill = storeDrawing('drillCover', drawing('tower', 'dusk'))

/** Forum groups by id; messages outside a group carry no label. */
const groups = ['', '', '书友会', '志愿服务小分队', '']

/** Every forum module and forum category has messages; one has several pages. */
export const forumMessages = recordsOf([5], (category, place, tenant) =>
  Array.from({ length: category.actCode === 'huDongJiaoLiu' ? 26 : 5 + ((place * 3) % 7) }, (_, at) => {
    // Each place starts three texts further on, so that neighbouring categories do not open alike.
    // With twelve texts, place 2 begins at index 6, while place 4 comes round to index 0 again.
    const [content, motifs, special] = written[(at + place * 3) % written.length]
    const author = tenant.people[(at * 37 + place * 11) % tenant.people.length]
    // Two of five messages belong to a group: position 2 gets the id 882 and position 3 gets 883.
    // The empty names leave the id empty too and set the type to 0.
    const groupName = groups[at % groups.length]
    return {
      _id: recordId(category, at),
      speciaColumnId: category._id,
      userId: author._id,
      userName: author.name,
      avatar: author.avatar,
      bumenName:
        at === 4 ? `${tenant.branches[0].name}${author.bumenName}江岸滨江片区联合学习第一小组` : author.bumenName,
      anonymous: special === '匿名' ? 1 : 0,
      groupId: groupName && `88${at % groups.length}`,
      groupName,
      type: groupName ? 1 : 0,
      content,
      pictures: motifs
        .split(',')
        .filter(Boolean)
        .map((motif, picture) =>
          storeDrawing(
            `forum${motif}${(at + picture) % 3}`,
            drawing(motif as Motif, (['day', 'dusk', 'field'] as const)[(at + picture) % 3]),
          ),
        ),
      video: special === '视频',
      createTime: daysAgo(at, 'YYYY-MM-DD 18:20'),
      commentTimes: (at * 5 + place) % 12,
    }
  }),
)

type StoredMessage = ReturnType<typeof forumMessages>[number]

/**
 * These codes become part of the key under which reaction keeps the givers. A like sent with
 * another code would be counted apart and never show here.
 */
const { type: liked, favorType: favoured } = contentKinds.message

/** The message as the asking person sees it. */
function messageRecord(call: Call, { pictures, video, ...message }: StoredMessage): PostRecord {
  // The same id gives both picture lists, so an index means the same picture in each; only the
  // list of small ones adds the suffix.
  const address = (id: string) => `${call.origin}files/${id}`
  const zan = reaction(call, 'zan', liked, message._id)
  const favor = reaction(call, 'favor', favoured, message._id)
  return {
    ...message,
    imageUrls: pictures.map(id => address(`${id}!square`)),
    imagePreviewUrls: pictures.map(address),
    vedioUrls: video ? [address('drill')] : [],
    coverUrl: video ? address(drill) : '',
    zanTimes: zan.count,
    zaned: zan.mine,
    favorTimes: favor.count,
    favored: favor.mine,
  }
}

/**
 * The count of favourites covers forum messages alone and is answered as a bare number, without
 * the wrapping that query gives to the list.
 */
export const forum: Endpoints = {
  'speciaColumnData/group/messageList': call =>
    query(forumMessages(call.tenant), call.fields, message => messageRecord(call, message)),
  'favor/favorcount': call =>
    forumMessages(call.tenant).filter(({ _id }) => reaction(call, 'favor', favoured, _id).mine).length,
}
