import { defineComponent, onBeforeUnmount, onMounted, shallowRef } from 'vue'
import { libraryDownloads, notedCopy } from '../../core/client/download_store'
import { cutText, textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon } from '../../core/kit/display/icon'
import { MediaPlayer } from '../../core/kit/display/media_player'
import { PersonHead } from '../../core/kit/display/person_row'
import type { PostRecord } from './post_record'

/** Plays in its place. In a long list only what has come near gets a player. */
const Film = defineComponent((props: { post: PostRecord }) => {
  const place = shallowRef<HTMLElement>()
  const near = shallowRef(false)
  let sight: IntersectionObserver | undefined
  onMounted(() => {
    sight = new IntersectionObserver(
      entries => {
        near.value ||= entries.some(({ isIntersecting }) => isIntersecting)
        if (near.value) sight?.disconnect()
      },
      { rootMargin: '50%' },
    )
    sight.observe(place.value!)
  })
  onBeforeUnmount(() => sight?.disconnect())
  return () => (
    <div ref={place} class="film-place aspect-video overflow-hidden rounded-lg bg-ink">
      {near.value && (
        <MediaPlayer
          kind="video1"
          source={props.post.vedioUrls?.at(-1) ?? ''}
          copy={notedCopy(libraryDownloads, props.post._id)}
          poster={props.post.coverUrl}
          record={{ _id: props.post._id }}
        />
      )}
    </div>
  )
})

/** Shows only that there is a film; a tap belongs to the post. */
function FilmCover({ post, onTap }: { post: PostRecord; onTap?: () => void }) {
  return (
    <button
      type="button"
      class="film-place relative grid aspect-video w-full place-items-center overflow-hidden rounded-lg bg-ink text-white"
      aria-label="视频"
      onClick={onTap}
    >
      {post.coverUrl && <img class="absolute size-full object-cover" src={post.coverUrl} alt="" loading="lazy" />}
      <span class="relative grid size-12 place-items-center rounded-full bg-black/50 [&_path]:fill-current">
        <Icon name="play" />
      </span>
    </button>
  )
}

export interface PostTaps {
  /** The author's name; so does the group when it has no tap of its own. */
  onHead?: () => void
  onFace?: () => void
  onGroup?: () => void
  onText?: () => void
  /** Taps on the film, or on the pictures too, do what those on the text do. */
  still?: 'film' | 'all'
  /** Does nothing when tapped: the picture of a hidden author, or those of the post as well. */
  mute?: 'face' | 'all'
}

/** What stands there of long names. */
export interface PostNames {
  branchText?: (name?: string) => string | undefined
  groupText?: (name?: string) => string
}

interface Props extends PostTaps, PostNames {
  post: PostRecord
  /** A picture is looked at by itself, without the others beside it. */
  single?: boolean
}

const shortBranch = (name?: string) => cutText(name, 28, 27)
const shortGroup = (name?: string) => cutText(name, 5, 4)

/** Who has posted what: the author, the text, and pictures or a film. */
export function PostBody({
  post,
  onHead,
  onFace,
  onGroup = onHead,
  onText,
  still,
  mute,
  single,
  branchText = shortBranch,
  groupText = shortGroup,
}: Props) {
  const group = groupText(post.groupName)
  const { content, imageUrls, imagePreviewUrls, forwardType, forwardImages, vedioUrls } = post
  const [pictures, previews] = forwardType && forwardImages?.length ? [forwardImages] : [imageUrls, imagePreviewUrls]
  const Group = onGroup ? 'button' : 'div'
  const Text = onText ? 'button' : 'p'
  return (
    <div class="grid gap-2.5">
      <PersonHead
        person={{ ...post, name: post.userName }}
        line={branchText(post.bumenName)}
        onTap={onHead}
        onFace={onFace}
        mute={!!mute}
      >
        {group && (
          <Group
            type={onGroup && 'button'}
            class="-my-2 flex min-h-11 max-w-1/2 flex-none items-center text-xs"
            onClick={onGroup}
          >
            <span class="rounded-full bg-theme-soft px-2.5 py-1 text-theme">{group}</span>
          </Group>
        )}
      </PersonHead>
      {content && (
        <Text
          type={onText && 'button'}
          class="text-left leading-relaxed wrap-anywhere whitespace-pre-line"
          onClick={onText}
        >
          {content}
        </Text>
      )}
      {!!imageUrls?.length &&
        (still === 'all' ? (
          <button type="button" class="text-left" aria-label="图片" onClick={onText}>
            <div inert>
              <Gallery pictures={pictures} />
            </div>
          </button>
        ) : (
          <div inert={mute === 'all'}>
            <Gallery pictures={pictures} previews={previews} group={!single} />
          </div>
        ))}
      {!!vedioUrls?.length && (still ? <FilmCover post={post} onTap={onText} /> : <Film post={post} />)}
    </div>
  )
}

const openPerson = (vek: Vek, userId: string) => vek.open('/gaiban/mine/userSelf', { userId })

/** Opens what a post passes on. */
export function openForwarded(vek: Vek, { forwardType, forwardTypeId }: PostRecord): void {
  if (forwardType === 'news') vek.open('/gaiban/news/detail', { newsId: forwardTypeId })
  if (forwardType === 'course') vek.open('/gaiban/funmodule/studys/curriculumDetail', { curriclumid: forwardTypeId })
}

/** A post on a page of its own. */
const page = (post: PostRecord, taps: Partial<Props> = {}) => (
  <article class="px-4 py-4">
    <PostBody post={post} single {...taps} />
    <p class="mt-3 text-xs text-muted">{post.createTime}</p>
  </article>
)

export const classicPost = (post: PostRecord) => page(post)

/** Notes show their pictures here, and no film. */
export const notePost = (post: PostRecord) =>
  page({ ...post, groupName: post.groupName || '无分类', vedioUrls: undefined }, { groupText: textOf })

export const promisePost = (post: PostRecord, vek: Vek) => page(post, { onFace: () => openPerson(vek, post.userId) })
export const circlePost = (post: PostRecord, vek: Vek) =>
  page(post, {
    onFace: () => openPerson(vek, post.userId),
    onText: post.forwardType ? () => openForwarded(vek, post) : undefined,
  })
