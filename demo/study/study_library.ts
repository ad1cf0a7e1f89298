/*
 * Turns the titled lists of each category into study records with sample files behind them, and
 * answers the calls that list, open and share them. studyItems builds categories and items for a
 * tenant and stores each file while doing so. Most endpoints pass what they find there through
 * itemRecord, which adds the addresses and reactions that depend on the asking call.
 */
import { contentKinds } from '../../src/community/content_kinds'
import type { StudyItem } from '../../src/study/items/study_item'
import { anyone, byId, type Call, collection, type Endpoints, page, query } from '../answers'
import { reactionsTo } from '../community/social'
import { keepFile, storeDrawing } from '../phone/files'
import { readingPage, webPage } from '../phone/hosted_pages'
import { drawing } from '../pictures/drawings'
import { melody, pdf, sampleFiles, sheet, text } from '../pictures/sample_files'
import { daysAgo, lines } from '../tenant/module_records'

/** What each category holds: films, recordings and documents. */
const library: Record<string, string> = {
  党史故事: `
码头工人夜校|mp4
一张船票的来历|mp3
江岸纪念馆讲解词|pdf
第一盏航标灯|mp4
老党员口述史（一）|mp3
老党员口述史（二）：从扛大包到开岸桥的四十年|mp3`,
  先进典型: `
桥吊司机的三十年|mp4
女子理货班|mp4
劳模报告会实录|mp3
“红帆”志愿服务队在台风夜里转移船员的六个小时全记录|mp4`,
  廉政教育: `
家风家训二十则|doc
典型案例警示录|mp4
廉洁过节提醒|mp3
礼金登记表|xls
亲属经商规定解读|pdf`,
  专题党课: `
怎样写好一份发言提纲|mp4
支部书记第一课|mp4
读懂高质量发展|mp3
港口安全与党员责任|mp4
党课提纲|txt
党旗下的港湾|mp4
把支部建在船上|mp4
一堂流动的党课|mp4`,
  影像资料: '',
}

/**
 * An ending missing here gives undefined, which studyItems turns into 3, so pdf, doc, xls and txt
 * all become documents.
 */
const types: Record<string, 1 | 2 | 3 | undefined> = { mp4: 1, mp3: 2 }

function fileOf(title: string, ending: string, seconds: number): File {
  const said = ['供支部学习使用', '请结合岗位实际开展讨论']
  const name = `${title}.${ending}`
  // Every film shares one sample, whatever its title; the other endings get a file made under
  // their own name.
  if (ending === 'mp4') return sampleFiles['harbour.mp4']
  if (ending === 'mp3') return melody(name, seconds)
  if (ending === 'pdf') return pdf(name, title, said)
  return ending === 'xls' ? sheet(name, [['姓名', '事由', '金额'], said]) : text(name, [title, ...said])
}

const covers = (['port', 'people', 'flag'] as const).flatMap(motif =>
  (['dawn', 'day'] as const).map(sky => storeDrawing(`study_${motif}_${sky}`, drawing(motif, sky))),
)

/**
 * The two addresses are left out because they depend on the origin of a call; itemRecord adds
 * them.
 */
interface Item extends Omit<StudyItem, 'fileidUrl' | 'coverUrl'> {
  categoryId: string
}

export const studyItems = collection(tenant => {
  const categories = Object.keys(library).map(categoryName => ({ _id: tenant.newId(), categoryName }))
  // Splitting an empty text still yields one line, so the filter on the title keeps it from
  // becoming a blank item.
  const items = categories.flatMap(({ _id: categoryId, categoryName }) =>
    lines(library[categoryName])
      .filter(([title]) => title)
      .map(([title, ending]): Item => {
        const _id = tenant.newId()
        // Varies the items without chance: id 500006 gives 17, hence the sixth cover, a date 34
        // days back and, for a recording, 29 seconds.
        const place = Number(_id) % 29
        const type = types[ending] ?? 3
        // The seconds must stay equal to the duration given below for recordings, or the app shows
        // a length that the melody lacks.
        const file = fileOf(title, ending, 12 + (place % 20))
        const fileid = `${_id}.${ending}`
        const picture = covers[place % covers.length]
        // The name must be the fileid of the record, since itemRecord and the shared page build
        // their addresses from it.
        keepFile(tenant, fileid, file)
        return {
          _id,
          categoryId,
          type,
          title,
          fileid,
          cover: picture,
          banner: picture,
          createTime: daysAgo(place * 2, 'YYYY-MM-DD HH:mm'),
          content: `<p>${title}。本期内容由<strong>集团党校</strong>录制。</p><p>学完以后，请在评论里写下一句话的体会。</p>`,
          duration: type === 1 ? 6 : type === 2 ? 12 + (place % 20) : undefined,
          size: Math.round((file.size / 1024) * 100) / 100,
        }
      }),
  )
  return { categories, items }
})

/**
 * Ordered by type: type 1 finds video at index 0, type 2 audio at index 1. Type 3 finds nothing,
 * so documents carry no reactions.
 */
const kinds = [contentKinds.video, contentKinds.audio]

/**
 * Takes the call first, so that the result can serve query as the mapper for each item. The
 * categoryId is dropped on the way out.
 */
const itemRecord =
  (call: Call) =>
  ({ categoryId: _, ...item }: Item): StudyItem => {
    const kind = kinds[Number(item.type) - 1]
    const root = `${call.origin}files/`
    return {
      ...item,
      coverUrl: root + item.cover,
      fileidUrl: root + item.fileid,
      ...(kind && reactionsTo(call, kind, item._id)),
    }
  }

const itemOf = (call: Call, id: string) => itemRecord(call)(byId(studyItems(call.tenant).items, id, '该内容已删除'))

export const studyLibrary: Endpoints = {
  'study/queryStudyList': call => query(studyItems(call.tenant).items, call.fields, itemRecord(call)),
  'study/tanentshowlist': call => query(studyItems(call.tenant).items, call.fields, itemRecord(call)),
  'study/queryStudyById': call => itemOf(call, call.fields.studyId),
  /** Other names below "study/" are items by their id. */
  'study/': call => itemOf(call, call.rest),
  /** What a shared link leads to. */
  'share/video/': anyone(({ tenant, rest, origin }) => {
    const { title, content, fileid } = byId(studyItems(tenant).items, rest)
    return webPage(readingPage(title, `<video src="${origin}files/${fileid}" controls></video>${content}`))
  }),
  'studyresource/tenantlist': ({ tenant, fields }) => page(studyItems(tenant).categories, fields),
  'sturesource/tanentlist': ({ tenant, fields }) => query(studyItems(tenant).items, fields),
}
