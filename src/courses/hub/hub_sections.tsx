/*
 * Describes the sections of the study hub as data: what each asks the server for, how a record
 * becomes a row, and where a tap leads. The `rows` helper checks each renderer against its record
 * type and then widens it, so that different kinds fit into one array. Most taps open a window
 * straight from the record, but an answered exam fetches its result first.
 */
import { contentKinds } from '../../community/content_kinds'
import { PostCard } from '../../community/posts/post_card'
import type { PostLook } from '../../community/posts/post_looks'
import type { PostRecord } from '../../community/posts/post_record'
import type { DataResult } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import type { IconName } from '../../core/kit/display/icon'
import { amount, CourseLine, percentDone, points } from '../course_line'
import type { CollectionRecord, CourseParams, CourseRecord, SubjectRecord } from '../course_record'
import type { AnsweredPaper, AssignedParams, OpenPaper } from '../exams/assigned_record'
import type { ExamResult } from '../exams/exam_record'
import type { ResultParams } from '../exams/exam_result'
import { themeFacts, themeParams } from '../lists/course_lists'
import { ExamRecordsBanner } from './exam_records'

/** Records of one kind, in one answer. */
interface HubRows<T> {
  endpoint: string
  fields?: Fields
  /** Only the first so many are shown. */
  most?: number
  /**
   * Gets `vek` passed in, since the descriptions are made once at module level, outside any
   * component.
   */
  row: (record: T, vek: Vek) => unknown
}

/**
 * `page` and `id` go together to `vek.open` when the member asks for everything in the section.
 */
export interface HubSection {
  title: string
  icon: IconName
  /** Stands above the rows. */
  lead?: () => unknown
  /** Each is asked for when the one before has come. */
  rows: HubRows<object>[]
  /** The way to all of them. */
  page: string
  /** Id of the window, where it is not the one that `open` gives it. */
  id?: string
  /** It stands there also when there are none. */
  always?: true
}

/** Has the compiler look at what a row makes of its record. */
const rows = <T,>(made: HubRows<T>) => made as unknown as HubRows<object>

/**
 * `name` falls back to the course's own name when the caller leaves it out or passes undefined.
 * Favourites use this to put their own name first.
 */
const courseRow = (course: CourseRecord, vek: Vek, name = course.name) => (
  <CourseLine
    picture={course.image}
    name={name}
    category={course.baseClassificationName ?? '暂无分类'}
    facts={[points(course.score), `心得数：${textOf(course.heartNum)}`, amount(course.chapterNum, course.timeNum)]}
    percent={percentDone(course.userSpeedOfProgress)}
    onTap={() =>
      vek.open('/gaiban/funmodule/studys/curriculumDetail', {
        curriclumid: course._id,
      } satisfies CourseParams)
    }
  />
)

/**
 * Shared by answered and open exams, which differ only in the state label and the tap.
 */
const examRow = (title: string, score: unknown, state: string, onTap: () => void) => (
  <button type="button" class="flex w-full items-center gap-3 border-b border-line px-4 py-3 text-left" onClick={onTap}>
    <span class="min-w-0 flex-1">
      <span class="block leading-snug font-medium wrap-anywhere">{title}</span>
      <span class="mt-1 block text-xs text-muted">考试分数：{textOf(score)}</span>
    </span>
    <span class="flex-none rounded-sm bg-theme-soft px-1.5 py-0.5 text-xs text-theme">{state}</span>
  </button>
)

/**
 * The result window is handed its data ready-made, so it opens only after a successful answer;
 * otherwise the tap leads nowhere. The paper's title travels as `userName`, the name that window's
 * parameters use.
 */
function openResult(vek: Vek, { recordId, title: userName }: AnsweredPaper): void {
  vek.ajax<DataResult<ExamResult>>('app/appExam/findAnswerRecord', { recordId }, answer => {
    if (!answer?.success) return
    vek.open('/gaiban/exam/achievement', { userName, data: answer.data } satisfies ResultParams)
  })
}

/**
 * `openNote` takes its path from `detail` here as well, so a change of path needs to be made only
 * once.
 */
const noteLook: PostLook = {
  kind: contentKinds.courseNote,
  detail: '/gaiban/funmodule/studys/gainedDetail',
  person: '/gaiban/mine/userSelf',
  group: '/gaiban/study/gainedGroup',
  counts: ['zan', 'comment', 'favor'],
  course: true,
}

/** Each note has a window of its own. */
function openNote(vek: Vek, { _id: messageId, bumenName: pbumname }: PostRecord): void {
  // The note's id is part of the window id: `_id` 42 opens as gainedDetail42.html. With one shared
  // id, two notes could not be told apart as windows.
  vek.open(noteLook.detail, `gainedDetail${messageId}.html`, { messageId, pbumname })
}

/**
 * The hub shows the sections in this order. Titles must be unique, because they serve both as
 * render key and as the name by which the collapse remembers what is open.
 */
export const hubSections: HubSection[] = [
  {
    title: '主题学习',
    icon: 'flag',
    rows: [
      rows<SubjectRecord>({
        endpoint: 'app/subject/getSubjectList',
        most: 5,
        // Facts and parameters come from the same helpers as the full theme list, so a theme looks
        // alike in both places and opens with the same values.
        row: (theme, vek) => (
          <CourseLine
            {...themeFacts(theme)}
            onTap={() => vek.open('../funmodule/studys/learningCurrList.html', themeParams(theme))}
          />
        ),
      }),
    ],
    page: '/gaiban/funmodule/studys/themelist',
    id: 'themelisthtml',
    always: true,
  },
  {
    title: '课程学习',
    icon: 'study',
    rows: [
      rows<CourseRecord>({
        endpoint: 'app/resourcebase/appSort',
        fields: { num: 1, classificationId: '' },
        most: 3,
        // `num` 1 is the order in which the full catalogue starts too.
        row: (course, vek) => courseRow(course, vek),
      }),
    ],
    page: '/gaiban/funmodule/studys/curriculumList',
  },
  {
    title: '我的考试',
    icon: 'checklist',
    // The banner makes its own request, outside the chain in which the rows below are loaded.
    lead: () => <ExamRecordsBanner />,
    rows: [
      rows<AnsweredPaper>({
        endpoint: 'app/appExam/finishEvaluation',
        most: 3,
        // Answered papers come first; the open ones below are requested only once these are ready.
        row: (exam, vek) => examRow(exam.title, exam.score, '已答题', () => openResult(vek, exam)),
      }),
      rows<OpenPaper>({
        endpoint: 'app/appExam/testEvaluation',
        most: 3,
        // The exam window knows the paper under other names: `paperId` goes out as `userId` and
        // `title` as `userName`. `satisfies` lets the compiler check that renaming.
        row: ({ paperId: userId, title: userName, score }, vek) =>
          examRow(userName, score, '未答题', () =>
            vek.open('/gaiban/exam/yd', { userId, userName } satisfies AssignedParams),
          ),
      }),
    ],
    page: '/gaiban/exam/header',
  },
  {
    title: '我的收藏',
    icon: 'star',
    rows: [
      rows<CollectionRecord>({
        endpoint: 'app/curriculumrecord/queryCollectionList',
        // This list sets no `most`, so the section's `slice(0, undefined)` shows every favourite
        // that came. The course sits inside the record, and its id is what opens the detail page.
        row: ({ personalBase }, vek) => courseRow(personalBase, vek, personalBase.personalBaseName),
      }),
    ],
    page: '/gaiban/funmodule/studys/collection',
  },
  {
    title: '心得体会',
    icon: 'news',
    rows: [
      rows<PostRecord>({
        endpoint: 'app/bsaegained/list',
        fields: { page: 1, size: 3 },
        most: 3,
        // The request asks for three notes, and `most` caps the rows at three as well, whatever
        // the answer holds.
        row: (note, vek) => <PostCard post={note} look={noteLook} onOpen={() => openNote(vek, note)} />,
      }),
    ],
    page: '/gaiban/study/gainedList',
  },
]
