/*
 * Lets the user choose among the meetings in the parameters, with those linked before already
 * chosen, then fires the result at the opener as `selectMeet` and closes.
 */
import { defineComponent } from 'vue'
import { contains } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { RelatedParams } from '../meeting_record'

/** Links a meeting to others that the form hands in. */
export default defineComponent(() => {
  const vek = useVek()
  const { selectArr, selecteId } = vek.params<RelatedParams>()
  const before = selecteId?.split(',') ?? []
  const meetings = (selectArr ?? []).map(({ _id, name }) => ({
    id: _id,
    name,
  }))

  function confirm(chosen: PickerChoice[]): void {
    // Chosen entries are matched by object identity, so the picker must return the very objects it
    // was given. Filtering `meetings` keeps the list's order whatever the order of choice.
    const obj = meetings.filter(meeting => chosen.includes(meeting)).map(({ id, name }) => ({ name, _id: id }))
    vek.window.opener?.fire('selectMeet', { obj })
    vek.closeMe()
  }
  const chosen = meetings.filter(({ id }) => contains(before, id))
  return () => <ChoicePicker title="关联会议" choices={meetings} chosen={chosen} onConfirm={confirm} />
})
