/*
 * Puts approvals, archive and statistics side by side as tabs and offers each one by role.
 * `Approvals` and `Archive` follow the same pattern: reactive choices feed the fields of a paged
 * request, and changing a choice has to be followed by `restart`. The archive is also open to
 * people without its role if a second request, described by `orElse`, grants it; until that is
 * answered `leads` is undefined.
 */
import { Empty } from 'vant'
import { defineComponent, shallowReactive, shallowRef } from 'vue'
import { recordOrNone } from '../../core/client/records'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import type { StateLook } from '../../core/kit/display/state_badge'
import { PickField } from '../../core/kit/forms/pick_field'
import { Chips } from '../../core/kit/lists/chips'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type Approval, approvals } from '../approvals'
import { type DevelopmentParams, type DevelopmentRecord, stages } from '../development_record'
import { openApproval } from './approval_lists'
import { BranchCounts } from './branch_counts'
import { orElse } from './development_menus'
import { developmentRow } from './development_row'

const waits: StateLook = { text: '待审核', color: 'var(--color-bad)' }
const isDecided: StateLook = { text: '已审核', color: 'var(--color-good)' }

/**
 * `decided` is a comma-separated list, so the state is compared as text: with '2,3' a state of 2
 * becomes '2' and counts as decided. Anything else, a missing state included, shows as waiting.
 */
const stateOf = ({ field, decided }: Approval, record: DevelopmentRecord): StateLook =>
  decided.split(',').includes(String(record[field])) ? isDecided : waits

/** Waiting and decided records of one kind of approval in one list. */
const Approvals = defineComponent(() => {
  const vek = useVek()
  const state = shallowReactive({ approval: approvals[0] })
  const pages = usePages<DevelopmentRecord>(vek, 'recruit/queryAudit', () => {
    // Waiting and decided states are merged into one sorted list: '3' and '1,2' become '1,2,3'.
    // The sort compares text, so '10' would come before '2'.
    const { field, waiting, decided } = state.approval
    return { [`in:${field}|array-integer`]: `${waiting},${decided}`.split(',').sort().join(',') }
  })
  function choose(chosen: number): void {
    // The chips are built from `approvals`, so the chosen kind is found there. The approval has to
    // be set before the restart, because the request's fields are read from it.
    state.approval = approvals.find(({ kind }) => kind === chosen)!
    pages.restart()
  }
  const row = (record: DevelopmentRecord) =>
    developmentRow(record, () => openApproval(vek, state.approval, record), stateOf(state.approval, record))
  return () => (
    <div class="flex h-full flex-col">
      <Chips choices={approvals.map(({ kind, name }) => [kind, name])} chosen={state.approval.kind} onChoose={choose} />
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={pages} row={row} />
      </div>
    </div>
  )
})

/**
 * The empty value stands for all stages. Codes become text because `asked.stage` holds text.
 */
const stageChoices = [['', '全部'], ...stages.map(({ code, name }) => [String(code), name] as const)] as const

/** The case files that the user manages, by stage and name. */
const Archive = defineComponent(() => {
  const vek = useVek()
  const asked = shallowReactive({ stage: '5', name: '' })
  const pages = usePages<DevelopmentRecord>(vek, 'recruit/queryAdmin', () => ({
    'type|integer': asked.stage,
    'regex:user.name': asked.name,
  }))
  // A new stage restarts the list at once, whereas a typed name waits for the search bar's
  // `onSearch`.
  const choose = (stage: string) => {
    asked.stage = stage
    pages.restart()
  }
  // The case file is opened at the stage being listed: '2' gives 2. Under "全部" the stage is empty,
  // and the record's own type is used.
  const row = (record: DevelopmentRecord) =>
    developmentRow(record, () =>
      vek.open('joinApperList.html', {
        devId: record._id,
        type: Number(asked.stage || record.type),
      } satisfies DevelopmentParams),
    )
  return () => (
    <div class="flex h-full flex-col">
      <PickField label="发展阶段" value={asked.stage} options={stageChoices} onChange={choose} />
      <SearchBar v-model={asked.name} onSearch={pages.restart} />
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={pages} row={row} />
      </div>
    </div>
  )
})

/**
 * Shared by the tab, the check before the second request and the exception in `offered`; the three
 * must name the same role.
 */
const archive = 'DPartyMemberAdmin'

/**
 * The order here is the order of the tabs. `content` is a function, so a tab's component is
 * created only when it is called.
 */
const tools = [
  { title: '党员发展审批', role: 'DPartyMemberAudit', content: () => <Approvals /> },
  { title: '党员发展档案查询', role: archive, content: () => <Archive /> },
  {
    title: '党员发展统计',
    role: 'DPartyMemberStatistics',
    content: () => (
      <div class="min-h-full bg-ground pt-px">
        <BranchCounts counting="stagesByYear" />
      </div>
    ),
  },
]

/** Approvals, archive and statistics of member development, each for those who hold its role. */
export default defineComponent(() => {
  const vek = useVek()
  /** Whether somebody without the role leads people all the same. */
  const leads = shallowRef<boolean>()
  // The callback uses the very constant that this call fills, so it may run only after `useRoles`
  // has returned; before that, reading `roles` would throw.
  const roles = useRoles(vek, () => {
    // Holders of the archive role need no second request. For them `leads` stays undefined, which
    // does no harm because `offered` is not empty.
    if (roles.holds(archive)) return
    const take = (answer: unknown) => {
      // An answer without a usable record leaves `leads` undefined, so refusal and a failed answer
      // stay distinct.
      const found = recordOrNone<Record<string, unknown>>(answer)
      if (found) leads.value = orElse.grants(found)
    }
    vek.ajax(orElse.endpoint, {}, take, { nowait: true, awaited: true })
  })
  // Worked out anew at each drawing, so the archive tab joins the others when `leads` turns true.
  const offered = () => tools.filter(({ role }) => roles.holds(role) || (role === archive && leads.value))
  // While no tab is offered and `leads` is undefined the page counts as missing. "暂无权限" is thus
  // the verdict only after an answer of false.
  return () => (
    <Page title="党员管理" fixed missing={!offered().length && leads.value === undefined}>
      {offered().length ? <TabPages pages={offered()} /> : <Empty description="暂无权限" />}
    </Page>
  )
})
