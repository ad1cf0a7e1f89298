/*
 * Shows one evaluation as tabs for self-assessment, scoring, verification and results, in one of
 * two flavours that differ in titles, endpoints and the order of rights. The answer about the
 * user's rights sets it going: arrange builds the tabs and picks the one that opens first. It runs
 * the hook of each granted tab, which returns the function that renders it; the hook of a locked
 * tab is not run, so that tab requests nothing.
 */
import { defineComponent, shallowReactive } from 'vue'
import { recordOrNone, same } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type Loaded, useAnswer, useList } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import { type TabPage, TabPages } from '../../core/kit/page/tab_pages'
import { period, stateColor } from '../assessment_record'
import {
  type Evaluation,
  type EvaluationParams,
  type EvaluationRights,
  hasOptions,
  type QuotasParams,
  type RuleOption,
  type ScoredPerson,
  selfStates,
} from './evaluation_record'
import { useOrganizations } from './organization_results'
import { useVerdicts } from './people_results'

interface RowProps {
  name: string
  lines: (string | undefined)[]
  label?: string
  onTap: () => void
}

/**
 * The label picks its own colour through stateColor: 已评分 is muted because it begins with 已, while
 * 未评分 gets the theme's colour. Each line serves as its own key, so the lines of one row should
 * differ.
 */
const Row = ({ name, lines, label, onTap }: RowProps) => (
  <button
    type="button"
    class="flex min-h-[60px] w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
    onClick={onTap}
  >
    <span class="min-w-0 flex-1">
      <span class="block">{name}</span>
      {lines.map(line => (
        <span key={line} class="block text-sm text-muted">
          {line}
        </span>
      ))}
    </span>
    <span class={['flex-none', stateColor(label)]}>{label}</span>
  </button>
)

/**
 * What arrange hands to the hook of a tab. The options are present only if the flavour counts them
 * and the criteria are answered by options.
 */
interface Use {
  vek: Vek
  params: Partial<EvaluationParams>
  rights: EvaluationRights
  options?: Loaded<RuleOption[]>
}

/** The user's own part. */
function useOwn({ vek, params }: Use) {
  const { baseid: basicId, ruleType } = params
  const asked = { page: 0, size: 10, basicId }
  const own = useAnswer(vek, 'democratic/userDetail/queryDemocraticBasicDetail', asked, recordOrNone<Evaluation>)
  // Inside this function part is the user's share of the evaluation and hides the imported part,
  // which the return at the end of useOwn calls. Without that share or an id there is nothing to
  // open, so a note takes the place of the row.
  const row = ({ _id: baseId, name: title, democraticUserDetail: part, ...evaluation }: Partial<Evaluation>) => {
    if (!part || !baseId) return <Nothing class="px-4 pt-4" text="您不参加这次自评" />
    // A selfTimeState of 1 gives types 2, so answers can only be read; any other value gives 1,
    // and they are taken. The ruleid stays empty where criteria are answered by numbers.
    const open = () =>
      vek.open('filldetail.html', {
        baseId,
        title,
        peoplename: part.userName,
        peopleid: part.userId,
        types: same(evaluation.selfTimeState, 1) ? 2 : 1,
        ruleid: hasOptions({ ruleType }) ? evaluation.ruleId : '',
      } satisfies QuotasParams)
    const time = `自评时间：${period(evaluation.selfStartTime, evaluation.selfEndTime)}`
    return (
      <Row
        name={part.userName}
        lines={[evaluation.organizationName, time]}
        label={selfStates[Number(part.selfState)]}
        onTap={open}
      />
    )
  }
  return () => part(own, row)
}

/** Those whom the user scores, once they have assessed themselves. */
function useOthers({ vek, params: { baseid: democraticBasicId, ruleType } }: Use, endpoint: string) {
  // Scoring waits for the self-assessment: 0, 1 and 3 are the states short of 2, finished, and end
  // in a message. The list, pages, is declared further down, which works because this runs only on
  // a tap.
  function open({ basicId, ...person }: Omit<ScoredPerson, '_id'> & { basicId: string }): void {
    if ([0, 1, 3].some(state => same(state, person.selfState))) {
      // Perhaps it has been done since the list came.
      pages.renew()
      return vek.toast('未完成自评', 3500)
    }
    // The test runs the other way round than for the user's own part: here -1 means that scores
    // can be given and yields 1, while any other state yields 2.
    vek.open('scoredetail.html', {
      baseId: basicId,
      title: person.name,
      peoplename: person.userName,
      peopleid: person.userId,
      types: same(person.otherTimeState, -1) ? 1 : 2,
      ruleid: hasOptions({ ruleType }) ? person.ruleId : '',
    } satisfies QuotasParams)
  }
  // Every row has the evaluation's id for its own, by which a list would take them for one.
  const read = (answer: unknown, asked: number) => {
    // A page that is not there is passed on as it is; otherwise only its items change and its
    // other fields are kept. The id lives on as basicId, which open needs for baseId.
    const page = readPage<ScoredPerson>(answer, asked)
    return page && { ...page, items: page.items.map(({ _id: basicId, ...person }) => ({ ...person, basicId })) }
  }
  const pages = usePages(vek, endpoint, () => ({ size: 10, democraticBasicId }), { read })
  const row = (person: (typeof pages.items)[number]) => (
    <Row
      key={person.userId}
      name={person.userName}
      lines={[person.organizationName, `评分时间：${period(person.otherStartTime, person.otherEndTime)}`]}
      label={same(person.mutualState, 0) ? '未评分' : '已评分'}
      onTap={() => open(person)}
    />
  )
  return () => <PagedList pages={pages} row={row} empty="暂无人员" />
}

/**
 * Called in two steps: the table of flavours settles whether the tab verifies or only shows
 * results, and arrange supplies the rest once the rights are known.
 */
const usePeople = (verifies: boolean) => (use: Use) =>
  useVerdicts(use.vek, () => ({ basicId: use.params.baseid }), {
    ruleType: use.params.ruleType,
    verifies,
    none: '组织核定',
  })
const useBranches =
  (isresult: boolean) =>
  ({ vek, params, rights, options }: Use) =>
    useOrganizations(vek, params, rights, options, isresult)

/**
 * The tabs settle where each one stands, and order settles which granted one opens first. A right
 * that is missing from order could not open its tab at the start.
 */
interface Flavour {
  title: string
  tabs: [right: keyof EvaluationRights, title: string, use: (use: Use) => () => unknown][]
  /** The rights in the order in which they decide what opens first. */
  order: (keyof EvaluationRights)[]
  /** Results are told by organisation, with the options at their head. */
  counts?: true
}

/**
 * The two orders differ at their end: for somebody who holds only heding and jieguo, the
 * assessment opens at 组织核定 and the appraisal at 结果查询.
 */
const flavours = {
  assessment: {
    title: '党建考核',
    tabs: [
      ['ziping', '自评', useOwn],
      ['pingfen', '评分', use => useOthers(use, 'demo/partyCheck/queryScopeList')],
      ['heding', '组织核定', usePeople(true)],
      ['jieguo', '结果查询', usePeople(false)],
    ],
    order: ['ziping', 'pingfen', 'heding', 'jieguo'],
  },
  appraisal: {
    title: '民主评议',
    tabs: [
      ['ziping', '自评', useOwn],
      ['pingfen', '评分', use => useOthers(use, 'democratic/assessScore/queryMutualUserList')],
      ['heding', '组织核定', useBranches(false)],
      ['jieguo', '结果查询', useBranches(true)],
    ],
    order: ['ziping', 'pingfen', 'jieguo', 'heding'],
    counts: true,
  },
} satisfies Record<string, Flavour>

/** An evaluation: each right opens a tab of its own. */
export default defineComponent((props: { flavour: keyof typeof flavours }) => {
  const vek = useVek()
  const params = vek.params<EvaluationParams>()
  const { title, tabs, order, counts }: Flavour = flavours[props.flavour]
  // While pages is undefined the page counts as missing. Once it is set, an undefined start means
  // that no right is held, and the note appears below the locked tabs. Both fields are replaced as
  // a whole, so shallow tracking is enough.
  const state = shallowReactive({ pages: undefined as TabPage[] | undefined, start: undefined as string | undefined })

  const arrange = (rights: EvaluationRights) => {
    const holds = (right: keyof EvaluationRights) => same(rights[right], 1)
    // One list of options is shared by the granted tabs. Its request needs the ruleId that comes
    // with the rights, so it cannot start earlier.
    const options =
      counts && hasOptions(params)
        ? useList<RuleOption>(vek, 'democratic/ruleOptions/queryByRuleSettingId', { ruleSettingId: rights.ruleId })
        : undefined
    // The start is told by title, so the right that was found is looked up among the tabs. If none
    // is held, both steps give undefined.
    const first = order.find(holds)
    state.start = tabs.find(([right]) => right === first)?.[1]
    state.pages = tabs.map(([right, title, use]): TabPage => {
      if (!holds(right)) return { title, locked: true, content: () => null }
      return { title, content: use({ vek, params, rights, options }) }
    })
  }
  const asked = { basicId: params.baseid }
  useAnswer(vek, 'demo/partyCheck/rightControl', asked, recordOrNone<EvaluationRights>, arrange, { firm: true })

  /** The scanner that led here is not come back to. */
  const leave = () => {
    if (params.issao) vek.window.opener?.run('backMe')
    vek.closeMe()
  }
  // The back key has to take the same way out as leave, or an evaluation opened from a scanned
  // code would close without running backMe in its opener.
  vek.window.backKey = leave
  return () => (
    <Page title={title} fixed missing={!state.pages}>
      {state.pages && <TabPages pages={state.pages} start={state.start} />}
      {state.pages && !state.start && (
        <div class="flex-1">
          <Nothing class="px-4 pt-4" text="您没有参加这次评议" />
        </div>
      )}
    </Page>
  )
})
