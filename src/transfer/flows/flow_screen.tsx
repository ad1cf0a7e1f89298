/*
 * Draws one transfer from the list of its nodes, for the applicant or, with `handles`, for an
 * organisation on the way. The first node is the application and fills the head; later nodes
 * become steps once they have a `nextId`, and the last node supplies the closing step. Those who
 * handle it also get a form, as long as the node that was last at opening is still last and
 * undecided. `opened` ties the loads of the list together: it is set once and then compared with
 * whichever node is last.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { Badge, pending } from '../../core/kit/display/state_badge'
import { type Step, Steps } from '../../core/kit/display/steps'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { Nothing, Section } from '../../core/kit/page/section'
import { launchApp } from '../letters'
import { type Edition, type FlowParams, kindOf, type TransferNode, words } from '../transfer_record'
import { applicantRows, handledStep, ownRows, standing, wish } from './flow_steps'
import { nodeForm } from './node_forms'

const NodeForm = defineComponent((props: { node: TransferNode }) => {
  const vek = useVek()
  // Built once, from the node present at setup, so another node in the same instance would keep
  // the old form. `content` therefore keys this component by the node's `_id`.
  const form = nodeForm(vek, props.node)
  const { parts } = useForm(vek, form)
  return () => (
    <section class="border-t-8 border-ground bg-ground pb-4">
      <h2 class="bg-white px-4 py-3 text-base font-medium">{form.title}</h2>
      {parts.default()}
      <div class="px-4 pt-1">{parts.foot?.()}</div>
    </section>
  )
})

const ends: Record<number, string> = { 0: '已取消', 2: '已完成' }

/** How a transfer that ended, or whose turn it is, is told to those who handle transfers. */
function closing(node: TransferNode, looksOn: boolean): Step | undefined {
  const { nextId, state } = node
  if (!nextId) return looksOn && same(state, 1) ? standing(node, '办理中') : undefined
  // A `nextId` other than "end" gives no closing step. With "end", state 2 gives 已完成 and state 0
  // gives 已取消; such a node also counts as handled, so it can yield two steps.
  const text = nextId === 'end' && ends[Number(state)]
  return text ? standing(node, text) : undefined
}

const outcomes: Record<number, string> = { 0: '已取消', 1: '办理中', 2: '转入成功' }

interface Props {
  edition: Edition
  /** For the organisations on the way, which have a form when it is their turn; else for the applicant. */
  handles?: boolean
}

/** One transfer: the application, what each organisation did with it, and where it stands. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  const { edition, handles = false } = props
  const { transfer, inside } = words[edition]
  const { flowUUid, shenState } = vek.params<FlowParams>()
  /** The decision that waited when the screen opened. The next one may be another organisation's. */
  let opened: string | undefined
  const flow = useList<TransferNode>(vek, 'organParty/queryOrganUUid', { flowUUid }, nodes => {
    // `??=` keeps the first id through later loads. An empty list leaves it unset, so a later load
    // can still fill it.
    opened ??= nodes.at(-1)?._id
  })
  const title = handles ? `组织关系${transfer}审核` : `我的组织关系${transfer}`

  const head = (application: TransferNode) => {
    // For those who handle, a missing remark drops its row, while an empty one shows 无.
    const { applyUserName, userName, remarks } = application
    return (
      <>
        <h2 class="flex flex-wrap items-center justify-between gap-x-3 px-4 pt-4 pb-3 text-lg font-medium">
          {handles ? applyUserName : userName}
          <Badge look={pending(`${transfer}申请`)} />
        </h2>
        {handles ? (
          <>
            <Section title="基本信息">
              <div class="-mx-4">
                <LabelRows rows={applicantRows(application)} />
              </div>
            </Section>
            <Section title="转出信息">
              <div class="-mx-4">
                <LabelRows
                  rows={[
                    ['转出类型', kindOf(application, inside)],
                    ...wish(application, edition),
                    ...(remarks === undefined ? [] : ([['备注', remarks || '无']] as const)),
                  ]}
                />
              </div>
            </Section>
          </>
        ) : (
          <LabelRows rows={ownRows(application, edition)} />
        )}
      </>
    )
  }
  const content = ([application, ...others]: TransferNode[]) => {
    const last = others.at(-1) ?? application
    const isOpened = last._id === opened
    const handled = others.filter(({ nextId }) => nextId)
    // With `shenState` 1 and the opened node still waiting, `closing` gets false and adds no step.
    // Once another node is last it gets true, and that node in state 1 is told as 办理中. The
    // applicant gets a step either way, with 办理中 for an unknown state.
    const end = handles
      ? closing(last, same(shenState, 2) || !isOpened)
      : standing(last, outcomes[Number(last.state)] ?? outcomes[1])
    const steps = [...handled.map(node => handledStep(node, id => launchApp(vek, id), handles)), end]
    const shown = steps.filter(step => !!step)
    const waits = handles && isOpened && same(shenState, 1) && !last.nextId && !same(last.property, 0)
    return (
      <>
        {head(application)}
        {shown.length > 0 && (
          <Section title="办理过程">
            <div class="-mx-4 -my-4">
              <Steps steps={shown} />
            </div>
          </Section>
        )}
        {waits && <NodeForm key={last._id} node={last} />}
      </>
    )
  }
  // `content` takes its first node for granted, so an empty list has to go to `Nothing`.
  return () => (
    <Page title={title} missing={!flow.value}>
      {flow.value?.length ? content(flow.value) : <Nothing class="px-4 pt-4" text="没有找到这条转接记录" />}
    </Page>
  )
})
