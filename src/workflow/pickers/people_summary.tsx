/*
 * Keeps one selection of people while the user goes through the organisation systems one after
 * another. Each system opens its picker with the people chosen so far, and a joinpeople event
 * brings the selection back. Confirming fires the same event at the window that opened this one,
 * and then closes.
 */
import { Cell } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { ChoiceBar } from '../../core/kit/pickers/choice_bar'
import type { PickerParams } from '../../organization/organization_record'
import { selectionOf, summary } from '../../organization/pickers/people_tree'

const systems = [
  ['0', '党组织'],
  ['3', '行政组织'],
  ['1', '工会组织'],
  ['2', '团组织'],
]

/** Gathers people out of several organisation systems. */
export default defineComponent(() => {
  const vek = useVek()
  const chosen = shallowRef(selectionOf(vek.params<PickerParams>().selectArr))
  // The incoming list replaces the selection and is not merged into it. Whoever fires the event
  // must therefore send everybody, including those handed over when the picker was opened;
  // otherwise people from other systems would be lost.
  vek.window.on('joinpeople', ({ selectArr }: PickerParams) => {
    chosen.value = selectionOf(selectArr)
  })
  const people = () => [...chosen.value.values()]

  function confirm(): void {
    // An empty selection ends here with a hint, so the opener is not told and this window stays.
    if (!chosen.value.size) return vek.toast('请至少选择一人！')
    vek.window.opener?.fire('joinpeople', { selectArr: people(), joinpeople: summary(chosen.value, '人！') })
    vek.closeMe()
  }
  const slots = {
    default: () =>
      systems.map(([branchid, name]) => (
        <Cell
          key={branchid}
          title={name}
          center
          isLink
          onClick={() => vek.open('joinpeople.html', { selectArr: people(), branchid } satisfies PickerParams)}
        />
      )),
    foot: () => (
      <ChoiceBar
        chosen={people()}
        confirm={`确认(${chosen.value.size})`}
        disabled={!chosen.value.size}
        answers
        onConfirm={confirm}
      />
    ),
  }
  return () => <Page title="组织结构选择" v-slots={slots} />
})
