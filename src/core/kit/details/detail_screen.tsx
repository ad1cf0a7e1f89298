import { defineComponent } from 'vue'
import { useVek } from '../../client/vek'
import type { DetailKind } from './detail_kind'
import { useDetail } from './use_detail'

/** A screen for each page of a table. */
export function detailScreen<Name extends string>(details: Record<Name, unknown>) {
  return defineComponent((props: { detail: Name }) =>
    useDetail(useVek(), details[props.detail] as DetailKind<object, object>),
  )
}
