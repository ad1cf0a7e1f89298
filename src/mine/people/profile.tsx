/*
 * Builds the form for the member's own record in both editions. The loaded user becomes a draft in
 * which plain names hold values that can be edited, and names with a $ hold what is only shown.
 * The editions share picture, name, facts and the save action, and differ in their pickers, in
 * whether volk can be changed and in how the phone is shown. After a save the session's user is
 * replaced too, so other pages see the new data.
 */
import type { Draft } from '../../core/client/form_check'
import { same, type UserRecord } from '../../core/client/records'
import { orNone, textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'
import { formScreen } from '../../core/kit/forms/form_screen'
import { type MomentBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { type Action, form, type Row, rowsOf } from '../../core/kit/forms/record_form'
import { nationalities } from '../../core/kit/pickers/person_options'

interface Profile extends UserRecord {
  birthday?: string
  volk?: string
  education?: string
  /** The post held at work. */
  oneJob?: string
  /** The day on which the probation ended. */
  regParty?: string
}

/** The middle of a number is nobody's business. */
export const maskedPhone = (phone: unknown) =>
  [...textOf(phone)].map((digit, at) => (at > 2 && at < 7 ? '*' : digit)).join('')

/**
 * The keys are strings because the draft holds strings: begin turns a gender of 0 into '0' and
 * anything else, a missing one included, into '1'. One option is therefore chosen from the start.
 */
const genders = [
  ['0', '男'],
  ['1', '女'],
] as const

/** What both editions show and send; `shown` is how a value stands there that cannot be changed. */
const begin = (user: Profile, shown: (value: unknown) => string): Draft => ({
  _id: user._id,
  name: user.name,
  birthday: user.birthday,
  gender: same(user.gender, 0) ? '0' : '1',
  $name: user.name,
  $avatar: user.avatar,
  $branch: shown(user.bumenName),
  $post: shown(user.postName),
  $volk: shown(user.volk),
  $education: shown(user.education),
  $job: shown(user.oneJob),
  $regular: shown(user.regParty),
})

/** The picture, which a tap replaces, with name and branch. It travels at once and counts once the form is saved. */
const face = (vek: Vek) =>
  ({
    kind: 'own',
    // The draft has no avatar until a picture is picked, so the stored $avatar is shown first and
    // the fresh upload afterwards.
    draw: (draft: Draft) => (
      <div class="grid justify-items-center gap-1 px-4 py-5 text-center">
        <button
          type="button"
          class="relative"
          aria-label="更换头像"
          onClick={() =>
            vek.pickFileUpload1(1, false, 'avatar', (_, id) => {
              // Only the file id enters the draft; leaving without saving keeps the old picture on
              // the record.
              draft.avatar = id
            })
          }
        >
          <Avatar class="size-20" fileId={draft.avatar ?? draft.$avatar} />
          <span class="absolute -right-1 -bottom-1 grid size-8 place-items-center rounded-full border-2 border-white bg-button text-white *:size-4.5">
            <Icon name="camera" />
          </span>
        </button>
        <p class="mt-1 text-lg font-medium">{orNone(draft.$name)}</p>
        <p class="text-sm text-muted">{orNone(draft.$branch)}</p>
      </div>
    ),
  }) as const

/**
 * Both editions save through this action and differ only in the text of the button. An empty name
 * stops it with the given hint.
 */
const save = (text: string): Action<'name'> => ({
  text,
  checks: [['name', '请输入姓名']],
  save: 'user/modifyUser',
  bare: true,
  // What went wrong has been told; an empty answer changes nothing.
  failed: '',
  // Needs a user with an _id and a current token; without either the session and the draft stay as
  // they are, and no success is told.
  done(vek, user: Partial<UserRecord>, draft) {
    const token = vek.currentToken()
    if (!user._id || !token) return
    // The user is stored together with the token already in use, so the member stays signed in.
    vek.currentUserSet({ user: user as UserRecord, token })
    // The head draws $name and $avatar, which typing in the name field does not touch. They follow
    // here, once the server has confirmed.
    Object.assign(draft, { $name: user.name, $avatar: user.avatar })
    vek.toast('修改资料成功')
  },
})

const nameRow: Row<'name'> = { kind: 'text', field: 'name', label: '姓名', hint: '请输入' }

/**
 * Facts read the $ fields that begin and take have filled, so each name here needs its counterpart
 * there.
 */
const facts = rowsOf(
  { kind: 'fact', field: '$education', label: '学历' },
  { kind: 'fact', field: '$phone', label: '联系方式' },
  { kind: 'fact', field: '$job', label: '工作岗位' },
  { kind: 'fact', field: '$regular', label: '转为正式党员日期' },
)
const branch = rowsOf(
  { kind: 'fact', field: '$branch', label: '所属支部' },
  { kind: 'fact', field: '$post', label: '类别' },
)

/** The member's own record, of which a part can be changed. */
export default formScreen({
  classic: vek =>
    form({
      title: '我的资料',
      loads: [
        {
          endpoint: 'user/mine',
          // Adds volk beside $volk, since this edition offers it as a choice. The phone is masked
          // by position, the fourth to the seventh digit: 12345678901 becomes 123****8901. Missing
          // facts go through orNone.
          take: (user: Profile) => ({
            ...begin(user, orNone),
            volk: user.volk,
            $phone: orNone(maskedPhone(user.phone)),
          }),
        },
      ],
      rows: [
        [face(vek)],
        [
          nameRow,
          { kind: 'pick', field: 'gender', label: '性别', options: genders },
          {
            kind: 'moment',
            field: 'birthday',
            label: '出生时间',
            precision: 'day',
            hint: '暂无',
            // A function, so momentText() is worked out when the bounds are asked for and not
            // while the form is built.
            bounds: () => ({ earliest: '1820-01-01', likely: momentText() }),
          },
          ...branch,
          {
            kind: 'pick',
            field: 'volk',
            label: '民族',
            hint: '暂无',
            options: nationalities,
          },
          ...facts,
        ],
      ],
      actions: [save('确认修改')],
    }),
  revised: vek =>
    form({
      title: '我的资料',
      loads: [
        {
          endpoint: 'user/mine',
          // No plain volk in this draft: here it stands among the facts as $volk and cannot be
          // changed.
          take: (user: Profile) => ({ ...begin(user, textOf), $phone: textOf(user.phone) }),
        },
      ],
      rows: [
        [face(vek)],
        [
          nameRow,
          { kind: 'radio', field: 'gender', label: '性别', options: genders },
          {
            kind: 'moment',
            field: 'birthday',
            label: '生日',
            precision: 'day',
            title: '请选择生日',
            hint: '你还没有选择生日',
            // Nothing is chosen yet when birthday is empty; opens gives the picker a day to start
            // from, and earliest limits how far back it goes.
            bounds: (): MomentBounds => ({ opens: '2014-08-16', earliest: '1950-02-01' }),
          },
        ],
        [...branch, { kind: 'fact', field: '$volk', label: '民族' }, ...facts],
      ],
      actions: [save('保存')],
    }),
})
