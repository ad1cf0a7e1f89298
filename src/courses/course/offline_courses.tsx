import { Empty } from 'vant'
import { useVek } from '../../core/client/vek'
import { ArticleRow } from '../../core/kit/display/article_row'
import { plainText } from '../../core/kit/display/plain_text'
import { Page } from '../../core/kit/page/page'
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
        <ArticleRow
          key={_id}
          picture={image}
          title={plainText(personalBaseName)}
          aside={`${downloadedChapters(_id).length}个课件`}
          onTap={() => vek.open('offLineCourseDetail.html', { ids: _id } satisfies OfflineCourseParams)}
        />
      ))}
    </Page>
  )
}
