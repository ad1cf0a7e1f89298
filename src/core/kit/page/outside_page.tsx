import { Empty } from 'vant'
import type { FunctionalComponent } from 'vue'
import { OutsideFrame } from '../../../platform/windows/outside_frame'
import { isOutside } from '../../../platform/windows/windows'
import { Page } from './page'

interface Props {
  title: string
  address: string
  /** Another number loads the page anew. */
  times?: number
}

/** A page of another server below a title of the app's own, which has room for actions. */
export const OutsidePage: FunctionalComponent<Props> = ({ title, address, times }, { slots }) => {
  const content = () => (
    <div class="relative flex min-h-0 flex-1 flex-col">
      {isOutside(address) ? (
        <OutsideFrame title={title} address={address} times={times} />
      ) : (
        <Empty description="这个链接的地址不正确，请联系管理员" />
      )}
    </div>
  )
  return <Page title={title} fixed v-slots={{ default: content, actions: slots.actions }} />
}
