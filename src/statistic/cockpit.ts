/*
 * Describes a dashboard as plain data: sections of cards, whose figures each name an endpoint and
 * a reader that turns the answer into drawings. Nothing is requested here; the loader calls the
 * readers with an answer and the scope it was asked for, and shows `before` until a first answer
 * is there. Small builders make the figures that differ only in title, endpoint or look.
 */
import { cutText } from '../core/client/texts'
import type { ChartRecord } from '../core/kit/charts/chart_record'
import { readPage } from '../core/kit/lists/pages'
import type { Card, Dashboard, Drawing, Figure } from './dashboard_record'
import { item, type Moves, ofList, ofRecord, ofSome, sumOfMoves } from './readers'
import type { DrillDownParams, RateItem, SliceItem } from './statistics_record'

/**
 * Shared by the bars of the meetings and the area of the fees. Only the label is cut; the rates
 * keep the full name, which the page behind a bar takes as its title.
 */
const rateChart = (kind: 'bars' | 'area', rates: RateItem[]): ChartRecord => ({
  kind,
  items: rates.map(({ orgName, ratio }) => item(cutText(orgName, 4), ratio)),
  caption: '完成率',
  percent: true,
  window: 6,
  paged: true,
})

/** How fully each organisation held its meetings; `opens` leads from a bar to the meetings behind it. */
const rates = (title: string, name: string, opens = false): Card => ({
  title,
  figures: [
    {
      endpoint: `organizationLife/statistics/${name}`,
      read: ofSome<RateItem>((rates, { year }): Drawing[] => {
        // The chart's items are mapped from the same rates in the same order, so the place of a
        // tapped bar finds its organisation: place 2 opens the page for rates[2].
        const meetings = (at: number) => {
          const { orgId: bumenid, orgName: titleName } = rates[at]
          return ['everyEcharts.html', { bumenid, name: String(year), titleName } satisfies DrillDownParams] as const
        }
        // Without `opens` the chart gets no tap handler at all.
        return [{ chart: rateChart('bars', rates), opens: opens ? meetings : undefined }]
      }),
    },
  ],
})

/**
 * The look is spread last, so it can replace the kind, as the ring for ages does. The default
 * holds only when no look is given: passing {} yields a pie without shares. The empty rows keep
 * the title in view before the first answer.
 */
const slices = (title: string, name: string, look: Partial<ChartRecord> = { shares: true }): Figure => ({
  endpoint: `partyMember/statistics/${name}`,
  read: ofList<SliceItem>((found): Drawing[] => [
    { title, chart: { kind: 'pie', items: found.map(({ name, value }) => item(name, value)), ...look } },
  ]),
  before: [{ title, rows: [] }],
})

/**
 * Takes three rings at most, which the drawing sets side by side. It must also cope with items
 * that hold a name alone, as those used before the first answer do.
 */
const standings = (found: Partial<SliceItem>[]) => [
  {
    title: '政治面貌',
    rings: found.slice(0, 3).map(({ name = '', value, ratio }) => ({ name, count: value, percent: ratio })),
  },
]

/**
 * Each label leads to the stem of two fields: for 正式党员 the count is read from toPartyDateNum and
 * the percentage from toPartyDate. The rings follow the order written here.
 */
const recruits = { 正式党员: 'toPartyDate', 预备党员: 'probPartyDate', 发展对象: 'ruDate', 积极分子: 'rustDate' }

/**
 * An empty record still yields all four rings with undefined figures, which is how they stand
 * before the first answer.
 */
const recruitRings = (record: Record<string, number>) => [
  {
    rings: Object.entries(recruits).map(([name, field]) => ({
      name,
      count: record[`${field}Num`],
      percent: record[field],
    })),
  },
]

export const cockpit: Dashboard = {
  title: '党员管理驾驶舱',
  choices: ['year', 'tree'],
  // Goes along with the requests of each card, and is where the scope's branch gets the name
  // bumenId. The kind is not sent.
  fields: ({ branch: bumenId, year }) => ({ bumenId, year }),
  sections: [
    {
      title: '组织生活',
      cards: [
        rates('三会一课完成率', 'getThreeCurriculumRatio', true),
        rates('主题党日完成率', 'getThematicPartyDayRatio'),
        rates('组织生活完成率', 'getOrganizationLifeMeetRatio'),
      ],
    },
    {
      title: '党务工作',
      cards: [
        {
          title: '发展党员情况',
          figures: [
            {
              endpoint: 'partyWork/statistics/countRecruitMap',
              read: ofRecord(recruitRings),
              before: recruitRings({}),
            },
          ],
        },
        {
          title: '党组织关系转移',
          figures: [
            {
              endpoint: 'partyWork/statistics/countOrganParty',
              read: ofRecord<Moves>(({ ntw, wtn, ntn }) => [
                {
                  head: ['总计'],
                  lines: [
                    ['党组织转移', sumOfMoves(ntw, wtn, ntn)],
                    ['系统内转接', ntw],
                    ['转出系统外', wtn],
                    ['系统外转入', ntn],
                  ],
                },
              ]),
            },
          ],
        },
        {
          title: '党费收缴完成率',
          note: '截止至今日统计情况',
          mark: '？',
          figures: [
            {
              endpoint: 'partyWork/statistics/countPartyFee',
              read: ofRecord<{ obj?: unknown }>(({ obj }) => [
                { chart: rateChart('area', readPage<RateItem>(obj)?.items ?? []) },
              ]),
            },
          ],
        },
      ],
    },
    {
      title: '党员结构',
      cards: [
        {
          title: '统计分析',
          figures: [
            slices('性别', 'getSexList'),
            slices('年龄', 'getMapAgeList', { kind: 'ring', shares: true }),
            slices('学历', 'getMapEducationList', {}),
            slices('党龄', 'getMapPartyTimeList'),
            slices('司龄', 'getMapJobTimeList'),
            {
              endpoint: 'partyMember/statistics/getMapUserTypeList',
              read: ofList(standings),
              before: standings([{ name: '党员' }, { name: '团员' }, { name: '群众' }]),
            },
          ],
        },
      ],
    },
    { title: '积分排名', rankings: ['cockpitPeople', 'cockpitBranches'] },
  ],
}
