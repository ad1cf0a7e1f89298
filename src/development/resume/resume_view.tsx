/*
 * Reads a handed-in resume by its development record and shows it without any way to change it.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import type { ResumeRecord } from '../resume_record'
import { type ResumeParams, ResumeView } from './resume_parts'

/** A resume that has been handed in. */
export default defineComponent(() => {
  const vek = useVek()
  // `_id` is the development record here, not the resume, hence the lookup by `recrutId`.
  const recrutId = vek.params<ResumeParams>()._id
  const resume = useRecord<ResumeRecord>(vek, 'reResume/findMemberByRecId', { recrutId })
  return () => (
    <Page title="个人简历" missing={!resume.value}>
      {resume.value && <ResumeView resume={resume.value} />}
    </Page>
  )
})
