/*
 * Shows the entries of one resume part as a paged list and leads on to the form that adds one or
 * to the next part. The `part` prop picks endpoints, rows and follow-up screens from `parts`.
 * Without a `resId` the screen first asks the server for the resume, and the list loads once that
 * answer brings the id. With `edits` it stands over the entry form and hands a chosen entry back
 * through the `toName` event.
 */
import { Button } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { TitleButton } from '../../core/kit/page/title_button'
import type { ResumeRecord } from '../resume_record'
import { closeWithResume, experienceRows, headings, memberRows, type ResumeParams } from './resume_parts'

interface Part {
  endpoint: string
  /**
   * Ends in a slash because the entry's id is appended to it.
   */
  remove: string
  /**
   * `never` lets both row functions fit, though they take different entry types; the caller must
   * cast.
   */
  rows: (entry: never) => LabelRow[]
  /** Writes one entry. */
  form: string
  next: string
  /** Has a button that leads back. */
  follows?: true
}

const parts = {
  experiences: {
    endpoint: 'reResume/findExpers',
    remove: 'reResume/remeExper/',
    rows: experienceRows,
    form: 'addpersonDetailR',
    next: 'personResumeAdd',
  },
  memberships: {
    endpoint: 'reResume/findMembers',
    remove: 'reResume/remeMember/',
    rows: memberRows,
    form: 'addFamilyMemmber',
    next: 'personResume',
    follows: true,
  },
} satisfies Record<string, Part>

interface Props {
  part: keyof typeof parts
  /** Stands over the form that wrote the last entry, which also changes them. */
  edits?: boolean
}

/** The entries of one part of a resume that is being written. */
export default defineComponent((props: Props) => {
  // The annotation widens the union, so `follows` can be read although `experiences` lacks it.
  const { endpoint, remove, rows, form, next, follows }: Part = parts[props.part]
  const vek = useVek()
  const params = vek.params<ResumeParams>()
  const resId = shallowRef(params.resId)
  // The parameters are a function, so a load reads the id of that moment, not the empty one from
  // setup.
  const entries = usePages<{ _id: string }>(vek, endpoint, () => ({ resId: resId.value }), {
    once: true,
    later: !resId.value,
  })
  /** The first screen begins the resume, or finds what has been written of it. */
  if (!resId.value) {
    // The id must be set before loading, since the request reads it.
    const begun = ({ _id }: ResumeRecord) => {
      resId.value = _id
      entries.load()
    }
    useRecord(vek, 'reResume/upsertResume', { recrutId: params._id }, begun, { firm: true, present: false })
  }
  closeWithResume(vek)

  // Passing `resId` on keeps the next screen from asking for the resume again.
  const go = (screen: string) => vek.open(`${screen}.html`, { _id: params._id, resId: resId.value })
  // The form underneath listens for `toName` and fetches the entry by this id; without an opener
  // the screen just closes.
  function edit(expericeId: string): void {
    vek.window.opener?.fire('toName', { expericeId })
    vek.closeMe()
  }
  const drop = (id: string) =>
    submit<{ message?: string }>(vek, remove + id, {}, (_, { message }) => {
      if (message) vek.toast(message)
    })

  const button = (text: string, onClick: () => void) => (
    <button type="button" class="h-11 min-w-11 px-2 text-theme" onClick={onClick}>
      {text}
    </button>
  )
  const row = (entry: { _id: string }) => (
    <article key={entry._id} class="mx-3 mt-3 rounded-xl bg-white px-4 py-3">
      <LabelRows compact rows={rows(entry as never)} />
      {props.edits && (
        <footer class="-mr-2 -mb-2 flex justify-end gap-3">
          {button('编辑', () => edit(entry._id))}
          {button('删除', () => drop(entry._id))}
        </footer>
      )}
    </article>
  )
  // No adding before the id is known: the new entry would belong to no resume.
  const actions = () => resId.value && <TitleButton text="添加" onTap={() => go(form)} />
  const foot = () => (
    <div class="flex gap-3">
      {follows && (
        <Button block onClick={vek.closeMe}>
          上一步
        </Button>
      )}
      <Button block type="primary" disabled={!entries.items.length} onClick={() => go(next)}>
        下一步
      </Button>
    </div>
  )
  return () => (
    <Page title="个人简历" ground missing={!resId.value} v-slots={{ actions, foot }}>
      <h2 class="px-4 pt-4 font-medium">{headings[props.part]}</h2>
      <PagedList pages={entries} row={row} empty={props.edits ? '没有数据啦！' : '您尚未添加简历！'} />
    </Page>
  )
})
