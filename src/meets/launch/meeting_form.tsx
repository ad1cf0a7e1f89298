/*
 * Runs one meeting form from its description in meetingForms, which supplies the rows, checks,
 * first values, endpoints and what follows a save. The rows share one draft: it begins with the
 * form's first values, takes over a stored meeting when one is changed, and then receives typed
 * text and the answers of picker screens. Saving checks the draft, sends it, and merges the stored
 * id and people back before the form's own done runs.
 */
import { Button, Cell, CellGroup, Field } from 'vant'
import { defineComponent, type PropType, shallowReactive } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { ChoiceField } from '../../core/kit/forms/choice_field'
import { type MomentBounds, MomentField, momentText } from '../../core/kit/forms/moment_field'
import { type Option, OptionField } from '../../core/kit/forms/option_field'
import { PictureField, usePictures } from '../../core/kit/forms/picture_field'
import { RichEditor } from '../../core/kit/forms/rich_editor'
import { useSubmission } from '../../core/kit/forms/submission'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { Page } from '../../core/kit/page/page'
import type { Params } from '../../platform/windows'
import { FileNames } from '../detail/record_sections'
import { familyOf, type MeetingRecord } from '../meeting_record'
import { type MeetingChoice, meetingChoices } from './meeting_choices'
import {
  draftOf,
  emptyDraft,
  endBounds,
  firstFault,
  isRecorded,
  isRevised,
  type MeetingDraft,
  peopleOf,
  requestOf,
  startBounds,
} from './meeting_draft'
import { type FormRow, type MeetingForm, meetingForms, theory } from './meeting_forms'

const long = 3500

/** Launches a meeting, puts one on record, or changes it. */
export default defineComponent({
  props: { form: { type: String as PropType<keyof typeof meetingForms>, required: true } },
  setup(props) {
    const form: MeetingForm = meetingForms[props.form]
    const vek = useVek()
    // Read once, so the earliest start allowed for a coming meeting does not move while the form
    // stays open.
    const opened = momentText()
    const actCode = vek.param('actCode')
    // Holds the id of the meeting to be changed, and is empty when the form launches or records a
    // new one.
    const changed = form.changes && vek.param(form.changes.param)
    // The form's first values overwrite the empty ones. The draft notices a new value in a field
    // but not a change within an array, so lists such as people have to be replaced.
    const draft = shallowReactive<MeetingDraft>({ ...emptyDraft, ...form.start(vek) })
    const state = shallowReactive({ categories: [] as Option[], files: [] as string[], missing: false })
    const pictures = usePictures(vek)
    const submit = useSubmission(vek, form.busy)
    const { ConfirmPopup, initPoper } = useConfirmPopup()
    // Fixed from the first values, before a stored meeting arrives; it decides whether categories,
    // the user's branch and pictures are dealt with.
    const revised = isRevised(draft)

    function loadCategories(): void {
      vek.ajax<DataResult<Option[]>>('app/conference/type/findTypes', { type: familyOf(draft.type).family }, answer => {
        state.categories = answer?.data ?? []
      })
    }
    function show(meeting: MeetingRecord): void {
      // Later sources win, so form.load can replace what draftOf has set, as classicRecord does
      // with content.
      Object.assign(draft, draftOf(meeting, form.ending), form.load?.(meeting))
      state.files = meeting.fileNames ?? []
      pictures.show(meeting.images, meeting.imageUrls)
      // The categories have to wait for the assignment above, because their family is taken from
      // the draft's type.
      if (revised) loadCategories()
    }
    function load(): void {
      vek.ajax<DataResult<MeetingRecord>>(
        `${form.meetings}findById`,
        { conferId: changed },
        answer => answer?.data && show(answer.data),
        {
          ended: () => {
            // The id stays empty until show has filled it, so it tells whether the meeting
            // arrived. While missing is true, the button loads again instead of saving.
            state.missing = !draft._id
          },
        },
      )
    }
    function loadBranch(): void {
      vek.ajax<DataResult<{ bumenId: string; bumenName: string }>>(
        'zTreeData/findUserRoleBumenByActCode',
        { actCode },
        answer => {
          // A meeting that is changed has its own.
          if (!answer?.data || draft.forBumenId) return
          Object.assign(draft, { forBumenId: answer.data.bumenId, forbumname: answer.data.bumenName })
        },
      )
    }
    if (changed) load()
    else if (revised) loadCategories()
    // For a changed classic meeting this runs beside load, and either may finish first. An early
    // branch is overwritten by show; a late one finds the meeting's own branch and is dropped.
    if (!revised) loadBranch()

    const choices: MeetingChoice[] = Object.values(meetingChoices)
    // Each take gets the draft as it stands when the answer arrives, which lets the branch row
    // compare with the latest pick.
    for (const { event, take } of choices) vek.window.on(event, detail => Object.assign(draft, take(detail, draft)))
    // Passes the event on to this window's own opener before closing, so a chain of windows can
    // wind back step by step.
    vek.window.on('backFun', () => {
      vek.window.opener?.fire('backFun')
      vek.closeMe()
    })

    function open({ needs, open }: MeetingChoice): void {
      const fault = needs && firstFault(draft, [needs])
      if (fault) return vek.toast(fault)
      // The second argument keeps only the last part of the path: addoldmeets/joinpeople is opened
      // from the form's pickers folder and gives joinpeople.html.
      const go = (screen: string, params: Params) =>
        vek.open(`${form.pickers}${screen}`, `${screen.split('/').at(-1)}.html`, params)
      open({ vek, draft, actCode, go })
    }

    function save(): void {
      const fault = firstFault(draft, form.checks)
      if (fault) return vek.toast(fault, long)
      submit<DataResult<MeetingRecord>>({
        endpoint: form.meetings + form.save,
        pictures: revised ? pictures : undefined,
        // The form's own fields are spread last, so they win over the shared ones. Kept pictures
        // come before added ones in the joined text.
        fields: ({ kept, added }) => ({ ...requestOf(draft), ...form.fields(draft, [...kept, ...added].join()) }),
        failed: form.failed,
        done({ data }) {
          // Without the stored id, a second save from this form, for example after coming back
          // from the next step, would go out with the empty one.
          if (data) Object.assign(draft, { _id: data._id, people: peopleOf(data) })
          form.done(vek, data)
        },
      })
    }
    function tapped(): void {
      if (state.missing) load()
      else if (form.changes?.question) initPoper('提示', form.changes.question, save)
      else save()
    }

    const heading = ({ label, required }: FormRow, line?: string) => (
      <Cell title={label} label={line} required={required} border={false} />
    )
    const typed = ({ label, required, field }: FormRow, more: object) => (
      <Field v-model={draft[field!]} label={label} required={required} {...more} />
    )
    // The bounds are passed as a function, so they are worked out from the draft and the clock at
    // the time of the call.
    const moment = (
      { label, required }: FormRow,
      field: 'attendtime' | 'endTime',
      bounds: () => MomentBounds | null,
    ) => (
      <MomentField
        // An end that was left open must not go by an earlier start.
        key={field === 'endTime' ? draft.attendtime : field}
        label={label}
        required={required}
        value={draft[field]}
        bounds={bounds}
        onChange={text => {
          draft[field] = text
        }}
      />
    )
    const rows: Record<FormRow['kind'], (row: FormRow) => unknown> = {
      text: row => typed(row, { placeholder: '请输入文本' }),
      area: row => typed(row, { placeholder: '请输入', type: 'textarea', rows: 2, autosize: true }),
      start: row => moment(row, 'attendtime', () => startBounds(draft, opened)),
      end: row =>
        moment(row, 'endTime', () => {
          // The start is the earliest end, so without one there is nothing to reckon from: a toast
          // asks for it and null is returned.
          if (draft.attendtime) return endBounds(draft)
          vek.toast('请选择会议开始时间', long)
          return null
        }),
      // A coming theory meeting has its category from the start values, so the row is left out; a
      // recorded one still shows it. Opening the row with no options loaded asks for them again,
      // which also covers a first request that failed.
      category: ({ label, required }) =>
        (isRecorded(draft) || draft.meetTypeName !== theory.meetTypeName) && (
          <OptionField
            label={label}
            required={required}
            value={draft.meetTypeName}
            options={state.categories}
            onOpen={() => state.categories.length || loadCategories()}
            onChange={({ _id, name }) => Object.assign(draft, { meetType: String(_id), meetTypeName: name })}
          />
        ),
      choice({ label, required, choice }) {
        const row = meetingChoices[choice!]
        // The row for related meetings needs an actCode that contains threeLessons; otherwise
        // undefined is returned and nothing is drawn.
        if (choice === 'related' && !actCode?.includes('threeLessons')) return
        return (
          <ChoiceField label={label} required={required} value={String(draft[row.shows])} onTap={() => open(row)} />
        )
      },
      editor: row => (
        <>
          {heading(row)}
          <div class="px-4 pb-4">
            <RichEditor
              label={row.label}
              value={draft.content}
              onChange={(markup: string) => {
                draft.content = markup
              }}
            />
          </div>
        </>
      ),
      pictures: row => (
        <>
          {heading(row)}
          <div class="px-4 pb-4">
            <PictureField pictures={pictures} />
          </div>
        </>
      ),
      materials: row => (
        <>
          {heading(row, '(请在PC端添加会议材料)')}
          <div class="px-4 pb-4">
            <FileNames names={state.files} none="暂无会议材料" hint="请到PC端编辑" />
          </div>
        </>
      ),
    }

    const slots = {
      default: () => (
        <>
          {form.rows.map(block => (
            <CellGroup inset class="my-3! overflow-clip!">
              {block.map(row => rows[row.kind](row))}
            </CellGroup>
          ))}
          <ConfirmPopup />
        </>
      ),
      foot: () => (
        <Button type="primary" block onClick={tapped}>
          {state.missing ? '重新加载' : form.button}
        </Button>
      ),
    }
    // The assertion on form.changes holds because changed can have a value only when the form
    // describes changes.
    return () => <Page title={changed ? form.changes!.title : form.title} ground v-slots={slots} />
  },
})
