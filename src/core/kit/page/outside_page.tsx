import { Empty } from 'vant'
import { OutsideFrame } from '../../../platform/windows/outside_frame'
import { isOutside } from '../../../platform/windows/windows'
import { Page } from './page'

/** A page of another server below a title of the app's own. */
export function OutsidePage({ title, address }: { title: string; address: string }) {
  return (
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
}
