/*
 * Shows the member's favourites of the classic edition on three tabs, for articles, posts and
 * courses. Each tab gets its own paged list from one endpoint, and a type number tells the server
 * which kind to send. The kept record is drawn by the row function of its kind, while typeId from
 * the wrapper serves as key and as the id to open. A tap on any row goes through openSubject with
 * the classic favourites reader.
 */
import { defineComponent } from 'vue'
import { PostBody } from '../community/posts/post_body'
import { elsewhere } from '../community/posts/post_card'
import { pictureOf } from '../core/client/stored_files'
import { useVek } from '../core/client/vek'
import { ArticleRow } from '../core/kit/display/article_row'
import { Icon } from '../core/kit/display/icon'
import { Badge, type StateLook, settled } from '../core/kit/display/state_badge'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import { TabPages } from '../core/kit/page/tab_pages'
import { openSubject, readers } from '../core/kit/subjects'
import type { KeptArticle, KeptCourse, KeptPost, KeptRecord } from './favourites'
import '../community/reaction_button.css'

type Row<T> = (record: T, onTap: () => void) => unknown

const articleRow: Row<KeptArticle> = (article, onTap) => (
  <ArticleRow
    picture={pictureOf(article) ?? null}
    title={article.title}
    label={article.categoryName}
    time={article.createTime}
    times={article.times ?? 0}
    onTap={onTap}
  />
)

/**
 * The counts fall back to 0 only when they are undefined, while content and groupName use || so
 * that an empty string gets its placeholder too. The placeholders go into a copy, and the kept
 * record stays as it came.
 */
const postRow: Row<KeptPost> = (post, onTap) => {
  const { content, groupName, createTimeFormat, zanTimes = 0, commentTimes = 0, favorTimes = 0 } = post
  const shown = { ...post, content: content || '暂无', groupName: groupName || '无分类' }
  return (
    <article class="post-card tappable" {...elsewhere(onTap)}>
      <PostBody post={shown} still="all" onHead={onTap} onText={onTap} />
      <button type="button" class="flex w-full items-center text-xs text-muted" onClick={onTap}>
        <span class="mr-auto">{createTimeFormat}</span>
        <span class="reaction" title="点赞">
          <Icon name="like" />
          {zanTimes}
        </span>
        <span class="reaction" title="评论">
          <Icon name="message" />
          {commentTimes}
        </span>
        <span class="reaction" title="收藏">
          <Icon name="star" />
          {favorTimes}
        </span>
      </button>
    </article>
  )
}

/** How far the member has come in a course. */
function progressLook(part: unknown): StateLook {
  // Number() turns a missing or unreadable share into NaN, and || makes that 0. So '1' reads as
  // finished, '0.5' as begun but unfinished, and undefined as not started.
  const done = Number(part) || 0
  if (done >= 1) return { text: '已学习', color: 'var(--color-good)', background: '#e3f4ea' }
  return settled(done ? '未完成' : '未学习')
}

const courseRow: Row<KeptCourse> = ({ image, name, createTimeFormat, heartNum, userSpeedOfProgress }, onTap) => (
  <ArticleRow
    picture={image}
    title={name}
    summary={
      <>
        时间:{createTimeFormat}
        <br />
        心得数：{heartNum ?? 0}
      </>
    }
    aside={<Badge look={progressLook(userSpeedOfProgress)} />}
    onTap={onTap}
  />
)

/** What the member keeps, a page for each kind. */
export default defineComponent(() => {
  const vek = useVek()

  // Must run during setup, once for each kind, because usePages makes the state of the list; the
  // function it returns is what draws it. The type goes into the request and into openSubject
  // alike, so both sides speak of the same kind.
  function list<T extends object>(type: number, row: Row<T>) {
    const pages = usePages<KeptRecord<T>>(vek, 'favor/getMyFavor', () => ({ size: 10, type }))
    const draw = (kept: KeptRecord<T>) => {
      const { typeId, relevanceData } = kept
      // T has no title in common, so it is read through a cast and may be undefined.
      const { title } = relevanceData as { title?: string }
      const open = () => openSubject(vek, readers.classicFavourites, { type, typeId, title })
      return <div key={typeId}>{row(relevanceData, open)}</div>
    }
    return () => <PagedList pages={pages} row={draw} empty="暂无收藏" />
  }
  const pages = [
    { title: '要闻', content: list(999, articleRow) },
    { title: '互动', content: list(101, postRow) },
    { title: '课程', content: list(1001, courseRow) },
  ]
  return () => (
    <Page title="我的收藏" fixed>
      <TabPages pages={pages} />
    </Page>
  )
})
