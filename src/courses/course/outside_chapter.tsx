import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { OutsidePage } from '../../core/kit/page/outside_page'
import type { OutsideChapterParams } from '../course_record'

/** A chapter that is studied on another platform; whoever opened it asks for the results afterwards. */
export default defineComponent(() => {
  const vek = useVek()
  const { chapterName = '', chapterUrl = '' } = vek.params<OutsideChapterParams>()
  vek.window.on('hide', () => vek.window.opener?.fire('backFun2'))
  return () => <OutsidePage title={chapterName} address={chapterUrl} />
})
