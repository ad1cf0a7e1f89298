/*
 * Shows one person's case and lets its steps be carried out. The parameters settle the mode and
 * the stage once, at the start; the record is loaded by its id and drives everything that is
 * drawn. A tap in the panels comes back as a move, which tells something, begins a step or opens
 * another screen. A step is either confirmed in a popup or filled in within a sheet, and each
 * newly found record clears away the sheets whose steps are done.
 */
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { FootSheet } from '../../core/kit/page/foot_sheet'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import { approvals } from '../approvals'
import { type DevelopmentParams, type DevelopmentRecord, stages } from '../development_record'
import { isDone, type Step } from '../steps'
import { ApprovalBar } from './approval_bar'
import { type CaseMode, casePanels, type Move } from './case_rows'
import { PersonCard } from './person_card'
import { StagePanels } from './stage_panels'
import { actionForm, StepDialog } from './step_dialog'

/** Dialogs that a tap beside them closes as well. */
const light: Record<CaseMode, string[]> = {
  organiser: ['f5a', 'f5b', 'f1a', 'f2a', 'f2f'],
  approver: ['f5a'],
  fast: [],
}

/**
 * One person's way to membership, where its organiser leads them from step to step. With a kind of approval as `flag` it
 * is what an approver decides by; on the fast track, an organiser can admit the person at once.
 */
export default defineComponent((props: { fast?: boolean }) => {
  const vek = useVek()
  const { devId, type, flag } = vek.params<DevelopmentParams>()
  // A `flag` that matches a kind of approval wins over the fast track; without a match the `fast`
  // prop decides.
  const approval = approvals.find(({ kind }) => same(kind, flag))
  const mode = approval ? 'approver' : props.fast ? 'fast' : 'organiser'
  const stage = stages.find(({ code }) => same(code, type))

  /** Dialogs keep what was typed until their step is done. */
  const dialogs = shallowReactive({ steps: [] as Step[], open: undefined as Step | undefined })
  const leaveDialog = () => {
    dialogs.open = undefined
  }
  // Runs on each record that is found. A step that is done loses its sheet and whatever was typed
  // in it, and if that sheet was open it counts as closed, even when somebody else did the step.
  const record = useRecord<DevelopmentRecord>(vek, 'recruit/queryByRecId', { recId: devId }, found => {
    dialogs.steps = dialogs.steps.filter(step => !isDone(found, step))
    if (dialogs.open && !dialogs.steps.includes(dialogs.open)) leaveDialog()
  })
  const { ConfirmPopup, initPoper } = useConfirmPopup()

  const doneWith = (text?: string) => () => {
    leaveDialog()
    if (text) vek.toast(text)
  }
  // Only a step with an action may come here. One without fields needs just a yes; the others get
  // a sheet. The set keeps a step from being listed twice, so opening it again shows the same
  // sheet with its text. The list is replaced rather than pushed to, because a shallow reactive
  // object does not notice changes inside its array.
  function begin(step: Step): void {
    const { endpoint, title, text = '', fields, done } = step.action!
    if (!fields) initPoper(title, text, () => submit(vek, endpoint, { recid: devId }, doneWith(done)))
    else Object.assign(dialogs, { open: step, steps: [...new Set([...dialogs.steps, step])] })
  }
  // The kind of a move is told by the key it has. For a screen, a leading "../" stays in the name
  // but not in the address: "../form" opens "form.html".
  function carryOut(move: Move): void {
    if ('says' in move) {
      vek.toast(move.says)
      // Somebody else may have gone on with it meanwhile.
      vek.window.refresh()
    } else if ('begins' in move) begin(move.begins)
    else vek.open(move.opens, `${move.opens.replace('../', '')}.html`, { ...move.params })
  }
  // Admitting sends nothing until the question has been answered with yes.
  const admit = () =>
    vek.confirm('确认要将当前党员火线入党吗?', () =>
      submit(
        vek,
        'recruit/promotion/toProbParty',
        { recruitId: devId },
        doneWith('党员火线入党成功成功，党员信息补全请在已火线入党人员管理中做补充处理！'),
      ),
    )

  const actions = () => <TitleButton text="火线入党" onTap={admit} />
  // Only an approver gets the bar with its decision; the other modes see the person with the stage
  // and its date. Sheets of all begun steps stay drawn, and `show` picks the open one, which is
  // how a closed sheet keeps its text.
  const content = (record: DevelopmentRecord) => {
    const { user, applyUserName, bumenName } = record
    return (
      <>
        {approval ? (
          <ApprovalBar approval={approval} record={record} />
        ) : (
          <PersonCard
            person={{ name: applyUserName, avatar: user?.avatar }}
            stage={stage?.name}
            lines={[bumenName, `申请时间:${(stage && record[stage.date]) ?? ''}`]}
          />
        )}
        <StagePanels panels={casePanels(record, stage?.code, mode, carryOut)} />
        <ConfirmPopup />
        {dialogs.steps.map(step => (
          <FootSheet
            key={step.key}
            label={step.action!.title}
            show={dialogs.open === step}
            closeable
            firm={!light[mode].includes(step.key)}
            onLeave={leaveDialog}
          >
            <StepDialog
              form={actionForm(step.action!, record, doneWith(step.action!.done), leaveDialog)}
              text={step.action!.text}
            />
          </FootSheet>
        ))}
      </>
    )
  }
  // The title waits for the record and needs a known stage, even for an approver, whose own title
  // then takes precedence over the stage's name. The button for admitting is there on the fast
  // track only.
  return () => (
    <Page
      title={record.value && stage && (approval?.viewTitle ?? stage.name)}
      missing={!record.value}
      v-slots={{ default: () => record.value && content(record.value), ...(props.fast && { actions }) }}
    />
  )
})
