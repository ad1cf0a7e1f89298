import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { Chosen } from '../../organization/records'
import { attendanceGroups, groupText } from './meeting_rows'

/** Says who of the invited people signed in, was on leave or stayed away from a meeting that is over. */
export default defineComponent(() => {
  const vek = useVek()
  const { title, event, ending } = attendanceGroups[Number(vek.param('peopleType')) as 1] ?? attendanceGroups[3]
  const people = vek.param<Chosen[]>('selectArr') ?? []
  const before = new Set(vek.param<string[]>('peoplesectionid'))

  function confirm(chosen: PickerChoice[]): void {
    const selectArr = chosen.map(({ id }) => id)
    vek.window.opener?.fire(event, { selectArr, joinpeople: groupText(chosen[0].name, chosen.length, ending) })
    vek.closeMe()
  }
  const chosen = people.filter(({ id }) => before.has(String(id)))
  return () => <ChoicePicker title={title} choices={people} chosen={chosen} onConfirm={confirm} />
})
