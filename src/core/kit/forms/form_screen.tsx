import { defineComponent, type PropType } from 'vue'
import { useVek, type Vek } from '../../client/vek'
import { Page } from '../page/page'
import type { RecordForm } from './record_form'
import { useForm } from './use_form'

/** A screen for each form of a table; a form may go by what its screen was opened with. */
export function formScreen<K extends string>(forms: Record<K, (vek: Vek) => RecordForm>) {
  return defineComponent({
    props: { form: { type: String as unknown as PropType<K>, required: true } },
    setup(props) {
      const vek = useVek()
      const form = forms[props.form](vek)
      const { draft, missing, parts, load } = useForm(vek, form)
      // What a form began with goes its own way from there; one that can only be read shows the present state.
      vek.window.renews = form.actions.length > 0 && !form.instead ? 'never' : 'always'
      const stays = () => vek.window.stays && !(missing() && vek.window.idle)
      vek.window.on('refresh', () => stays() || load())
      return () => {
        const instead = !missing() && form.instead?.(draft)
        const slots = missing() || instead ? { default: () => instead } : parts
        return <Page title={form.titled?.(draft) ?? form.title} ground missing={missing()} v-slots={slots} />
      }
    },
  })
}
