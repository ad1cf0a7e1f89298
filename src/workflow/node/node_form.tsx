import { Field } from 'vant'
import { Fragment, reactive, shallowReactive } from 'vue'
import type { Check, Draft } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { textOf } from '../../core/client/texts'
import { numberIn } from '../../core/client/typed_number'
import type { Vek } from '../../core/client/vek'
import { Attachments } from '../../core/kit/display/attachments'
import { Gallery } from '../../core/kit/display/gallery'
import { formControls, labelPlace } from '../../core/kit/forms/form_controls'
import type { Picture } from '../../core/kit/forms/picture_field'
import type { FieldRow, Row } from '../../core/kit/forms/record_form'
import { useRecord } from '../../core/kit/page/record'
import { type FieldControl, fieldTypes } from '../../core/kit/typed_fields/field_types'
import type { NodeDetails, NodeField } from '../workflow_record'

/**
 * The form of a workflow's node, whose fields the server describes. A screen calls `useNodeForm` once, draws `form.rows()`
 * when the form has come, and sends what `form.collect()` answers along with an action:
 *
 *   const node = useNodeForm(vek)
 *   node.details.value?.executableActionList            // what can be done here
 *   node.form?.rows()                                   // the controls, for a CellGroup
 *   const filled = node.form?.collect()                 // undefined after saying what is missing
 *
 * What somebody has put into a field stays there, however often the server describes the form.
 */
export function useNodeForm(vek: Vek, looks?: Looks) {
  const node = shallowReactive({ form: undefined as NodeForm | undefined })
  const draft: Draft = reactive({})
  /** What the server had put into each field. */
  const given: Record<string, string> = {}
  const fields = { workflowNodeId: vek.param('workflowNodeId') }
  const details = useRecord<NodeDetails>(vek, 'workflow/getNodeDetails', fields, ({ extFieldList, resultList }) => {
    const describe = (field: NodeField): Described => {
      const key = keyOf(field)
      const touched = key in draft && JSON.stringify(draft[key]) !== given[key]
      // What was chosen at an earlier node stands fast; this one's own choices can be changed when it comes up again.
      const isEarlier = !touched && !listOf(resultList).length && listOf(field.value).length > 0
      const fixed = field.readOnly || isEarlier
      if (fixed || !touched) draft[key] = startOf(field)
      given[key] = JSON.stringify(startOf(field))
      return { ...field, fixed }
    }
    node.form = nodeForm(vek, listOf<NodeField>(extFieldList).map(describe), draft, looks)
  })
  return {
    details,
    get form() {
      return node.form
    },
  }
}

interface Looks {
  /** Fields that can only be read stand among the others, locked, and those that hold a value have a border. */
  whole?: boolean
  /** Fields that can only be read stand nowhere on the screen. */
  openOnly?: boolean
}

interface Described extends NodeField {
  /** What it holds cannot be changed here. */
  fixed?: boolean
}

/** Both maps of values as the request carries them. */
type FilledForm = Record<'formDataJSONStr' | 'nodeFormDataJSONStr', string>

type NodeForm = ReturnType<typeof nodeForm>

/** All picture tiles of a screen together, the tiles that add included. */
const mostTiles = 10

export const controlOf = ({ dataType }: NodeField): FieldControl => fieldTypes[Number(dataType)]?.filled ?? 'number'

/** What a field holds, as a list; anything else is an empty one. */
export const listOf = <T,>(value: unknown): T[] => (Array.isArray(value) ? value.filter(item => item != null) : [])

/** What a field holds, as text. */
export const plainValue = (value: NodeField['value']): string => (Array.isArray(value) ? value.join() : textOf(value))

export const NodeFiles = ({ value }: Pick<NodeField, 'value'>) => (
  <Attachments
    files={listOf<{ path: string; name: string }>(value).map(({ path, name }) => ({
      id: path,
      address: storedAddress(path),
      name: name || path,
    }))}
  />
)

export const NodePictures = ({ value }: Pick<NodeField, 'value'>) => (
  <Gallery group pictures={listOf<string>(value).map(id => storedAddress(id))} />
)

/** Chosen words in the order of the options; those that are no longer offered come last. */
const inOrder = (chosen: string[], options: string[]): string[] => [
  ...options.filter(option => chosen.includes(option)),
  ...chosen.filter(word => !options.includes(word)),
]

/** Its place in the form, which others may join or leave. */
const keyOf = ({ name, dataType, workflowFromType }: NodeField) => [name, dataType, workflowFromType].join()

/** What a field's control starts with. */
function startOf(field: NodeField): unknown {
  const control = controlOf(field)
  const list = listOf<string>(field.value)
  if (control === 'pictures') return list.map((id): Picture => ({ id, address: storedAddress(id) }))
  return control === 'ticks' || control === 'files' ? list : plainValue(field.value)
}

/** What is sent of what a control holds. */
function sentOf(field: NodeField, held: Draft[string]): string | string[] {
  const control = controlOf(field)
  if (control === 'pictures') return (held as Picture[]).flatMap(({ id }) => id ?? [])
  if (control === 'ticks') return inOrder(held, listOf(field.valueOptionList))
  // A number that was only begun is none.
  return control === 'number' && /^[-.]+$/.test(held) ? '' : held
}

type Shared = Pick<FieldRow, 'field' | 'label' | 'required'>

const none = () => <p class="text-faint">暂无</p>

function nodeForm(vek: Vek, fields: Described[], draft: Draft, { whole, openOnly }: Looks = {}) {
  const all = fields.map(field => ({ field, key: keyOf(field) }))
  const open = all.filter(({ field }) => !field.readOnly)
  const pictures = (openOnly ? open : all).filter(({ field }) => controlOf(field) === 'pictures')

  const tilesElsewhere = (own: string) =>
    pictures.reduce((sum, { key }) => sum + 1 + (key === own ? 0 : draft[key].length), 0)

  const rows: Record<FieldControl, (shared: Shared, field: Described) => Row> = {
    text: (shared): Row => ({ kind: 'text', hint: whole ? '' : '请输入', ...shared }),
    number: (shared): Row => ({ kind: 'text', hint: '', signed: true, ...shared, keeps: numberIn }),
    moment: shared => ({ kind: 'moment', ...shared }),
    pick: (shared, { valueOptionList }) => {
      const options = listOf<string>(valueOptionList).map(option => [option, option] as const)
      return { kind: 'pick', ...shared, options: options.length ? [['', '请选择'], ...options] : [] }
    },
    ticks: (shared, { value, valueOptionList, fixed }): Row => {
      const options = listOf<string>(valueOptionList)
      const chosen = inOrder(listOf(value), options)
      return {
        kind: 'ticks',
        ...shared,
        locked: fixed,
        options: fixed ? chosen : [...new Set([...options, ...chosen])],
      }
    },
    area: shared => ({ kind: 'area', ...shared }),
    files: (shared, { value }) => ({
      kind: 'own',
      ...shared,
      draw: () => (listOf(value).length ? <NodeFiles value={value} /> : <p class="text-muted">请前往pc端上传文件。</p>),
    }),
    pictures: (shared, { value, fixed }): Row =>
      fixed
        ? { kind: 'own', ...shared, draw: () => <NodePictures value={value} /> }
        : {
            kind: 'pictures',
            atOnce: 'public',
            camera: true,
            addFirst: true,
            ...shared,
            limit: () => mostTiles - tilesElsewhere(shared.field),
          },
  }

  /** A field that can only be read, drawn as the others are. */
  function lockedRow(shared: Shared, field: Described): Row {
    const control = controlOf(field)
    const isList = control === 'files' || control === 'pictures' || control === 'ticks'
    if (isList)
      return listOf(field.value).length ? rows[control](shared, field) : { kind: 'own', ...shared, draw: none }
    const { label } = shared
    const draw = () => (
      <Field
        modelValue={draft[shared.field]}
        label={label}
        type="textarea"
        rows={1}
        autosize
        labelAlign={labelPlace(label)}
        disabled
      />
    )
    return { kind: 'own', draw }
  }

  const control = formControls(vek, draft, () => false)
  const row = ({ field, key }: (typeof all)[number]) => {
    const { nameDisp: label, readOnly, required } = field
    const made = readOnly
      ? lockedRow({ field: key, label }, field)
      : rows[controlOf(field)]({ field: key, label, required }, field)
    return whole && plainValue(field.value) ? (
      <div key={key} class="overflow-hidden rounded-lg border border-line">
        {control(made)}
      </div>
    ) : (
      <Fragment key={key}>{control(made)}</Fragment>
    )
  }

  const chosen: FieldControl[] = ['moment', 'pick', 'ticks']
  const checks = open
    .filter(({ field }) => field.required)
    .map(
      ({ field, key }): Check => [key, `${chosen.includes(controlOf(field)) ? '请选择' : '请填写'}${field.nameDisp}`],
    )

  return {
    /** A node may offer actions without any fields. */
    isEmpty: !fields.length,
    rows: () => (whole ? all : open).map(row),
    /** What is sent, or nothing after saying what is missing. Files stay as they are, and so does what is locked. */
    collect(): FilledForm | undefined {
      const values = Object.fromEntries(open.map(({ field, key }) => [key, sentOf(field, draft[key])]))
      if (!vek.validate(values, checks)) return
      const map = (ofInstance: boolean) =>
        JSON.stringify(
          Object.fromEntries(
            open
              .filter(({ field }) => same(field.workflowFromType, 1) === ofInstance && controlOf(field) !== 'files')
              .map(({ field, key }) => [field.name, values[key]]),
          ),
        )
      return { formDataJSONStr: map(true), nodeFormDataJSONStr: map(false) }
    },
  }
}
