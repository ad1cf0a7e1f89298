import { Button, CellGroup } from 'vant'
import { cloneVNode, reactive, shallowReactive, type VNode } from 'vue'
import { type Check, type Draft, firstFault } from '../../client/form_check'
import { inOrder } from '../../client/in_order'
import { recordOf, recordOrNone } from '../../client/records'
import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { useConfirmPopup } from '../page/confirm_popup'
import { TitleButton } from '../page/title_button'
import { formControls } from './form_controls'
import { pictureIds, uploadPictures } from './picture_field'
import type { Action, FieldRow, RecordForm, Row } from './record_form'
import { say, submit } from './submission'

/** What a field holds that nobody has filled. */
function emptyField({ kind }: FieldRow): unknown {
  if (kind === 'pictures' || kind === 'ticks') return []
  return kind === 'tick' ? 0 : ''
}

/** What a record leaves empty stays as it began, and is sent empty. */
const given = (found: Draft = {}): Draft =>
  Object.fromEntries(Object.entries(found).filter(([, value]) => value !== undefined))

const fieldsOf = ({ rows }: Pick<RecordForm, 'rows'>) =>
  rows.flat().filter(row => typeof row !== 'string' && row.kind !== 'own') as FieldRow[]
/** The fields whose faults a row shows. */
const faultsOf = (row: Row): readonly string[] => [
  ...(row.kind === 'own' ? [] : [row.field]),
  ...(row.kind === 'option' ? [row.text] : []),
  ...(row.faults ?? []),
]
const shows = ({ shown }: Row, draft: Draft) => !shown || !!shown(draft)

/** What is wrong with what stands in a form; rows that do not show are not looked at. */
export function faultIn(form: Pick<RecordForm, 'rows'>, checks: readonly Check[], draft: Draft): Check | undefined {
  const fields = fieldsOf(form)
  /** A field may have several rows, of which one shows at a time. */
  function isHidden(field: string): boolean {
    const own = fields.filter(row => row.field === field)
    return own.length > 0 && !own.some(row => shows(row, draft))
  }
  return firstFault(
    draft,
    checks.filter(([field]) => !isHidden(field)),
  )
}

/** Brings a form to life: what stands in it, its rows, and its buttons. */
export function useForm(vek: Vek, form: RecordForm) {
  const fields = fieldsOf(form)
  const pictures = fields.filter(row => row.kind === 'pictures')
  const loads = form.loads ?? []
  const draft: Draft = reactive({
    ...Object.fromEntries(fields.map(row => [row.field, emptyField(row)])),
    ...given(form.start),
  })
  const state = shallowReactive({ busy: false })
  const awaited = shallowReactive(new Set(loads.filter(({ optional }) => !optional)))
  const { ConfirmPopup, initPoper, leave } = useConfirmPopup(form.answers)

  /** What the start or the server has for each field; what stands there instead is somebody's own. */
  const put = new Map(Object.entries(draft).map(([name, value]) => [name, JSON.stringify(value)]))
  const isOwn = (name: string) => JSON.stringify(draft[name]) !== put.get(name)
  /** Fields that are filled together are kept together, such as province and city. */
  const together = form.rows.flatMap(block => block.flatMap(row => (typeof row === 'string' ? [] : [faultsOf(row)])))
  function fill(found: Draft): void {
    const kept = new Set(Object.keys(draft).filter(isOwn))
    for (const names of together) if (names.some(isOwn)) for (const name of names) kept.add(name)
    for (const [name, value] of Object.entries(given(found))) {
      put.set(name, JSON.stringify(value))
      if (!kept.has(name)) draft[name] = value
    }
  }

  /** Records that a save without an answer may have made: the next one must name them. */
  const owed = new Set<(typeof loads)[number]>()
  const orders = loads.map(inOrder)
  /** `then` runs once all answers have come that the form waits for, and not for whoever has gone back meanwhile. */
  function load(then?: () => void): void {
    const due = new Set(loads.filter(({ optional }) => !optional))
    const ended = () => {
      if (due.size) return
      then?.()
      then = undefined
    }
    for (const [at, asked] of loads.entries()) {
      if (then && asked.optional) continue
      const { endpoint, fields, method, mayLack, take } = asked
      const counts = orders[at]()
      const arrived = (answer: unknown) => {
        if (answer === null) return
        const record = recordOf(answer)
        const none = record ? undefined : recordOrNone(answer)
        // What says neither leaves it open whether there is one by now.
        if (mayLack && !record && !none) {
          if (then) say(vek, '提交失败，请稍后重试', form.voice)
          return
        }
        due.delete(asked)
        if (!counts()) return
        // Where there is none, nothing has come of it; right after a lost answer something still may.
        if (then) owed.delete(asked)
        const found = record ? take(record, draft) : mayLack && none
        if (!found) return
        fill(found)
        awaited.delete(asked)
      }
      const refused = mayLack === 'refused' ? () => arrived('') : undefined
      vek.ajax(endpoint, fields, arrived, { method, present: true, refused, ended })
    }
  }
  load()
  for (const row of fields) {
    for (const [event, hear] of Object.entries(row.hears ?? {})) {
      vek.window.on(event, detail => Object.assign(draft, hear(detail, draft)))
    }
  }

  /** Where the faults of each field are shown. */
  const places = new Map<string, HTMLElement>()
  function passes(checks: readonly Check[]): boolean {
    const fault = faultIn(form, checks, draft)
    if (!fault) return true
    const [field, words] = fault
    say(vek, words, form.voice, () => {
      const place = places.get(field)
      place?.scrollIntoView({ block: 'center', behavior: 'smooth' })
      const tint = { backgroundColor: 'var(--theme-soft)' }
      place?.animate([tint, tint, {}], 2000)
    })
    return false
  }

  function request(): Fields {
    const sent = Object.entries(draft).filter(([field]) => !field.startsWith('$'))
    const ids = pictures.map(({ field, newFirst, film }) => {
      const all = pictureIds(draft[field], newFirst)
      return film && draft[field][0]?.film ? { [field]: undefined, [film]: all } : { [field]: all }
    })
    return Object.assign(Object.fromEntries(sent), ...ids)
  }
  async function save({
    save,
    fields = sent => sent,
    bare,
    record,
    failed,
    voice = form.voice,
    done,
  }: Action): Promise<void> {
    const ended = () => {
      state.busy = false
    }
    state.busy = true
    const uploads = pictures.map(({ field, atOnce, isPublic = atOnce === 'public', uncut }) =>
      uploadPictures(vek, draft[field], isPublic, uncut),
    )
    if ((await Promise.all(uploads)).includes(false)) return ended()
    const lost = () => {
      for (const asked of loads) if (!asked.optional) owed.add(asked)
      // What the server has may be this or the value before: whatever is typed from now on is somebody's own.
      for (const name of Object.keys(draft).filter(isOwn)) put.delete(name)
    }
    const how = { bare, record, failed, voice, ended, lost }
    submit(vek, save, fields(request(), draft), (_, answer) => done(vek, answer, draft), how)
  }
  const begin = (action: Action) => {
    if (action.first) action.first(vek, draft, () => save(action))
    else save(action)
  }
  function tap(action: Action): void {
    const { checks = [], question, asksFirst } = action
    if (state.busy) {
      if (form.busy) vek.toast(form.busy)
    } else if (owed.size) {
      load(() => form.instead?.(draft) || tap(action))
    } else if (!question) {
      if (passes(checks)) begin(action)
    } else if (asksFirst || passes(checks)) {
      initPoper('提示', question(draft), () => passes(checks) && begin(action))
    }
  }

  const draw = formControls(vek, draft, needs => !!needs && !passes([needs]))
  const block = (block: RecordForm['rows'][number], at: number) => {
    const heading = block.find(row => typeof row === 'string')
    const shown = block.filter(row => typeof row !== 'string').filter(row => shows(row, draft))
    return (
      shown.length > 0 && (
        <CellGroup key={at} inset title={heading} class={['overflow-clip!', !heading && 'my-3!']}>
          {shown.map(row => {
            const drawn = draw(row) as VNode
            const told = faultsOf(row)
            if (!told.length) return drawn
            // What opens over a field stands beside it, and the two begin with an empty text.
            const keep = ({ el }: VNode) => {
              const place = el instanceof Text ? el.nextElementSibling : el
              for (const field of told) places.set(field, place as HTMLElement)
            }
            return cloneVNode(drawn, { onVnodeMounted: keep })
          })}
        </CellGroup>
      )
    )
  }
  const inBar = form.actions.filter(({ bar }) => bar)
  const inFoot = form.actions.filter(({ bar }) => !bar)

  return {
    draft,
    load,
    /** Whether a record that the form is about has not come. */
    missing: () => awaited.size > 0,
    /** What a page shows of the form. */
    parts: {
      default: () => [form.rows.map(block), <ConfirmPopup onClick={leave} />],
      actions: () => [
        form.link && <TitleButton text={form.link.text} onTap={() => form.link?.open(vek)} />,
        inBar.map(action => <TitleButton key={action.text} text={action.text} onTap={() => tap(action)} />),
      ],
      ...(inFoot.length > 0 && {
        foot: () => (
          <div class="flex gap-3">
            {form.cancel && (
              <Button block onClick={() => form.cancel?.(vek)}>
                {form.cancelText ?? '取消'}
              </Button>
            )}
            {inFoot.map((action, at) => (
              <Button
                key={action.text}
                block
                type={at === inFoot.length - 1 ? 'primary' : 'default'}
                onClick={() => tap(action)}
              >
                {action.text}
              </Button>
            ))}
          </div>
        ),
      }),
    },
  }
}
