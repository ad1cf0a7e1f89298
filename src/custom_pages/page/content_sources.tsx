/*
 * Describes for each kind of content component which endpoint to ask, which request field carries
 * the module's id and how the answer is drawn. The entries do nothing by themselves:
 * `ContentComponent` sends the request and hands them the records. An entry with a `heading` is
 * framed and drawn record by record through `row`; one without is drawn in one go by `whole`, so
 * each entry needs the function that goes with its choice. Several kinds borrow `row` from the
 * module lists, so a change to a row there shows here too.
 */
import { storedAddress } from '../../core/client/stored_files'
import { ArticleRow } from '../../core/kit/display/article_row'
import { Carousel, type Slide } from '../../core/kit/display/carousel'
import { moduleParams } from '../../core/kit/modules/module_tiles'
import { openNotice, openNotices } from '../../core/kit/modules/notice_strip'
import type { ReceivedClassicNotice } from '../../notice/notices/notice_record'
import { ClassicNoticeRow } from '../../notice/notices/notice_row'
import { embeddedLists, framedLists } from '../modules/module_lists'
import { ContentArticleRow, openArticle } from '../rows/content_row'
import type { ArticleRecord } from '../rows/listed_article'
import type { ContentSource } from './content_component'
import { FlashTicker, type NewsFlash } from './flash_ticker'
import { firstBox, scaled } from './page_record'

/**
 * `ComponentFrame` shows the link only when the settings have `upfunjson`, so the check mainly
 * serves the optional type.
 */
const openModule: ContentSource['more'] = (vek, { upfunjson }) => {
  if (upfunjson) vek.open('/dy/theme/multistage', moduleParams(upfunjson))
}

/**
 * The kinds made here differ in their heading alone; endpoint, filter and row are shared.
 */
const articles = (heading: string): ContentSource<ArticleRecord> => ({
  endpoint: 'reuseSimilarNews/query',
  filter: 'categoryId',
  heading,
  more: openModule,
  // This `heading` is not the outer one but that of the drawn component: its `nameval` if set,
  // else the text given to `articles`.
  row: (article, { heading }) => <ContentArticleRow key={article._id} article={article} label={heading} />,
})

const notices: ContentSource<ReceivedClassicNotice> = {
  endpoint: 'newnotice/newNoticeDetail',
  filter: 'newNotice.functionId',
  heading: '通知',
  more: (vek, { upfunjson }) => upfunjson && openNotices(vek, upfunjson),
  row: (notice, { vek }) => (
    <ClassicNoticeRow
      key={notice._id}
      notice={notice}
      time={notice.newNotice?.updateTimeFormat}
      onTap={() => openNotice(vek, notice._id)}
    />
  ),
}

/** Notices as a list of texts (1) or with pictures (2), by the variant that the designer chose. */
export const noticeLists: Record<string, ContentSource<ReceivedClassicNotice>> = {
  1: notices,
  2: {
    ...notices,
    // The default covers a record without `newNotice`, which would otherwise throw when its title
    // is read. Only the first of several images is shown.
    row: ({ _id, newNotice = { title: '' } }, { vek }) => (
      <ArticleRow
        key={_id}
        picture={newNotice.images?.[0] && storedAddress(newNotice.images[0])}
        title={newNotice.title}
        label={newNotice.postBumenName}
        time={newNotice.updateTimeFormat}
        onTap={() => openNotice(vek, _id)}
      />
    ),
  },
}

/**
 * The keys are values of `ftype`, as `componentKinds` takes them over unchanged.
 */
export const contentSources: Record<string, ContentSource> = {
  swipers: {
    endpoint: 'reuseSimilarNews/query',
    filter: 'categoryId',
    size: 5,
    // Until the answer is there `rows` is undefined, which is not 0, so the carousel is already
    // drawn without slides. An answer with no records gives false, and nothing is drawn.
    whole: (rows: ArticleRecord[] | undefined, { btnHeight, btnRadius }, vek) =>
      rows?.length !== 0 && (
        <Carousel
          slides={(rows ?? []).map(
            (article): Slide => ({
              key: article._id,
              picture: article.banner && storedAddress(article.banner),
              title: article.title,
              onTap: () => openArticle(vek, article),
            }),
          )}
          height={scaled(btnHeight)}
          radius={scaled(btnRadius)}
        />
      ),
  },
  horseRaceLamp: {
    endpoint: 'news/marquee/queryAll',
    // Unlike the carousel, the ticker keeps its box when the answer holds no records.
    whole: (rows: NewsFlash[] | undefined, settings) => <FlashTicker flashes={rows ?? []} box={firstBox(settings)} />,
  },
  imgText: articles('图文'),
  news: articles('新闻'),
  activity: {
    endpoint: 'app/manage/newactivity/findActivitys',
    filter: 'categoryId',
    heading: '活动',
    more: openModule,
    row: embeddedLists[3].row,
  },
  interaction: {
    endpoint: 'speciaColumnData/group/messageList',
    filter: 'speciaColumnId',
    heading: '互动',
    more: openModule,
    row: framedLists[5].row,
  },
  threeSessions: {
    endpoint: 'app/newconference/queryme',
    filter: 'meetType',
    heading: '会议',
    more: openModule,
    row: embeddedLists[4].row,
  },
  studys: {
    endpoint: 'app/newresourcebase/appSort',
    filter: 'typeId',
    fields: { num: 1 },
    heading: '教育',
    more: openModule,
    row: embeddedLists[12].row,
  },
}
