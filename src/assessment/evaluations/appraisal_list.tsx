/*
 * Lists the appraisals of the one category named in the settings beneath a table head, and opens
 * the detail window for a tapped row.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { settings } from '../../settings'
import type { ListedEvaluation } from './evaluation_record'
import { EvaluationRow, evaluationHead } from './evaluation_row'

/** The appraisals of one category. */
export default defineComponent(() => {
  const vek = useVek()
  const appraisals = usePages<ListedEvaluation>(vek, 'demo/partyCheck/queryAppBasicList', () => ({
    functionCategoryId: settings.appraisalCategory,
  }))
  // Fields change their names on the way: _id becomes baseid, the two time states become selfState
  // and otherState, and ruleSettingType becomes ruleType.
  const open = ({ _id: baseid, selfTimeState: selfState, otherTimeState: otherState, ...found }: ListedEvaluation) =>
    vek.open('detail.html', { baseid, selfState, otherState, ruleType: found.ruleSettingType })
  // The place counts from 0, so the first row shows 1. The key is the id, which stays with its
  // record when places shift.
  const row = (evaluation: ListedEvaluation, at: number) => (
    <EvaluationRow
      key={evaluation._id}
      {...{ evaluation, sort: '考核', number: at + 1 }}
      onTap={() => open(evaluation)}
    />
  )
  return () => (
    <Page title="考核">
      {evaluationHead('考核')()}
      <PagedList pages={appraisals} row={row} empty="暂无评议" />
    </Page>
  )
})
