import { Button } from 'vant'
import { defineComponent, shallowRef, watch } from 'vue'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { type Approval, type ApprovalState, approvalState } from '../approvals'
import type { DevelopmentRecord } from '../development_record'
import { PersonCard } from './person_card'

interface Props {
  approval: Approval
  record: DevelopmentRecord
}

/** What there is to decide about somebody, or what has been decided. */
export const ApprovalBar = defineComponent((props: Props) => {
  const vek = useVek()
  const { ConfirmPopup, initPoper } = useConfirmPopup()
  /** Undefined until it is known whether it is this person's to decide. */
  const state = shallowRef<ApprovalState>()
  let asked = false

  function settle(record: DevelopmentRecord): void {
    const found = approvalState(props.approval, record)
    if (!found?.others) {
      state.value = found
      return
    }
    let known: ApprovalState | undefined
    const take = (answer: { success?: unknown } | null) => {
      if (answer) known = answer.success === true ? found : found.others
    }
    const ended = () => {
      // Without an answer it stays as it was known, unless the record has changed meanwhile.
      const before = state.value && (state.value === found ? found : found.others)
      if (record === props.record) state.value = known ?? before
    }
    // What stands in the way is told once, not on each return.
    vek.ajax('recruit/bumenToCode', { bumenId: record.twBumenId }, take, { quiet: asked || !!state.value, ended })
    asked = true
  }
  watch(() => props.record, settle, { immediate: true })

  function decide({ title = '', question = '', next }: ApprovalState): void {
    const fields = { recid: props.record._id, type: props.approval.kind, state: next }
    // What comes next stands in the record.
    const done = () => {
      state.value = {}
    }
    initPoper(title, question, () => submit(vek, 'recruit/auditing', fields, done, { bare: true }))
  }

  const side = (state: ApprovalState) =>
    state.next ? (
      <Button class="h-11!" type="primary" onClick={() => decide(state)}>
        审批
      </Button>
    ) : (
      <div class="ml-auto text-right">
        <p class="font-medium text-theme">{state.told}</p>
        <p class="text-sm text-muted">{state.time?.(props.record)}</p>
      </div>
    )
  return () => {
    const { user, applyUserName, bumenName } = props.record
    const { value } = state
    return (
      <>
        {value && (
          <PersonCard person={{ name: applyUserName, avatar: user?.avatar }} lines={[bumenName]}>
            {side(value)}
          </PersonCard>
        )}
        <ConfirmPopup />
      </>
    )
  }
})
