/*
 * Describes the slides of a yearly report as data: a picture's colours and icon, and lines that
 * mix fixed words with functions picking a figure from the report. The page that shows them calls
 * each function with the report and passes the result through `figure`. The report may be empty,
 * so the functions reach into it with optional chaining.
 */
import { textOf } from '../../core/client/texts'
import type { IconName } from '../../core/kit/display/icon'

/** A member's year in figures. */
export interface YearReport {
  /**
   * Feeds three slides: `studyTime` and `sort` the one on hours and place, `day` the one on the
   * longest day, and `hourTime` with `hour` the one on the latest study.
   */
  study?: { studyTime?: number; sort?: number; day?: string; hourTime?: string; hour?: number }
  /**
   * `scoreSort` is the place within the company, as `sort` is in the other groups.
   */
  score?: { totalScore?: number; scoreSort?: number }
  /**
   * Its counts share one slide, each on a line of its own.
   */
  conference?: {
    /**
     * The four numbered counts are, in order, general meetings of the branch, meetings of its
     * committee, meetings of party groups, and party lectures.
     */
    threeLessons1?: number
    threeLessons2?: number
    threeLessons3?: number
    threeLessons4?: number
    thematicPartyDay?: number
    organizationLifeMeet?: number
    sort?: number
  }
  /**
   * This and the next two are bare numbers on the report, not groups: exams taken, the best mark
   * in the democratic appraisal, and the party dues paid in yuan.
   */
  exam?: number
  democratic?: number
  partyFee?: number
}

/** Words, and figures of the report between them. */
type Part = string | ((report: YearReport) => unknown)

/**
 * The position in `reportSlides` matters too: the page treats index 0 as the cover and shapes the
 * picture by the index.
 */
interface Slide {
  icon: IconName
  /** Colours of the picture behind the words, from the sky down to the ground. */
  sky: [string, string, string]
  /**
   * The outer list holds paragraphs, the inner one the parts of a paragraph in reading order. The
   * cover's list is empty, as the page puts a heading there.
   */
  lines: Part[][]
}

/**
 * Puts two dashes where there is no text to show, so a sentence around a missing figure still
 * reads as one.
 */
export const figure = (value: unknown): string => textOf(value) || '--'

/** The first one is the cover. */
export const reportSlides: Slide[] = [
  { icon: 'flag', sky: ['#7f1416', '#c3272b', '#f08a5d'], lines: [] },
  {
    icon: 'study',
    sky: ['#8a1c3b', '#c94057', '#f2a07b'],
    lines: [
      ['今年，你一共学习了', ({ study }) => study?.studyTime, '小时，'],
      ['在公司排名', ({ study }) => study?.sort, '位'],
      ['你认真学习的样子最让人心动！'],
    ],
  },
  {
    icon: 'assembly',
    sky: ['#173f5f', '#20639b', '#6fb7c9'],
    lines: [
      ['今年，你一共参加了'],
      [({ conference }) => conference?.threeLessons1, '场支部党员大会'],
      [({ conference }) => conference?.threeLessons2, '场支部委员会'],
      [({ conference }) => conference?.threeLessons3, '场党小组会'],
      ['上了', ({ conference }) => conference?.threeLessons4, '场党课'],
      ['参加了', ({ conference }) => conference?.thematicPartyDay, '次党日活动'],
      ['参加了', ({ conference }) => conference?.organizationLifeMeet, '次组织生活会'],
      ['在公司排名', ({ conference }) => conference?.sort, '位'],
      ['勤学习善思考爱实践的你一定收获满满！'],
    ],
  },
  {
    icon: 'trophy',
    sky: ['#7a3b0c', '#c26a1b', '#f2b950'],
    lines: [
      ['今年，你一共获得了', ({ score }) => score?.totalScore, '积分，'],
      ['在公司排名', ({ score }) => score?.scoreSort, '位'],
      ['多答一题，多积一分，你的博学又得一分！'],
    ],
  },
  {
    icon: 'clock',
    sky: ['#0f4c4a', '#1b7f79', '#7ccba2'],
    lines: [
      [({ study }) => study?.day, '，'],
      // Nothing tells the hours of that day, so the line about them is left out.
      ['是你全年学习时长最长的一天'],
      ['吃得苦中苦，方为人上人说的就是你吧！'],
    ],
  },
  {
    icon: 'star',
    sky: ['#141a3c', '#2f3a78', '#7a6bb0'],
    lines: [
      [({ study }) => study?.hourTime, '，'],
      ['这天你学习到了', ({ study }) => study?.hour, '点，'],
      ['是你全年学习时间最晚的一天'],
      ['那天的你一定辛苦了，工作再忙也要注意休息，劳逸结合！'],
    ],
  },
  {
    icon: 'checklist',
    sky: ['#3d1f5b', '#74419a', '#d98cb3'],
    lines: [['今年，你一共经历了', ({ exam }) => exam, '场考试'], ['身经百战，百炼成钢，你的未来注定辉煌！']],
  },
  {
    icon: 'ballot',
    sky: ['#123f2a', '#2b7a4b', '#a5c96b'],
    lines: [['今年，你的民主评议最高得分', ({ democratic }) => democratic, '分'], ['新的一年要再接再厉！']],
  },
  {
    icon: 'award',
    sky: ['#6d1013', '#b8222a', '#f0a04b'],
    lines: [['今年，你一共缴纳了', ({ partyFee }) => partyFee, '元党费。'], ['你是党的事业蓬勃发展不可或缺的一份子！']],
  },
]
