/*
 * Shows the minutes and the materials of a meeting and lets its organiser name, add and delete
 * stages and items in place. What the server holds comes through `materials`, while additions wait
 * in `state.drafts` and are drawn after the saved entries they belong with. `naming` connects a
 * name field with its draft and with the endpoint that saves it. Each list that arrives then
 * clears out the drafts it has made needless. Saved entries are deleted through `remove`, drafts
 * through `drop`.
 */
import { Button } from 'vant'
import { defineComponent, type PropType, reactive } from 'vue'
import { recordOf, same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { StateBadge } from '../../core/kit/display/state_badge'
import { useLines } from '../../core/kit/forms/saving_lines'
import { submit } from '../../core/kit/forms/submission'
import { useAnswer } from '../../core/kit/page/record'
import { part, Retry } from '../../core/kit/page/retry'
import { showConfirm } from '../../platform/windows/dialogs'
import { isOrganiser, type MeetingParams, type MeetingRecord } from '../meeting_record'
import {
  type MaterialList,
  type MaterialStage,
  type SummaryEntry,
  type SummaryParams,
  submitted,
  summaryStates,
} from '../summary/summary_record'
import { NameField } from './name_field'

/** A stage or an item that the server does not know yet. */
interface Draft {
  /**
   * Stands in for the id that the server has not given yet, in keys such as `draft3`.
   */
  serial: number
  /** The item's stage; none for a stage. */
  stage?: string
  /** It has been left without a name. */
  isEmpty?: boolean
  /**
   * Locks the name field. It stays set after a successful save, until the draft leaves the list.
   */
  saving?: boolean
  saved?: boolean
  /** What it was sent with. It may have been saved, though no answer has told so. */
  sent?: string
}

/**
 * The minutes and the materials of a classic meeting. Its organiser lays out the stages, the minute-taker writes the
 * minutes, the others read what has been submitted.
 */
export const MaterialsTab = defineComponent({
  props: { meeting: { type: Object as PropType<MeetingRecord>, required: true } },
  setup(props) {
    const vek = useVek()
    const organises = isOrganiser(vek, vek.params<MeetingParams>().userId)
    // Deeply reactive, so setting a single field of a draft, such as `saving`, is enough to redraw
    // it.
    const state = reactive({ drafts: [] as Draft[] })
    // Only counts up, so a dropped draft's number is not given to a later one, which would
    // otherwise take over its key.
    let serial = 0

    const materials = useAnswer(
      vek,
      'summary/getConferenceMaterial',
      { conferenceId: props.meeting._id },
      answer => {
        const found = recordOf<MaterialList>(answer)
        // An answer without `summary` counts as no record, because `content` reads the name of the
        // minutes unchecked.
        return found?.summary && found
      },
      ({ materialList = [] }) => {
        // Tells whether a draft's name stands in the new list. An item must be found within its
        // own stage: one sent as "A" for stage s1 is not matched by an "A" under s2. A draft that
        // was never sent cannot match.
        const arrived = ({ stage, sent }: Draft) =>
          !!sent &&
          materialList.some(({ templateId, templateName, summaryList }) =>
            stage ? stage === templateId && summaryList?.some(({ name }) => name === sent) : templateName === sent,
          )
        // What was left empty goes, and what has been saved stands in the list; what could not be saved stays.
        state.drafts = state.drafts.filter(draft => !draft.isEmpty && !draft.saved && !arrived(draft))
      },
      { nowait: true },
    )

    const lines = useLines(vek)
    /** What the field of a name needs, so that the name saves itself. */
    const naming = (_id = '', draft: Draft | undefined, endpoint: string, fieldsOf: (name: string) => Fields) => {
      // Saved entries go by the server's id, drafts by their serial, so that fields saving at the
      // same time are kept apart in `lines`.
      const id = _id || `draft${draft?.serial}`
      return {
        id,
        lines,
        readonly: draft?.saving,
        fresh: !!draft,
        onEmpty(isEmpty: boolean) {
          // Forgetting `sent` matters here: otherwise the next list could match the draft by a
          // name that its field no longer holds.
          if (draft) Object.assign(draft, { isEmpty, sent: undefined })
          if (isEmpty) vek.toast('请填写名称')
        },
        async save(name: string) {
          // A field that is taken away is left as well.
          if (draft && !state.drafts.includes(draft)) return false
          // Noted before the request and not after it, so that a list arriving in the meantime can
          // already be compared with the name.
          if (draft) Object.assign(draft, { saving: true, sent: name })
          const saved = await lines.save(id, endpoint, fieldsOf(name), () => vek.toast('提交成功'))
          // Success keeps the field locked, since saving the draft again would send it as a new
          // entry; the next list removes it. Failure unlocks the field but leaves `sent` in place,
          // in case the server did store the name.
          if (draft) Object.assign(draft, { saved, saving: saved })
          return saved
        },
      }
    }

    // For entries the server knows. The screen may be left while the question is open, so `gone`
    // is checked after the answer and not before.
    async function remove(endpoint: string, fields: Fields): Promise<void> {
      const agreed = await showConfirm('删除后信息无法恢复，是否确认删除?', '提示', '确定')
      // No waiting dialog: it would swallow the tap that left a field.
      const how = { nowait: true, beside: true }
      if (agreed && !vek.gone()) submit(vek, endpoint, fields, () => vek.toast('删除成功'), how)
    }
    // Nothing is sent and nothing asked. Taking the draft out of the list is also what makes a
    // late `save` from its field return false.
    const drop = (draft: Draft) => {
      state.drafts = state.drafts.filter(other => other !== draft)
    }
    // Without a stage the draft is itself a new stage; with one it is an item of that stage.
    const add = (stage?: string) => state.drafts.push({ serial: ++serial, stage })

    // Whoever may write gets the editing screen, others the reading one. `jiyao` is true for the
    // minutes and false for a stage's items.
    function open(entry: SummaryEntry, jiyao: boolean, writes: boolean): void {
      const params = { detailId: entry._id, type: 4, jiyao, pageTitle: entry.name } satisfies SummaryParams
      if (writes) vek.open('/dy/theme/summary/up', params)
      else vek.open('/dy/theme/summary/detail', { ...params, goWhere: 1 } satisfies SummaryParams)
    }

    const deleteMark = (name: string, onClick: () => void) => (
      <button
        type="button"
        class="grid size-11 flex-none place-items-center text-faint"
        aria-label={`删除${textOf(name)}`}
        // Leaving the field would save what is to go.
        onMousedown={(event: Event) => event.preventDefault()}
        onClick={onClick}
      >
        <Icon name="trash" />
      </button>
    )
    const addMark = (text: string, stage?: string) => (
      <button type="button" class="flex h-12 w-full items-center gap-1 px-4 text-theme" onClick={() => add(stage)}>
        <Icon name="plus" />
        {text}
      </button>
    )

    /** The state of an entry, and the button that leads to its text. */
    const foot = (entry: SummaryEntry, jiyao: boolean, writes: boolean) => (
      <>
        <StateBadge table={summaryStates} state={same(entry.state, submitted) ? submitted : 1} />
        <button
          type="button"
          class="h-11 flex-none px-3 text-theme disabled:text-faint disabled:opacity-50"
          disabled={!writes}
          onClick={() => open(entry, jiyao, true)}
        >
          上传
        </button>
      </>
    )

    /** An entry that is only read here, or written on its own screen. */
    const entryRow = (entry: SummaryEntry, jiyao: boolean, writes = false) => (
      <div key={entry._id} class="flex items-center border-t border-line pr-1">
        <button
          type="button"
          class="min-h-14 min-w-0 flex-1 px-4 py-2 text-left wrap-anywhere"
          disabled={!writes && !same(entry.state, submitted)}
          onClick={() => open(entry, jiyao, writes)}
        >
          {entry.name}
        </button>
        {foot(entry, jiyao, writes)}
      </div>
    )

    // Takes either a saved item or a draft; the `!` on `draft` relies on the caller giving one of
    // them. A draft has no entry that a text could be written to, so its upload button stays
    // disabled until it has been saved and comes back as an item.
    const itemCard = (stage: MaterialStage, item?: SummaryEntry, draft?: Draft) => (
      <div key={item?._id ?? `draft${draft!.serial}`} class="border-t border-line">
        <NameField
          name={item?.name}
          placeholder="请输入标题"
          {...naming(item?._id, draft, 'summary/updateSummaryName', name => ({
            _id: item?._id ?? '',
            summaryTemplateId: stage.templateId,
            name,
          }))}
        />
        <div class="flex items-center justify-end pr-1">
          {foot(item ?? { _id: '', name: '' }, false, !!item)}
          {item
            ? deleteMark(item.name, () => remove('summary/delSummary', { summaryId: item._id }))
            : deleteMark('未保存的材料', () => drop(draft!))}
        </div>
      </div>
    )

    // Follows the same rule as `itemCard`: a saved stage or a draft. `classifyId` ties the stage
    // to this meeting, and a saved stage sends its own id along, so it is renamed.
    const stageHead = (stage?: MaterialStage, draft?: Draft) => (
      <div class="flex items-center pr-1">
        <NameField
          class="font-semibold"
          name={stage?.templateName}
          placeholder="请输入阶段名称"
          {...naming(stage?.templateId, draft, 'summary/updateSummaryTemplate', templateName => ({
            _id: stage?.templateId ?? '',
            classifyId: props.meeting._id,
            templateName,
            summaryTemplateId: stage?.templateId ?? '',
          }))}
        />
        {stage
          ? deleteMark(stage.templateName, () =>
              remove('summary/delSummaryTemplate', { summaryTemplateId: stage.templateId }),
            )
          : deleteMark('未保存的阶段', () => drop(draft!))}
      </div>
    )

    // Items can be added only to a saved stage, because a draft item refers to its stage by
    // `templateId`. Drafts of stages carry no stage of their own and are drawn by `content`.
    const stageBlock = (stage: MaterialStage) => (
      <section key={stage.templateId} class="bg-white">
        {organises ? stageHead(stage) : <h2 class="px-4 py-3 font-semibold wrap-anywhere">{stage.templateName}</h2>}
        {stage.summaryList?.map(item => (organises ? itemCard(stage, item) : entryRow(item, false)))}
        {organises && [
          state.drafts
            .filter(({ stage: of }) => of === stage.templateId)
            .map(draft => itemCard(stage, undefined, draft)),
          <div class="border-t border-line">{addMark('添加', stage.templateId)}</div>,
        ]}
      </section>
    )

    const content = ({ summary, materialList }: MaterialList) => {
      // Independent of `organises`: an organiser who is not the minute-taker edits the stages but
      // can only read the minutes, and a member who takes them gets the upload button.
      const takesMinutes = same(props.meeting.summaryId, vek.currentUser()?._id)
      return (
        <div class="flex min-h-full flex-col gap-2 bg-ground pb-4">
          <section class="bg-white">
            <h2 class="px-4 py-3 font-semibold wrap-anywhere">{summary.name}</h2>
            {entryRow(summary, true, takesMinutes)}
          </section>
          {materialList?.map(stageBlock)}
          {state.drafts
            .filter(({ stage }) => !stage)
            .map(draft => (
              <section key={draft.serial} class="bg-white">
                {stageHead(undefined, draft)}
              </section>
            ))}
          {organises && <div class="bg-white">{addMark('添加阶段')}</div>}
          {takesMinutes && (
            <Button
              round
              type="primary"
              class="sticky! bottom-4 mt-auto mr-4 self-end shadow-lg"
              onClick={() => open(summary, true, true)}
            >
              上传纪要
            </Button>
          )}
        </div>
      )
    }
    return () => part(materials, content, Retry)
  },
})
