/*
 * Keeps one reactive object that tells whether the member has joined a course and which chapters
 * belong to it. `load` first asks for the state of joining, since the answer decides which
 * endpoint is asked for the chapters, and then fills the object that the caller already holds.
 */
import { shallowReactive } from 'vue'
import { inOrder } from '../../core/client/in_order'
import { type DataResult, same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { readPage } from '../../core/kit/lists/pages'
import type { ChapterRecord, CourseEdition, EnrolmentRecord } from '../course_record'

/** How a member stands to a course. */
export interface Enrolment {
  /** Unknown until the server has said so. */
  joined?: boolean
  /** What the member has studied; none before joining. */
  record?: EnrolmentRecord
  chapters?: ChapterRecord[]
  /** The course's id on the outside platform. */
  outsideId?: string
  loading: boolean
  load: () => void
}

export function useEnrolment(vek: Vek, { api }: CourseEdition, courseId: string | undefined): Enrolment {
  const order = inOrder()
  // Turns the callbacks of `ajax` into a promise. It settles in `ended`, not in `take`, so a
  // request that ends without an answer gives null instead of hanging.
  const ask = (endpoint: string, field: string): Promise<DataResult<unknown> | null> =>
    new Promise(resolve => {
      let found: DataResult<unknown> | null = null
      const take = (answer: DataResult<unknown> | null) => {
        found = answer
      }
      // What is known already is brought up to date without a word.
      const noload = !!enrolment.chapters
      vek.ajax(api + endpoint, { [field]: courseId }, take, { nowait: true, noload, ended: () => resolve(found) })
    })

  async function load(): Promise<void> {
    const counts = order.anew()
    enrolment.loading = true
    const state = (await ask('curriculumrecord/isSignUp', 'personalBaseId'))?.data
    // A run that no longer counts stops after either request and leaves the object, `loading`
    // included, as it is.
    if (!counts()) return
    const joined = same(state, 1)
    // With a state other than 1 or -1, `joined` keeps its earlier value, undefined at first, and
    // no chapters are asked for.
    if (joined || same(state, -1)) {
      enrolment.joined = joined
      const answer = joined
        ? await ask('curriculumrecord/queryByPersonalBaesId', 'personalBaseId')
        : await ask('resourcebase/queryByResourceBaseId', 'resourceBaseId')
      if (!counts()) return
      // Without readable rows the earlier record and chapters stay.
      const rows = answer && readPage<EnrolmentRecord & ChapterRecord>(answer)?.items
      if (rows) {
        // A member's chapters lie inside the first row; before joining, the rows themselves are
        // the chapters.
        const record = joined ? rows[0] : undefined
        const chapters: ChapterRecord[] = joined ? (record?.temChapters ?? []) : rows
        Object.assign(enrolment, { record, chapters, outsideId: rows[0]?.resourceBaseId })
      }
    }
    enrolment.loading = false
  }
  // `ask` and `load` name this constant above its declaration, which works because they run only
  // when called. Being shallow, it reacts to replaced fields, not to changes inside a record.
  const enrolment: Enrolment = shallowReactive({ loading: false, load })
  return enrolment
}
