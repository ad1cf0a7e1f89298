/*
 * Asks how many people of a chosen organisation came to four stages in a chosen year. The
 * organisation arrives through the toBumen event after another screen was opened to choose it, the
 * year comes from a picker, and nothing is requested until the button is pressed. The cells then
 * read the counts by field name.
 */
import { Button, Cell, CellGroup } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { recordOf } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { ChoiceField } from '../core/kit/forms/choice_field'
import { PickField } from '../core/kit/forms/pick_field'
import { Page } from '../core/kit/page/page'
import type { ProcessCounts } from './process_record'

const rows = [
  ['积极分子', 'rustDateNum'],
  ['发展对象', 'ruDateNum'],
  ['预备党员', 'probPartyDateNum'],
  ['预备党员转正', 'toPartyDateNum'],
] as const

/** How many people of an organisation came to each stage in one year. */
export default defineComponent(() => {
  const vek = useVek()
  const thisYear = new Date().getFullYear()
  // Counts back from the current year, so in 2024 the options run from 2024年 to 2015年.
  const years = Array.from({ length: 10 }, (_, ago) => `${thisYear - ago}年`).map(year => [year, year] as const)
  const asked = shallowReactive({ organizationId: '', name: '', year: String(thisYear) })
  const state = shallowReactive({ counts: {} as Partial<ProcessCounts> })

  vek.window.on('toBumen', ({ sectionname, peoplesectionid }) => {
    Object.assign(asked, { name: sectionname, organizationId: peoplesectionid })
  })
  const choose = () => vek.open('bumenListByCode', 'bumenListByCode.html', { actCode: 'DPartyMemberStatistics' })
  // The year starts as bare digits while a picked one carries 年; parseInt stops at the first
  // non-digit, so 2024 and 2024年 both send 2024. Without an organisation there is only a toast,
  // and an answer without a record leaves the former counts standing.
  function count(): void {
    const { organizationId, year } = asked
    if (!organizationId) return vek.toast('请选择党支部')
    vek.ajax('partyMenberProgress/statisticsPMP', { year: Number.parseInt(year, 10), organizationId }, answer => {
      const counts = recordOf<ProcessCounts>(answer)
      if (counts) state.counts = counts
    })
  }

  return () => (
    <Page title="党员发展统计" ground>
      <CellGroup inset class="my-3!">
        <ChoiceField label="党组织：" value={asked.name} onTap={choose} />
        <PickField
          label="年份"
          value={asked.year}
          options={years}
          onChange={year => {
            asked.year = year
          }}
        />
      </CellGroup>
      <div class="px-4">
        <Button block type="primary" onClick={count}>
          查询
        </Button>
      </div>
      <CellGroup inset class="my-3!">
        {rows.map(([name, field]) => (
          <Cell key={name} title={name} value={state.counts[field]} valueClass="text-lg font-medium text-ink!" />
        ))}
      </CellGroup>
    </Page>
  )
})
