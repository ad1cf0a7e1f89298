import { orNone, textOf } from '../../core/client/texts'
import { PersonRow } from '../../core/kit/display/person_row'
import { Badge, type StateLook } from '../../core/kit/display/state_badge'
import type { DevelopmentRecord } from '../development_record'

/** A state beside both lines of a row would cut off the branch. */
export const stateLine = (words: string, state?: StateLook) => (
  <span class="flex items-center justify-between text-cell">
    {words}
    {state && <Badge look={state} />}
  </span>
)

/** Somebody on the way to membership, as lists show one. */
export function developmentRow(record: DevelopmentRecord, onTap: () => void, state?: StateLook) {
  const { _id, user, bumenName, entialDate } = record
  return (
    <PersonRow
      key={_id}
      class="border-b border-line"
      person={{ ...user, name: `${textOf(user?.name)} | ${orNone(bumenName)}` }}
      line={stateLine(`申请时间：${orNone(entialDate)}`, state)}
      onTap={onTap}
    />
  )
}
