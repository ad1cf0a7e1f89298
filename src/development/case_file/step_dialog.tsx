/*
 * Asks for the few details that a step needs before a request completes it. `actionForm` turns a
 * `StepAction` and a record into a `RecordForm`, taking each row from `rowKinds`; `StepDialog`
 * hands that form to `useForm` and lays out the parts that come back. What is entered lives in the
 * form's draft, which `send` joins with the record's id when the form is saved.
 */
import { Field } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { form, type RecordForm, type Row, type RowOf } from '../../core/kit/forms/record_form'
import { useForm } from '../../core/kit/forms/use_form'
import { RetryLine } from '../../core/kit/page/retry'
import type { DevelopmentRecord } from '../development_record'
import type { ActionField, StepAction } from '../steps'

/** Somebody of a branch and those below it. */
export const memberOf = (bumenId?: string): RowOf<'option'>['options'] => ({
  endpoint: 'recruit/findUserByBumenId',
  fields: () => ({ bumenId }),
})

/**
 * Keyed by the kinds of `ActionField`, so a kind added there does not compile until it has a row
 * here.
 */
const rowKinds: Record<ActionField['kind'], (field: ActionField, record: DevelopmentRecord) => Row> = {
  date: ({ field, label }): Row => ({ kind: 'moment', precision: 'day', field, label, hint: '请选择', required: true }),
  person: ({ field, label, name = '' }, { bumenId }): Row => ({
    kind: 'option',
    field,
    text: name,
    label,
    hint: '请选择',
    required: true,
    options: memberOf(bumenId),
  }),
  // The row draws its own input and therefore has to bind it to `draft[field]` itself; otherwise
  // the entry would never reach `send`.
  months: ({ field, label }) => ({
    kind: 'own',
    draw: draft => (
      <Field
        v-model={draft[field]}
        label={label}
        labelAlign="top"
        required
        labelClass="max-w-none!"
        inputmode="numeric"
        placeholder="请输入"
        v-slots={{ button: () => '个月提交一篇' }}
      />
    ),
  }),
}

/** What is asked before a request completes a step. */
export function actionForm(
  { endpoint, id, title, fields = [], checks }: StepAction,
  record: DevelopmentRecord,
  done: () => void,
  cancel: () => void,
): RecordForm {
  // An action may name the field that carries the record's id; without one it is `recid`, as in {
  // recid: '7', ...draft }. The draft is spread last, so a form field of the same name would
  // replace the id.
  const send = (draft: object) => ({ [id ?? 'recid']: record._id, ...draft })
  // All fields form one group and start as empty text. An action without fields gives an empty
  // group and an empty start, which leaves only the title and the button.
  return form({
    title,
    cancel,
    rows: [fields.map(field => rowKinds[field.kind](field, record))],
    start: Object.fromEntries(fields.map(({ field }) => [field, ''])),
    actions: [{ text: '确定', save: endpoint, bare: true, checks, fields: send, done }],
  })
}

/** A short form in a sheet over the screen. */
export const StepDialog = defineComponent((props: { form: RecordForm; text?: string }) => {
  const vek = useVek()
  // The form is taken once, during setup. To show another form, mount a new dialog: a changed prop
  // would alter the title but not the rows.
  const { parts, missing, load } = useForm(vek, props.form)
  return () => (
    <div class="bg-ground pb-3 [--label-width:auto] [&_.van-field\_\_label]:max-w-[max(7.2em,45%)]">
      <header class="bg-white px-12 py-4 text-center">
        <h2 class="text-lg font-medium">{props.form.title}</h2>
        {props.text && <p class="pt-1">{props.text}</p>}
      </header>
      {missing() ? (
        vek.window.idle && <RetryLine onTap={load} />
      ) : (
        <>
          {parts.default()}
          <div class="px-4 pt-1">{parts.foot?.()}</div>
        </>
      )}
    </div>
  )
})
