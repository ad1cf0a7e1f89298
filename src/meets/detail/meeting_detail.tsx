import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import type { DetailKind } from '../../core/kit/details/detail_kind'
import { useDetail } from '../../core/kit/details/use_detail'
import { meetingDetails } from './meeting_details'

/** One meeting of the revised edition. */
export default defineComponent(({ detail }: { detail: keyof typeof meetingDetails }) =>
  useDetail(useVek(), meetingDetails[detail] as DetailKind<object, object>),
)
