/*
 * Keeps a list of chosen template entries without repeating those already held, and offers a bar
 * to remove or confirm them. Confirming fires `templateFun` at the opener with the whole list and
 * then closes the screen.
 */
import { shallowRef } from 'vue'
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { ChoiceBar } from '../../core/kit/pickers/choice_bar'
import type { TemplateEntry } from './summary_record'

/** Chosen entries in the order of choosing, and the bar that shows them and hands them to the opener. */
export function useEntryBasket(vek: Vek, entries: TemplateEntry[] = []) {
  // A shallow ref notices only a new array, so each change below assigns one instead of pushing;
  // the caller's array stays untouched as well.
  const basket = shallowRef(entries)
  const holds = (id: string) => basket.value.some(({ _id }) => same(_id, id))

  function confirm(): void {
    vek.window.opener?.fire('templateFun', { templateArr: basket.value })
    vek.closeMe()
  }
  const own = {
    holds,
    entries: () => basket.value,
    replace(chosen: TemplateEntry[]) {
      basket.value = chosen
    },
    add(chosen: TemplateEntry[]) {
      // Adding b and c to a basket of a and b gives a, b, c: b keeps its place.
      basket.value = [...basket.value, ...chosen.filter(({ _id }) => !holds(_id))]
    },
    remove(ids: string[]) {
      basket.value = basket.value.filter(entry => !ids.some(id => same(id, entry._id)))
    },
    bar: () => (
      <ChoiceBar
        chosen={basket.value.map(({ _id }, at) => ({ id: _id, name: `${at + 1}、` }))}
        confirm={`确认(${basket.value.length})`}
        disabled={!basket.value.length}
        onRemove={id => own.remove([id])}
        onConfirm={confirm}
      />
    ),
  }
  return own
}
