import { shallowRef } from 'vue'
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { ChoiceBar } from '../../core/kit/pickers/choice_bar'
import type { BranchRecord, Chosen, PickerParams } from '../organization_record'

/** The one branch that a tree picker hands back, or on to the screen it leads to, and the bar at its foot. */
export function useBranchChoice(vek: Vek, leadsTo?: string) {
  vek.window.renews = 'never'
  const chosen = shallowRef<Chosen>()
  const { selId, isresult, type = 1 } = vek.params<PickerParams>()

  function confirm(): void {
    if (!chosen.value) return vek.toast('请选择部门', 3500)
    const { id: peoplesectionid, name: sectionname } = chosen.value
    if (leadsTo) {
      vek.open(`${leadsTo}.html`, { sectionname, peoplesectionid, type })
      return
    }
    // A form with several such fields tells them apart by `selId`.
    vek.window.opener?.fire('toBumen', { sectionname, peoplesectionid, selId, isresult })
    vek.closeMe()
  }
  return {
    isChosen: ({ _id }: BranchRecord) => same(_id, chosen.value?.id),
    choose(choice?: Chosen) {
      chosen.value = choice
    },
    bar: (onClear: () => void, wholeChips = false) => (
      <ChoiceBar
        chosen={chosen.value ? [chosen.value] : []}
        disabled={!chosen.value}
        answers
        wholeChips={wholeChips}
        onRemove={onClear}
        onConfirm={confirm}
      />
    ),
  }
}
