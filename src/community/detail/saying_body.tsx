import { Icon } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { contentKinds } from '../content_kinds'
import { type Reacted, reactionsTo } from '../reactions'

/** What someone once said, worth a week of thought. */
export interface Saying extends Reacted {
  /** Markup. */
  content: string
  /** Whoever said it. */
  source: string
}

/** The saying, whose it is, and how many have commented on it. */
export function sayingBody(saying: Saying) {
  const comments = Number(reactionsTo(contentKinds.saying, saying).commentTimes) || 0
  return (
    <figure class="px-6 pt-8 pb-5">
      <blockquote class="text-xl">
        <RichText markup={saying.content} />
      </blockquote>
      <figcaption class="mt-5 flex items-center justify-between gap-6 text-muted">
        <span class={['flex items-center gap-1 text-sm', comments > 0 && 'text-theme']} title="评论">
          <Icon name="message" class={comments > 0 && 'fill-current'} />
          {comments || ''}
        </span>
        <span class="wrap-anywhere">{saying.source}</span>
      </figcaption>
    </figure>
  )
}
