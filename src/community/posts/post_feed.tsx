/*
 * Draws a page of posts from one entry of postFeeds, which names the endpoint, the fields sent,
 * the look of the cards and the screen for publishing. usePosts loads the pages and starts them
 * anew on the window's published event. The floating button opens the form and may then rest for
 * some seconds; permission and rest are refs, so the drawing follows them.
 */
import { defineComponent, shallowRef } from 'vue'
import { useCountdown } from '../../core/client/countdown'
import type { DataResult } from '../../core/client/records'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { PostCard } from './post_card'
import { type PostFeed, postFeeds } from './post_feeds'
import { usePosts } from './posts'

/** Posts one below another, the way to the groups, and a button to add a post. */
export default defineComponent((props: { feed: keyof typeof postFeeds }) => {
  const vek = useVek()
  // Read once during setup, so a later change of the feed prop is not followed.
  const { look, title, endpoint = 'group/messageList', fields, groups, publish, asks }: PostFeed = postFeeds[props.feed]
  const posts = usePosts(vek, endpoint, () => fields(vek))
  // With `asks` the button stays hidden until an answer carries a promise of 1; without an answer
  // it remains hidden.
  const allowed = shallowRef(!asks)
  if (asks) {
    vek.ajax<DataResult<{ promise?: unknown }>>(
      'user/getTenant',
      {},
      answer => {
        allowed.value = same(answer?.data?.promise, 1)
      },
      { noload: true },
    )
  }

  const { pause = 0 } = publish
  const paused = shallowRef(false)
  const countdown = useCountdown(vek, () => {
    paused.value = false
  })
  function openPublish(): void {
    vek.open(`${publish.screen}.html`, publish.params)
    // A pause of 0 leaves the button enabled. A pause of 30 counts 31000 ms: the label runs from
    // 29s down to 0s, and the 31st second ends the rest.
    paused.value = pause > 0
    // The last second is shown as well.
    if (pause) countdown.start((pause + 1) * 1000)
  }
  // In the first second `passed` is still 0, so the plain label stays although the button is
  // already disabled.
  const publishLabel = () => (paused.value && countdown.passed ? `剩余时间${pause - countdown.passed}s` : '发布')

  const slots = {
    default: () => (
      <>
        <PagedList pages={posts} row={post => <PostCard key={post._id} post={post} look={look} />} />
        {allowed.value && (
          <FloatButtons buttons={[{ label: publishLabel(), disabled: paused.value, onTap: openPublish }]} />
        )}
      </>
    ),
    actions: () => groups && <TitleButton text={groups.text} onTap={() => vek.open(`${groups.screen}.html`)} />,
  }
  return () => <Page title={title(vek)} v-slots={slots} />
})
