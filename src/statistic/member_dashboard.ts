/*
 * Describes a dashboard as plain data: sections hold cards, and a card names the user's choices
 * and its figures. A figure gives an endpoint, may build request fields from the chosen scope, and
 * turns the answer into tables, charts, rings or rows. Nothing is requested or drawn here. The
 * wrappers ofSome, ofList and ofRecord stand between the raw answer and the read functions, which
 * therefore work on typed rows or records.
 */
import { cutText, textOf } from '../core/client/texts'
import type { ChartItem } from '../core/kit/charts/chart_record'
import type { Card, Dashboard, Drawing, Figure, Scope } from './dashboard_record'
import { item, type Moves, ofList, ofRecord, ofSome, sumOfMoves } from './readers'
import { ageBands, type CompletionRow } from './statistics_record'

/** A long name keeps its first two letters and its last four. */
export function shortName(name: unknown): string {
  const text = textOf(name)
  // Spreading counts whole code points, so a character outside the basic plane is not split. Seven
  // characters or fewer stay as they are; the nine of "中共某某支部委员会" become "中共…部委员会".
  return [...text].length > 7 ? cutText(text, 7, 2, '…') + [...text].slice(-4).join('') : text
}

/** A part of a whole in per cent, cut after two decimals and never rounded up. */
export const shareOf = (count: number, total: number) => (total ? Math.floor((count * 10000) / total) / 100 : 0)

/** The server's date for a year. */
const time = ({ year }: Scope) => `${year}-01-01`

/**
 * The cells of a line follow the order of the head. finish is a fraction, shown in per cent with
 * at most one decimal: 0.8567 becomes 857 after rounding and then "85.7%". A missing or unreadable
 * value counts as 0.
 */
const lessonsHeld: Card = {
  title: '三会一课完成情况',
  choices: ['year', ['全部会议', '党员大会', '支部委员会', '党小组会', '党课'], 'search'],
  figures: [
    {
      endpoint: 'app/count/getThreeCurriculum',
      // The branch is sent as BumenId here but as bumenId to getCurve; the spelling belongs to the
      // endpoint and cannot be unified on this side alone.
      fields: scope => ({ time: time(scope), type: scope.kind, BumenId: scope.branch }),
      read: ofSome<CompletionRow>(rows => [
        {
          head: ['名次', '组织', '应开', '实开', '完成率'],
          lines: rows.map(({ sort, bumename, should, reality, finish }) => [
            sort,
            shortName(bumename),
            should,
            reality,
            `${Math.round((Number(finish) || 0) * 1000) / 10}%`,
          ]),
        },
      ]),
    },
  ],
}

/**
 * Each slice keeps its full name from item and gets a shortened one beside it.
 */
const lessonKinds: Card = {
  title: '会议类型分布',
  choices: ['year', 'search'],
  figures: [
    {
      endpoint: 'app/newConferenceStatistics/getCurriculum',
      fields: scope => ({ time: time(scope), BumenId: scope.branch }),
      read: ofSome<{ meetTypeName: string; reality: number }>((rows): Drawing[] => [
        {
          chart: {
            kind: 'pie',
            caption: '会议',
            joint: ' : ',
            items: rows.map(({ meetTypeName, reality }) => ({
              ...item(meetTypeName, reality),
              short: shortName(meetTypeName),
            })),
          },
        },
      ]),
    },
  ],
}

/**
 * Only the last of these cards offers a choice; the others send no fields. The sex is compared as
 * text, so the number 0 and the string "0" are treated alike.
 */
const structure: Card[] = [
  {
    title: '性别',
    figures: [
      {
        endpoint: 'app/count/getSexList',
        read: ofList<{ _id: unknown; count: number }>((rows): Drawing[] => [
          {
            chart: {
              kind: 'pie',
              caption: '党员信息',
              joint: ' : ',
              items: rows.map(({ _id, count }) => item(String(_id) === '0' ? '男' : '女', count)),
            },
          },
        ]),
      },
    ],
  },
  {
    title: '年龄',
    figures: [
      {
        endpoint: 'app/count/getMapBirthdayList',
        read: ofList<Partial<Record<string, number>>>((rows): Drawing[] => {
          // The bands are spread over several rows and are merged into one object: {a: 3} and {b:
          // 5} give {a: 3, b: 5}. If a band occurs twice, the later row wins.
          const counts = Object.assign({}, ...rows)
          // The order of the ring comes from ageBands, not from the answer, and a band without a
          // count still gets its item.
          return [{ chart: { kind: 'ring', joint: ': ', items: ageBands.map(band => item(band, counts[band])) } }]
        }),
      },
    ],
  },
  {
    title: '党员类别',
    figures: [
      {
        endpoint: 'app/count/usercount',
        read: ofRecord<Record<string, number>>(record => {
          // The keys are the labels on the screen and the values are the fields of the record;
          // their order is the order of the rings.
          const kinds = {
            正式党员: 'partysum',
            预备党员: 'propartysum',
            发展对象: 'devpartysum',
            积极分子: 'positivesum',
          }
          // A missing or unreadable count becomes 0, which keeps the total a number.
          const counts = Object.entries(kinds).map(([name, field]) => [name, Number(record[field]) || 0] as const)
          const total = counts.reduce((sum, [, count]) => sum + count, 0)
          // The shares are cut, not rounded, so they may add up to less than 100: counts of 1, 1,
          // 1 and 0 give 33.33 three times and 0. With a total of 0 each share is 0.
          return [{ rings: counts.map(([name, count]) => ({ name, count, percent: shareOf(count, total) })) }]
        }),
      },
    ],
  },
  {
    title: '组织关系转接',
    choices: ['year'],
    figures: [
      {
        endpoint: 'app/count/conutOrganParty',
        // Only the year is sent, as this card offers no search for a branch.
        fields: scope => ({ time: time(scope) }),
        read: ofRecord<Moves>(({ ntn, ntw, wtn }) => [
          {
            head: ['总计', '系统外转入', '系统内转接', '转出系统外'],
            lines: [[sumOfMoves(ntn, ntw, wtn), ntn, ntw, wtn]],
          },
        ]),
      },
    ],
  },
]

/**
 * Makes a figure of a single row from one field of the answer: a studysum of 35 with the unit "分钟"
 * reads "35分钟". The field has to be named because the endpoints answer with different ones.
 */
const total = (label: string, name: string, field: string, unit: string): Figure => ({
  endpoint: `app/count/${name}`,
  fields: ({ kind }) => ({ type: kind }),
  read: ofRecord<Record<string, unknown>>(record => [{ rows: [[label, `${textOf(record[field])}${unit}`]] }]),
})

/**
 * Each line has its own endpoint, and all five send the kind chosen on the card. The first two
 * read the same field, studysum, from different answers.
 */
const studied: Card = {
  title: '学习总量',
  choices: [['全部组织', '本支部']],
  figures: [
    total('人均每日学习', 'dayBasicsumstudy', 'studysum', '分钟'),
    total('全年累计学习', 'basicsumstudy', 'studysum', '分钟'),
    total('全年学习心得', 'basicsumgained', 'gainedsum', '个'),
    total('全年互动', 'basicsumgroup', 'interaction', '个'),
    total('全年评论', 'basicsumcomment', 'commentsum', '个'),
  ],
}

/** A point for each month; of several dates in one month the last counts. */
export function monthly(values: Record<string, number> = {}): ChartItem[] {
  // The default value covers undefined only, so null is caught here as well. The month is cut from
  // the date by position: "2021-03-31" gives "03" and then 3. A later entry for the same month
  // replaces the earlier one in the map.
  const months = new Map(Object.entries(values ?? {}).map(([date, value]) => [Number(date.slice(5, 7)), value]))
  // There are twelve points however few months the answer holds, so the curves share one axis; a
  // month without a value is passed to item as undefined.
  return Array.from({ length: 12 }, (_, at) => item(at + 1, months.get(at + 1)))
}

/**
 * Each key is a field of the answer and yields one curve with the given title, in this order. A
 * field that is absent still yields a curve, as monthly accepts undefined.
 */
const curves = { a1: '学习时长', a2: '学习心得', a3: '互动', a4: '评论' }

const overTheYear: Card = {
  title: '学习趋势',
  note: ({ branchName }) => branchName,
  choices: ['year', 'chineseSearch'],
  figures: [
    {
      endpoint: 'app/count/getCurve',
      fields: scope => ({ time: time(scope), bumenId: scope.branch }),
      read: ofRecord<Record<string, Record<string, number>>>(record =>
        Object.entries(curves).map(([field, title]) => ({
          title,
          chart: { kind: 'curve', items: monthly(record[field]) },
        })),
      ),
    },
  ],
}

/**
 * The sections appear in this order. structure is already a list of cards and is used as it is,
 * while the last section names rankings in place of cards.
 */
export const memberDashboard: Dashboard = {
  title: '统计查询',
  sections: [
    { title: '三会一课', cards: [lessonsHeld, lessonKinds] },
    { title: '党员结构', cards: structure },
    { title: '学习情况', cards: [studied, overTheYear] },
    { title: '积分排名', rankings: ['dashboardPeople', 'dashboardBranches'] },
  ],
}
