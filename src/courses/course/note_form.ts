/*
 * Builds the form for writing a note on a course, once for each edition. The course's id comes
 * from the page's parameters, goes into the form's starting values and is used again after saving.
 */
import { empty, parts, send } from '../../community/posts/post_parts'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { form } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { type CourseEdition, courseEditions } from '../course_record'

interface NoteParams {
  /** Id of the course. */
  baseId: string
}

/** What a member has learnt in a course; the page of the course shows it. */
const note =
  ({ api }: CourseEdition) =>
  (vek: Vek) => {
    const { baseId } = vek.params<NoteParams>()
    return form({
      title: '发布心得',
      voice: 'alert',
      start: { baseId, type: '0', anonymous: 0 },
      rows: [parts('您的学习心得...')],
      actions: [
        {
          ...send,
          save: `${api}bsaegained/sendMessage`,
          checks: [empty],
          // Runs after the save. The count is updated without a callback, so the form finishes
          // without waiting for it, and `published` tells of the new note.
          done(vek) {
            vek.ajax(`${api}bsaegained/updateHeartNum`, { personalBaseId: baseId }, undefined, { noload: true })
            finish('发布成功', { fires: 'published' })(vek)
          },
        },
      ],
    })
  }

export default formScreen({ classic: note(courseEditions.classic), revised: note(courseEditions.revised) })
