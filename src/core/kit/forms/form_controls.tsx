/*
 * Draws form rows as controls that read from and write to one shared draft. `formControls` is
 * called once with that draft and returns a function that draws a single row, choosing the control
 * by the row's `kind`. The controls hold on to the draft object they were given and change it in
 * place, so values must be replaced inside it, not the object itself. Rows that depend on earlier
 * answers ask `waits` before they open anything.
 */
import { Button, Cell, Checkbox, CheckboxGroup, Field, Radio, RadioGroup } from 'vant'
import type { VNode } from 'vue'
import type { Check, Draft } from '../../client/form_check'
import { textOf } from '../../client/texts'
import { typedNumber } from '../../client/typed_number'
import type { Vek } from '../../client/vek'
import { IconButton } from '../display/icon_button'
import { ChoiceField } from './choice_field'
import { MomentField } from './moment_field'
import { OptionField } from './option_field'
import { PickField } from './pick_field'
import { PictureField } from './picture_field'
import type { FieldRow, Row, RowOf } from './record_form'
import { RichEditor } from './rich_editor'

interface Heading {
  label?: string
  /**
   * `headed` prints it below the label; most single-line controls show it as the placeholder
   * instead.
   */
  hint?: string
  required?: boolean
}

/** A long label would be torn apart beside what it names. */
export const labelPlace = (label: unknown) => (textOf(label).length > 6 ? 'top' : undefined)

/** What stands below its label, in the whole width. */
const headed = ({ label, required, hint }: Heading, content: unknown) => (
  <div>
    <Cell title={label} label={hint} required={required} border={false} />
    <div class="px-4 pb-4">{content}</div>
  </div>
)

/** The window has come to rest by then. */
const focusLater = ({ el }: VNode) => setTimeout(() => (el as Element).querySelector('textarea')?.focus(), 300)

/** Draws the rows of a form. `waits` says what a row still lacks, and whether it does. */
export function formControls(vek: Vek, draft: Draft, waits: (needs?: Check) => boolean) {
  // Makes the change handler for one field, for controls that report a value through `onChange`
  // and do not bind with `v-model`.
  const set = (field: string) => (value: unknown) => {
    draft[field] = value
  }
  // The mapped type demands one function for each kind and gives it just the rows of that kind. A
  // new kind in `FieldRow` does not compile until it has an entry here.
  const controls: { [K in FieldRow['kind']]: (row: RowOf<K>) => unknown } = {
    text: ({ field, label, required, hint = '请输入文本', keeps, whole, signed, long, unit }) => (
      <Field
        v-model={draft[field]}
        class="[&_input]:text-ellipsis"
        clearable
        label={label}
        labelAlign={long ? 'top' : labelPlace(label)}
        required={required}
        placeholder={hint}
        // What has not been typed here stays as it is.
        formatter={keeps && (typed => (typed === String(draft[field] ?? '') ? typed : keeps(typedNumber(typed))))}
        inputmode={keeps && !signed ? (whole ? 'numeric' : 'decimal') : undefined}
        v-slots={unit && { extra: () => <span class="pl-2">{unit}</span> }}
      />
    ),
    // `first` matters only when the field is mounted; later draws do not take the focus again.
    // `lines` is the height to begin with, and `autosize` lets it grow with the text.
    area: ({ field, label, required, hint = '请输入', lines = 2, first, chooser }) => (
      <Field
        onVnodeMounted={first && focusLater}
        v-model={draft[field]}
        type="textarea"
        rows={lines}
        autosize
        label={label}
        labelAlign="top"
        required={required}
        placeholder={hint}
        v-slots={
          chooser && {
            // The chooser gets `vek` but not the draft, unlike `open` of a choice row.
            button: () => (
              <Button class="h-11!" onClick={() => chooser.open(vek)}>
                {chooser.text}
              </Button>
            ),
          }
        }
      />
    ),
    // The hint goes to the editor and is kept from `headed`, which would print it a second time
    // below the label.
    editor: ({ field, label, required, hint, tools }) =>
      headed(
        { label, required },
        <RichEditor {...{ label, hint, tools }} value={draft[field]} onChange={set(field)} />,
      ),
    // Can only be read: nothing here writes to the draft. Line breaks within the value are kept.
    fact: ({ field, label, required }) => (
      <Cell
        title={label}
        titleClass="van-field__label"
        valueClass="text-left! text-ink! wrap-anywhere whitespace-pre-line"
        required={required}
        value={draft[field]}
      />
    ),
    // The draft holds the number 1 or 0, not a boolean. The comparison is strict, so `true`, "1"
    // or a missing value shows as not ticked. With a `text`, the label stands on the left and the
    // text beside the box; without one, the label itself moves beside the box.
    tick: ({ field, label, required, text }) => (
      <Cell title={text && label} titleClass="van-field__label" valueClass={text && 'text-left!'} required={required}>
        <Checkbox
          class="min-h-6"
          shape="square"
          modelValue={draft[field] === 1}
          onUpdate:modelValue={(ticked: boolean) => set(field)(Number(ticked))}
        >
          {text ?? label}
        </Checkbox>
      </Cell>
    ),
    // The lengths of all option texts are added up: 是 and 否 make 2, which is short, while 已完成 and
    // 未完成 make 6 and put the label on top. A short row still gets its label on top if the label
    // has more than 6 characters.
    radio: ({ field, label, required, options }) => {
      // A yes or no stands beside its question.
      const short = options.reduce((sum, [, text]) => sum + text.length, 0) < 5
      // The draft receives the code of the option, not its text.
      const input = () => (
        <RadioGroup v-model={draft[field]} class={['gap-x-8', short && '-my-2.5']} direction="horizontal">
          {options.map(([code, text]) => (
            <Radio key={code} name={code} class="min-h-11 mr-0!">
              {text}
            </Radio>
          ))}
        </RadioGroup>
      )
      return (
        <Field
          label={label}
          labelAlign={short ? labelPlace(label) : 'top'}
          center={short}
          required={required}
          v-slots={{ input }}
        />
      )
    },
    // The option texts are the stored values too, so a text that is reworded no longer matches
    // what older drafts hold. They also serve as keys and must differ from each other.
    ticks: row =>
      headed(
        row,
        <CheckboxGroup
          v-model={draft[row.field]}
          class="gap-x-8"
          direction="horizontal"
          shape="square"
          disabled={row.locked}
        >
          {row.options.map(option => (
            <Checkbox key={option} name={option} class="min-h-11 mr-0!">
              {option}
            </Checkbox>
          ))}
        </CheckboxGroup>,
      ),
    pick: ({ field, label, required, hint, options }) => (
      <PickField
        label={label}
        required={required}
        placeholder={hint}
        value={draft[field]}
        options={options}
        onChange={set(field)}
      />
    ),
    // Fills two fields of the draft at once: the id, as a string, under `field` and the name under
    // `text`. Both must change together, or the name shown would belong to another id. `fields` is
    // worked out anew from the draft on each draw, so it follows the other answers.
    option: ({ field, text, label, required, hint, options: { endpoint, fields, only, nameOf } }) => (
      <OptionField
        label={label}
        required={required}
        placeholder={hint}
        value={draft[text]}
        id={draft[field]}
        endpoint={endpoint}
        fields={fields?.(draft)}
        only={only}
        nameOf={nameOf}
        onChange={({ _id, name }) => Object.assign(draft, { [field]: String(_id), [text]: name })}
      />
    ),
    // `bounds` runs when the sheet is about to open, and only once `waits` finds nothing lacking,
    // so it may rely on the fields that `needs` checks. A row without bounds gets an empty object,
    // not null, and opens freely.
    moment: ({ field, label, title, required, hint, precision, needs, bounds = () => ({}) }) => (
      <MomentField
        label={label}
        title={title}
        required={required}
        placeholder={hint}
        value={draft[field]}
        precision={precision}
        bounds={() => (waits(needs) ? null : bounds(draft))}
        onChange={set(field)}
      />
    ),
    // `open` is handed the draft and stores the choice by itself; its result is not used. While
    // `waits` returns true, it is not called at all.
    choice({ field, label, required, hint = '请选择', needs, open, typed }) {
      const choose = () => waits(needs) || open(vek, draft)
      const shared = { label, required, placeholder: hint }
      if (!typed) return <ChoiceField {...shared} value={draft[field]} onTap={choose} />
      const button = () => (
        <IconButton class="-my-2 -mr-3 text-faint" icon="next" label={`选择${label}`} onTap={choose} />
      )
      // Focus on an empty field leads to the chooser. Once there is a text, focus lets the user
      // edit it, and the button at the end opens the chooser.
      const enter = ({ target }: Event) => {
        if (draft[field]) return
        ;(target as HTMLElement).blur()
        // The focus is given up first, so the field does not keep it behind what opens. If
        // something is still lacking, the field just ends up without focus.
        choose()
      }
      // Long names take several lines, but hold none.
      const name = { type: 'textarea', rows: 1, autosize: true } as const
      // A typed or pasted break vanishes without a space in its place: "A\nB" becomes "AB".
      const oneLine = (text: string) => text.replace(/\n/g, '')
      return (
        <Field
          {...{ ...shared, ...name }}
          v-model={draft[field]}
          center
          formatter={oneLine}
          onFocus={enter}
          v-slots={{ button }}
        />
      )
    },
    // No `onChange` is passed: the field gets the draft's own value. A `limit` given as a function
    // is worked out from the draft on each draw, and of `film` only its presence counts.
    pictures: row => {
      const { field, limit, picks, gallery, atOnce, camera, addFirst, film, firm } = row
      return headed(
        row,
        <PictureField
          {...{ picks, gallery, atOnce, camera, addFirst, firm }}
          limit={typeof limit === 'function' ? limit(draft) : limit}
          pictures={draft[field]}
          films={!!film}
        />,
      )
    },
  }

  // Rows of kind `own` bring their own `draw` and have no entry in `controls`. With a label they
  // are set below it like an editor; without one, they are drawn bare.
  return (row: Row): unknown => {
    // The cast is needed because the compiler cannot tell that the function found under `row.kind`
    // takes this very row; the type of `controls` ensures that it does.
    if (row.kind !== 'own') return (controls[row.kind] as (row: FieldRow) => unknown)(row)
    return row.label ? headed(row, row.draw(draft)) : row.draw(draft)
  }
}
