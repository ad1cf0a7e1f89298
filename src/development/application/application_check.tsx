/*
 * Shows an application as it was filled in and sends it when the applicant agrees. The parameters
 * that the form opened this screen with become a user record, and that one record is both drawn as
 * rows and sent, so what is read here is what goes out. Going back only closes the screen and
 * sends nothing.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { finish, submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { Section } from '../../core/kit/page/section'
import type { ApplicantRecord } from '../application_record'
import { type ApplicationParams, applicantOf, applicantRows, flat } from './application_params'

/** An application once more before it is sent. */
export default defineComponent(() => {
  const vek = useVek()
  const applicant = applicantOf(vek.params<ApplicationParams>()) as ApplicantRecord

  function send(): void {
    // Runs after the sending: the form beneath listens for `toName`, and then reloads its own
    // opener and closes.
    const done = () => {
      vek.alert('您已提交入党申请。请尽快将入党申请书提交至申请党支部！')
      finish(undefined, { fires: 'toName' })(vek)
    }
    const how = { bare: 'filled', failed: '信息提交异常！', voice: 'alert' } as const
    // Nested places and posts go out under dotted names: a `dutiesName` within
    // `perAdminInformation` is sent as "perAdminInformation.dutiesName".
    submit(vek, 'recruit/upRecru', flat(applicant), done, how)
  }

  const foot = () => (
    <div class="flex gap-3">
      <Button block onClick={vek.closeMe}>
        返回
      </Button>
      <Button block type="primary" onClick={send}>
        提交
      </Button>
    </div>
  )
  return () => (
    <Page title="信息修改" v-slots={{ foot }}>
      <p class="px-4 py-3 text-sm text-bad">注意：请进行信息核对，提交后将不能进行修改</p>
      <Section title="基本信息" note="请真实填写信息">
        <div class="-mx-4">
          <LabelRows rows={applicantRows(applicant, [['出生日期', applicant.birthday]])} />
        </div>
      </Section>
      <Section title="提交申请的党支部">
        <div class="-mx-4">
          <LabelRows rows={[['党支部名称', applicant.bumenName]]} />
        </div>
      </Section>
    </Page>
  )
})
