/*
 * Draws the facts about a paper and the buttons below them for each kind of exam. Both components
 * look up the same table by exam name, which settles the labels, the warning and the test for a
 * shut paper. They keep no state: the notice comes in as a prop, and taps go back through
 * callbacks.
 */
import { Button } from 'vant'
import { Section } from '../../core/kit/page/section'
import type { ExamName } from './exams'
import { courseIsShut, dayIsShut, type Notice } from './notice_record'

interface NoticeKind {
  /** Labels of the attempts allowed and made. */
  counts?: readonly [allowed: string, made: string]
  /** Warns of leaving the app. */
  warns?: true
  /** The paper cannot be begun now. */
  isShut?: (notice: Notice) => boolean
}

/**
 * Typed over every `ExamName`, so a new exam does not compile until it has an entry here. An
 * assigned paper has no counts and no test, as its notice carries no standing.
 */
const notices: Record<ExamName, NoticeKind> = {
  course: { counts: ['答题次数：', '已答次数：'], warns: true, isShut: courseIsShut },
  assigned: { warns: true },
  daily: { counts: ['考试次数：', '已考次数：'], isShut: dayIsShut },
}

interface Props {
  exam: ExamName
  notice: Notice
}

/** What there is to know before a paper is begun. */
export function NoticeView({ exam, notice }: Props) {
  const { counts, warns } = notices[exam]
  const { totalScore, qualfraction, quest, answerTime, sumfrequency, frequency, times, about } = notice
  const facts: [label: string, value: unknown, unit: string][] = [
    ['试卷总分：', totalScore, '分'],
    ['及格分：', qualfraction, '分'],
    ['总题数：', quest, '题'],
    ['考试时长：', answerTime, '分钟'],
  ]
  // The order of the pair matters: the first label goes with the attempts allowed, the second with
  // those made. Without `counts` the list ends after the four facts above.
  if (counts) facts.push([counts[0], sumfrequency, '次'], [counts[1], frequency, '次'])
  return (
    <div class="*:first:border-0">
      {warns && (
        <Section title="考前提示">
          <p class="text-bad">在答题过程中，请勿关闭、退出APP，否则将直接提交试卷，无法继续作答</p>
        </Section>
      )}
      <Section title="考试信息">
        <ul class="grid grid-cols-[repeat(auto-fit,minmax(150px,1fr))] gap-y-2">
          {facts.map(([label, value, unit]) => (
            <li key={label}>
              <span class="text-muted">{label}</span>
              {value}
              {unit}
            </li>
          ))}
        </ul>
      </Section>
      {times && (
        <Section title="考试时间">
          <p>
            <span class="inline-block">{times[0]}</span>
            <span class="mx-2 text-muted">至</span>
            <span class="inline-block">{times[1]}</span>
          </p>
        </Section>
      )}
      <Section title="考试说明">
        <p class="wrap-anywhere whitespace-pre-line">{about}</p>
      </Section>
    </div>
  )
}

/**
 * The caller decides what beginning means; these buttons only decide whether it can be tapped.
 */
interface ButtonProps extends Props {
  onBegin: () => void
  /** Leads to the attempts made so far, once there are any. */
  onAttempts?: () => void
}

/**
 * The button for earlier attempts needs both a handler and a count above 0. A missing `frequency`
 * becomes `NaN`, which fails the comparison and hides the button.
 */
export function NoticeButtons({ exam, notice, onBegin, onAttempts }: ButtonProps) {
  // Without a test this is `undefined` and the button stays enabled, so an assigned paper is
  // checked only after the tap. A daily paper with 3 of 3 attempts made is shut, which greys and
  // disables the button.
  const shut = notices[exam].isShut?.(notice)
  return (
    <div class="flex gap-3">
      {onAttempts && Number(notice.frequency) > 0 && (
        <Button class="flex-none" onClick={onAttempts}>
          答题记录
        </Button>
      )}
      <Button
        class={['flex-1', shut && 'opacity-100!']}
        type="primary"
        color={shut ? '#828282' : undefined}
        disabled={shut}
        onClick={onBegin}
      >
        开始答题
      </Button>
    </div>
  )
}
