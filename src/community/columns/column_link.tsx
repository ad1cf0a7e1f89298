import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { OutsideFrame } from '../../platform/windows/outside_frame'
import { isOutside } from '../../platform/windows/windows'
import type { LinkParams } from './column_record'

interface Props {
  title?: string
  /** Of the one page that this screen is for. */
  address?: string
}

/** The page that a link in a column leads to, or one that is always the same. */
export default defineComponent((props: Props) => {
  const { urls = '' } = useVek().params<LinkParams>()
  const { title = '链接', address = urls } = props
  return () => (
    <Page title={title} fixed>
      <div class="relative flex min-h-0 flex-1 flex-col">
        {isOutside(address) ? (
          <OutsideFrame title={title} address={address} />
        ) : (
          <Empty description="这个链接的地址不正确，请联系管理员" />
        )}
      </div>
    </Page>
  )
})
