/*
 * Defines two plain lists, the likes that a member received and the rewards or punishments on
 * record. Each entry names its title, its endpoint and the function that draws a row, and
 * listScreen builds the screens from them.
 */
import { same } from '../../core/client/records'
import { Icon } from '../../core/kit/display/icon'
import { listScreen, type RecordList } from '../../core/kit/lists/list_screen'
import type { ReceivedLike, Reward } from './own_record'
import { ReceivedCard } from './received_card'

/**
 * What is left after name and time goes to the card as root, with the liked text and its author.
 * Without onTap the card is no button.
 */
function like({ userName, createTime, ...root }: ReceivedLike) {
  return (
    <ReceivedCard name={userName} icon="like" time={createTime} root={root}>
      赞了这条消息
    </ReceivedCard>
  )
}

/**
 * Status 1 is a reward; 2 or a missing status falls to the punishment look. The const tuples keep
 * each icon a literal name instead of a plain string.
 */
function reward({ status, name, toname, fromtRecordTime }: Reward) {
  const [mark, icon, look] = same(status, 1)
    ? (['奖励', 'award', 'bg-theme-soft text-theme'] as const)
    : (['处分', 'info', 'bg-ground text-muted'] as const)
  return (
    <article class="flex items-center gap-3 border-b border-line px-4 py-3.5">
      <span role="img" aria-label={mark} class={['grid size-12 flex-none place-items-center rounded-full', look]}>
        <Icon name={icon} />
      </span>
      <div class="min-w-0 flex-1">
        <h2 class="font-medium wrap-anywhere">{name}</h2>
        <p class="text-sm text-muted wrap-anywhere">{toname}</p>
        <p class="text-xs text-muted">{fromtRecordTime}</p>
      </div>
    </article>
  )
}

/** What the member has got: likes from others, rewards and punishments from the organisation. */
export default listScreen({
  likes: (): RecordList<ReceivedLike> => ({ title: '收到的赞', endpoint: 'zan/queryByRootId', row: like, quiet: true }),
  rewards: (): RecordList<Reward> => ({ title: '我的奖惩', endpoint: 'outcome/query', row: reward, clears: true }),
})
