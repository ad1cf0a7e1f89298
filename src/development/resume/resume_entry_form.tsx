import { defineComponent } from 'vue'
import { type Check, type Draft, filled, type Rule, typed } from '../../core/client/form_check'
import { type Bare, recordOf } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { type MomentBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { form, type RecordForm, type Row } from '../../core/kit/forms/record_form'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { workPosts } from '../../core/kit/pickers/person_options'
import { showChoice } from '../../platform/windows/dialogs'
import { inView } from '../../platform/windows/windows'
import { hasBegun, notAfter } from '../day_rules'
import { closeWithResume, type ResumeParams } from './resume_parts'

interface EntryForm {
  rows: readonly Row[]
  checks: readonly Check[]
  send: string
  save: string
  bare: Bare
  /** The entries with what changes them, opened over the form once one has been kept. */
  list: string
  /** Answers one entry by its id. */
  find: string
  id: string
}

const text = (field: string, label: string, hint: string): Row => ({ kind: 'text', field, label, hint, required: true })
const month = (field: string, label: string): Row => ({
  kind: 'moment',
  precision: 'month',
  field,
  label,
  hint: '请选择年月',
  required: true,
  bounds: (): MomentBounds => ({ earliest: '1821-01', likely: momentText() }),
})
/** Months are compared in new entries only. */
const whileNew =
  (rule: Rule): Rule =>
  (value, draft) =>
    !!draft._id || rule(value, draft)

const forms = {
  experience: {
    rows: [
      month('startStr', '开始年月'),
      month('endStr', '结束年月'),
      text('company', '单位', '请输入单位名称'),
      text('service', '职务（包含学历）', '请填写担任职务并包含学历'),
      text('reterence', '证明人', '请填写证明人姓名'),
    ],
    checks: [
      ['startStr', '请选择正确开始时间', whileNew(hasBegun)],
      ['startStr', '结束时间应该在开始之后', whileNew(notAfter('endStr'))],
      ['endStr', '请选择正确结束时间', whileNew(hasBegun)],
      ['startStr', '请选择开始日期'],
      ['endStr', '请选择结束日期'],
      ['company', '请填写单位名称', typed],
      ['service', '请填写职务', typed],
      ['reterence', '请填写证明人姓名', typed],
    ],
    send: '提交',
    save: 'reResume/upsertExper',
    bare: 'filled',
    list: 'personResumeAdd_edit',
    find: 'reResume/findExperById',
    id: 'experId',
  },
  member: {
    rows: [
      text('memUserName', '姓名：', '请输入姓名'),
      text('memCompany', '单位：', '请输入单位名称'),
      {
        kind: 'choice',
        field: 'memService',
        label: '职务：',
        hint: '请选择担任职务',
        required: true,
        async open(_, draft) {
          draft.memService = (await showChoice('职务', workPosts)) ?? draft.memService
        },
      },
      text('nexus', '与本人关系：', '请输入与本人关系'),
      text('memPolitical', '政治面貌：', '请输入政治面貌'),
    ],
    checks: [
      ['memUserName', '请填写姓名', filled],
      ['memCompany', '请填写单位名称', typed],
      ['memService', '请选择担任的职务', typed],
      ['nexus', '请填写与本人的关系', typed],
      ['memPolitical', '请填写政治面貌', typed],
    ],
    send: '保存',
    save: 'reResume/upsertMember',
    bare: true,
    list: 'personResumeEdit_family',
    find: 'reResume/findMemberById',
    id: 'memberId',
  },
} satisfies Record<string, EntryForm>

export const entryChecks = (name: keyof typeof forms): readonly Check[] => forms[name].checks

/** Writes one entry of a resume; the list that opens over it once it is kept may hand back another one to change. */
export default defineComponent((props: { form: keyof typeof forms }) => {
  const { rows, checks, send, save, bare, list, find, id }: EntryForm = forms[props.form]
  const vek = useVek()
  const params = vek.params<ResumeParams>()
  const openList = () => vek.open(list, `${list}${Date.now()}.html`, { ...params })
  const { draft, parts } = useForm(
    vek,
    form({
      title: '',
      rows: [rows],
      start: { _id: '' } as Draft,
      actions: [
        {
          text: send,
          checks,
          save,
          // Nothing at all is no yes to a change.
          get bare(): Bare {
            return draft._id ? 'filled' : bare
          },
          fields: ({ _id, ...entry }) => ({ resId: params.resId, ...entry, _id: _id || undefined }),
          done: () => {
            // A new entry that is sent from here again would be made twice; a changed one is only changed again.
            if (!draft._id) fill({})
            openList()
          },
        },
      ],
      cancel: vek.closeMe,
      cancelText: '返回',
    }) as RecordForm,
  )
  const fields = ['_id', ...rows.flatMap(row => (row.kind === 'own' ? [] : row.field))]
  const fill = (entry: Draft) => {
    for (const field of fields) draft[field] = entry[field] ?? ''
  }
  closeWithResume(vek)
  vek.window.on('toName', ({ expericeId }: { expericeId: string }) => {
    // What stands here belongs to another entry, which would be doubled or written over.
    fill({})
    const take = (answer: unknown) => {
      const entry = recordOf<Draft>(answer)
      if (entry?._id) fill(entry)
    }
    // Nor does the list open over what has come on top meanwhile.
    const ended = () => draft._id || !inView(vek.window) || openList()
    vek.ajax(find, { [id]: expericeId }, take, { ended })
  })
  return () => <Page title={draft._id ? '编辑' : '添加'} ground v-slots={parts} />
})
