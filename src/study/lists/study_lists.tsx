/*
 * Builds the reading lists of the study library and of the article columns beside it, as
 * descriptions that tell where records come from, how a record becomes a line and what a tap
 * opens. `allOf` serves the lists of one kind, `category` mixes the kinds within a category, and
 * `column` serves the articles. Videos and recordings dress their line with a player, so they can
 * be played without leaving the list. The default export hands the descriptions to `readingScreen`
 * under the names that the screen table uses.
 */
import { contentKinds } from '../../community/content_kinds'
import { ReactionButton } from '../../community/reaction_button'
import type { Shared } from '../../core/client/sharing'
import { storedAddress } from '../../core/client/stored_files'
import { studied } from '../../core/client/study_time'
import { clockText, cutText } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import { plainText } from '../../core/kit/display/plain_text'
import { type ArticleLine, type ReadingList, readingScreen } from '../../core/kit/lists/reading_list'
import { KeepButton } from '../items/keep_button'
import { type CategoryParams, type StudyItem, sizeText } from '../items/study_item'
import { StudyPlayer } from '../items/study_player'

/** One kind of items, by its code. */
const allOf = (type: string, title: string, screen: string) =>
  ({
    title,
    endpoint: 'study/queryStudyList',
    fields: { 'type|integer': type },
    kept: true,
    // Passes on the id alone; the detail screen asks for the item again by `studyId`.
    opens: ({ _id: studyId }: StudyItem) => ({ screen: `gaiban/study/${screen}`, params: { studyId } }),
  }) satisfies Partial<ReadingList<StudyItem>>

/**
 * The content is markup and is reduced to plain text for the summary. The toast is handed over as
 * a callback, not shown at once.
 */
function share(vek: Vek, { _id, title, banner, content }: StudyItem): void {
  const shared: Shared = {
    title,
    link: `share/video/${_id}`,
    logo: storedAddress(banner ?? ''),
    summary: plainText(content),
  }
  vek.share(shared, () => vek.toast('分享成功！'))
}

/**
 * A function, unlike the two lists below, because sharing needs the screen's `vek`.
 */
const videos = (vek: Vek): ReadingList<StudyItem> => ({
  ...allOf('1', '视频学习', 'videoSub'),
  line: ({ _id, title }): ArticleLine => ({ key: _id, picture: null, title, fullTitle: true }),
  dress: (row, item) => (
    <article class="border-b-8 border-ground *:border-0">
      <StudyPlayer class="aspect-4/3 [&_video]:h-full!" kind="video" item={item} report={studied(1, item._id)} />
      {row}
      <footer class="-mt-2 flex justify-end px-2 text-muted">
        <ReactionButton mark="favor" kind={contentKinds.video} record={item} bare />
        <KeepButton type={1} item={item} />
        <IconButton icon="share" label="分享" onTap={() => share(vek, item)} />
      </footer>
    </article>
  ),
})

const recordings: ReadingList<StudyItem> = {
  ...allOf('2', '音频学习', 'voiceSub'),
  line: ({ _id, title, createTime }): ArticleLine => ({
    key: _id,
    picture: null,
    title: cutText(title, 17, 16),
    time: createTime,
  }),
  dress: (row, item) => (
    <article class="border-b border-line pb-2 *:border-0">
      {row}
      <footer class="flex items-center justify-between pr-2 pl-4">
        <StudyPlayer kind="audio" item={item} report={studied(2, item._id)} />
        <KeepButton type={2} item={item} />
      </footer>
    </article>
  ),
}

const documents: ReadingList<StudyItem> = {
  ...allOf('3', '文档学习', 'docSub'),
  // `sizeText` counts in KB and changes the unit above 1024: 512 gives "512.00KB", 1024 still
  // "1024.00KB", 2048 "2.00M", and a missing size "0.00KB".
  line: ({ _id, title, createTime, coverUrl, size }): ArticleLine => ({
    key: _id,
    picture: coverUrl,
    title,
    fullTitle: true,
    time: createTime,
    aside: sizeText(size),
  }),
}

/** The items of a category by their kind: the screen behind them, and how much they are. */
const kinds: Record<string, { screen: string; amount: (item: StudyItem) => string } | undefined> = {
  1: { screen: 'videoSub1', amount: ({ duration }) => clockText(Number(duration) || 0) },
  2: { screen: 'voiceSub1', amount: ({ duration }) => clockText(Number(duration) || 0) },
  3: { screen: 'docSub1', amount: ({ size }) => sizeText(size) },
}

function category(vek: Vek): ReadingList<StudyItem> {
  const { studyId: categoryId, title } = vek.params<CategoryParams>()
  return {
    title: cutText(title, 16, 15),
    endpoint: 'study/tanentshowlist',
    fields: { categoryId },
    kept: true,
    // A video brings the full address of its cover, the other kinds a file id that must be turned
    // into one. `kinds` is keyed by text, so a type of 1 and one of "1" find the same entry; an
    // unknown type leaves the aside empty.
    line: (item): ArticleLine => ({
      key: item._id,
      picture: Number(item.type) === 1 ? item.coverUrl : item.cover && storedAddress(item.cover),
      title: cutText(item.title, 26, 25),
      fullTitle: true,
      time: item.createTime,
      aside: kinds[item.type]?.amount(item),
    }),
    // An item of unknown type yields undefined instead of a screen, so no address is put together
    // from a missing name.
    opens({ _id: studyId, type }) {
      const kind = kinds[type]
      return kind && { screen: `gaiban/study/${kind.screen}`, params: { studyId } }
    },
  }
}

/** An article of one of the columns beside the study hub. */
export interface ColumnArticle {
  _id: string
  logo?: string
  title: string
  /** Markup. */
  realContent?: string
  categoryName?: string
  createTime: string
  times: number
}

/** A column by its code; `type` tells the article's page which list it comes from. */
const column = (title: string, code: number, type: number): ReadingList<ColumnArticle> => ({
  title,
  endpoint: 'similarNews/findsimilarNewsByCategoryId',
  fields: { size: 10, 'type|integer': code },
  // The summary falls back on an empty text as well, the label only on a missing name: an empty
  // `categoryName` stays empty.
  line: ({ _id, logo, title, realContent, categoryName, createTime, times }): ArticleLine => ({
    key: _id,
    picture: logo && storedAddress(logo),
    title,
    summary: plainText(realContent) || '暂无内容',
    label: categoryName ?? '暂无内容',
    time: createTime,
    times,
  }),
  opens: ({ _id: newsId }) => ({ screen: 'gaiban/news/detailMarquee', params: { newsId, type } }),
})

/** Columns about work that are asked for by their title. */
const workColumns: Record<string, number | undefined> = { Kiravel之声: 0, 改革政策: 3 }

/**
 * The code must be compared with undefined, because 0 is a valid code and a test for truth would
 * send that column to the fallback. A `type` of 改革政策 gives code 3 under its own title; an absent
 * or unlisted one gives 工作动态 with code 4.
 */
function work(vek: Vek): ReadingList<ColumnArticle> {
  const title = vek.param('type') ?? ''
  const code = workColumns[title]
  return code === undefined ? column('工作动态', 4, 2) : column(title, code, 2)
}

export default readingScreen({
  partyRules: () => column('党章党规', 1, 1),
  work,
  videos,
  recordings: () => recordings,
  documents: () => documents,
  category,
})
