/*
 * Splits a pool of people into those ticked and those left over, and hands both back to the window
 * that opened it. The pool is the list's own people followed by the unassigned ones, and confirm
 * divides that same pool, so each person ends up on one side or the other.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { Invited, ListParams, SortedPeople } from './attendance_lists'

/** The people of one attendance list, chosen from its own and those who are in no list yet. */
export default defineComponent(() => {
  const vek = useVek()
  const opened = vek.params<ListParams>()
  const { title = '', conference } = opened
  const own: Invited[] = opened.selectArr ?? []
  // The own people must come first, because the first own.length choices are the ones ticked at
  // the start.
  const offered = [...own, ...(opened.surplus ?? [])]
  const choices = offered.map(({ id, name, bumenName }): PickerChoice => ({ id, name, line: bumenName }))

  function confirm(chosen: PickerChoice[]): void {
    const ids = new Set(chosen.map(({ id }) => id))
    const byId = new Map(offered.map(person => [person.id, person]))
    // With A and B in the list and C in surplus, ticking B and C hands back B and C as selectArr
    // and A as surplus.
    const people: SortedPeople = {
      title,
      selectArr: chosen.flatMap(({ id }) => byId.get(id) ?? []),
      surplus: offered.filter(({ id }) => !ids.has(id)),
    }
    vek.window.opener?.fire('joinpeople', people)
    vek.closeMe()
  }

  return () => (
    <ChoicePicker
      title={title}
      choices={choices}
      chosen={choices.slice(0, own.length)}
      selectAll
      optional
      onConfirm={confirm}
    >
      <p class="bg-ground px-4 py-2 text-sm text-muted">{conference?.forbumname}</p>
    </ChoicePicker>
  )
})
