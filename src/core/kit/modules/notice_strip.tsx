import { defineComponent, type PropType } from 'vue'
import { useVek, type Vek } from '../../client/vek'
import { TickerStrip } from '../display/ticker'
import { usePages } from '../lists/pages'
import type { FunctionRecord } from './module_tiles'

/** A notice as one of those it was sent to has it. */
export interface NoticeLine {
  _id: string
  newNotice?: { title: string }
}

export const openNotice = (vek: Vek, detailid: string, hide?: () => void) =>
  vek.open('/dy/manage/inform/detail', { detailid }, { hide })

/** All notices of a module. */
export const openNotices = (vek: Vek, { _id, actCode, frameworkType }: FunctionRecord) =>
  vek.open('/dy/manage/inform/list', { classsid: _id, actCode, frameworkType })

/** The newest notices of a module on one line, scrolling up one after another; "更多" leads to all of them. */
export const NoticeStrip = defineComponent({
  props: {
    /** Where the rest of the notices stands. */
    module: Object as PropType<FunctionRecord>,
    /** Without it there is no link to the rest. */
    more: { type: Boolean, default: true },
    /** Id of the category whose notices run, where they are not the module's own. */
    source: String,
    /** How many titles take turns; with 0 nothing is asked for. */
    size: { type: Number, default: 5 },
  },
  setup(props) {
    const vek = useVek()
    const { module, source, size } = props
    const functionId = source || module?._id
    const asked = { 'newNotice.functionId': functionId, page: 1, size }
    const notices = usePages<NoticeLine>(vek, 'newnotice/newNoticeDetail', () => asked, {
      once: true,
      later: !size || !functionId,
    })
    return () => (
      <TickerStrip
        lines={
          notices.ready
            ? notices.items.slice(0, size).map(({ _id, newNotice }) => ({
                key: _id,
                title: newNotice?.title,
                onTap: () => openNotice(vek, _id),
              }))
            : undefined
        }
        onMore={module && props.more ? () => openNotices(vek, module) : undefined}
      />
    )
  },
})
