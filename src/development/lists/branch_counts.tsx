/*
 * Shows how many people of one organisation are at each stage, or reached it in a year. An entry
 * of `countings` decides the endpoint, request fields, rows and years, so one component serves
 * several statistics. A picker hands the branch back through a window event into `asked`; the
 * button then sends the request, and its answer fills `state.counts`, from which the rows are
 * drawn.
 */
import { Button, Cell, CellGroup } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { recordOf } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { ChoiceField } from '../../core/kit/forms/choice_field'
import { lastYears, PickField } from '../../core/kit/forms/pick_field'
import { Page } from '../../core/kit/page/page'
import { stages } from '../development_record'
import { branchEvents } from './branch_event'

interface Counting {
  title: string
  endpoint: string
  /**
   * Both values are always passed; a counting without years, such as `stages`, ignores the second.
   */
  fields: (branch: string, year: string) => Fields
  rows: (readonly [name: string, field: string])[]
  /** Years to choose from, the first one from the start. */
  years?: typeof lastYears
  note?: string
}

const sums = ['suma', 'sumb', 'sumc', 'sumd', 'sume']
/**
 * Names and sums are paired by position: the first stage, code 5, takes `suma`, and the fifth,
 * code 4, takes `sume`. Reordering `stages` would put counts beside the wrong names, and a sixth
 * stage would have no field.
 */
const byStage = {
  title: '发展党员统计',
  rows: stages.map(({ name }, at) => [name, sums[at]] as const),
}

const countings = {
  stages: {
    ...byStage,
    endpoint: 'recruit/recstatis',
    fields: bumenId => ({ bumenId, 'type|integer': 5 }),
  },
  stagesByYear: {
    ...byStage,
    endpoint: 'recruit/recstatisByUser',
    fields: (bumenId, year) => ({ year, bumenId, 'type|integer': 5 }),
    // Putting "全部" first makes it the initial choice, so this counting starts with an empty year,
    // while `process` starts with the first of `lastYears`.
    years: () => [['', '全部'], ...lastYears()],
    note: '数据来自系统导入，如数据中未录入对应时间，则不进行统计。',
  },
  /** Of the configured process. */
  process: {
    title: '党员发展统计',
    endpoint: 'partyMenberProgress/statisticsPMP',
    fields: (organizationId, year) => ({ year, organizationId }),
    rows: [
      ['积极分子', 'rustDateNum'],
      ['发展对象', 'ruDateNum'],
      ['预备党员', 'probPartyDateNum'],
      ['预备党员转正', 'toPartyDateNum'],
    ],
    years: lastYears,
  },
} satisfies Record<string, Counting>

interface Props {
  counting: keyof typeof countings
}

/** How many people of an organisation are at each stage, or came to it in one year. */
export const BranchCounts = defineComponent((props: Props) => {
  // Typed as `Counting` because not every entry has `years` and `note`. It is read once, so
  // another counting needs a new instance.
  const { endpoint, fields, rows, years, note }: Counting = countings[props.counting]
  const vek = useVek()
  const choices = years?.() ?? []
  // Without years to choose from, the year stays empty.
  const asked = shallowReactive({ id: '', name: '', year: choices[0]?.[0] ?? '' })
  const state = shallowReactive({ counts: {} as Record<string, unknown> })

  for (const [event, read] of Object.entries(branchEvents)) {
    // `read` returns only id and name, so the chosen year survives a change of branch.
    vek.window.on(event, detail => Object.assign(asked, read(detail)))
  }
  // The choice does not come back from this call but through one of the `branchEvents` listened
  // for above.
  const choose = () => vek.open('bumenListByCode.html', { actCode: 'DPartyMemberStatistics' })
  const chooseYear = (year: string) => {
    asked.year = year
  }
  function count(): void {
    // The id is empty until a branch has been picked; then a hint appears instead of a request.
    if (!asked.id) return vek.toast('请选择党支部')
    vek.ajax(endpoint, fields(asked.id, asked.year), answer => {
      const counts = recordOf<Record<string, unknown>>(answer)
      // An answer without a record leaves the counts on screen as they were.
      if (counts) state.counts = counts
    })
  }

  return () => (
    <>
      <CellGroup inset class="my-3!">
        <ChoiceField label="党组织：" value={asked.name} onTap={choose} />
        {years && <PickField label="年份" value={asked.year} options={choices} onChange={chooseYear} />}
      </CellGroup>
      <div class="px-4">
        <Button block type="primary" onClick={count}>
          查询
        </Button>
      </div>
      <CellGroup inset class="my-3!">
        {rows.map(([name, field]) => (
          <Cell
            key={name}
            title={name}
            value={textOf(state.counts[field])}
            valueClass="text-lg font-medium text-ink!"
          />
        ))}
      </CellGroup>
      {note && <p class="px-4 pb-4 text-sm text-bad">{note}</p>}
    </>
  )
})

/**
 * The same counts as a screen of their own; the administration tabs use `BranchCounts` directly
 * because they already stand in a page.
 */
export default defineComponent((props: Props) => () => (
  <Page title={countings[props.counting].title} ground>
    <BranchCounts counting={props.counting} />
  </Page>
))
