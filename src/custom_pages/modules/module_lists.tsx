/*
 * Says for each kind of category how its records are requested and drawn. A kind joins an
 * endpoint, a function from the category to the request fields, and a row; listPanel makes the
 * requests from it and ModuleView draws the rows. The tables at the end build on each other:
 * embeddedLists takes moduleLists without three kinds and replaces five, and framedLists replaces
 * two of those again. A change to a kind in moduleLists therefore reaches the other tables unless
 * they replace or drop it.
 */
import type { ListedEvaluation } from '../../assessment/evaluations/evaluation_record'
import { EvaluationRow, type EvaluationSort, evaluationHead } from '../../assessment/evaluations/evaluation_row'
import type { LetterRecord } from '../../community/mailbox/letter_record'
import { LetterRow, letterStates } from '../../community/mailbox/letter_row'
import { PostCard } from '../../community/posts/post_card'
import type { PostRecord } from '../../community/posts/post_record'
import { same } from '../../core/client/records'
import { pictureOf } from '../../core/client/stored_files'
import { timedModuleReading } from '../../core/client/study_time'
import type { Vek } from '../../core/client/vek'
import { ArticleRow } from '../../core/kit/display/article_row'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { openNotice } from '../../core/kit/modules/notice_strip'
import type { CourseRecord } from '../../courses/course_record'
import { ClassicMeetingRow } from '../../meets/classic_row'
import type { MeetingParams, MeetingRecord } from '../../meets/meeting_record'
import type { ActivityRecord } from '../../notice/activities/activity_record'
import { ActivityRow } from '../../notice/activities/activity_row'
import type { ReceivedClassicNotice } from '../../notice/notices/notice_record'
import { ClassicNoticeRow } from '../../notice/notices/notice_row'
import type { TaskParams, TaskRecord } from '../../workflow/tasks/task_record'
import { TaskRow, taskHead } from '../../workflow/tasks/task_row'
import { CourseRingRow, CourseRow } from '../rows/course_row'
import { type ArticleRecord, type DocumentRecord, summaryOf } from '../rows/listed_article'
import { ModuleNewsRow } from '../rows/news_row'
import { type StatisticsRecord, StatisticsRow } from '../rows/statistics_row'
import type { ListKind, ListKinds } from './list_kind'

/** Sends the category's id by a name of its own. */
const category =
  (name: string, size = 10) =>
  ({ _id }: FunctionRecord) => ({ [name]: _id, size })

/**
 * Reading time is set up only when functionId is given. Documents leave it out, and a news record
 * that lacks its timed field has the same effect, so the article opens without the third argument.
 */
const openArticle = (vek: Vek, screen: string, newsId: string, titles: string, functionId?: string) =>
  vek.open(
    `/dy/theme/imgtext/${screen}`,
    { newsId, titles, type: '1' },
    functionId === undefined ? undefined : timedModuleReading(vek, functionId, newsId),
  )

const openActivity = (vek: Vek, activityid: string) => vek.open('/dy/theme/activity/detail', { activityid })

const openCourse = (vek: Vek, curriclumid: string) => vek.open('/dy/theme/studys/curriculumDetail', { curriclumid })

/** The category goes with the meeting, since the launch form and the attendance lists follow from it. */
const openMeeting = (
  vek: Vek,
  { _id: detaillsId, userId }: MeetingRecord,
  { _id, name, frameworkType, actCode }: FunctionRecord,
  modelType: MeetingRecord['modelType'],
) =>
  vek.open('/dy/theme/meets/detail', {
    detaillsId,
    userId,
    modelType,
    actCode,
    type: frameworkType,
    classifystate: _id,
    classifystateText: name,
  } satisfies MeetingParams)

/** News of one source. The time that an article is read counts for the id in its field `timed`. */
const newsFrom =
  (endpoint: string, screen: string, timed: 'categoryId' | '_id') =>
  (blank = false): ListKind<ArticleRecord> => ({
    endpoint,
    fields: category('categoryId'),
    // The category taken from the list here is the record of the category, and hides the helper of
    // the same name that fields uses above.
    row: (article, { vek, category }) => (
      <ModuleNewsRow
        key={article._id}
        article={article}
        label={category.name}
        blank={blank}
        onOpen={() => openArticle(vek, screen, article._id, article.title, article[timed])}
      />
    ),
  })

/**
 * Reading time counts for the categoryId that the article itself carries, not for the category
 * whose list is shown.
 */
const news = newsFrom('reuseSimilarNews/query', 'imgtext', 'categoryId')
/**
 * The article's own _id serves twice here: as the news to open and as the id that the time counts
 * for.
 */
const libraryNews = newsFrom('libraryNews/findNewsByFunId', 'librarydetail', '_id')

const documents: ListKind<DocumentRecord> = {
  endpoint: 'docData/queryByCatId',
  fields: category('classIds'),
  // No functionId is passed on a tap, so reading a document is not timed.
  row: (document, { vek, category }) => (
    <ArticleRow
      key={document._id}
      picture={pictureOf(document) ?? null}
      title={document.name}
      summary={summaryOf(document.synopsis)}
      label={category.name}
      time={document.createTime}
      times={document.times}
      onTap={() => openArticle(vek, 'lilbraryNews', document._id, document.name)}
    />
  ),
}

const activities: ListKind<ActivityRecord> = {
  endpoint: 'app/manage/newactivity/findActivitys',
  // The helper returns a function, which is called at once so that the type can join its result. A
  // module with _id "a" and frameworkType 4 gives categoryId "a", size 10 and type|integer 4.
  fields: module => ({ ...category('categoryId')(module), 'type|integer': module.frameworkType }),
  row: (activity, { vek }) => (
    <ActivityRow key={activity._id} activity={activity} onTap={() => openActivity(vek, activity._id)} />
  ),
}

const forum = (look: 'classic' | 'framed'): ListKind<PostRecord> => ({
  endpoint: 'speciaColumnData/group/messageList',
  fields: category('speciaColumnId'),
  row: post => <PostCard key={post._id} post={post} look={look} />,
})

/** With `modelType` every meeting opens as one of that sort, else as what it is. */
const meetings = (modelType?: number): ListKind<MeetingRecord> => ({
  endpoint: 'app/newconference/queryme',
  fields: category('meetType'),
  // The fallback is ?? and not ||, so even a modelType of 0 would win over the meeting's own.
  row: (meeting, { vek, category }) => (
    <ClassicMeetingRow
      key={meeting._id}
      meeting={meeting}
      onTap={() => openMeeting(vek, meeting, category, modelType ?? meeting.modelType)}
    />
  ),
})

const notices: ListKind<ReceivedClassicNotice> = {
  endpoint: 'newnotice/newNoticeDetail',
  fields: category('newNotice.functionId'),
  // A notice in state 1 is opened without reload. For the others reload is handed on, but it is
  // itself undefined unless the host has flow, since ModuleView gives it only there.
  row: (notice, { vek, reload }) => (
    <ClassicNoticeRow
      key={notice._id}
      notice={notice}
      onTap={() => openNotice(vek, notice._id, same(notice.state, 1) ? undefined : reload)}
    />
  ),
}

const letters: ListKind<LetterRecord> = {
  endpoint: 'manage/newmailbox/queryUser',
  fields: category('type'),
  ground: true,
  // A state that letterStates does not know is shown like state 1. Every second row is tinted:
  // those at 1, 3, 5 and so on. The reload given as hide is undefined where the host has no flow.
  row: (letter, { vek, reload }, at) => (
    <LetterRow
      key={letter._id}
      letter={letter}
      state={letterStates[letter.state] ?? letterStates[1]}
      tinted={at % 2 === 1}
      onTap={() => vek.open('/dy/theme/consultation/mailboxDetail', { mailboxId: letter._id }, { hide: reload })}
    />
  ),
}

const statistics: ListKind<StatisticsRecord> = {
  endpoint: 'reuseStatistics/getReuseStatistics',
  // No size is sent, unlike in the kinds that use the category helper.
  fields: ({ _id }) => ({ reuseFunctionCategoryId: _id }),
  once: true,
  // The position serves as the key, which holds because the whole list comes with one answer and
  // no later page adds to it.
  row: (record, _, at) => <StatisticsRow key={at} record={record} />,
}

/**
 * Shared by both looks of the courses. The page is fixed at 1 among the fields, which fits a list
 * that is loaded once. Using satisfies checks the shape but keeps endpoint and fields as present,
 * so that spreading this and adding a row makes a complete ListKind; a plain Partial annotation
 * would make them optional.
 */
const courseRequest = {
  endpoint: 'app/newresourcebase/appSort',
  // 1 is the order that holds for everyone.
  fields: module => ({ num: 1, page: 1, ...category('typeId')(module) }),
  once: true,
} satisfies Partial<ListKind<CourseRecord>>

const courses: ListKind<CourseRecord> = {
  ...courseRequest,
  row: (course, { vek }) => <CourseRow key={course._id} course={course} onTap={() => openCourse(vek, course._id)} />,
}

/**
 * The request is that of courses; only the row differs. The exam flag is off in embeddedLists and
 * on in framedLists.
 */
const ringCourses = (exam = false): ListKind<CourseRecord> => ({
  ...courseRequest,
  row: (course, { vek }) => (
    <CourseRingRow key={course._id} course={course} exam={exam} onTap={() => openCourse(vek, course._id)} />
  ),
})

const tasks: ListKind<TaskRecord> = {
  endpoint: 'mission/getMissionList',
  method: 'GET',
  // The filter is the one object that listPanel keeps for the panel. It hands usePages a function
  // that calls this one, not finished fields, so that a restart after a search can send the new
  // values. The size is 20 here instead of the helper's usual 10.
  fields: (module, { title, state, start, end, branch }) => ({
    ...category('reuseFunctionCategoryId', 20)(module),
    startDate: start,
    endDate: end,
    executeState: state,
    'regex:publishBumenName': branch,
    'regex:title': title,
  }),
  filtered: true,
  head: taskHead,
  // The number counts from 1 through all pages, while the key stays the task's id.
  row: (task, { vek }, at) => (
    <TaskRow
      key={task._id}
      task={task}
      number={at + 1}
      onOpen={() => vek.open('/dy/theme/task/detail', { dId: task._id } satisfies TaskParams)}
    />
  ),
}

/**
 * The sort decides the head and the rows, and the folder decides the screen: with partyCommit a
 * tap opens /dy/theme/partyCommit/detail. Both kinds ask the same endpoint, so the category id
 * alone tells their requests apart.
 */
const evaluations = (sort: EvaluationSort, folder: string): ListKind<ListedEvaluation> => ({
  endpoint: 'demo/partyCheck/queryAppBasicList',
  fields: category('functionCategoryId', 20),
  head: evaluationHead(sort),
  // The values go out as text. The ?? '' has to come before String, which would turn a missing
  // state into the word "undefined".
  row: (evaluation, { vek }, at) => (
    <EvaluationRow
      key={evaluation._id}
      evaluation={evaluation}
      sort={sort}
      number={at + 1}
      onTap={() =>
        vek.open(`/dy/theme/${folder}/detail`, {
          baseid: String(evaluation._id),
          selfState: String(evaluation.selfTimeState ?? ''),
          otherState: String(evaluation.otherTimeState ?? ''),
          ruleType: String(evaluation.ruleSettingType ?? ''),
        })
      }
    />
  ),
})

/** The lists of the module browser by the kind of the category. Other kinds are folders or have screens of their own. */
export const moduleLists: ListKinds = {
  1: news(),
  3: activities,
  4: meetings(),
  5: forum('classic'),
  6: activities,
  7: news(),
  11: notices,
  12: courses,
  13: letters,
  14: statistics,
  15: documents,
  16: documents,
  18: libraryNews(),
  19: tasks,
  21: evaluations('评议', 'partyCommit'),
  22: evaluations('考核', 'partyAssess'),
}

/**
 * Takes out the three kinds that have a table head; the names with an underscore serve only to
 * leave them out. A category of such a kind then has no list in embeddedLists, and ModuleView
 * shows its empty notice instead. A new kind with a table in moduleLists has to be named here too,
 * or it comes through with the rest.
 */
const { 19: _tasks, 21: _appraisals, 22: _assessments, ...common } = moduleLists

/** Inside a custom page: no tables, rows of one height, and courses with a ring. */
export const embeddedLists: ListKinds = {
  ...common,
  1: news(true),
  4: meetings(1),
  7: news(true),
  12: ringCourses(),
  18: libraryNews(true),
}

/** Inside another screen's page. */
export const framedLists: ListKinds = { ...embeddedLists, 5: forum('framed'), 12: ringCourses(true) }
