/*
 * Ties each kind of category on the honour roll to the request and the rows of its list. Kinds 3,
 * 5 and 6 borrow the module browser's lists whole, and 1 and 7 borrow only the request and draw
 * rows of their own. Kinds 8 and 9 share one request and differ in the row and in the screen that
 * a tap opens.
 */
import { pictureOf } from '../../core/client/stored_files'
import { ArticleRow } from '../../core/kit/display/article_row'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { DepartmentHonourRow, type HonourParams, type HonourRecord, PersonHonourRow } from '../rows/honour_row'
import { type ArticleRecord, summaryOf } from '../rows/listed_article'
import type { ListKind, ListKinds } from './list_kind'
import { moduleLists } from './module_lists'

/** A list of the module browser, in pages as long as the server likes. */
const browsed = (functionType: number): ListKind => {
  const kind = moduleLists[functionType]
  // The undefined size comes after the spread and so replaces the kind's own, such as 10; the
  // other fields pass unchanged. The number given must have an entry in moduleLists, or there is
  // no fields function to call.
  return { ...kind, fields: (...asked) => ({ ...kind.fields(...asked), size: undefined }) }
}

const articles: ListKind<ArticleRecord> = {
  ...browsed(1),
  row: ({ _id, title, realContent, createTime, times, ...pictures }, { vek, category }) => (
    <ArticleRow
      key={_id}
      picture={pictureOf(pictures)}
      title={title}
      summary={summaryOf(realContent)}
      label={category.name}
      time={createTime}
      times={times}
      onTap={() => vek.open('/dy/theme/imgtext/imgtext', { newsId: _id, titles: title })}
    />
  ),
}

const honours = {
  endpoint: 'reuseOutcome/query',
  // An actCode of "abc" is sent as "abcLook".
  fields: ({ _id, actCode }: FunctionRecord) => ({ reuseFunctionCategoryId: _id, actCode: `${actCode}Look` }),
}

const departments: ListKind<HonourRecord> = {
  ...honours,
  row: (honour, { vek }) => (
    <DepartmentHonourRow
      key={honour._id}
      honour={honour}
      onTap={() => vek.open('/dy/theme/honour/sectiondetail', { activityid: honour._id } satisfies HonourParams)}
    />
  ),
}

const persons: ListKind<HonourRecord> = {
  ...honours,
  // The row at 10 shows number 11, whichever page it came with.
  row: (honour, { vek }, at) => (
    <PersonHonourRow
      key={honour._id}
      honour={honour}
      number={at + 1}
      onTap={() => vek.open('/dy/theme/honour/peopledetail', { activityid: honour._id } satisfies HonourParams)}
    />
  ),
}

/** What the honour roll lists, by the kind of the category. */
export const honourLists: ListKinds = {
  1: articles,
  3: browsed(3),
  5: browsed(5),
  6: browsed(6),
  7: articles,
  8: departments,
  9: persons,
}
