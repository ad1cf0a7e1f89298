/*
 * Draws one control for each condition row and writes what is filled in straight into that row, so
 * the parent's rows hold the whole state and must be reactive. Most controls change their row at
 * once; persons and organisations are chosen on another screen, whose answer comes back as an
 * event on this window.
 */
import { Field } from 'vant'
import { defineComponent, type PropType } from 'vue'
import { numberIn, typedNumber } from '../../client/typed_number'
import { useVek } from '../../client/vek'
import { Icon } from '../display/icon'
import { DayRange } from '../forms/day_range'
import { Chips } from '../lists/chips'
import type { ConditionRow } from './conditions'
import type { ConditionControl } from './field_types'

/** What the picker of people and organisations answers. */
interface Picked {
  selId: string
  peoplesectionid: string
  sectionname: string
}

type TypedIn = 'value' | 'from' | 'to'

/** What records are searched by, each condition with what suits the type of its field. */
export const ConditionForm = defineComponent({
  props: { rows: { type: Array as PropType<ConditionRow[]>, required: true } },
  setup(props) {
    const vek = useVek()
    // The picker sends back as `selId` the row key it was opened with, which is how the answer
    // finds its row; an answer with an unknown key is dropped.
    vek.window.on('toBumen', ({ selId, peoplesectionid, sectionname }: Picked) => {
      const row = props.rows.find(({ key }) => key === selId)
      if (row) Object.assign(row, { value: peoplesectionid, name: sectionname.trim() })
    })

    const typed = (row: ConditionRow, part: TypedIn, type: 'text' | 'number', label = '') => (
      <Field
        v-model={row[part]}
        class="min-w-0 flex-1 rounded-lg bg-ground"
        // The keyboard for decimals has no minus on iPhones.
        inputmode="text"
        formatter={type === 'number' ? text => numberIn(typedNumber(text)) : undefined}
        label={row.condition.conditionDisplayName + label}
        labelClass="sr-only"
        placeholder="请输入"
      />
    )
    // `types` is 1 for persons and 0 for organisations. The present choice goes along with the
    // row's key, without which the answer could not be matched.
    const picked = (row: ConditionRow, types: number) => {
      const { value, name, key, condition } = row
      const params = {
        peoplesectionid: value,
        sectionname: name,
        userScope: condition.valueOptionList,
        types,
        selId: key,
      }
      return (
        <button
          type="button"
          class="flex min-h-11 w-full items-center gap-2 rounded-lg bg-ground px-4 py-2 text-left"
          onClick={() => vek.open('generalBranch.html', params)}
        >
          <span class={['min-w-0 flex-1', name || 'text-faint']}>{name || '请选择'}</span>
          <Icon name="next" class="text-faint" />
        </button>
      )
    }
    /** The label stands for all values. */
    const options = (row: ConditionRow) => (
      <Chips
        lines
        choices={[
          ['', row.condition.conditionDisplayName] as const,
          ...(row.condition.valueOptionList ?? []).map(({ name, value }) => [value, name] as const),
        ]}
        chosen={row.value}
        onChoose={value => {
          // The label's chip has the value '', the same as a blank row, so choosing it undoes an
          // earlier choice.
          row.value = value
        }}
      />
    )

    // Keyed by every `ConditionControl`, so a control added to that type does not compile until it
    // is drawn here.
    const controls: Record<ConditionControl, (row: ConditionRow) => unknown> = {
      text: row => typed(row, 'value', 'text'),
      digits: row => typed(row, 'value', 'number'),
      options,
      person: row => picked(row, 1),
      organisation: row => picked(row, 0),
      // Both ends are separate texts of the row and either may stay empty: 3 and 10 are sent as
      // "3~10", 3 alone as "3~". The suffixes tell the two hidden labels apart.
      range: row => (
        <div class="flex items-center gap-2">
          {typed(row, 'from', 'number', '，最小')}~{typed(row, 'to', 'number', '，最大')}
        </div>
      ),
      days: row => (
        <DayRange
          start={row.from}
          end={row.to}
          wait={200}
          onChange={({ start, end }) => Object.assign(row, { from: start, to: end })}
        />
      ),
    }

    // Options get no legend because their first chip already shows the name of the condition.
    return () =>
      props.rows.map(row => (
        <fieldset key={row.key}>
          {row.control !== 'options' && <legend class="pb-2">{row.condition.conditionDisplayName}</legend>}
          {controls[row.control](row)}
        </fieldset>
      ))
  },
})
