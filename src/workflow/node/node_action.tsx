/*
 * Lets the user answer a workflow node: choose an action, fill in the node's form, explain, and
 * name people where the action asks for them. What is entered beside the node's form lives in one
 * `draft`, which new node details may partly reset and the 'joinpeople' event fills with people.
 * `send` checks the draft, then the form, then the title, and stops at the first that fails.
 * `settle` reads the answer and decides where to go next.
 */
import { Button, Field, Radio, RadioGroup } from 'vant'
import { defineComponent, reactive, watch } from 'vue'
import { type Check, filled } from '../../core/client/form_check'
import { contains, type DataResult } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { useVek } from '../../core/client/vek'
import { ChoiceField } from '../../core/kit/forms/choice_field'
import { finish, submit } from '../../core/kit/forms/submission'
import type { Chosen } from '../../organization/organization_record'
import { nodeActions, type SoloAnswer } from '../workflow_record'
import { listOf, type useNodeForm } from './node_form'

/** The request that carries an action; `form` is what the node's form has collected. */
export const actionFields = (
  { action, explain, people }: { action: number; explain: string; people?: Chosen[] },
  form: Fields,
): Fields => ({
  contextJSONStr: JSON.stringify({
    executableAction: String(action),
    explain,
    ...(people && { endorseUserChooseRule: people.map(({ id }) => id).join() }),
  }),
  ...form,
})

/**
 * The order in which the choices are drawn. All of them are shown, and those that the node does
 * not offer are disabled. Each code needs an entry in `nodeActions`, or drawing fails.
 */
const choices = [7, 3, 2, 10, 1, 4, 8, 9]
/**
 * Used by the check, the request and the drawing, so that people are demanded, sent and shown for
 * the same actions.
 */
const asksPeople = (action: number | null) => action === 9 || action === 10

/**
 * The optional third item judges a value together with the whole draft. Action 1 passes with an
 * empty explanation, action 3 does not; people are demanded for 9 and 10 alone.
 */
const checks: Check[] = [
  ['action', '请选择处理动作'],
  // Only who agrees need not say why.
  ['explain', '处理说明', (explain, { action }) => action === 1 || filled(explain)],
  ['people', '请选择人员', (people, { action }) => !asksPeople(action) || filled(people)],
]

interface Props {
  /**
   * Made by the caller with `useNodeForm`; here its details and form are only read, not loaded.
   */
  node: ReturnType<typeof useNodeForm>
  /** The instance gets its title here. */
  titled?: boolean
}

/** A node's form with what can be done there; nothing where nothing can be done. */
export const NodeAction = defineComponent(({ node, titled }: Props) => {
  const vek = useVek()
  const draft = reactive({
    action: null as number | null,
    explain: '',
    people: [] as Chosen[],
    /** Names who was chosen. */
    summary: '',
    title: '',
  })
  // Somebody else may have gone on with it meanwhile.
  watch(
    () => node.details.value,
    found => {
      // Missing details count as offering nothing, so they clear the choice as well. The title is
      // kept, since it belongs to the instance and not to the action.
      if (draft.action === null || contains(listOf(found?.executableActionList), draft.action)) return
      // What was said of it is not meant for another one.
      Object.assign(draft, { action: null, explain: '', people: [], summary: '' })
    },
  )
  // The new list replaces the former one instead of adding to it. `summary` is just for display;
  // the request carries the ids from `people`.
  vek.window.on('joinpeople', ({ selectArr, joinpeople }: { selectArr: Chosen[]; joinpeople: string }) => {
    Object.assign(draft, { people: selectArr, summary: joinpeople.trim() })
  })

  function settle({ data }: DataResult<SoloAnswer>): void {
    // An answer marked `solo` leads on to the node it names; any other, even one without data,
    // counts as finished.
    if (data?.solo) vek.open('alone', { workflowNodeId: data.workflowNodeId })
    else finish('提交成功', { runs: 'nodeHandled' })(vek)
  }
  function send(): void {
    if (!vek.validate(draft, checks)) return
    // Undefined when there is no form yet or when a field is missing. The title is asked for only
    // after the form has passed, so one tap does not bring both messages.
    const form = node.form?.collect()
    if (!form || (titled && !vek.validate(draft, [['title', '请输入标题']]))) return
    const { explain, people } = draft
    const action = draft.action!
    // People picked for 9 or 10 stay in the draft when the user switches to another action, so
    // they are left out here for the others. Ids 'a' and 'b' travel as 'a,b'. Without `titled` the
    // name goes out as an empty text.
    const fields = {
      workflowNodeId: vek.param('workflowNodeId'),
      ...actionFields({ action, explain, people: asksPeople(action) ? people : undefined }, form),
      workflowName: draft.title.trim(),
    }
    submit<DataResult<SoloAnswer>>(vek, 'workflow/processWorkflow', fields, (_, answer) => settle(answer))
  }

  const options = (offered: unknown[]) => (
    <RadioGroup v-model={draft.action} class="grid w-full grid-cols-[repeat(auto-fill,minmax(5em,1fr))]">
      {choices.map(code => (
        <Radio key={code} name={code} class="min-h-11" disabled={!contains(offered, code)}>
          {nodeActions[code].choice}
        </Radio>
      ))}
    </RadioGroup>
  )

  return () => {
    // Read while drawing, so the whole block, form and title included, appears when details with
    // an action arrive and goes when none is left.
    const offered = listOf(node.details.value?.executableActionList)
    if (!offered.length) return null
    return (
      <>
        {titled && <Field v-model={draft.title} label="标题" required placeholder="请输入" />}
        {node.form?.rows()}
        <Field label="处理动作：" labelAlign="top" required v-slots={{ input: () => options(offered) }} />
        {asksPeople(draft.action) && (
          <ChoiceField
            label={`${nodeActions[draft.action!].choice}人`}
            required
            value={draft.summary}
            onTap={() => vek.open('branch', { selectArr: draft.people })}
          />
        )}
        <Field
          v-model={draft.explain}
          type="textarea"
          rows={3}
          autosize
          label="处理说明"
          labelAlign="top"
          required={!!draft.action && draft.action !== 1}
          placeholder="请输入"
        />
        <div class="p-4">
          <Button block type="primary" onClick={send}>
            提交
          </Button>
        </div>
      </>
    )
  }
})
