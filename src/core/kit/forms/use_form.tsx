import { Button, Cell, CellGroup, Checkbox, Field, Radio, RadioGroup } from 'vant'
import { reactive, shallowReactive } from 'vue'
import { type Draft, firstFault } from '../../client/form_check'
import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { useConfirmPopup } from '../page/confirm_popup'
import { ChoiceField } from './choice_field'
import { MomentField } from './moment_field'
import { OptionField } from './option_field'
import { PictureField, pictureIds, uploadPictures } from './picture_field'
import type { Action, FieldRow, RecordForm, Row, RowOf } from './record_form'
import { RichEditor } from './rich_editor'
import { say, submit } from './submission'

type RowKind = FieldRow['kind']
type Heading = { label?: string; hint?: string; required?: boolean }

export type FormInUse = ReturnType<typeof useForm>

/** Brings a form to life: what stands in it, its rows, and its buttons. */
export function useForm(vek: Vek, form: RecordForm) {
  const rows = form.rows.flat().filter(row => typeof row !== 'string')
  const fieldRows = rows.filter(row => row.kind !== 'own')
  const pictureRows = fieldRows.filter(row => row.kind === 'pictures')
  const empty = fieldRows.map(({ kind, field }) => [field, { pictures: [], tick: 0 }[kind as 'tick'] ?? ''])
  const draft: Draft = reactive({ ...Object.fromEntries(empty), ...form.start })
  const loads = form.loads ?? []
  const state = shallowReactive({ busy: false, awaited: loads.filter(({ optional }) => !optional).length })
  const { ConfirmPopup, initPoper, leave } = useConfirmPopup()

  for (const { endpoint, fields, optional, take } of loads) {
    vek.ajax(endpoint, fields, answer => {
      const found = answer !== null && take(answer, draft)
      if (!found) return
      Object.assign(draft, found)
      if (!optional) state.awaited--
    })
  }
  for (const row of fieldRows) {
    if (row.kind !== 'choice') continue
    for (const [event, hear] of Object.entries(row.hears)) {
      vek.window.on(event, detail => Object.assign(draft, hear(detail, draft)))
    }
  }

  const shows = ({ shown }: Row) => !shown || !!shown(draft)
  const isHidden = (field: string) => {
    const own = fieldRows.filter(row => row.field === field)
    return own.length > 0 && !own.some(shows)
  }

  /** Says what a row waits for. */
  function waits({ needs }: RowOf<'moment' | 'choice'>): boolean {
    const fault = needs && firstFault(draft, [needs])
    if (fault) say(vek, fault, form.voice)
    return !!fault
  }

  function request(): Fields {
    const sent = Object.entries(draft).filter(([field]) => !field.startsWith('$'))
    const pictures = pictureRows.map(({ field, newFirst }) => [field, pictureIds(draft[field], newFirst)])
    return { ...Object.fromEntries(sent), ...Object.fromEntries(pictures) }
  }
  function passes({ checks = [] }: Action): boolean {
    const fault = firstFault(
      draft,
      checks.filter(([field]) => !isHidden(field)),
    )
    if (fault) say(vek, fault, form.voice)
    return !fault
  }
  async function save({ save, fields = sent => sent, bare, failed, done }: Action): Promise<void> {
    const ended = () => {
      state.busy = false
    }
    state.busy = true
    for (const { field } of pictureRows) if (!(await uploadPictures(vek, draft[field]))) return ended()
    submit(vek, save, fields(request()), (_, answer) => done(vek, answer, draft), {
      ...{ bare, failed, voice: form.voice, ended },
    })
  }
  function tap(action: Action): void {
    if (state.busy) {
      if (form.busy) vek.toast(form.busy)
      return
    }
    const { question, asksFirst } = action
    if (!asksFirst && !passes(action)) return
    const go = () => (!asksFirst || passes(action)) && save(action)
    if (question) initPoper('提示', question(draft), go)
    else go()
  }

  const headed = ({ label, required, hint }: Heading, content: unknown) => (
    <>
      <Cell title={label} label={hint} required={required} border={false} />
      <div class="px-4 pb-4">{content}</div>
    </>
  )
  const controls: { [K in RowKind]: (row: RowOf<K>) => unknown } = {
    text: ({ field, label, required, hint = '请输入文本' }) => (
      <Field v-model={draft[field]} label={label} required={required} placeholder={hint} />
    ),
    area: ({ field, label, required, hint = '请输入', lines = 2 }) => (
      <Field
        v-model={draft[field]}
        type="textarea"
        rows={lines}
        autosize
        label={label}
        labelAlign="top"
        required={required}
        placeholder={hint}
      />
    ),
    editor: row =>
      headed(
        row,
        <RichEditor
          label={row.label}
          value={draft[row.field]}
          tools={row.tools}
          onChange={(markup: string) => {
            draft[row.field] = markup
          }}
        />,
      ),
    fact: ({ field, label }) => (
      <Cell title={label} titleClass="van-field__label" valueClass="text-left! wrap-anywhere" value={draft[field]} />
    ),
    tick: ({ field, label }) => (
      <Cell>
        <Checkbox
          class="min-h-6"
          shape="square"
          modelValue={draft[field] === 1}
          onUpdate:modelValue={(ticked: boolean) => {
            draft[field] = Number(ticked)
          }}
        >
          {label}
        </Checkbox>
      </Cell>
    ),
    radio: ({ field, label, required, options }) => (
      <Field label={label} labelAlign="top" required={required}>
        {{
          input: () => (
            <RadioGroup v-model={draft[field]} class="gap-x-8" direction="horizontal">
              {options.map(([code, text]) => (
                <Radio key={code} name={code} class="min-h-11 mr-0!">
                  {text}
                </Radio>
              ))}
            </RadioGroup>
          ),
        }}
      </Field>
    ),
    option: ({ field, text, label, required, hint, options: { endpoint, fields } }) => (
      <OptionField
        label={label}
        required={required}
        placeholder={hint}
        value={draft[text]}
        endpoint={endpoint}
        fields={fields?.(draft)}
        onChange={({ _id, name }) => Object.assign(draft, { [field]: String(_id), [text]: name })}
      />
    ),
    moment: row => (
      <MomentField
        label={row.label}
        required={row.required}
        placeholder={row.hint}
        value={draft[row.field]}
        precision={row.precision}
        bounds={() => (waits(row) ? null : (row.bounds?.(draft) ?? {}))}
        onChange={moment => {
          draft[row.field] = moment
        }}
      />
    ),
    choice: row => (
      <ChoiceField
        label={row.label}
        required={row.required}
        placeholder={row.hint}
        value={draft[row.field]}
        onTap={() => waits(row) || row.open(vek, draft)}
      />
    ),
    pictures: row => headed(row, <PictureField pictures={draft[row.field]} addFirst={row.addFirst} />),
  }
  function drawn(row: Row): unknown {
    if (row.kind !== 'own') return (controls[row.kind] as (row: FieldRow) => unknown)(row)
    return row.label ? headed(row, row.draw(draft)) : row.draw(draft)
  }

  const block = (rows: RecordForm['rows'][number], at: number) => {
    const heading = rows.find(row => typeof row === 'string')
    const shown = rows.filter(row => typeof row !== 'string').filter(shows)
    return (
      shown.length > 0 && (
        <CellGroup key={at} inset title={heading} class={['overflow-clip!', !heading && 'my-3!']}>
          {shown.map(drawn)}
        </CellGroup>
      )
    )
  }

  return {
    form,
    draft,
    /** Whether a record that the form is about has not come. */
    missing: () => state.awaited > 0,
    rows: () => (
      <>
        {form.rows.map(block)}
        <ConfirmPopup onClick={leave} />
      </>
    ),
    actions: () =>
      form.actions
        .filter(({ bar }) => bar)
        .map(action => (
          <button type="button" class="h-12 px-2" onClick={() => tap(action)}>
            {action.text}
          </button>
        )),
    buttons: () =>
      form.actions
        .filter(({ bar }) => !bar)
        .map((action, at, all) => (
          <Button block type={at === all.length - 1 ? 'primary' : 'default'} onClick={() => tap(action)}>
            {action.text}
          </Button>
        )),
  }
}
