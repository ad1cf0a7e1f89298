import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { OutsideFrame } from '../../platform/windows/outside_frame'
import { isOutside } from '../../platform/windows/windows'
import type { LinkParams } from './column_record'

/** The page that a link in a column leads to. */
export default defineComponent(() => {
  const { urls = '' } = useVek().params<LinkParams>()
  return () => (
    <Page title="链接" fixed>
      <div class="relative flex min-h-0 flex-1 flex-col">
        {isOutside(urls) ? (
          <OutsideFrame title="链接" address={urls} />
        ) : (
          <Empty description="这个链接的地址不正确，请联系管理员" />
        )}
      </div>
    </Page>
  )
})
