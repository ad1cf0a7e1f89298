/*
 * Shows a day's article with its comments and lets the member confirm having read it. The
 * article's answer starts a timer; when that has run out and a long text has been unfolded, the
 * button can be tapped. Confirming sends two separate requests, one for the reading and one for a
 * comment made of the title. The flags in `state` carry all of this to the render function.
 */
import { Button } from 'vant'
import { defineComponent, onBeforeUnmount, onMounted, shallowReactive, shallowRef } from 'vue'
import { reactionsTo, toggleReaction } from '../../community/reactions'
import { accepted, same } from '../../core/client/records'
import { formBody } from '../../core/client/request_client'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { submit } from '../../core/kit/forms/submission'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Section } from '../../core/kit/page/section'
import { articleType, type DayReading, type ReadingComment, readingComment } from './reading_record'
import '../../community/reaction_button.css'

/**
 * An answer without `entity` counts as no article. `data` is kept beside it, because it tells
 * whether the reading was confirmed before.
 */
function readingOf(answer: unknown): DayReading | undefined {
  const { entity, data } = answer as Partial<DayReading>
  return entity ? { entity, data } : undefined
}

/** A day's article. Whoever has stayed with it long enough confirms the reading, which also says so in a comment. */
export default defineComponent(() => {
  const vek = useVek()
  vek.applyTheme()
  const newsId = vek.getParam('id') ?? ''
  // Only displayed, in the reward line and in the praise; no request carries it.
  const integral = vek.getParam('integral') ?? ''
  const state = shallowReactive({
    tall: false,
    unfolded: false,
    waited: false,
    busy: false,
    done: false,
    praised: false,
  })
  // Kept outside `begin` so that unmounting can clear it.
  let wait: ReturnType<typeof setTimeout> | undefined
  // Not part of `state`, since nothing drawn depends on it.
  let commented = false

  const begin = ({ entity, data }: DayReading) => {
    // `data` may be one record, an array or missing: `{ type: 1 }` and `[{ type: 1 }]` both yield
    // the record. With none, `type` counts as 0 and the reading as not yet done.
    const [record] = [data].flat()
    state.done = !same(record?.type ?? 0, 0)
    const ripen = () => {
      state.waited = true
    }
    // `readTime` is in seconds: 30 waits 30000 ms. A missing or non-numeric value becomes 0, so
    // the button ripens almost at once.
    wait = setTimeout(ripen, (Number(entity.readTime) || 0) * 1000)
  }
  const reading = useAnswer(vek, 'wx/diurRecords/findById', { newsId }, readingOf, begin, { firm: true })
  // The comments load independently of the article; `confirm` loads them again once its own
  // comment is accepted.
  const comments = usePages<ReadingComment>(vek, 'wx/comment/query', () => ({ typeId: newsId }), {
    once: true,
    awaited: false,
  })

  const fold = shallowRef<HTMLElement>()
  const text = shallowRef<HTMLElement>()
  // Pictures make an article grow long after its words are there.
  const growth = new ResizeObserver(() => {
    // While folded this is the limit from the class, "300px". Once unfolded it is "none", which
    // parses to NaN and makes `tall` false; that changes nothing, as `unfolded` already lifts the
    // limit.
    const { maxHeight } = getComputedStyle(fold.value!)
    // Measures the inner element, whose height the fold doesn't cut: 640 against 300 is tall, and
    // exactly 300 counts too.
    state.tall = text.value!.offsetHeight >= Number.parseFloat(maxHeight)
  })
  // The refs are filled only on mounting. The inner element is there even before the article, so
  // it can be observed from the start.
  onMounted(() => growth.observe(text.value!))
  // Both must end with the screen: the observer's callback reads refs that are empty afterwards.
  // If no article came, `wait` is undefined and clearing it does nothing.
  onBeforeUnmount(() => {
    clearTimeout(wait)
    growth.disconnect()
  })

  // Sends the confirmation and the comment side by side, neither waiting for the other. `busy`
  // covers the confirmation alone and blocks a second tap until it has ended.
  function confirm({ _id, title }: DayReading['entity']): void {
    if (state.busy) return
    state.busy = true
    // Success takes the button away for good and brings up the praise. A failure leaves `done`
    // false, so the member can try again.
    const praise = () => Object.assign(state, { done: true, praised: true })
    const ended = () => {
      state.busy = false
    }
    submit(vek, 'wx/diurRecords/finishRead', { newsId: _id }, praise, { ended })
    // Another try at the confirmation does not say it twice.
    if (commented) return
    // A refused comment leaves `commented` false, so the next try at confirming sends it again.
    const settle = (answer: unknown) => {
      commented = accepted(answer)
      if (commented) comments.load()
    }
    // Here the comment counts as made although no answer confirmed it, so a repeated tap can't
    // post it twice.
    const lost = () => {
      commented = true
    }
    vek.ajax('wx/comment/add', { type: articleType, typeId: _id, realContent: title }, settle, { noload: true, lost })
  }

  const finishing = ({ entity }: DayReading) => {
    // Unfolding comes before finishing: as long as part of a tall text is hidden, only the unfold
    // button is offered, even if the time has run out.
    if (state.tall && !state.unfolded) {
      const unfold = () => {
        state.unfolded = true
      }
      return (
        <Button block plain type="primary" onClick={unfold}>
          查看更多
        </Button>
      )
    }
    // When the reading is done this yields false, so the surrounding div is empty and its
    // `empty:hidden` class removes the gap.
    return (
      !state.done && (
        <Button
          block
          type={state.waited ? 'primary' : 'default'}
          disabled={!state.waited}
          onClick={() => confirm(entity)}
        >
          完成阅读
        </Button>
      )
    )
  }
  const row = (comment: ReadingComment) => {
    const { _id, userName, userAvatar, createTime, content } = comment
    const { zaned } = reactionsTo(readingComment, comment)
    // The ids travel in the address itself, while the window id stays "comment.html" whichever
    // comment is answered.
    const answer = () => vek.open(`comment.html?${formBody({ id: newsId, parentId: _id })}`, 'comment.html')
    return (
      <article key={_id} class="flex gap-3 border-b border-line py-3 last:border-0">
        <Avatar class="size-9" fileId={userAvatar} />
        <div class="min-w-0 flex-1">
          <p class="text-sm font-medium wrap-anywhere">{userName}</p>
          <p class="text-xs text-muted">{createTime}</p>
          <p class="mt-1.5 leading-relaxed wrap-anywhere whitespace-pre-line">#{content}#</p>
          <footer class="-mb-2 flex justify-end text-sm text-muted">
            <button type="button" class="reaction" onClick={answer}>
              <Icon name="message" />
              评论
            </button>
            <button
              type="button"
              class={['reaction', zaned && 'text-theme']}
              aria-pressed={!!zaned}
              onClick={() => toggleReaction(vek, readingComment, comment, 'zan')}
            >
              <Icon name="like" />赞
            </button>
          </footer>
        </div>
      </article>
    )
  }
  // Lies over the whole page without catching taps, so the article stays usable while the praise
  // fades.
  const praise = () => (
    <div
      role="status"
      class="pointer-events-none absolute inset-0 z-10 grid animate-[window-fade_3s_ease-out_reverse_forwards] place-items-center"
      onAnimationend={() => {
        // `forwards` holds the last frame of the animation, so the overlay would remain in the
        // page if this didn't remove it.
        state.praised = false
      }}
    >
      <div class="rounded-xl bg-black/75 px-8 py-6 text-center text-white">
        <p class="text-lg">完成任务</p>
        <p class="mt-1 text-2xl font-medium text-star">积分+{integral}</p>
      </div>
    </div>
  )

  return () => {
    // Undefined until the article has come. The heading below doesn't wait for it, because it
    // takes its title from the window's parameter.
    const found = reading.value
    return (
      <Page title={found?.entity.title}>
        <div class="px-4 py-5">
          <h2 class="text-xl leading-snug font-medium wrap-anywhere">{vek.getParam('title')}</h2>
          <p class="mt-2 mb-4 text-sm text-muted">任务奖励：{integral}积分</p>
          <div
            ref={fold}
            class={['overflow-hidden', !state.unfolded && ['max-h-[300px]', state.tall && 'mask-b-from-75%']]}
          >
            <div ref={text}>{found && <RichText markup={found.entity.content} />}</div>
          </div>
          {part(reading, found => (
            <div class="mt-5 empty:hidden">{finishing(found)}</div>
          ))}
        </div>
        <Section title="全部评论" note={comments.ready ? `共${comments.items.length}条` : undefined}>
          <PagedList class="min-h-0!" still pages={comments} empty="暂无评论。" row={row} />
        </Section>
        {state.praised && praise()}
      </Page>
    )
  }
})
