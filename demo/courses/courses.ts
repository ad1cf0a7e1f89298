import type { ChapterKind, CourseCategory } from '../../src/courses/course_record'
import { collection } from '../answers'
import { keepFile, storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { melody, pdf, sampleFiles } from '../pictures/sample_files'
import { daysAgo, lines, recordId, recordsOf, takeFrom } from '../tenant/module_records'

/** What can be studied: courses with their chapters, categories and themes. */

export interface Chapter {
  _id: string
  title: string
  type: ChapterKind
  /** Length of a film or recording. */
  seconds?: number
  /** File id; none when it lies on the outside platform. */
  fileId?: string
  size: number
}

export interface Course {
  _id: string
  /** The function module that lists it. */
  typeId: string
  name: string
  /** File id. */
  picture: string
  createTime: string
  /** Id of a category of the second level; some courses are in none. */
  categoryId?: string
  categoryName?: string
  hours: number
  score: number
  /** Who studied it before this server began. */
  earlierLearners: number
  /** It ends with an exam. */
  exam: boolean
  describe: string
  chapters: Chapter[]
}

/** Name, picture and category; one course is in none. */
const courseLines = lines(`
党章公开课|book|党章党规
新发展理念解读|city|党章党规
支部工作实务|flag|支部实务
港口安全管理|port|安全生产
廉洁从业第一课|lotus|党章党规
党史里的江岸|bridge|党史国史
怎样做好群众工作|people|支部实务
高质量发展专题|train|
公文写作入门|book|公文写作
应急处置与救援|tower|安全生产
班组长能力提升|people|安全生产
乡村振兴案例课|farm|支部实务
先进事迹报告会|medal|党史国史
数字化转型通识|city|数字技能
心理健康与压力管理|lotus|身心健康`)

export const categories: CourseCategory[] = [
  ['811', '党性教育', ['党章党规', '党史国史']],
  ['812', '履职能力', ['支部实务', '安全生产', '公文写作']],
  ['813', '综合素养', ['身心健康', '数字技能']],
].map(([_id, name, second]) => ({
  first: { _id: _id as string, name: name as string },
  second: (second as string[]).map((name, at) => ({ _id: `${_id}${at + 1}`, parentId: _id as string, name })),
}))

const secondLevel = categories.flatMap(({ second }) => second)

type Part = [title: string, kind: 'film' | 'recording' | 'document' | 'outside']

/** Every mix of chapters that a course can have. */
const plans: Part[][] = [
  [
    ['导学：为什么学这门课', 'film'],
    ['原文诵读', 'recording'],
    ['学习提纲', 'document'],
    ['名师讲堂（校外平台）', 'outside'],
  ],
  [
    ['第一讲 从一个故事说起', 'film'],
    ['第二讲 案例与做法', 'film'],
    ['课后回听', 'recording'],
  ],
  [
    ['现场教学', 'film'],
    ['经验分享', 'recording'],
    ['工作手册', 'document'],
  ],
]

const describe = (name: string, exam: boolean) =>
  `<p>《${name}》由<strong>集团党校</strong>与一线党员共同录制，结合港区实际，讲清楚“是什么、为什么、怎么做”。</p><p>学完全部课件后，请写一篇学习心得${exam ? '，并参加课程考试' : ''}。</p>`

const files: Record<Part[1], { type: ChapterKind; ending?: string; seconds?: number }> = {
  film: { type: 0, ending: 'mp4', seconds: 4 },
  recording: { type: 1, ending: 'mp3', seconds: 75 },
  document: { type: 2, ending: 'pdf' },
  outside: { type: 0 },
}

/** A lecture to listen to; all courses share its sound. */
const lecture = collection(() => melody('lecture.mp3', files.recording.seconds!))

export const courses = recordsOf<Course>([12], (module, place, tenant) =>
  takeFrom(courseLines, place * 4, place ? 7 : 15).map(([name, motif, under], at): Course => {
    const _id = recordId(module, at)
    const exam = at % 3 === 0
    const category = secondLevel.find(({ name }) => name === under)
    const chapters = plans[at % plans.length].map(([title, part], number): Chapter => {
      const { type, ending, seconds } = files[part]
      const chapter = { _id: `${_id}${number + 1}`, title, type, seconds, size: 0 }
      if (!ending) return chapter
      const fileId = `${chapter._id}.${ending}`
      const file = {
        film: () => sampleFiles['harbour.mp4'],
        recording: () => lecture(tenant),
        document: () =>
          pdf(`${title}.pdf`, `${name} · ${title}`, ['一、通读课件，标出重点', '二、联系岗位，写下三条体会']),
      }[part as 'film' | 'recording' | 'document']()
      keepFile(tenant, fileId, file)
      return { ...chapter, fileId, size: file.size }
    })
    return {
      _id,
      typeId: module._id,
      name,
      chapters,
      describe: describe(name, exam),
      picture: storeDrawing(`course${motif}${at % 2}`, drawing(motif as Motif, at % 2 ? 'gold' : 'sea')),
      createTime: daysAgo(at * 8 + 3),
      categoryId: category?._id,
      categoryName: category?.name,
      hours: 4 + (at % 6),
      score: 2 + (at % 4),
      earlierLearners: 20 + ((at * 17) % 61),
      exam,
    }
  }),
)

/** Themes of study, each with courses that must be taken and others that may be. */
export const subjects = collection(tenant => {
  const all = catalogue(courses(tenant))
  return [
    '党史学习教育',
    '主题教育',
    '安全生产月',
    '青年马克思主义者培养',
    '支部书记轮训',
    '廉政警示教育',
    '数字港口',
  ].map((name, at) => ({
    _id: `${8301 + at}`,
    name,
    // One theme has no picture of its own.
    img: at === 3 ? '' : all[at * 2].picture,
    required: takeFrom(all, at * 2, 2 + (at % 3)),
    elective: takeFrom(all, at * 2 + 5, 2),
  }))
})

/** Several modules list the same course; the catalogue names it once. */
export function catalogue(all: Course[]): Course[] {
  return all.filter(({ name }, at) => all.findIndex(other => other.name === name) === at)
}
