/*
 * Shows a person's process as a card and one panel per stage, and lets the viewer act on it. The
 * route parameters settle the role: no userId for one's own process, a userId for an organiser,
 * and isExamine for somebody who looks at a submission. Acting on a procedure first asks the
 * server, then opens a screen, opens the designation sheet or sends a submission, depending on the
 * kind. A decision goes through a popup, and the local state keeps whether it is still awaited and
 * whose sheet is open.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { recordOf, same, saysNone } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { submit } from '../core/kit/forms/submission'
import { readPage } from '../core/kit/lists/pages'
import { useConfirmPopup } from '../core/kit/page/confirm_popup'
import { FootSheet } from '../core/kit/page/foot_sheet'
import { Page } from '../core/kit/page/page'
import { useAnswer } from '../core/kit/page/record'
import { Nothing } from '../core/kit/page/section'
import { PersonCard } from '../development/case_file/person_card'
import { type StagePanel, StagePanels, type StepRow } from '../development/case_file/stage_panels'
import { StepDialog } from '../development/case_file/step_dialog'
import { type ProcedureParams, processEndpoint, processEndpointToo } from '../development/materials/material_store'
import { designationForm } from './designation'
import type { Procedure, ProcessAudit, ProcessParams, ProcessRecord, ProcessStage } from './process_record'

interface ProcedureKind {
  action: string
  /** Where documents are written, and where they are read. */
  opens?: string
  shows?: string
}

/**
 * Codes 6 and 7 must share this very object, because the panel rows recognise a submission by
 * identity and not by its text.
 */
const submission: ProcedureKind = { action: '提交' }

/** Procedures by their code. */
const procedureKinds: Record<number, ProcedureKind> = {
  1: { action: '编辑', opens: 'materialUploadSin', shows: 'stagedetail' },
  2: { action: '编辑', opens: 'materialUploadSinMore2', shows: 'stageList' },
  3: { action: '编辑', opens: 'materialUploadSinMore', shows: 'stageList' },
  4: { action: '编辑', opens: 'materialUploadSinMore3', shows: 'stageList' },
  5: { action: '设置' },
  6: submission,
  7: submission,
}
/**
 * Number lets a code that arrives as text find its entry. An unknown code gets a label but no
 * screens, so carrying it out does nothing beyond the server's check.
 */
const kindOf = ({ type }: Procedure): ProcedureKind => procedureKinds[Number(type)] ?? { action: '编辑' }

/** How far somebody has come, and what can be done about it: by themselves, by organisers, or by who decides. */
export default defineComponent(() => {
  const vek = useVek()
  const { userId, isExamine, types, _id } = vek.params<ProcessParams>()
  /** Null is a process that has not begun. */
  const process = useAnswer<ProcessRecord | null>(
    vek,
    `${processEndpointToo}${userId ? 'getPartyMemberProgressManageDetailByApp' : 'getJoinPartyRetrospect'}`,
    userId ? { userId } : {},
    answer => recordOf<ProcessRecord>(answer) ?? (saysNone(answer) ? null : undefined),
  )
  // waits starts from the route and is only ever switched to false; designated doubles as the flag
  // that shows the sheet.
  const state = shallowReactive({
    waits: isExamine === 'true',
    designated: undefined as Procedure | undefined,
  })
  const leaveDesignation = () => {
    state.designated = undefined
  }

  /** Somebody else may have decided meanwhile. */
  vek.window.on('refresh', () => {
    if (!state.waits) return
    const fields = { page: 1, 'regex:targetUserName': process.value?.user?.name }
    // The search goes by name, which several people may share, so the submission is picked out by
    // its id. If it is not in the answer, the button stays.
    const take = (answer: unknown) => {
      const audit = readPage<ProcessAudit>(answer)?.items.find(audit => same(audit._id, _id))
      if (audit && !same(audit.state, 0)) state.waits = false
    }
    vek.ajax(`${processEndpointToo}getAuditList`, fields, take)
  })

  // Type 1 can be refused, so both answers of the popup get a label and an action, sending 1 for
  // 通过 and 2 for 拒绝. For other types only the confirmation is given an action, and it sends 1.
  const isAudit = Number(types) === 1
  const { ConfirmPopup, initPoper } = useConfirmPopup(isAudit ? { yes: '通过', no: '拒绝' } : {})
  function examine(): void {
    const name = process.value?.user?.name ?? ''
    // Returns a function so that building the popup sends nothing; the request goes out only when
    // the answer's callback runs.
    const decide = (result: number) => () => {
      const done = () => {
        vek.toast('操作成功！')
        state.waits = false
      }
      submit(vek, `${processEndpointToo}auditOrRecord`, { auditId: _id, result }, done, { bare: true })
    }
    if (isAudit) initPoper('操作', `是否同意通过“${name}”的审核`, decide(1), decide(2))
    else initPoper('操作', `是否确认备案“${name}”`, decide(1))
  }

  /** The server says of each whether it may be done now. */
  function carryOut(owner: string, procedure: Procedure): void {
    const { opens, action } = kindOf(procedure)
    const place = { procedureId: procedure._id, userId: owner }
    // Handed to the check as its follow-up. Kinds with a screen for writing go there, type 5 opens
    // the sheet by setting designated, and types 6 and 7 send the submission itself.
    const allowed = () => {
      if (opens) open(opens, owner, procedure)
      else if (Number(procedure.type) === 5) state.designated = procedure
      else if (action === submission.action) submit(vek, `${processEndpoint}startAuditOrRecord`, place, () => {})
    }
    // This goes by the route's userId and not by owner, which is filled for one's own process as
    // well and so could not tell an organiser from the person.
    const fields = { ...place, verifyType: userId ? 1 : 2 }
    submit(vek, `${processEndpoint}verifyProcedure`, fields, allowed, {
      failed: '暂时不能办理，请稍后重试',
      asks: true,
    })
  }
  const open = (screen: string, owner: string, { _id, name }: Procedure) =>
    vek.open(`${screen}.html`, { procedureId: _id, userId: owner, names: name } satisfies ProcedureParams)

  // Even 'false' counts as given here, so somebody coming from the approval list can read the
  // procedures but gets no links to act on them.
  const acts = isExamine === undefined
  const panel = (owner: string, { title, updateTimeFormat, userState, procedureList }: ProcessStage): StagePanel => ({
    title,
    date: updateTimeFormat,
    state: Number(userState) > 0 ? 'passed' : 'ahead',
    rows: (procedureList ?? []).map((procedure): StepRow => {
      const kind = kindOf(procedure)
      // An absent state counts as 0. A submission is done only at 3, so one that waits at 1 or was
      // refused at 2 stays open, while other kinds are done at 1. Written documents can be opened
      // for reading at any state but 0.
      const executed = Number(procedure.userExecuteState ?? 0)
      return {
        name: procedure.name,
        done: executed === (kind === submission ? 3 : 1),
        tap: kind.shows && executed ? () => open(kind.shows!, owner, procedure) : undefined,
        link: acts ? kind.action : undefined,
        act: acts ? () => carryOut(owner, procedure) : undefined,
      }
    }),
  })

  const content = ({ userId: owner, stageName, user, stageList }: ProcessRecord) => (
    <>
      <PersonCard
        person={user}
        stage={stageName}
        lines={[user?.phone, `性别:${same(user?.gender, 0) ? '男' : '女'}`]}
        v-slots={{
          default: () =>
            state.waits && (
              <Button type="primary" onClick={examine}>
                审批
              </Button>
            ),
        }}
      />
      <StagePanels panels={(stageList ?? []).map(stage => panel(owner, stage))} />
    </>
  )

  return () => {
    // Null and undefined must stay apart: null is a process that has not begun and gets its own
    // title and text, while undefined means there is no usable answer and marks the page as
    // missing.
    const { value } = process
    const title = value === null ? '我的入党历程' : value?.user?.name
    return (
      <Page title={title} missing={value === undefined}>
        {value ? content(value) : <Nothing class="px-4 pt-4" text="还没有入党历程" />}
        <ConfirmPopup />
        <FootSheet label={state.designated?.name ?? ''} show={!!state.designated} closeable onLeave={leaveDesignation}>
          {value && state.designated && (
            <StepDialog form={designationForm(value, state.designated, leaveDesignation)} />
          )}
        </FootSheet>
      </Page>
    )
  }
})
