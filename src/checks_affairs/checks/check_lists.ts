/*
 * Describes six lists of checks and their records as data for `listScreen`. Most builders read the
 * page's parameters first, then name an endpoint with its filters and turn each answer into a
 * card. Cards pass on only an id: those of `scoring` lead to another list for the check, while
 * those of `filling`, `records`, `ranking` and `results` open a record through `openRecord`. Cards
 * of `scores` lead nowhere.
 */
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { LabelRow } from '../../core/kit/display/label_rows'
import type { Card } from '../../core/kit/display/record_card'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import { checkModes } from './check_modes'
import {
  type CheckParams,
  type CheckRecord,
  cycleRow,
  isOfMembers,
  type KindParams,
  type PartyCheck,
  type RecordParams,
  rowsIf,
  scoresSelf,
  subjectKind,
} from './check_record'
import { standing } from './use_check'

/**
 * Takes the record first and `vek` only on opening, so that the result fits a card's `open` and
 * can also be called directly, as `records` does for its button.
 */
const openRecord =
  (screen: string, { _id: recordId }: CheckRecord) =>
  (vek: Vek) =>
    vek.open(`${screen}.html`, { recordId } satisfies RecordParams)

const empty = '暂无考核'
/**
 * The first record can speak for the whole list because `records` and `ranking` filter by one
 * check. An empty list gives undefined.
 */
const titleOf = (records: CheckRecord[]) => records[0]?.partyCheck?.title

/**
 * The subject's own score is left out unless the check's `markType` is 1, so a card shows three
 * rows or two.
 */
const scoreRows = ({ partyCheck, fillScore, checkScore, ranking }: CheckRecord): LabelRow[] => [
  ...rowsIf(scoresSelf(partyCheck), ['自查得分', fillScore]),
  ['考评得分', checkScore],
  ['排名', ranking],
]

function filling(vek: Vek): RecordList<CheckRecord> {
  const { type } = vek.params<KindParams>()
  // Here the kind chooses the endpoint and is not sent as a filter, unlike in `scoring`.
  const ofMembers = isOfMembers({ type })
  return {
    title: ofMembers ? '党员考核填报' : '党组织考核填报',
    endpoint: ofMembers ? 'checkRecord/queryUserFill' : 'checkRecord/queryFill',
    fields: search => ({ 'regex:partyCheck.title': search }),
    search: '搜索考核名称',
    empty,
    states: {
      field: 'fill|integer',
      start: 0,
      choices: [
        [0, '待填报'],
        [-1, '未开始'],
        [1, '已填报'],
      ],
    },
    // The row naming the subject is left out when members are checked.
    card: (record): Card => ({
      title: record.partyCheck.title,
      rows: [
        ['考核单位', record.partyCheck.bumenName],
        ...rowsIf(!ofMembers, ['考核对象', record.ckName]),
        cycleRow(record.partyCheck),
      ],
      open: openRecord('fillbranchCheck', record),
    }),
  }
}

/** Checks to score: one that is under way leads to its records, a finished one to its ranking. */
function scoring(vek: Vek): RecordList<PartyCheck> {
  const { type } = vek.params<KindParams>()
  return {
    title: isOfMembers({ type }) ? '党员考核评分' : '党组织考核评分',
    endpoint: 'partyCheck/queryScore',
    // One endpoint serves both kinds, so the type has to go along as a filter.
    fields: () => ({ 'type|integer': type }),
    empty,
    states: {
      field: 'stats|integer',
      start: 1,
      choices: [
        [1, '进行中'],
        [2, '已结束'],
      ],
    },
    card: (check): Card => {
      // A `stats` of 1 gives the screen of records and 2 the ranking. Any other value gives false,
      // and the card then gets no `open`.
      const screen = same(check.stats, 1) ? 'checkSearch' : same(check.stats, 2) && 'checkSearchResult'
      return {
        title: check.title,
        rows: [
          ['考核单位', check.bumenName],
          cycleRow(check),
          ['应考评数', check.eadSum],
          ['已填报数', check.esubSum],
          ['已考评数', check.eadedSum],
        ],
        open: screen ? vek => vek.open(`${screen}.html`, { checkId: check._id } satisfies CheckParams) : undefined,
      }
    },
  }
}

/** The records of a check that is being scored. */
function records(vek: Vek): RecordList<CheckRecord> {
  const { checkId } = vek.params<CheckParams>()
  return {
    title: titleOf,
    endpoint: 'checkRecord/queryScore',
    empty: '暂无考核对象',
    // Confines the list to one check; `titleOf` relies on that.
    fields: () => ({ 'partyCheck._id': checkId }),
    states: {
      field: 'check|integer',
      folded: '考评状态',
      choices: [
        ['', '全部'],
        [-1, '未填报'],
        [0, '待考评'],
        [1, '已考评'],
      ],
    },
    card: (record): Card => {
      // Shared by the card and its button, which therefore lead to the same screen. Only the
      // button's label depends on the state: it offers scoring when `check` is 0 and viewing
      // otherwise.
      const open = openRecord('checkbranchCheck', record)
      return {
        title: record.ckName,
        badge: standing(checkModes.scoring.labels, same(record.check, 1), record),
        rows: [['自查得分', record.fillScore]],
        open,
        action: { label: same(record.check, 0) ? '考评' : '查看', onTap: () => open(vek) },
      }
    },
  }
}

function ranking(vek: Vek): RecordList<CheckRecord> {
  const { checkId } = vek.params<CheckParams>()
  return {
    title: titleOf,
    endpoint: 'checkRecord/queryranking',
    empty: '暂无考核对象',
    search: '搜索考核对象',
    // The check is always part of the filter, whatever is searched for. `scores` asks the same
    // endpoint without it and so is not bound to one check.
    fields: search => ({ 'partyCheck._id': checkId, 'regex:ckName': search }),
    card: (record): Card => ({
      title: record.ckName,
      rows: scoreRows(record),
      open: openRecord('checkbranchCheck', record),
    }),
  }
}

function results(vek: Vek): RecordList<CheckRecord> {
  const { type } = vek.params<KindParams>()
  // Decides title and endpoint together, as in `filling`; the cards are the same for both kinds.
  const ofMembers = isOfMembers({ type })
  return {
    title: ofMembers ? '党员考核结果查询' : '党组织考核结果查询',
    endpoint: ofMembers ? 'checkRecord/queryUserStatic' : 'checkRecord/queryFillStatic',
    empty,
    search: '搜索考核名称',
    fields: search => ({ 'regex:partyCheck.title': search }),
    // `subjectKind` finds no name when `checkType` lies outside the list for its kind, and the row
    // is then dropped. For organisations a 3 gives 党总支; for members, who have two kinds, a 3 gives
    // nothing.
    card: (record): Card => ({
      title: record.partyCheck.title,
      rows: [
        ['考核单位', record.partyCheck.bumenName],
        ['考核对象', record.ckName],
        ...rowsIf(subjectKind(record.partyCheck), ['对象类别', subjectKind(record.partyCheck)]),
        cycleRow(record.partyCheck),
        ...scoreRows(record),
      ],
      open: openRecord('branchCheck', record),
    }),
  }
}

/** All records that have been scored, whatever their check. */
const scores = (): RecordList<CheckRecord> => ({
  title: '考核得分',
  endpoint: 'checkRecord/queryranking',
  empty,
  // Both scores are listed whatever the check's `markType`, since this card does not go through
  // `scoreRows`.
  card: ({ ckName, fillScore, checkScore }): Card => ({
    title: ckName,
    rows: [
      ['自查得分', fillScore],
      ['考评得分', checkScore],
    ],
  }),
})

export default listScreen({ filling, scoring, records, ranking, results, scores })
