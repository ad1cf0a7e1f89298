import { defineComponent, shallowReactive } from 'vue'
import type { Draft } from '../../core/client/form_check'
import { inOrder } from '../../core/client/in_order'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { useRoles } from '../../core/client/roles'
import { useVek } from '../../core/client/vek'
import type { LabelRow } from '../../core/kit/display/label_rows'
import { type Step, Steps } from '../../core/kit/display/steps'
import { type Submission, submit } from '../../core/kit/forms/submission'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { Retry } from '../../core/kit/page/retry'
import { askWords } from '../../platform/windows/dialogs'
import {
  type Affair,
  type AffairModule,
  type AffairParams,
  affairModules,
  affairOf,
  type StageRecord,
} from './affair_record'
import type { AffairStep } from './affair_step'
import { affairSteps } from './affair_steps'

interface SavedAffair {
  entity?: { _id?: string }
}

interface FormProps {
  step: AffairStep
  /** What every step is sent with. */
  common: Fields
  onSaved: (answer: SavedAffair) => void
}

const StepForm = defineComponent((props: FormProps) => {
  const { rows, start, checks, fields = sent => sent, next } = props.step.form!
  const { parts } = useForm(useVek(), {
    title: '',
    voice: 'plain',
    rows: [rows],
    start: { ...start, $moduleCode: props.common.moduleCode },
    actions: [
      {
        text: '提交',
        checks,
        save: 'app/affair/upsert',
        bare: true,
        fields(sent: Draft) {
          const state = typeof next === 'function' ? next(sent) : next
          return { ...fields(sent), ...props.common, state, nextState: state, imageIdStr: sent.imageIdStr }
        },
        done: (_, answer) => props.onSaved(answer),
      },
    ],
  })
  return () => (
    // As wide as the page, over the line that joins the steps.
    <div class="relative mt-2 -mr-4 -ml-11 flow-root bg-ground pb-3 in-[li:last-child]:-mb-7">
      {parts.default()}
      <div class="px-3">{parts.foot?.()}</div>
    </div>
  )
})

/** One affair from its beginning: the steps that have been taken, and the next one for whoever may take it. */
export default defineComponent((props: { module: AffairModule }) => {
  const vek = useVek()
  const { moduleCode = '', affairId } = vek.params<AffairParams>()
  const state = shallowReactive({ id: affairId, affair: undefined as Affair | undefined, failed: false })
  /** What the requester wrote and could not send, by the step that it is about. */
  const words = new Map<unknown, string>()

  const order = inOrder()
  function load(): void {
    if (!state.id) return
    const counts = order()
    let found: Affair | undefined
    const take = (answer: unknown) => {
      found = affairOf(answer)
      if (found && counts()) state.affair = found
    }
    const ended = () => {
      state.failed ||= !found
    }
    vek.ajax('app/affair/fidAffair', { affairId: state.id }, take, { present: true, ended })
  }
  const roles = useRoles(vek, load)
  // Somebody else may have taken the step; if not, what was written stays.
  vek.window.on('refresh', load)

  /** The old state is taken away at once, lest the same step be taken twice. */
  function clear(id = state.id): void {
    Object.assign(state, { id, affair: undefined, failed: false })
    // Nor does an answer that was asked for before bring it back.
    order.anew()
  }
  /** An answer without the affair does not say that it was saved. */
  const saved = ({ entity }: SavedAffair) => (entity?._id ? clear(entity._id) : vek.systemAlert('提交失败，请稍后重试'))

  async function giveFeedback({ key, feedback }: AffairStep, step: StageRecord): Promise<void> {
    const text = await askWords('请输入您的反馈意见：', words.get(key))
    if (text === null || vek.gone()) return
    words.set(key, text)
    if (!text.trim()) return vek.toast('意见内容不可为空！')
    const said = { stage: key, content: text }
    const how: Submission = { bare: true, voice: 'plain' }
    if (feedback?.goesOn?.(step)) {
      // The affair stays where it is, and so does what is being written in its next step.
      submit(vek, 'app/affair/upStage', { affairId: state.id, ...said }, () => words.delete(key), how)
    } else {
      const ending = { _id: state.id, moduleCode, ...said, state: 1, imageIdStr: '' }
      submit<SavedAffair>(vek, 'app/affair/upsert', ending, (_, answer) => saved(answer), how)
    }
  }
  function feedbackRow(step: AffairStep, { entity }: Affair, [taken, said]: StageRecord[]): LabelRow[] {
    const { feedback } = step
    if (!feedback) return []
    const isOwn = same(entity.applyUserId, vek.currentUser()?._id)
    if (said && (isOwn || feedback.open(taken))) return [[feedback.label, said.content]]
    const button = (
      <button
        type="button"
        class="-mx-3 -my-3 min-h-11 px-3 text-theme disabled:text-muted"
        disabled={!isOwn}
        onClick={() => giveFeedback(step, taken)}
      >
        反馈
      </button>
    )
    return [[feedback.label, button]]
  }

  const form = (step: AffairStep) => (
    <StepForm key={step.key} step={step} common={{ _id: state.id, moduleCode, stage: step.key }} onSaved={saved} />
  )
  function current(step: AffairStep, { data }: Affair): Step {
    const { title, who, waits = '', whole } = step
    const mayAct =
      !who || (who === 'office' ? roles.holds(moduleCode) : same(data[2]?.[0]?.toUserIds, vek.currentUser()?._id))
    if (mayAct) return { title, mark: 'waiting', content: () => form(step) }
    return whole
      ? { title: waits, mark: 'open' }
      : { title, mark: 'waiting', content: () => <p class="text-muted">{waits}</p> }
  }
  function shownStep(step: AffairStep, affair: Affair): Step | undefined {
    const { title, key, after, told, notice } = step
    const { entity, data } = affair
    // It ends when the requester has answered; a record may follow.
    if (key === undefined) return [1, 9].includes(Number(entity.state)) ? { title, mark: 'done' } : undefined
    const records = data[key]?.filter(record => !!record) ?? []
    const [taken] = records
    if (!taken) return same(entity.state, key) && (!after || data[after]?.[0]) ? current(step, affair) : undefined
    const paper = notice?.(taken)
    return {
      title,
      mark: 'done',
      rows: [...(told?.(taken, entity) ?? []), ...feedbackRow(step, affair, records)],
      action: paper ? { label: '附表', onTap: () => vek.open(`../table/${paper}`, { affairId: state.id }) } : undefined,
    }
  }

  const steps = affairSteps[props.module]
  const content = () => {
    const { id, affair, failed } = state
    if (!id) return <Steps steps={[{ title: steps[0].title, mark: 'waiting', content: () => form(steps[0]) }]} />
    if (!affair) return failed && <Retry onTap={load} />
    return <Steps steps={steps.map(step => shownStep(step, affair)).filter(step => !!step)} />
  }
  return () => (
    <Page title={affairModules[props.module].flow} ground missing={!roles.known}>
      <div class="flow-root bg-white">{content()}</div>
    </Page>
  )
})
