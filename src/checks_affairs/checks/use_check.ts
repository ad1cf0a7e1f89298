/*
 * Loads a check record together with its rules and answers how far a term or group of terms is.
 * The rules are asked for by the check's id, which only the record holds, so the two requests run
 * one after the other.
 */
import { shallowRef } from 'vue'
import { recordOf, same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import type { StateLook } from '../../core/kit/display/state_badge'
import { type Loaded, useAnswer, useList } from '../../core/kit/page/record'
import type { CheckMode } from './check_modes'
import type { CheckRecord, CheckRule, RecordParams } from './check_record'

/** A record without its check says nothing. */
const wholeRecord = (answer: unknown) => {
  // Gives something falsy when the check is missing, so the code after it can read partyCheck
  // without asking.
  const record = recordOf<CheckRecord>(answer)
  return record?.partyCheck && record
}

export const useCheckRecord = (vek: Vek, then?: (record: CheckRecord) => void) =>
  useAnswer(vek, 'checkRecord/findRecordId', { recordId: vek.params<RecordParams>().recordId }, wholeRecord, then)

/** One record of a check with the rules that it goes by. */
export function useCheck(vek: Vek) {
  const rules = shallowRef<Loaded<CheckRule[]>>()
  // A reload of the record keeps the rules already asked for; they belong to the same check.
  const record = useCheckRecord(vek, ({ partyCheck: { _id: checkId } }) => {
    rules.value ??= useList<CheckRule>(vek, 'checkReule/checkRules', { checkId })
  })
  return {
    record,
    /** Both, once they have come. */
    found: () => record.value && rules.value?.value && { record: record.value, rules: rules.value.value },
  }
}

export const isTerm = ({ type }: CheckRule) => same(type, 3)
export const termOf = ({ checkTermMap }: CheckRecord, { _id }: CheckRule) => checkTermMap?.[_id]
/**
 * The mode names the flag on the term that counts. A term without an entry is not done.
 */
export const isDone = (record: CheckRecord, term: CheckRule, { flag }: CheckMode) =>
  same(termOf(record, term)?.[flag], 1)

const [good, open] = ['var(--color-good)', 'var(--color-warn)']

/** How far something is, in the words of its mode. */
export function standing(
  labels: CheckMode['labels'],
  done: boolean,
  { check }: Pick<CheckRecord, 'check'>,
): StateLook | undefined {
  // A mode without labels gets no badge. Otherwise done wins over the rest, and the early wording
  // needs both check at -1 and a label for it.
  if (!labels) return
  if (done) return { text: labels.done, color: good }
  const text = (same(check, -1) && labels.early) || labels.open
  return { text, color: open }
}
