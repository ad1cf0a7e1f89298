/*
 * Answers the full text of a single piece: news, library news, articles of modules and columns,
 * party affairs and documents. Each lookup finds the stored item by its id and reshapes it into
 * the fields of a detail page. Extras such as a film, music or attached files are not stored but
 * worked out from the remainder of the numeric id, so the same item shows the same extras on every
 * request. Removing news works on the same array that the details are read from.
 */
import { contentKinds } from '../../src/community/content_kinds'
import type { FullArticle, FullDocument } from '../../src/community/detail/article_record'
import type { PartyAffair } from '../../src/community/lists/news_lists'
import { anyone, byId, type Call, collection, done, type Endpoints, needPerson, page, result } from '../answers'
import { libraryNews, moduleDocuments, moduleNews } from '../custom_pages/module_articles'
import { type Article, articles } from '../home/articles'
import { counted } from '../mine/readings'
import { storeDrawing } from '../phone/files'
import { readingPage, webPage } from '../phone/hosted_pages'
import { drawing } from '../pictures/drawings'
import { detailsOf } from '../pictures/sample_files'
import { columnArticles } from '../study/columns'
import { daysAgo, lines } from '../tenant/module_records'
import { takeBack } from '../tenant/removed'
import { reactionsTo } from './social'

/** What an article shows and plays beside its text goes by its place among the others. */
const extras: Partial<FullArticle>[] = [{}, { videoPath: 'harbour.mp4' }, { bgMusic: 'morning.mp3' }, {}]

/**
 * Drawn and stored once when the module loads; the pages then share this file id.
 */
const wide = storeDrawing('articleWide', drawing('bridge', 'dawn'))

/**
 * The address is built for each call because the origin belongs to the request.
 */
const picture = ({ origin }: Call) => `<p><img src="${origin}files/${wide}" width="1200" alt=""></p>`

/** Every seventh article of the group is by an officer, who may delete it. */
const publisher = ({ tenant }: Call, { _id }: Article) =>
  tenant.account(Number(_id) % 7 ? '13800000001' : '13800000003')?._id

function newsDetail(call: Call, id: string): FullArticle {
  const article = byId(articles(call.tenant), id)
  const { _id, title, content, createTime } = article
  // The remainder by four picks the entry: an id of 13 gives 1, a film, an id of 14 gives 2,
  // music, and remainders 0 and 3 add nothing.
  const extra = extras[Number(_id) % extras.length]
  // Comes from the same function that news/remove checks, so the publisher shown is the one who
  // may delete.
  const userId = publisher(call, article)
  return {
    _id,
    title,
    createTime,
    userId,
    content: content + picture(call),
    ...extra,
    ...reactionsTo(call, contentKinds.news, _id),
  }
}

/** Library news stands in the lists of both editions. */
function anyNews({ tenant }: Call, id: string): Pick<Article, '_id' | 'title' | 'content' | 'createTime'> {
  // Library news keeps its text in realContent. Moving it to content gives both sources one shape,
  // with an empty text where there is none.
  const own = libraryNews(tenant).map(({ realContent = '', ...article }) => ({ ...article, content: realContent }))
  return byId([...articles(tenant), ...own], id)
}

function libraryDetail(call: Call, id: string): FullArticle {
  // The lookup covers ordinary news too, so an id from either list opens here. The time is
  // answered as speTime, not as createTime.
  const { _id, title, content, createTime } = anyNews(call, id)
  const libSource = '来源：<b>网络新闻资源库</b>'
  return {
    _id,
    title,
    content: content + picture(call),
    libSource,
    speTime: createTime,
    ...reactionsTo(call, contentKinds.libraryNews, _id),
  }
}

/** Some articles of modules have files, some music. */
function moduleDetail(call: Call): FullArticle {
  // News of modules and articles of study columns are opened by the same request, so both are
  // searched.
  const all = [...moduleNews(call.tenant), ...columnArticles(call.tenant)]
  const { _id, title, realContent, createTime } = byId(all, call.fields.newsId)
  // Remainder 1 brings two files, remainder 2 brings music, and the others have neither. An id of
  // 21 gives 1, so it has files and an empty bgMusic.
  const at = Number(_id) % 4
  // The three file fields below are built from this one list, so a name and its address stand at
  // the same position. Without files the joined ids are an empty text and both lists are empty.
  const files = at === 1 ? [detailsOf('详细内容'), detailsOf('联系方式')] : []
  return {
    _id,
    title,
    createTime,
    content: (realContent ?? '') + picture(call),
    bgMusic: at === 2 ? 'morning.mp3' : '',
    filePathStrs: files.map(([id]) => id).join(),
    filePathList: files.map(([id]) => `${call.origin}files/${id}`),
    fileNameList: files.map(([, name]) => name),
  }
}

/** Files of documents: print, a recording, a film. */
const documentFiles = [
  ['agenda.pdf', '全文.pdf'],
  ['morning.mp3', '录音.mp3'],
  ['harbour.mp4', '影像.mp4'],
  ['', ''],
]

/** What the party committee makes public. */
const partyAffairs = collection((): PartyAffair[] =>
  lines(`
党费收缴使用情况公示|收缴、上缴、使用三项明细向全体党员公开。
发展党员公示|三名同志拟接收为预备党员，公示期五个工作日。
党委会议决定事项公开|本次会议研究了八项议题，其中五项可以公开。
评优评先结果公示|如有异议，请在公示期内向党委办公室反映。
党支部工作经费使用说明|
民主评议党员结果通报|参评党员四百一十二名，优秀等次不超过两成。`).map(([title, content], at) => ({
    _id: `${640001 + at}`,
    logo: at % 2 ? '' : storeDrawing(`affair${at % 4}`, drawing('flag', at % 4 ? 'paper' : 'gold')),
    title,
    content: content || undefined,
    categoryName: '党务公开',
    releaseTime: daysAgo(at * 11),
    times: 210 - at * 26,
  })),
)

export const newsDetails: Endpoints = {
  'news/findNewsById': call => newsDetail(call, call.fields.newsId),
  /** What a shared link leads to. */
  'share/news/': anyone(call => {
    // The id comes from call.rest here and not from a field. The answer is a finished web page
    // instead of a record.
    const { title, content, createTime } = anyNews(call, call.rest)
    return webPage(readingPage(title, `<p>${createTime}</p>${content}${picture(call)}`))
  }),
  'news/remove'(call) {
    // Kept in a variable because takeBack needs the array itself as well as the article found in
    // it.
    const all = articles(call.tenant)
    const article = byId(all, call.fields.newId)
    // Must come before takeBack, so that a refusal leaves the news in place.
    needPerson(call, publisher(call, article), '只能删除自己发布的新闻')
    takeBack(call.tenant, all, article)
    return done
  },
  'libraryNews/findLibraryNewsById': call => libraryDetail(call, call.fields.newsId),
  'reuseSimilarNews/findSimilarNewsById': moduleDetail,
  'similarNews/findSimilarNewsById': moduleDetail,
  'partyAffairs/findpartyAffairsByCategoryId': ({ tenant, fields }) =>
    page(partyAffairs(tenant), fields, counted(tenant)),
  'partyAffairs/findPartyAffairsById'(call): FullArticle {
    // An affair without a text has its content stored as undefined, not as an empty text; that is
    // what lets the ?? below fall back to the title.
    const { _id, title, content, releaseTime } = byId(partyAffairs(call.tenant), call.fields.newsId)
    const body = `<p>${content ?? title}</p><p>监督电话：党委办公室。</p>`
    return { _id, title, content: body, libSource: '集团党委办公室', speTime: releaseTime }
  },
  'docData/findById'({ tenant, fields, origin }) {
    const { _id, name, createTime, synopsis } = byId(moduleDocuments(tenant), fields.docId)
    // The last pair is empty on purpose of the spread below: an id with remainder 3 gives an empty
    // fileId, which spreads to nothing, so the answer has no file fields at all.
    const [fileId, fileName] = documentFiles[Number(_id) % documentFiles.length]
    return result<FullDocument>({
      _id,
      name,
      createTime,
      synopsis,
      ...(fileId && { fileId, fileName, fileidUrl: `${origin}files/${fileId}` }),
    })
  },
}
