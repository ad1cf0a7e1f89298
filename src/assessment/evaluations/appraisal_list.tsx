import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type AssessmentRecord, AssessmentRow, assessmentHead } from '../../custom_pages/rows/assessment_row'
import { settings } from '../../settings'

/** The appraisals of one category. */
export default defineComponent(() => {
  const vek = useVek()
  const appraisals = usePages<AssessmentRecord>(vek, 'demo/partyCheck/queryAppBasicList', () => ({
    functionCategoryId: settings.appraisalCategory,
  }))
  const open = ({ _id: baseid, selfTimeState: selfState, otherTimeState: otherState, ...found }: AssessmentRecord) =>
    vek.open('detail', 'detail.html', { baseid, selfState, otherState, ruleType: found.ruleSettingType })
  const row = (assessment: AssessmentRecord, at: number) => (
    <AssessmentRow
      key={assessment._id}
      {...{ assessment, sort: '考核', number: at + 1 }}
      onTap={() => open(assessment)}
    />
  )
  return () => (
    <Page title="考核">
      {assessmentHead('考核')()}
      <PagedList pages={appraisals} row={row} empty="暂无评议" />
    </Page>
  )
})
