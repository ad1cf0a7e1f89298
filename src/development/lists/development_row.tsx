import { orNone, textOf } from '../../core/client/texts'
import { PersonRow } from '../../core/kit/display/person_row'
import { Badge, type StateLook } from '../../core/kit/display/state_badge'
import type { DevelopmentRecord } from '../development_record'

/** Somebody on the way to membership, as lists show one. */
export function developmentRow(record: DevelopmentRecord, onTap: () => void, state?: StateLook) {
  const { _id, user, bumenName, entialDate } = record
  return (
    <PersonRow
      key={_id}
      class="border-b border-line"
      person={{ ...user, name: `${textOf(user?.name)} | ${orNone(bumenName)}` }}
      // A state beside both lines would cut off the branch.
      line={
        <span class="flex items-center justify-between">
          申请时间：{orNone(entialDate)}
          {state && <Badge look={state} />}
        </span>
      }
      onTap={onTap}
    />
  )
}
