/*
 * Shows one branch's progress through the three stages of a meeting, with the kinds of files
 * listed under each stage reached. A single number, meetingState, decides how every stage looks,
 * by comparison with its position. The button in the title bar sends a reminder for this same
 * branch.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { LabelLines } from '../../core/kit/display/label_lines'
import { type Step, Steps } from '../../core/kit/display/steps'
import { submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import { type DemocraticMeeting, days, type MeetingBranch, type RecordParams } from './democratic_record'
import type { StageFile } from './life_record'

interface Answer {
  meetingBumen: { bumenName: string; meetingOfDemocraticLife?: DemocraticMeeting }
  meetingState: number
  firstList?: StageFile[]
  secondList?: StageFile[]
  thirdlyList?: StageFile[]
}

/**
 * The positions must agree with meetingState and with the order of the three file lists in step.
 */
const stages = ['第一阶段：会前', '第二阶段：会中', '第三阶段：会后']

/** One branch in a democratic-life meeting, with its files stage by stage. */
export default defineComponent(() => {
  const vek = useVek()
  const fields = { meetingBumenId: vek.params<RecordParams<MeetingBranch>>().dataObj?._id }
  const found = useRecord<Answer>(vek, 'meetingOfDemocraticLife/getDetails', fields)
  const remind = () =>
    submit(vek, 'meetingOfDemocraticLife/alert', fields, () => vek.toast('提醒成功！'), { bare: true })

  const content = ({ meetingBumen, meetingState, firstList, secondList, thirdlyList }: Answer) => {
    const { bumenName, meetingOfDemocraticLife: meeting } = meetingBumen
    const now = Number(meetingState)
    // Called by map with the title and its position. With meetingState 1, stage 0 has ended, 1 is
    // running and 2 has not begun; from 3 upwards all three have ended.
    const step = (title: string, at: number): Step => {
      const [state, mark] =
        at < now
          ? (['已结束', 'done'] as const)
          : at === now
            ? (['进行中', 'waiting'] as const)
            : (['未开始', 'open'] as const)
      // Stages still to come show no files even if the answer holds some, and a list left out
      // counts as empty.
      const files = at <= now ? ([firstList, secondList, thirdlyList][at] ?? []) : []
      return {
        title: `${title}（${state}）`,
        mark,
        // Shows the name of the file's type, not of the file. Several files can be of one type, so
        // the position serves as key.
        content: () => files.map((file, place) => <p key={place}>{file.meetingFileType?.name}</p>),
      }
    }
    return (
      <>
        <div class="p-4">
          <LabelLines
            rows={[
              ['名称：', meeting?.title],
              ['会议起止时间：', meeting && days(meeting)],
              ['部门名称：', bumenName],
            ]}
          />
        </div>
        <div class="border-t-8 border-ground">
          <Steps steps={stages.map(step)} />
        </div>
      </>
    )
  }
  const actions = () => <TitleButton text="通知提醒" onTap={remind} />
  return () => (
    <Page title="民主生活会详情" missing={!found.value?.meetingBumen} v-slots={{ actions }}>
      {found.value && content(found.value)}
    </Page>
  )
})
