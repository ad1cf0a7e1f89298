import { defineComponent, shallowReactive, shallowRef, watch } from 'vue'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import type { Shared } from '../../core/client/sharing'
import { useVek, type Vek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import { finish, submit } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import { showChoice, showConfirm } from '../../platform/windows/dialogs'
import { CommentBox } from '../comments/comment_box'
import { CommentList, type CommentScreens } from '../comments/comment_list'
import type { CommentRecord } from '../comments/comment_record'
import { lostForever, useComments } from '../comments/comments'
import type { ContentKind } from '../content_kinds'
import type { ForwardParams } from '../posts/post_forms'
import { ReactionButton } from '../reaction_button'
import type { Reacted } from '../reactions'

type Shown = Reacted & { userId?: string }

/** What members can do about a record. */
interface Social<T> {
  kind: ContentKind
  screens: CommentScreens
  /** A page to write comments on; they are written at the foot of the detail when left out. */
  write?: string
  /** Comments are written here but not read. */
  unlisted?: true
  /** Takes neither likes nor favourites. */
  unmarked?: true
  /** A tap on a comment begins an answer at the foot of the page. */
  answersHere?: true
  /** The request calls the text of a comment so. */
  field?: 'content'
  /** Stands in the empty box. */
  hint?: string
  /** What is said after a comment and after an answer, and to whoever sends nothing. */
  sent?: readonly [comment: string, answer: string]
  empty?: string
  /** A comment of blanks alone is none. */
  trimmed?: true
  /** Whoever has reported it goes on reading. */
  stays?: true
  /** The body tells how many comments there are. */
  counted?: true
  share?: (record: T) => Shared
  /** Can be passed on in a post. */
  forward?: (record: T) => ForwardParams
  /** Its author may change it while the tenant's news is not audited. */
  edited?: true
}

export interface ContentDetail<T> {
  title: string | ((vek: Vek, record?: T) => string | undefined)
  /** Parameters that may name the record; the first one given counts. */
  id: readonly string[]
  find: (id: string, vek: Vek) => readonly [endpoint: string, fields: Fields]
  /** What has been read once can be read without a network. */
  kept?: true
  /** What the phone has noted of it stands in for an answer that does not come. */
  noted?: (id: string) => Reacted | undefined
  body: (record: T, vek: Vek) => unknown
  social?: Social<T>
}

/** A screen for each detail of a table: one record with all that members can do about it. */
export function contentScreen<Name extends string>(details: Record<Name, ContentDetail<never>>) {
  return defineComponent((props: { detail: Name }) => {
    const vek = useVek()
    const { title, id: names, find, kept, noted, body, social } = details[props.detail] as ContentDetail<Shown>
    const id = String(names.map(name => vek.param(name)).find(Boolean) ?? '')
    const complete = (found: Shown) => {
      // Some answers leave it out.
      found._id ??= id
    }
    const own = noted?.(id)
    const silently = own && vek.networkState() === 'none' && { noload: true }
    const record = useRecord(vek, ...find(id, vek), complete, { cache: kept, awaited: false, ...silently })
    watch(
      () => record.failed,
      failed => {
        if (failed) record.value ??= own
      },
    )
    const comments = social && !social.unlisted ? useComments(vek, social.kind, id) : undefined
    const answered = shallowRef<CommentRecord>()
    watch(
      () => comments?.items,
      items => {
        // Nobody answers a comment that is no more.
        if (!items?.some(({ _id }) => _id === answered.value?._id)) answered.value = undefined
      },
    )
    const tenant = shallowReactive({ audits: true })
    if (social?.edited) {
      vek.ajax<{ data?: { hasAuditing?: unknown } }>(
        'user/getTenant',
        {},
        answer => {
          tenant.audits = !same(answer?.data?.hasAuditing, 0)
        },
        { noload: true },
      )
    }

    if (social && !social.stays) vek.window.offer({ reported: vek.closeMe })

    async function remove([endpoint, field]: readonly [string, string]): Promise<void> {
      if (!(await showConfirm(lostForever)) || vek.gone()) return
      const how = { failed: '删除失败，请稍后重试' }
      submit(vek, endpoint, { [field]: record.value!._id }, finish('删除消息成功！'), how)
    }

    /** What can be done about the record as a whole. */
    function acts(found: Shown): Record<string, () => unknown> {
      const { kind, screens, share, forward, edited } = social!
      const { report: type, remove: removal } = kind
      const own = same(found.userId, vek.currentUser()?._id)
      const send = (scene: 'WXSceneSession' | 'WXSceneTimeline') => () =>
        vek.share({ ...share!(found), scene }, () => vek.toast('分享成功！'))
      return {
        ...(share && { 分享给朋友: send('WXSceneSession'), 分享到朋友圈: send('WXSceneTimeline') }),
        ...(forward && {
          转发到党员朋友圈: () => vek.open('/gaiban/forum/publish2', { ...forward(found) }),
        }),
        ...(own && edited && !tenant.audits && { 编辑: () => vek.alert('请在管理后台修改这条新闻') }),
        ...(own && removal && { 删除: () => remove(removal) }),
        ...(!own && type && { 举报: () => vek.open(screens.report!, { type, typeId: id }) }),
      }
    }
    async function offer(found: Shown): Promise<void> {
      const all = acts(found)
      const chosen = await showChoice('', Object.keys(all))
      if (chosen && !vek.gone()) all[chosen]()
    }

    function sent(): void {
      const said = social?.sent?.[answered.value ? 1 : 0]
      answered.value = undefined
      if (said) vek.toast(said)
    }

    const menu = (found: Shown) =>
      Object.keys(acts(found)).length > 0 && <IconButton icon="more" label="更多" onTap={() => offer(found)} />
    const marks = (found: Shown) => [
      <ReactionButton mark="favor" kind={social!.kind} record={found} bare />,
      <ReactionButton mark="zan" kind={social!.kind} record={found} />,
    ]
    const bar = (found: Shown) => {
      const { kind, write, field, hint, empty, trimmed, unmarked } = social!
      const { type, commentType = type } = kind
      if (!write) {
        return (
          <CommentBox
            target={{ type: commentType, typeId: id }}
            field={field}
            hint={hint}
            answered={answered.value}
            empty={empty}
            trimmed={trimmed}
            onSent={sent}
            v-slots={unmarked ? {} : { default: () => marks(found) }}
          />
        )
      }
      const openWriter = () => vek.open(write, `addComments.html${id}`, { type_id: id, type: commentType })
      return (
        <div class="flex items-center gap-1">
          <button
            type="button"
            class="h-11 min-w-0 flex-1 rounded-full bg-ground px-4 text-left text-muted"
            onClick={openWriter}
          >
            写评论...
          </button>
          {marks(found)}
        </div>
      )
    }
    const content = (found: Shown) => (
      <>
        {body(found, vek)}
        {comments && social && (
          <Section title="全部评论" note={social.unmarked || social.counted ? undefined : comments.total?.toString()}>
            <CommentList
              comments={comments}
              screens={social.screens}
              type={social.kind.commentType ?? social.kind.type}
              typeId={id}
              onAnswer={
                social.answersHere
                  ? comment => {
                      // A second tap on the same one opens the box again.
                      answered.value = { ...comment }
                    }
                  : undefined
              }
            />
          </Section>
        )}
      </>
    )

    return () => {
      const found = record.value
      const slots = {
        default: () => found && content(found),
        ...(found && social && { actions: () => menu(found), foot: () => bar(found) }),
      }
      return <Page title={typeof title === 'string' ? title : title(vek, found)} missing={!found} v-slots={slots} />
    }
  })
}
