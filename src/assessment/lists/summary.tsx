/*
 * Builds a tab page that sums up one assessment: its state, who takes part and who scores, the
 * highest and lowest scores, and in one edition the number of files. `useSummary` asks for the
 * record at once, while the returned `content` draws it later, when the tab is shown. The drawing
 * functions hold no state and work only from the record found.
 */
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { LabelLines } from '../../core/kit/display/label_lines'
import { useRecord } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Section } from '../../core/kit/page/section'
import type { TabPage } from '../../core/kit/page/tab_pages'
import { type AssessmentSummary, assessmentStates } from '../assessment_record'

/**
 * Gives a label with the count in it and the joined names. Two names under 评分人 give `评分人(2)：` and
 * both names with 、 between them; an empty or undefined list gives a count of 0 and `none`. A
 * single space as `none` is truthy, so it leaves the value blank instead of 无.
 */
const people = (label: string, names: string[] = [], none = '无') =>
  [`${label}(${names.length})：`, names.join('、') || none] as const

/**
 * The state is looked up by its number, and an unknown one yields no text instead of an error.
 * File counts fall back to 0 when their text is empty.
 */
const content = (found: AssessmentSummary, withFiles: boolean) => (
  <>
    <div class="p-4">
      <LabelLines
        rows={[
          ['标题：', found.title],
          ['历时时长：', `${textOf(found.dayNum)}天`],
          ['状态：', assessmentStates[Number(found.assessState)]?.text],
        ]}
      />
    </div>
    <Section title="考核人员列表">
      <LabelLines
        rows={[
          people('参加考核对象', found.idsUserName, ' '),
          people('评分人', found.aduiIdUserName, ' '),
          people('实际评分人', found.aduiIdTrueUserName),
          people('未评分人', found.aduiIdFalseUserName),
          people('合格考核对象', found.qualifiedUserName),
          people('不合格考核对象', found.noQualifiedUserName),
        ]}
      />
    </Section>
    <Section title="最高最低评分">
      <LabelLines
        rows={[
          ['最高评分：', found.maxUser],
          ['最低评分：', found.minUser],
        ]}
      />
    </Section>
    {withFiles && (
      <Section title="考核填报资料">
        <LabelLines
          rows={[
            ['图片 ', `(${textOf(found.imgNum) || 0}张)`],
            ['文件 ', `(${textOf(found.fileNum) || 0}个)`],
          ]}
        />
      </Section>
    )}
  </>
)

/** How an assessment stands, for those who manage it. */
export function useSummary(vek: Vek, title: string, partyAssessId?: string): TabPage {
  // The classic edition does not tell of them.
  const withFiles = vek.window.path.startsWith('gaiban')
  const summary = useRecord<AssessmentSummary>(vek, 'assessRecord/getAssessManage', { partyAssessId })
  return { title, content: () => part(summary, found => content(found, withFiles)) }
}
