import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { OutsidePage } from '../../core/kit/page/outside_page'
import type { LinkParams } from './column_record'

interface Props {
  title?: string
  /** Of the one page that this screen is for. */
  address?: string
}

/** The page that a link in a column leads to, or one that is always the same. */
export default defineComponent((props: Props) => {
  const { urls = '' } = useVek().params<LinkParams>()
  return () => <OutsidePage title={props.title ?? '链接'} address={props.address ?? urls} />
})
