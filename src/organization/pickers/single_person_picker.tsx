/*
 * Shows the people its opener hands in as a single-choice list with the earlier choice already
 * marked. Confirming fires the pick at the opener and closes the window.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { Chosen, PickerParams } from '../organization_record'

/** Who of a meeting's participants is wanted, by the parameter `peopleType`. */
const kinds: Record<number, { title: string; event?: string }> = {
  1: { title: '纪要人', event: 'summaryPeople' },
  2: { title: '主持人', event: 'hostPeople' },
}

/** Chooses one of the people that the form hands in. */
export default defineComponent(() => {
  const vek = useVek()
  const { peopleType, selectArr, selecteId } = vek.params<PickerParams>()
  // '2' and 2 both find the second entry; another value gets the fallback title and no event, so
  // confirming then just closes.
  const { title, event } = kinds[Number(peopleType)] ?? { title: '参加人员' }
  const people = (selectArr ?? []) as Chosen[]
  const before = people.filter(({ id }) => same(id, selecteId))

  function confirm([{ id: _id, name }]: PickerChoice[]): void {
    // The opener reads the id as `_id`, not `id`.
    if (event) vek.window.opener?.fire(event, { obj: { name: textOf(name).trim(), _id } })
    vek.closeMe()
  }
  return () => <ChoicePicker title={title} choices={people} chosen={before} single onConfirm={confirm} />
})
