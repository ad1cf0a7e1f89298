/*
 * Reads the user's own record from `user/mine` and draws it as rows, without the birthday, which
 * `applicantRows` adds only when it is handed in.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { ApplicantRecord } from '../application_record'
import { applicantRows } from './application_params'

/** What somebody has told about themselves. */
export default defineComponent(() => {
  const user = useRecord<ApplicantRecord>(useVek(), 'user/mine')
  return () => (
    <Page title="基本信息" missing={!user.value}>
      {user.value && <LabelRows rows={applicantRows(user.value)} />}
    </Page>
  )
})
