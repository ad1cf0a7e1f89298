/*
 * Says how each kind of category on the honour roll is listed: the endpoint asked, the fields made
 * from the category and the row drawn for a record. The table at the end picks the entry by the
 * category's number, and some numbers share one. Rows receive the vek of the screen, through which
 * a tap opens the detail page.
 */
import { ArticleRow } from '../core/kit/article_row'
import { type FunctionRecord, openClassic } from '../core/kit/module_tiles'
import type { ForumMessage } from './forum_message'
import type { ListKind, ListKinds } from './list_kind'
import { openActivity } from './module_lists'
import { type ActivityRecord, ActivityRow } from './rows/activity_row'
import { type ArticleRecord, pictureOf, summaryOf } from './rows/article_record'
import { ForumRow } from './rows/forum_row'
import { DepartmentHonourRow, type HonourRecord, PersonHonourRow } from './rows/honour_row'

const articles: ListKind<ArticleRecord> = {
  endpoint: 'reuseSimilarNews/query',
  fields: ({ _id }) => ({ categoryId: _id }),
  // What is not named here stays together in pictures, from which pictureOf takes the row's
  // picture. A field named in the pattern is no longer in that rest.
  row: ({ _id, title, realContent, createTime, times, ...pictures }, { vek, category }) => (
    <ArticleRow
      key={_id}
      picture={pictureOf(pictures)}
      title={title}
      summary={summaryOf(realContent)}
      label={category.name}
      time={createTime}
      times={times}
      onTap={() => openClassic(vek, 'theme/imgtext/imgtext', { newsId: _id, titles: title })}
    />
  ),
}

const activities: ListKind<ActivityRecord> = {
  endpoint: 'app/manage/newactivity/findActivitys',
  // The bar and integer are part of the key itself, hence the quotes.
  fields: ({ _id, frameworkType }) => ({ categoryId: _id, 'type|integer': frameworkType }),
  row: (activity, { vek }) => (
    <ActivityRow key={activity._id} activity={activity} onTap={() => openActivity(vek, activity._id)} />
  ),
}

const forum: ListKind<ForumMessage> = {
  endpoint: 'speciaColumnData/group/messageList',
  fields: ({ _id }) => ({ speciaColumnId: _id }),
  row: message => <ForumRow key={message._id} message={message} preview />,
}

/**
 * The request shared by departments and persons. It has no row and so is not yet a ListKind, which
 * is why the parameter's type is written out.
 */
const honours = {
  endpoint: 'reuseOutcome/query',
  // The code gains a suffix: GHGuangRongBang is asked for as GHGuangRongBangLook.
  fields: ({ _id, actCode }: FunctionRecord) => ({ reuseFunctionCategoryId: _id, actCode: `${actCode}Look` }),
}

const departments: ListKind<HonourRecord> = {
  ...honours,
  row: (honour, { vek }) => (
    <DepartmentHonourRow
      key={honour._id}
      honour={honour}
      onTap={() => openClassic(vek, 'theme/honour/sectiondetail', { activityid: honour._id })}
    />
  ),
}

const persons: ListKind<HonourRecord> = {
  ...honours,
  // Places count from 0, so the first person gets number 1.
  row: (honour, { vek }, at) => (
    <PersonHonourRow
      key={honour._id}
      honour={honour}
      number={at + 1}
      onTap={() => openClassic(vek, 'theme/honour/peopledetail', { activityid: honour._id })}
    />
  ),
}

/** What the honour roll lists, by the kind of the category. */
export const honourLists: ListKinds = {
  1: articles,
  3: activities,
  5: forum,
  6: activities,
  7: articles,
  8: departments,
  9: persons,
}
