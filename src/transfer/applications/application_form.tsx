/*
 * Lets a member apply for a transfer to another branch, within the system or out of it.
 * `applicationForm` describes the rows, loads, checks and submission; `useForm` turns that into a
 * draft and the parts of the page. The draft is the shared state: the loads fill in the member and
 * the latest fee, a chosen branch arrives through `branch`, and `requestOf` finally picks from it
 * what is sent. The simple form leaves out the region, the fees and their checks.
 */
import { defineComponent } from 'vue'
import { type Check, type Draft, filled } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { form, type Row } from '../../core/kit/forms/record_form'
import { useForm } from '../../core/kit/forms/use_form'
import { Page } from '../../core/kit/page/page'
import { PlaceChooser } from '../../core/kit/pickers/place_chooser'
import type { ApplicantRecord } from '../../development/application_record'
import { personType } from '../../organization/organization_record'
import { type FeeRecord, feeMonth } from '../fees/fee_record'
import { type Edition, words } from '../transfer_record'

interface User extends ApplicantRecord {
  age?: number
  formtBirthday?: string
}

/** In full years. */
export function ageAt(birthday = '', now = new Date()): number | undefined {
  // On 14 June 2024 a birthday of 1990-06-15 gives 2024 - 1990 - 1 = 33, a day later 34. An empty
  // or unreadable year gives undefined, so that the caller can fall back on another value; a
  // birthday in the future gives 0.
  const [year, month, day] = birthday.split('-').map(Number)
  if (!year) return
  const passed = now.getMonth() + 1 > month || (now.getMonth() + 1 === month && now.getDate() >= day)
  return Math.max(now.getFullYear() - year - (passed ? 0 : 1), 0)
}

/**
 * The simple form works the age out from the birthday and takes the recorded one only if that
 * fails. An age of 0 counts as a result.
 */
const baseRows = (user: User, simple: boolean): LabelRow[] => [
  ['姓名', user.name],
  ['性别', same(user.gender, 1) ? '女' : '男'],
  ['年龄', simple ? (ageAt(user.formtBirthday) ?? user.age) : user.age],
  ['民族', user.volk],
  ['所在支部', user.bumenName],
  ['身份证号', user.userID],
  ['人员类别', simple ? user.postName : kindOfPerson(user.type)],
]
/**
 * Only a single digit from 0 to 5 is looked up; anything else, a missing type included, reads
 * 未知类别.
 */
const kindOfPerson = (type: unknown) => (/^[0-5]$/.test(textOf(type)) ? personType(type) : '未知类别')

const places = ['provinceName', 'cityName', 'districtName']

/** What the latest fee says; the classic edition fills what is missing with words of its own. */
function feeOf(fee: FeeRecord, edition: Edition): Draft {
  // The month counts from zero, hence the 1 added. Nothing is padded: 5 March 2024 becomes
  // 2024-3-5.
  const now = new Date()
  const today = `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`
  const isClassic = edition === 'classic'
  return {
    payment: textOf(fee.payable) || (isClassic ? '0' : ''),
    paymentDateStr: feeMonth(fee) || (isClassic ? today : ''),
    isSubPeyment: 1,
  }
}

const isInside = ({ orgType }: Draft) => orgType === '1'

const placeChecks: Check[] = [
  ['provinceName', '请选择省份'],
  ['cityName', '请选择地级市'],
  ['districtName', '请选择地区'],
]
/**
 * A name alone is not enough for a branch of the system: its id must be there too, and that comes
 * only with a choice from the list.
 */
const targetChecks: Check[] = [
  ['$branch', "请填选择目的部门或者选择'转出系统外'!", (name, { $branchId }) => filled(name) && filled($branchId)],
  ['toBumenName', '请填写目的支部名称!'],
]
const reasonGiven: Check = ['opinion', '请填转接原因']
/**
 * Both ids are compared as trimmed text, so a number and a padded string still match: a member of
 * branch 12 cannot apply for "12 ".
 */
const elsewhere: Check = [
  '$branch',
  '您就在该部门中，请选择正确的目的支部!',
  (_, { $branchId, $user }) => !same(String($branchId).trim(), String($user.bumenId ?? '').trim()),
]

interface Props {
  edition: Edition
  /** An earlier form, which asks for less. */
  simple?: boolean
}

/** `correct` leads to what is known of the member. */
function applicationForm({ edition, simple = false }: Props, correct: () => void) {
  const { transfer, inside } = words[edition]
  const wish: (string | Row)[] = [
    '转出信息',
    {
      kind: 'radio',
      field: 'orgType',
      label: '转出类型',
      options: [
        ['1', inside],
        ['2', '转出系统外'],
      ],
    },
    ...(simple
      ? []
      : [
          {
            kind: 'own',
            label: '目的地区',
            faults: places,
            required: true,
            // The chooser gets the draft itself, not a copy, together with the names of the fields
            // it is for.
            draw: draft => <PlaceChooser {...{ label: '目的地区', draft, fields: places }} />,
          } satisfies Row,
        ]),
    {
      kind: 'choice',
      field: '$branch',
      label: '目的支部',
      hint: '党支部名称',
      required: true,
      shown: isInside,
      // The chooser opens as a screen of its own, at the top level of the branches. Its answer
      // `toNames` comes back through `branch`, which sets id and name together.
      open: vek => vek.open('bumenList', simple ? 'transbumenList0.html' : 'bumenList.html', { parentId: 0 }),
      hears: { toNames: ({ id, name }) => branch(id, name) },
    },
    {
      kind: 'text',
      field: 'toBumenName',
      label: '目的支部',
      hint: '党支部名称',
      required: true,
      // The exact opposite of `isInside`, so one of the two rows labelled 目的支部 shows at a time.
      shown: draft => !isInside(draft),
    },
    {
      kind: 'own',
      draw: () => <p class="px-4 py-3 text-sm text-muted">说明：若无法找到目的支部，请更改转接类型为转出本组织</p>,
    },
    { kind: 'area', field: 'opinion', label: '转接原因', hint: '请输入转接原因', required: true },
  ]
  const fees: (string | Row)[] = [
    '党费信息',
    {
      kind: 'own',
      // `isSubPeyment` decides the text: it starts at 0 and `feeOf` sets it to 1 once a fee record
      // has come.
      draw: ({ isSubPeyment, payment, paymentDateStr }) => (
        <p class="px-4 py-3 whitespace-pre-line">
          {isSubPeyment ? `党费标准：${payment}元\n已缴费到：${paymentDateStr}` : '无缴费记录'}
        </p>
      ),
    },
    { kind: 'tick', field: 'isPayment', label: '缴费确认', text: '确认', required: true },
    { kind: 'area', field: 'remarks', label: '备注', hint: '请输入备注' },
  ]
  // The start values give each place two fields, a name and an id, such as `provinceName` and
  // `provinceNameId`. `$user` starts as an empty object because the rows, the checks and the
  // request read its fields directly.
  return form({
    title: `组织关系${transfer}申请`,
    voice: 'alert',
    start: {
      $user: {},
      $branchId: '',
      orgType: '1',
      payment: '',
      paymentDateStr: '',
      isSubPeyment: 0,
      ...Object.fromEntries(places.flatMap(name => [name, `${name}Id`]).map(name => [name, ''])),
    } as Draft,
    loads: [
      { endpoint: 'user/mine', take: (user: User) => ({ $user: user }) },
      ...(simple
        ? []
        : [
            {
              endpoint: 'feerecord/queryByUserId',
              mayLack: true as const,
              take: (fee: FeeRecord) => feeOf(fee, edition),
            },
          ]),
    ],
    rows: [
      [
        '基本信息',
        {
          kind: 'own',
          draw: ({ $user }) => (
            <>
              <LabelRows rows={baseRows($user, simple)} />
              <button type="button" class="min-h-11 w-full text-theme" onClick={correct}>
                修改
              </button>
            </>
          ),
        },
      ],
      wish,
      ...(simple ? [] : [fees]),
    ],
    actions: [
      {
        text: '提交',
        checks: simple
          ? [reasonGiven, ...targetChecks, elsewhere]
          : [
              ...placeChecks,
              ...targetChecks,
              reasonGiven,
              elsewhere,
              ['isPayment', '请确认缴费信息!', ticked => !!ticked],
            ],
        save: 'organParty/upOrgan',
        fields: (_, draft) => requestOf(draft, simple),
        bare: true,
        done(vek) {
          vek.alert("信息提交成功，请在'我的组织关系转接'中查看！")
          vek.closeMe()
        },
      },
    ],
  })
}

/**
 * Sets `toBumenName` as well, so the name is already in the text field if the member then switches
 * to a transfer out of the system. Typing there leaves `$branch` and `$branchId` alone.
 */
const branch = (id: unknown, name: unknown): Draft => ({ $branchId: textOf(id), $branch: name, toBumenName: name })

/** A member applies to be moved to another organisation. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  // The simple form leads to a different correction screen. `simple` is read once here, as the
  // form is built, so a later change of the property would not reach it.
  const application = applicationForm(props, () => vek.open(props.simple ? 'baseInformation' : 'changeBaseInfo'))
  const { draft, parts, missing, load } = useForm(vek, application)
  // What it tells of the member may have been corrected; nothing of that is written here.
  vek.window.on('refresh', load)
  // Functions offered to other windows by name. `setBum` writes a branch into the same draft as
  // the chooser's answer does; `closeMePrent` can be called but does nothing.
  vek.window.offer({
    setBum: (id: string, name: string) => Object.assign(draft, branch(id, name)),
    closeMePrent() {},
  })
  return () => <Page title={application.title} ground missing={missing()} v-slots={missing() ? {} : parts} />
})

/** What is sent: a branch of the system by its id, any other destination by its name alone. */
function requestOf(draft: Draft, simple: boolean) {
  // The type chosen last decides. If a branch was picked and the type then changed to "2", its id
  // is still in the draft, but null is sent with the name from the text field. Names of places
  // keep their fields, while their ids go out as `province`, `city` and `district`.
  const inside = isInside(draft)
  const { payment, paymentDateStr, isSubPeyment, isPayment, remarks, provinceName, cityName, districtName } = draft
  return {
    type: 1,
    upperId: 'start',
    bumenName: draft.$user.bumenName,
    orgType: draft.orgType,
    toBumenId: inside ? draft.$branchId : null,
    toBumenName: inside ? draft.$branch : draft.toBumenName,
    opinion: draft.opinion,
    ...(!simple && {
      payment,
      paymentDateStr,
      isSubPeyment,
      isPayment,
      remarks,
      provinceName,
      cityName,
      districtName,
      province: draft.provinceNameId,
      city: draft.cityNameId,
      district: draft.districtNameId,
    }),
  }
}
