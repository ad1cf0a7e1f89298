import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import { usePages } from '../../core/kit/lists/pages'
import { CourseLine } from '../course_line'
import { courseLists } from './course_lists'

export type CourseListName = keyof typeof courseLists

/** The rows of a list, and what draws one of them; `chosen` adds what the member narrows the list to. */
export function useCourseRows(vek: Vek, name: CourseListName, chosen?: () => Fields) {
  const { title, endpoint, fields, line, opens } = courseLists[name]
  const pages = usePages<object>(vek, endpoint, () => ({ ...fields?.(vek), ...chosen?.() }), { once: true })
  function row(record: object, at: number) {
    const [page, params] = opens(record)
    return <CourseLine key={at} {...line(record)} onTap={() => vek.open(page, params)} />
  }
  return { title, pages, row }
}
