/*
 * Shows one meeting with its stages and the state of each document. The answer of a single request
 * holds the meeting and three lists of files; `stages` ties each heading to its list, and the
 * meeting's state decides how many headings appear. The appraisal is put into the second stage as
 * a line of its own, with a button that opens its screen. Nothing but the title is drawn from the
 * parameters, so the content waits for the record.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { LabelLines } from '../../core/kit/display/label_lines'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import {
  appraisalStates,
  fileStates,
  type LifeMeeting,
  type LifeMeetingParams,
  period,
  type StageFile,
} from './life_record'

/**
 * Each list may be absent; its stage then has a heading without file lines.
 */
interface Answer {
  meetingOfOrganizationLife: LifeMeeting
  firstList?: StageFile[]
  secondList?: StageFile[]
  thirdlyList?: StageFile[]
}

/**
 * The order counts: a stage's position is compared with the meeting's state. The second element
 * must be a key of `Answer`.
 */
const stages = [
  ['第一阶段：会前', 'firstList'],
  ['第二阶段：会中', 'secondList'],
  ['第三阶段：会后', 'thirdlyList'],
] as const

type Look = (typeof fileStates)[number]

/**
 * Without a look, as for an unknown state, the line keeps the clock sign and has neither colour
 * nor text. The slot takes what stands at the end of the line, such as the button of the
 * appraisal.
 */
function FileLine({ name, look }: { name: string; look?: Look }, { slots }: { slots: { default?: () => unknown } }) {
  return (
    <li class="flex min-h-11 items-center gap-2">
      <Icon name={look?.sent ? 'done' : 'clock'} class="size-5! flex-none" style={{ color: look?.color }} />
      <span class="min-w-0 flex-1 wrap-anywhere">{name}</span>
      <span class="flex-none text-sm" style={{ color: look?.color }}>
        {look?.text}
      </span>
      {slots.default?.()}
    </li>
  )
}

/** A meeting of organisational life: its stages as far as they have come, and their documents. */
export default defineComponent(() => {
  const vek = useVek()
  const { meetid, meetname } = vek.params<LifeMeetingParams>()
  const fields = { meetingOfOrganizationLifeId: meetid }
  const found = useRecord<Answer>(vek, 'meetingOfOrganizationLife/getMeetingDetails', fields)
  // The appraisal's own state counts only while the meeting is in state 2. A missing
  // `evaluateState` becomes NaN, which finds no entry, whereas 0 finds the first. In every other
  // case the line looks like a document in state 1.
  const appraisal = ({ state, evaluateState }: LifeMeeting) => (
    <FileLine
      name="民主测评"
      look={(same(state, 2) && appraisalStates[Number(evaluateState ?? Number.NaN)]) || fileStates[1]}
    >
      <button
        type="button"
        class="-mr-3 min-h-11 px-3 text-theme"
        onClick={() => vek.open('seeappraise.html', { meetid, meetname })}
      >
        查看
      </button>
    </FileLine>
  )
  const content = ({ meetingOfOrganizationLife: meeting, ...lists }: Answer) => {
    // State 1 cuts `stages` to two: the first is marked 完成 and the second 进行中. States 3 and 4 show
    // all three as 完成, because no position equals the state; a slice beyond the end does no harm.
    const state = Number(meeting.state)
    return (
      <>
        <header class="grid gap-3 p-4">
          <h2 class="text-lg font-medium wrap-anywhere">【{meeting.title}】</h2>
          <LabelLines
            rows={[
              ['时间：', period(meeting.stateDate, meeting.endDate)],
              ['部门名称：', meeting.bumenName],
            ]}
          />
        </header>
        {stages.slice(0, state + 1).map(([title, list], at) => (
          <Section key={title} title={title} note={at === state ? '进行中' : '完成'}>
            <ul>
              {at === 1 && appraisal(meeting)}
              {lists[list]?.map(({ meetingFileType, state }, place) => (
                <FileLine key={place} name={meetingFileType?.name} look={fileStates[Number(state)]} />
              ))}
            </ul>
          </Section>
        ))}
      </>
    )
  }
  // An answer that lacks the meeting counts as missing too.
  return () => (
    <Page title={meetname} missing={!found.value?.meetingOfOrganizationLife}>
      {found.value && content(found.value)}
    </Page>
  )
})
