import { Empty } from 'vant'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { finish } from '../../core/kit/forms/submission'
import { Section } from '../../core/kit/page/section'
import type { ResumeExperience, ResumeMember, ResumeRecord } from '../resume_record'

/** What the screens are opened with on which a resume is written. */
export interface ResumeParams {
  /** The development record, and the resume that belongs to it. */
  _id?: string
  resId?: string
  /** The text of a resume that has not been handed in. */
  content?: string
}

export const headings = {
  experiences: '个人详历（包含学历、工作简历）',
  memberships: '家庭成员和社会关系成员情况',
  userAbout: '何时、何地、何原因、受过何种奖励或处分',
}

export const experienceRows = ({ startStr, endStr, company, service, reterence }: ResumeExperience): LabelRow[] => [
  ['起止时间', textOf(startStr) || textOf(endStr) ? `${textOf(startStr)} 至 ${textOf(endStr)}` : ''],
  ['单位', company],
  ['职务', service],
  ['证明人', reterence],
]

export const memberRows = ({ memUserName, memCompany, memService, ...member }: ResumeMember): LabelRow[] => [
  ['姓名', memUserName],
  ['单位', memCompany],
  ['职务', memService],
  ['与本人关系', member.nexus],
  ['政治面貌', member.memPolitical],
]

/** Once the resume has been handed in, the screens on which it was written close one after another. */
export function closeWithResume(vek: Vek): void {
  vek.window.on('toNames', () => finish(undefined, { fires: 'toNames' })(vek))
}

const entries = (rows: LabelRow[][]) =>
  rows.length ? (
    <div class="grid gap-3">
      {rows.map((entry, at) => (
        <div key={at} class="rounded-xl bg-ground px-4 py-2">
          <LabelRows compact rows={entry} />
        </div>
      ))}
    </div>
  ) : (
    <Empty class="py-2!" imageSize="4.5rem" description="暂无" />
  )

/** A whole resume to read. */
export const ResumeView = ({ resume }: { resume: Partial<ResumeRecord> }) => (
  <>
    <Section title={headings.experiences}>{entries((resume.experiences ?? []).map(experienceRows))}</Section>
    <Section title={headings.memberships}>{entries((resume.memberships ?? []).map(memberRows))}</Section>
    <Section title={headings.userAbout}>
      <p class="wrap-anywhere whitespace-pre-line">{resume.userAbout || '暂无'}</p>
    </Section>
  </>
)
