/*
 * Asks the server whether a node still lacks somebody to handle it, and shows the node in two tabs
 * when it does not. The answer of workflow/verifySolo steers everything: with `solo` set, a dialog
 * leads either to the window 'alone' or to closing this one; without it, NodePages is mounted.
 * NodePages holds one form object from useNodeForm, and both the sections of the first tab and
 * NodeAction work on that object. A window opened from here reports back through the offered
 * function executorAsked.
 */
import { defineComponent, type FunctionalComponent } from 'vue'
import { recordOrNone } from '../../core/client/records'
import { orNone } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { labelPlace } from '../../core/kit/forms/form_controls'
import { finish } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { part, Retry } from '../../core/kit/page/retry'
import { Section } from '../../core/kit/page/section'
import { TabPages } from '../../core/kit/page/tab_pages'
import { showConfirm } from '../../platform/windows/dialogs'
import { inView } from '../../platform/windows/windows'
import type { NodeDetails, NodeField, NodeParams, SoloAnswer } from '../workflow_record'
import { NodeAction } from './node_action'
import { controlOf, listOf, NodeFiles, NodePictures, plainValue, useNodeForm } from './node_form'
import { Opinions } from './opinions'
import { Timeline } from './timeline'

/** Labels with their values; a long one has the whole width. */
const Line: FunctionalComponent<{ label: string; wide?: boolean }> = ({ label, wide }, { slots }) => (
  <div class={['border-b border-line py-3 last:border-0', !wide && !labelPlace(label) && 'flex gap-3']}>
    <dt class="min-w-[6.5em] flex-none text-muted">{label}：</dt>
    <dd class="min-w-0 flex-1 wrap-anywhere whitespace-pre-line">{slots.default?.()}</dd>
  </div>
)

function ReadField({ field }: { field: NodeField }) {
  const { nameDisp, value } = field
  const control = controlOf(field)
  // An empty list leaves this undefined whatever the control is, and so does any control but files
  // and pictures. The value is then written as text, so a picture field without pictures shows the
  // words of orNone and keeps the narrow layout.
  const Shown = listOf(value).length ? { files: NodeFiles, pictures: NodePictures }[control as string] : undefined
  return (
    <Line label={nameDisp} wide={!!Shown || control === 'area'}>
      {Shown ? <Shown value={value} /> : orNone(plainValue(value))}
    </Line>
  )
}

/** What stands on the screen once the node has somebody to handle it. */
const NodePages = defineComponent(() => {
  const vek = useVek()
  const { workflowId = '', flowTitle } = vek.params<NodeParams>()
  const node = useNodeForm(vek)

  const about = ({ extFieldList, resultList, executableActionList }: NodeDetails) => {
    // Fields that are not marked readOnly are left out of this section. With none left, the
    // section goes together with its heading.
    const read = listOf<NodeField>(extFieldList).filter(({ readOnly }) => readOnly)
    const results = listOf<{ nameDisp: string; value?: string }>(resultList)
    return (
      <>
        {read.length > 0 && (
          <Section title="发起内容">
            <dl>
              {read.map(field => (
                <ReadField key={field.name} field={field} />
              ))}
            </dl>
          </Section>
        )}
        {results.length > 0 && (
          <Section title="处理动作">
            <dl>
              {results.map(({ nameDisp, value }, at) => (
                <Line key={at} label={nameDisp}>
                  {value || '暂无处理说明'}
                </Line>
              ))}
            </dl>
          </Section>
        )}
        {listOf(executableActionList).length > 0 && (
          <Section title="当前处理动作">
            <div class="-mx-4">
              <NodeAction node={node} />
            </div>
          </Section>
        )}
      </>
    )
  }
  // Opinions stands beside the part and not inside `about`, so it is not tied to the answer that
  // brings the node's details.
  return () => (
    <TabPages
      still={node.form?.isEmpty}
      pages={[
        { title: '详情', content: () => [part(node.details, about, Retry), <Opinions workflowId={workflowId} />] },
        { title: '流程', content: () => <Timeline workflowId={workflowId} flowTitle={flowTitle} /> },
      ]}
    />
  )
})

/** Handles a node of an instance that is under way. A node without anybody to handle it asks for that person first. */
export default defineComponent(() => {
  const vek = useVek()
  const { workflowNodeId, flowTitle } = vek.params<NodeParams>()

  // True from the moment the question is put until it is answered, so that a further answer of the
  // check cannot lay a second dialog over the first. Nothing is drawn from it, hence a plain
  // variable.
  let asking = false
  async function askForExecutor(): Promise<void> {
    if (asking) return
    asking = true
    const agreed = await showConfirm('您未选择执行人，是否去选择执行人？', '提示', '是', '否')
    asking = false
    // The window may have gone while the dialog was waiting; then there is nothing left to close,
    // and no other window should be opened from it.
    if (vek.gone()) return
    if (!agreed) vek.closeMe()
    // Somebody else may have chosen meanwhile.
    else if (check.value?.solo) vek.open('alone', { workflowNodeId: check.value.workflowNodeId })
  }
  const check = useAnswer(vek, 'workflow/verifySolo', { workflowNodeId }, recordOrNone<SoloAnswer>, answer => {
    // Whoever is choosing already is asked on the return, if nobody was chosen.
    if (answer.solo && inView(vek.window)) askForExecutor()
  })
  // Outcome 1, a person was chosen, makes the comparison false and this window stays. Outcome 2
  // runs `finish`, which is also told to run nodeHandled.
  vek.window.offer({
    /** 2: nobody was chosen to handle the node. */
    executorAsked: (outcome?: number) => outcome === 2 && finish(undefined, { runs: 'nodeHandled' })(vek),
  })

  // NodePages waits for an answer without `solo`, so its form and lists are not set up for a node
  // that nobody can handle yet. A failed check counts as missing while the last known answer still
  // says `solo`.
  return () => (
    <Page title={flowTitle} fixed missing={!check.value || (check.value.solo && check.failed)}>
      {check.value && !check.value.solo && <NodePages />}
    </Page>
  )
})
