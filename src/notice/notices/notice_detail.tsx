import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import type { DetailKind } from '../../core/kit/details/detail_kind'
import { useDetail } from '../../core/kit/details/use_detail'
import { noticeDetails } from './notice_details'

/** One notice, or who has read it. */
export default defineComponent(({ detail }: { detail: keyof typeof noticeDetails }) =>
  useDetail(useVek(), noticeDetails[detail] as DetailKind<object, object>),
)
