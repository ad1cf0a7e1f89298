import { defineComponent, shallowRef, watch } from 'vue'
import { cutText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { PersonHead } from '../../core/kit/display/person_row'
import type { Params } from '../../platform/windows'
import { type Reactions, reactionsTo, toggleReaction } from '../reactions'
import { type PostLook, postLooks } from './post_looks'
import type { PostRecord } from './post_record'

interface Props {
  post: PostRecord
  look: keyof typeof postLooks
}

/** A post in a list, with its pictures and what members think of it. */
export const PostCard = defineComponent((props: Props) => {
  const vek = useVek()
  const { kind, detail, group, still }: PostLook = postLooks[props.look]
  const reactions = shallowRef<Reactions>({})
  watch(
    () => props.post,
    post => {
      reactions.value = reactionsTo(kind, post)
    },
    { immediate: true },
  )

  /** Under the name of its file. */
  const open = (screen: string, params: Params) => vek.open(screen, `${screen.split('/').at(-1)}.html`, params)
  const openDetail = () => {
    const { _id, bumenName } = props.post
    open(detail, { messageId: _id, pbumname: bumenName })
  }
  const openGroup = () => {
    const { groupId, groupName, bumenName, type } = props.post
    open(group, { groupId, groupName, pbumname: bumenName, type })
  }
  const react = (what: 'zan' | 'favor') => () => toggleReaction(vek, kind, props.post, what)

  const counter = (label: string, icon: IconName, count = 0, onTap: () => void, marked?: boolean) => (
    <button
      type="button"
      class={['flex h-11 min-w-11 items-center justify-center gap-1 px-1.5 *:size-5', marked && 'text-theme']}
      aria-label={`${label}${count}`}
      aria-pressed={marked}
      onClick={onTap}
    >
      <Icon name={icon} />
      {count}
    </button>
  )

  return () => {
    const { groupName, content, imageUrls, imagePreviewUrls, vedioUrls, coverUrl, createTime, bumenName } = props.post
    const person = { ...props.post, name: props.post.userName }
    const { zanTimes, zaned, commentTimes, favorTimes, favored } = reactions.value
    return (
      <article class="border-b border-line px-4 pt-4">
        <PersonHead person={person} line={cutText(bumenName, 28, 27)} onTap={openDetail}>
          {groupName && (
            <button type="button" class="-my-2 flex h-11 flex-none items-center text-xs" onClick={openGroup}>
              <span class="rounded-full bg-theme-soft px-2.5 py-1 text-theme">{cutText(groupName, 5, 4)}</span>
            </button>
          )}
        </PersonHead>
        {content && (
          <button
            type="button"
            class="mt-2.5 block w-full text-left leading-relaxed wrap-anywhere whitespace-pre-line"
            onClick={openDetail}
          >
            {content}
          </button>
        )}
        {!!imageUrls?.length && (
          <div class="mt-2.5" inert={still}>
            <Gallery pictures={imageUrls} previews={imagePreviewUrls} group />
          </div>
        )}
        {!!vedioUrls?.length && (
          <button
            type="button"
            class="relative mt-2.5 grid aspect-video w-full place-items-center overflow-hidden rounded-lg bg-ink text-white"
            aria-label="视频"
            onClick={openDetail}
          >
            {coverUrl && <img class="absolute size-full object-cover" src={coverUrl} alt="" loading="lazy" />}
            <span class="relative grid size-12 place-items-center rounded-full bg-black/50 [&_path]:fill-current">
              <Icon name="play" />
            </span>
          </button>
        )}
        <footer class="flex items-center text-xs text-muted">
          <span class="mr-auto">{createTime}</span>
          {counter('点赞', 'like', zanTimes, react('zan'), zaned)}
          {counter('评论', 'message', commentTimes, openDetail)}
          {counter('收藏', 'star', favorTimes, react('favor'), favored)}
        </footer>
      </article>
    )
  }
})
