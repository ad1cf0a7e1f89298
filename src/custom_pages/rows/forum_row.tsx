/*
 * Draws a forum message with its author, text, pictures, video and counters, and leads on to the
 * message or its group. Likes and favourites are sent by the toggles of `forum_message`, which
 * write the new count and flag into the message they are given. This row hands them a reactive
 * view of it, and that is what makes the change appear.
 */
import { computed, defineComponent, type PropType, reactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { cutText } from '../../core/kit/display/plain_text'
import { openClassic } from '../../core/kit/modules/module_tiles'
import { type ForumMessage, toggleMessageFavor, toggleMessageZan } from './forum_message'

/** A forum message with its pictures and counts. It keeps what is liked and favoured in the message itself. */
export const ForumRow = defineComponent({
  props: {
    message: { type: Object as PropType<ForumMessage>, required: true },
    /** A tap on a picture shows it in full size. */
    preview: Boolean,
  },
  setup(props) {
    const vek = useVek()
    // The proxy writes through to the caller's own object, so a new count outlives this row. Being
    // computed, it follows when the parent passes another message.
    const shown = computed(() => reactive(props.message))
    // Shared by the author, the text, the video and the comment counter. It reads the props at the
    // time of the tap, so it opens the message that is shown then.
    const openDetail = () => {
      const { _id, bumenName } = props.message
      openClassic(vek, 'theme/interaction/messageDetail', { messageId: _id, pbumname: bumenName })
    }
    const openGroup = () => {
      const { groupId, groupName, bumenName, type } = props.message
      openClassic(vek, 'theme/interaction/groupMessage', { groupId, groupName, pbumname: bumenName, type })
    }
    // The label joins name and number, as in 点赞12, because the icon carries no text. Comments pass
    // no `marked`, which leaves `aria-pressed` off: that button opens a screen and is not a
    // switch.
    const counter = (label: string, icon: IconName, count: number, onTap: () => void, marked?: boolean) => (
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
      // The toggles below must get this proxy. Writing to a plain message would change the numbers
      // without a redraw.
      const message = shown.value
      // Each part is drawn only if its value is there. The lengths are turned into booleans first,
      // since a bare 0 would be printed as text. Without `preview` the gallery is inert, so its
      // pictures take no taps.
      const { groupName, content, imageUrls, vedioUrls, coverUrl } = message
      // Works for 1 and "1" alike. A hidden author loses the picture, and both the name and the
      // line beneath read 匿名.
      const hidden = Number(message.anonymous) === 1
      return (
        <article class="border-b border-line px-4 pt-4">
          <div class="flex items-center gap-3">
            <Avatar class="size-10" fileId={hidden ? undefined : message.avatar} />
            <button type="button" class="min-w-0 flex-1 text-left" onClick={openDetail}>
              <span class="block truncate font-medium">{hidden ? '匿名' : message.userName}</span>
              <span class="block text-xs leading-snug text-muted">
                {hidden ? '匿名' : cutText(message.bumenName, 28, 27)}
              </span>
            </button>
            {groupName && (
              <button type="button" class="-my-2 flex h-11 flex-none items-center text-xs" onClick={openGroup}>
                <span class="rounded-full bg-theme-soft px-2.5 py-1 text-theme">{cutText(groupName, 5, 4)}</span>
              </button>
            )}
          </div>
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
            <div class="mt-2.5" inert={!props.preview}>
              <Gallery pictures={imageUrls} previews={message.imagePreviewUrls} group />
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
            <span class="mr-auto">{message.createTime}</span>
            {counter('点赞', 'like', message.zanTimes, () => toggleMessageZan(vek, message), message.zaned)}
            {counter('评论', 'message', message.commentTimes, openDetail)}
            {counter('收藏', 'star', message.favorTimes, () => toggleMessageFavor(vek, message), message.favored)}
          </footer>
        </article>
      )
    }
  },
})
