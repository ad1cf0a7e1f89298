/*
 * Lists assessments page by page under a fixed row of titles and opens one on a tap. Before
 * opening, it asks what the user may do in that assessment and hands the four rights to the next
 * window as parameters. That window builds its tabs from them, so they must be passed on under the
 * same names.
 */
import { defineComponent } from 'vue'
import { recordOrNone, same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import {
  type AssessmentParams,
  type AssessmentRecord,
  type AssessmentRights,
  assessmentStates,
} from '../assessment_record'

/**
 * The title row and the rows of the list share these five column widths; using them in only one
 * place would put titles and values out of line.
 */
const columns =
  'grid w-full grid-cols-[2em_2.6em_1fr_4.2em_4.2em] items-center gap-1.5 border-b border-line px-3 text-cell'

/** All assessments that concern the user; `menu` leads to the user's own. */
export default defineComponent((props: { menu?: string }) => {
  const vek = useVek()
  const assessments = usePages<AssessmentRecord>(vek, 'partyAssess/queryParytAssess')

  /** What can be done in it may have changed since the list was loaded. */
  function open({ _id: pageid }: AssessmentRecord): void {
    // The window opens only after the rights have come. An answer of null ends the tap without a
    // word, while any other answer without a record shows a message.
    vek.ajax('partyAssess/rightControl', { partyAssessId: pageid }, answer => {
      const rights = recordOrNone<AssessmentRights>(answer)
      if (!rights) return answer !== null && vek.toast('没有加载成功，请稍后重试')
      const { tianBao, pingYi, jieGuo, guanLi } = rights
      vek.open('detail.html', { pageid, tianBao, pingYi, jieGuo, guanLi } satisfies AssessmentParams)
    })
  }
  const row = (assessment: AssessmentRecord, at: number) => {
    // `assessState` serves as an index, and a value without an entry leaves the state's text and
    // colour empty. The codes 2 and 3 give the last column its highlighted colour. This is a
    // matter of looks only: a tap anywhere in the row does the same.
    const state = assessmentStates[Number(assessment.assessState)]
    const isOver = [2, 3].some(code => same(code, assessment.assessState))
    return (
      <button
        key={assessment._id}
        type="button"
        class={[columns, 'min-h-[56px] py-2']}
        onClick={() => open(assessment)}
      >
        <span class="text-muted">{at + 1}</span>
        <span class="leading-snug">{assessment.typeName}</span>
        <span class="text-left leading-snug text-balance wrap-anywhere">{assessment.title}</span>
        <span style={{ color: state?.color }}>{state?.text}</span>
        <span style={{ color: isOver ? '#67b9ee' : '#999999' }}>查看结果</span>
      </button>
    )
  }
  // The button appears only if `menu` has a text, which is also its label.
  const actions = () => props.menu && <TitleButton text={props.menu} onTap={() => vek.open('menu.html')} />
  // The titles stand outside the scrolling part, so they stay in place while the list moves.
  return () => (
    <Page title="考核" fixed v-slots={{ actions }}>
      <div class={[columns, 'min-h-11 flex-none bg-ground text-center font-medium']}>
        {['序号', '分类', '考核名称', '考核状态', '考核结果'].map(title => (
          <span key={title} class="text-xs">
            {title}
          </span>
        ))}
      </div>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={assessments} row={row} empty="暂无考核" />
      </div>
    </Page>
  )
})
