/*
 * Offers a visitor of a course two ways on: joining it or keeping it in the collection. The
 * collection is fetched first, and its button stays disabled until the rows have told whether the
 * course is among them. Both actions post the course's id to the edition's record folder through
 * one helper.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { submit } from '../../core/kit/forms/submission'
import { useList } from '../../core/kit/page/record'
import type { CollectionRecord, CourseEdition } from '../course_record'

interface Props {
  courseId?: string
  edition: CourseEdition
}

/** For those who have not joined a course: they join it, or keep it among their collection. */
export const JoinBar = defineComponent(({ courseId: personalBaseId, edition }: Props) => {
  const vek = useVek()
  const folder = `${edition.api}curriculumrecord/`
  // `known` keeps a collection not yet loaded apart from one that lacks the course; otherwise a
  // tap could add what is already there.
  const collection = shallowReactive({ known: false, holds: false })
  useList<CollectionRecord>(vek, `${folder}queryCollectionList`, {}, rows => {
    collection.known = true
    collection.holds = rows.some(row => same(row.personalBaseId, personalBaseId))
  })

  // What comes of it shows at once.
  const send = (endpoint: string, done: () => void) =>
    submit(vek, folder + endpoint, { personalBaseId }, done, { shown: true })
  function collect(): void {
    // Read before sending, so that the endpoint, the new state and the message all rest on the
    // same value when the answer comes.
    const { holds } = collection
    send(holds ? 'delConllection' : 'upsertConllection', () => {
      collection.holds = !holds
      vek.toast(holds ? '取消收藏成功！' : '收藏成功！')
    })
  }
  const join = () =>
    send('parameterLearning', () => {
      vek.toast('加入成功！')
      // The page was built for someone who had not joined, so it is loaded anew to fetch the
      // enrolment.
      vek.window.reload()
    })

  return () => (
    <div class="page-foot sticky bottom-0 flex items-center gap-3">
      <button
        type="button"
        class={[
          'flex h-11 flex-none items-center gap-1 px-2 disabled:opacity-50',
          collection.holds ? 'text-theme' : 'text-muted',
        ]}
        aria-pressed={collection.holds}
        disabled={!collection.known}
        onClick={collect}
      >
        <Icon name="star" />
        收藏
      </button>
      <Button class="flex-1" type="primary" onClick={join}>
        加入学习
      </Button>
    </div>
  )
})
