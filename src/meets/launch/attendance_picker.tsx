/*
 * Ticks people for one attendance group and answers the opener with that group's event. The
 * peopleType parameter selects title, event and ending; confirm sends the ids together with a
 * one-line summary.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { ChoiceParams } from '../meeting_record'
import { attendanceGroups, groupText } from './meeting_rows'

/** Says who of the invited people signed in, was on leave or stayed away from a meeting that is over. */
export default defineComponent(() => {
  const vek = useVek()
  const { peopleType, selectArr, peoplesectionid } = vek.params<ChoiceParams>()
  // Number accepts the type as text or number, and a value without a group falls back to group 3.
  const { title, event, ending } = attendanceGroups[Number(peopleType) as 1] ?? attendanceGroups[3]
  const people = selectArr ?? []
  const before = new Set(peoplesectionid)

  function confirm(chosen: PickerChoice[]): void {
    const selectArr = chosen.map(({ id }) => id)
    vek.window.opener?.fire(event, { selectArr, joinpeople: groupText(chosen[0].name, chosen.length, ending) })
    vek.closeMe()
  }
  // Ids are compared as text, since a Set does not match 7 with "7".
  const chosen = people.filter(({ id }) => before.has(String(id)))
  return () => <ChoicePicker title={title} choices={people} chosen={chosen} onConfirm={confirm} />
})
