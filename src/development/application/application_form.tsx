/*
 * Collects an application for membership in one of two editions, checks it and hands it to a
 * confirming screen, which does the sending. The draft starts with empty texts, takes in what the
 * server knows of the user, and is then changed by the rows, the choosers and the list of
 * branches. The edition decides only how the post is labelled and how `academicTitle` is entered.
 * When the confirming screen reports success with `toName`, this one closes too.
 */
import { Button, Field } from 'vant'
import { defineComponent } from 'vue'
import { type Check, type Draft, firstFault, isIdentityNumber } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import type { MomentBounds } from '../../core/kit/forms/moment_sheet'
import { form, type Row } from '../../core/kit/forms/record_form'
import { say, type Voice } from '../../core/kit/forms/submission'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { educations, nationalities, workPosts } from '../../core/kit/pickers/person_options'
import { PlaceChooser } from '../../core/kit/pickers/place_chooser'
import { showChoice } from '../../platform/windows/dialogs'
import type { ApplicantRecord } from '../application_record'
import { type ApplicationParams, placeChecks, places, storedPlaces } from './application_params'

const duties = '董事长 总经理 副董事长 纪委书记 副总经理 部门正职 部门副职 高级主管 主管 副主管 主办'.split(' ')

/** The duty of the classic edition is offered once, and can be written in other words. */
function dutyRow(): Row {
  // Belongs to one row, so each form that is made offers the list anew.
  let offered = false
  async function offer(draft: Draft) {
    // Set before the wait, so that a focus while the list is still open does not offer it a second
    // time.
    offered = true
    // When nothing is chosen, what the field held stays.
    draft.academicTitle = (await showChoice('职务', duties)) ?? draft.academicTitle
  }
  const enter = (event: Event, draft: Draft) => {
    // Only the first focus of an empty field brings up the list. Once it has been offered, or when
    // there is a text already, the focus stays and the field can be typed in.
    if (offered || draft.academicTitle) return
    ;(event.target as HTMLElement).blur()
    offer(draft)
  }
  const draw = (draft: Draft) => (
    <Field
      v-model={draft.academicTitle}
      label="职务"
      required
      center
      placeholder="请选择职称"
      onFocus={(event: Event) => enter(event, draft)}
      v-slots={{
        // The button skips the check in `enter`, so the list can be had again at any time.
        button: () => (
          <IconButton class="-my-2 -mr-3 text-faint" icon="next" label="选择职务" onTap={() => offer(draft)} />
        ),
      }}
    />
  )
  return { kind: 'own', draw }
}

/**
 * `academicTitle` is a function in both editions, because the classic row carries a state of its
 * own that two forms must not share.
 */
const editions = {
  classic: { task: '岗位:', academicTitle: dutyRow },
  revised: {
    task: '职务:',
    academicTitle: (): Row => ({
      kind: 'text',
      field: 'academicTitle',
      label: '职称',
      hint: '请填写职称',
      required: true,
    }),
  },
}

/** In the order in which they are told. */
const checks: readonly [Voice, readonly Check[]][] = [
  [
    'toast',
    [
      ['name', '请输入姓名'],
      ['nation', '请选择民族'],
      ['userId', '请输入身份证号'],
      ['userId', '请输入正确的身份证号', isIdentityNumber],
      ['birthday', '请选择出生日期'],
      ['educational', '请选择学历'],
      ['task', '请选择担当的职务'],
      ['academicTitle', '请填写职称'],
    ],
  ],
  ['alert', placeChecks],
  [
    'toast',
    [
      ['address', '请填写家庭住址'],
      ['branchName', '请填写要申请的党支部名称'],
    ],
  ],
]

/** What the server knows of somebody already; what it does not know stays as it is. */
function known(user: ApplicantRecord): Draft {
  // The server's names differ from those of the form: `volk` becomes `nation`, `userID` becomes
  // `userId`, and the two posts lie in a record of their own.
  const { dutiesName, positionTitle } = user.perAdminInformation ?? {}
  const found: Partial<ApplicationParams> = {
    _id: user._id,
    name: user.name,
    nation: user.volk,
    userId: user.userID,
    birthday: user.birthday,
    educational: user.education,
    task: dutiesName,
    academicTitle: positionTitle,
    address: user.address,
    sex: same(user.gender ?? 0, 0) ? '0' : '1',
    ...(user.bumenName && { bumenId: user.bumenId, branchName: user.bumenName }),
    ...storedPlaces(user),
  }
  // Empty values are dropped, so they cannot erase what the draft holds. The sex "0" gets through,
  // since a text that is not empty counts as true; a missing gender is taken as "0" as well.
  return Object.fromEntries(Object.entries(found).filter(([, value]) => value))
}

/**
 * The id and the name of a branch change together, or the application would name one branch and
 * carry the id of another.
 */
const branch = (id: string, name: string): Partial<ApplicationParams> => ({ bumenId: id, branchName: name })

/**
 * Builds the form for one edition. The start lists each division of both places and its id, such
 * as `selectJG_Pro` and `selectJG_ProId`, so all of them are in the draft from the beginning.
 */
const applicationForm = ({ task, academicTitle }: (typeof editions)[keyof typeof editions]) =>
  form({
    title: '申请入党',
    start: {
      _id: '',
      sex: '0',
      academicTitle: '',
      bumenId: '',
      ...Object.fromEntries(
        places.flatMap(({ fields }) => fields.flatMap(name => [name, `${name}Id`])).map(name => [name, '']),
      ),
    } as Draft,
    rows: [
      [
        '基本信息(请填写真实信息)',
        { kind: 'text', field: 'name', label: '姓名:', hint: '请输入姓名', required: true },
        {
          kind: 'radio',
          field: 'sex',
          label: '性别:',
          required: true,
          options: [
            ['0', '男'],
            ['1', '女'],
          ],
        },
        {
          kind: 'pick',
          field: 'nation',
          label: '民族:',
          hint: '请选择民族',
          required: true,
          options: nationalities,
        },
        { kind: 'text', field: 'userId', label: '身份证号码:', hint: '请填写身份证号码', required: true, long: true },
        {
          kind: 'moment',
          field: 'birthday',
          label: '出生日期:',
          hint: '请选择出生日期',
          required: true,
          precision: 'day',
          bounds: (): MomentBounds => ({ earliest: '1821-01-01', likely: '1990-01-01' }),
        },
        {
          kind: 'pick',
          field: 'educational',
          label: '学历:',
          hint: '请选择学历',
          required: true,
          options: educations,
        },
        {
          kind: 'choice',
          field: 'task',
          label: task,
          hint: '请选择担任职务',
          required: true,
          async open(_, draft) {
            // The label without its colon heads the list: "岗位:" becomes "岗位". Leaving without a
            // choice keeps the earlier post.
            draft.task = (await showChoice(task.replace(':', ''), workPosts)) ?? draft.task
          },
        },
        academicTitle(),
        ...places.map(
          ({ label, fields }): Row => ({
            kind: 'own',
            label,
            required: true,
            faults: fields.flatMap(name => [name, `${name}Id`]),
            // The chooser gets the draft itself along with the three field names of its place.
            draw: draft => <PlaceChooser {...{ label, draft, fields }} />,
          }),
        ),
        { kind: 'text', field: 'address', label: '家庭住址', hint: '请填写家庭住址', long: true, required: true },
      ],
      [
        '提交申请的党支部',
        {
          kind: 'choice',
          field: 'branchName',
          label: '党支部名称',
          hint: '请填写所要申请的党支部名称',
          // The list of branches is a screen of its own; the choice comes back as the event
          // `toNames`.
          open: vek => vek.open('bumenList.html', { parentId: 0 }),
          hears: { toNames: ({ id, name }) => branch(id, name) },
        },
      ],
    ],
    loads: [{ endpoint: 'user/mine', optional: true, take: known }],
    actions: [],
  })

/** Somebody applies for membership: what is known of them is filled in already. */
export default defineComponent((props: { edition: keyof typeof editions }) => {
  const vek = useVek()
  const application = applicationForm(editions[props.edition])
  const { draft, parts } = useForm(vek, application)
  // Loading the user's record is optional, so the id is taken from the signed-in user at once and
  // does not depend on that answer.
  draft._id = vek.currentUser()?._id ?? ''
  // Offers under the name `setBum` the same change to the draft that `toNames` makes.
  vek.window.offer({ setBum: (id: string, name: string) => Object.assign(draft, branch(id, name)) })
  // It has been handed in, and the menu beneath now offers what comes next.
  vek.window.on('toName', () => {
    vek.window.opener?.reload()
    vek.closeMe()
  })

  const go = () => confirmApplication(vek, draft)
  const foot = () => (
    <Button block type="primary" onClick={go}>
      提交
    </Button>
  )
  // `foot` comes after the form's own parts and so wins over one among them.
  return () => <Page title={application.title} ground v-slots={{ ...parts, foot }} />
})

/**
 * Tells one fault at a time, in the voice of its group, and stops there. If both the name and the
 * address are missing, only the name is told; the address follows once all the checks before it
 * pass.
 */
function confirmApplication(vek: Vek, draft: Draft): void {
  for (const [voice, group] of checks) {
    const fault = firstFault(draft, group)
    if (fault) return say(vek, fault[1], voice)
  }
  // The texts are trimmed in a copy, so the draft keeps what was typed if the applicant comes back
  // to correct it.
  const told = Object.entries(draft).map(([name, text]) => [name, String(text).trim()])
  vek.open('InformationCheck.html', Object.fromEntries(told) as ApplicationParams)
}
