import { Empty } from 'vant'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { CourseLine } from '../course_line'
import type { OfflineCourseParams } from '../course_record'
import { downloadedChapters, downloadedCourses } from './chapter_downloads'

/** The courses of which something has been downloaded. */
export default function OfflineCourses() {
  const vek = useVek()
  const courses = downloadedCourses()
  return (
    <Page title="离线课程">
      {!courses.length && <Empty description="暂无数据" />}
      {courses.map(({ _id, image, personalBaseName }) => (
        <CourseLine
          key={_id}
          picture={image}
          name={personalBaseName}
          facts={[`${downloadedChapters(_id).length}个课件`]}
          onTap={() => vek.open('offLineCourseDetail.html', { ids: _id } satisfies OfflineCourseParams)}
        />
      ))}
    </Page>
  )
}
