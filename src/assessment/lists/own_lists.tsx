/*
 * Draws a screen with one of four lists of assessments, picked by the `list` prop. Each builder in
 * `kinds` turns the type from the screen's parameters into a title and tabs, whose cards carry
 * their own way of opening. The component makes a page of each tab once, in setup, and draws a tab
 * bar only when there are several. Taps go through the helpers for opening sheets, where a refusal
 * also refreshes the lists.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Card } from '../../core/kit/display/record_card'
import { type ListTab, useListTab } from '../../core/kit/lists/list_tab'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type AssessedRecord, type ListParams, type SheetParams, scoresSelf } from '../assessment_record'
import { openFilled, openSheet, refuse, renew, scoringTime } from './openings'

interface Lists {
  title: string
  tabs: ListTab<AssessedRecord>[]
}

/** Long names keep their beginning and their end, which tell branches apart. */
export function shortName(name?: string): string {
  // Spreading splits by code point, so a rare character made of two UTF-16 units is neither cut in
  // half nor counted twice.
  const letters = [...textOf(name)]
  // Up to 15 letters stay whole. Of 20 letters the first 3 and the last 11 stay, and the 6 between
  // them give way to the dots.
  return letters.length > 15 ? `${letters.slice(0, 3).join('')}...${letters.slice(-11).join('')}` : letters.join('')
}

/**
 * Takes the text first and gives back a handler, so that it can stand directly as the `open` of a
 * card.
 */
const tooEarly = (text: string) => (vek: Vek) => refuse(vek, text)

function filling(type: ListParams['type']): Lists {
  const endpoint = type === 1 ? 'assessRecord/queryAssessFill' : 'assessRecord/queryAssessFillb'
  // `fill` does double duty: it is the filter sent to the server and decides what a tap does. With
  // -1 the tap is refused; with 0 or 1 the sheet opens, and `type` and `fill` are laid over the
  // record because `openSheet` reads both from there.
  const tab = (title: string, fill: number): ListTab<AssessedRecord> => ({
    title,
    endpoint,
    fields: { 'fill|integer': fill },
    card: (assessed): Card => ({
      title: assessed.partyAssess?.title,
      rows: [
        ['考核季度', assessed.partyAssess?.cycleName],
        ['填报开始时间', assessed.partyAssess?.formtStartfillDate],
        ['填报结束时间', assessed.partyAssess?.formtEndfillDate],
        ['考核发布单位', assessed.partyAssess?.bumenName],
        ['考核对象', shortName(assessed.ckName)],
      ],
      open:
        fill < 0
          ? tooEarly('未到填报时间')
          : vek => openSheet(vek, 'filldetail', { ...assessed, type: type ?? 2, fill }),
    }),
  })
  return { title: '考核填报', tabs: [tab('未填报', 0), tab('未开始填报', -1), tab('已填报', 1)] }
}

const scoringRows = ({ partyAssess }: AssessedRecord): LabelRow[] => [
  ['评分开始时间', partyAssess?.formtStartMarkDate],
  ['评分结束时间', partyAssess?.formtEndMarkDate],
  ['考核发布单位', partyAssess?.bumenName],
]

/** The server answers all of a kind; where each stands goes by the phone's clock. */
function scoring(type: ListParams['type'], vek: Vek): Lists {
  // Most of its pages have come by the time that each tab is full.
  vek.window.renews = 'after changes'
  // Asked for once, outside `tab`, so that the three tabs share the same pages and differ only in
  // what they keep.
  const all = usePages<AssessedRecord>(vek, 'assessRecord/queryAssKhFill', () => ({ 'type|integer': type }))
  // A given score outweighs the dates: with `check` 1 a record counts as over even while scoring
  // is open. Without any dates both limits are 0, which also makes it over. Each record thus has
  // exactly one place at a given moment.
  const place = (assessed: AssessedRecord) => (same(assessed.check, 1) ? 'over' : scoringTime(assessed))
  const tab = (title: string, time: ReturnType<typeof scoringTime>): ListTab<AssessedRecord> => ({
    title,
    endpoint: all,
    keeps: assessed => place(assessed) === time,
    card: (assessed): Card => ({
      title: assessed.partyAssess?.title,
      rows: [['考核对象', shortName(assessed.ckName)], ...scoringRows(assessed)],
      // The order matters: what has been scored opens whatever the dates say. `time` is that of
      // the tab, so a card under 'over' without a score still goes through `openFilled`, which
      // wants `fill` to be 1.
      open(vek) {
        if (same(assessed.check, 1)) openSheet(vek, 'scoredetail', assessed)
        else if (time === 'early') tooEarly('未到评分时间')(vek)
        else openFilled(vek, assessed, '未填报')
      },
    }),
  })
  return { title: '考核评分', tabs: [tab('未评分', 'open'), tab('未开始评分', 'early'), tab('已评分', 'over')] }
}

/** Members score one another. */
function mutual(): Lists {
  // Here the server sorts the records by `type`, which stands for the tab and not for the type in
  // the screen's parameters; the phone's clock has no say.
  const tab = (
    title: string,
    type: number,
    open: (vek: Vek, assessed: AssessedRecord) => void,
  ): ListTab<AssessedRecord> => ({
    title,
    endpoint: 'assessRecord/queryAssKhFillMutual',
    fields: { type },
    card: (assessed): Card => ({
      title: assessed.ckName,
      rows: [['标题', assessed.partyAssess?.title], ...scoringRows(assessed)],
      open: vek => open(vek, assessed),
    }),
  })
  return {
    title: '互评',
    tabs: [
      tab('未评分', 1, (vek, assessed) => openFilled(vek, assessed, '该人员未填报')),
      tab('未开始评分', 3, tooEarly('未到评分时间')),
      tab('已评分', 2, (vek, assessed) => openSheet(vek, 'scoredetail', assessed)),
    ],
  }
}

function results(type: ListParams['type']): Lists {
  const title = '结果查询'
  return {
    title,
    tabs: [
      {
        title,
        endpoint: type === 1 ? 'assessRecord/queryFillEnd' : 'assessRecord/queryFillEndb',
        // A total of 0 reads as not scored yet, just like a missing one, since `Number` makes both
        // falsy.
        card: ({ partyAssess, ckid, ckName, selfScoretotal, evalScoretotal }): Card => ({
          title: partyAssess?.title,
          rows: [
            ['考核发布单位', partyAssess?.bumenName],
            ['自查分', scoresSelf(partyAssess ?? {}) ? selfScoretotal : '无'],
            ['评分', Number(evalScoretotal) ? evalScoretotal : '暂无评分'],
            ['考核对象', shortName(ckName)],
          ],
          // The assessment's id travels as `relubigid`, the name under which the result screen
          // reads it.
          open: vek => vek.open('gradedetail.html', { relubigid: partyAssess?._id, ckid } satisfies SheetParams),
        }),
      },
    ],
  }
}

const kinds = { filling, scoring, mutual, results }

/** What the user has to fill in or to score in all assessments, and what came out. */
export default defineComponent((props: { list: keyof typeof kinds }) => {
  const vek = useVek()
  const { type } = vek.params<ListParams>()
  // Any type but 1, a missing one included, counts as 2. `mutual` takes neither argument.
  const { title, tabs } = kinds[props.list](same(type, 1) ? 1 : 2, vek)
  const pages = tabs.map(tab => useListTab(vek, tab))
  return () => (
    <Page title={title} fixed>
      {pages.length > 1 ? (
        // Others may have handed in what waits for a score on the first one.
        <TabPages pages={pages} onChange={at => at === 0 && renew(vek)} />
      ) : (
        <div class="min-h-0 flex-1 overflow-y-auto">{pages[0].content()}</div>
      )}
    </Page>
  )
})
