import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { ReceivedLike, Reward } from './own_record'
import { ReceivedCard } from './received_card'

interface OwnList<T> {
  title: string
  endpoint: string
  row: (record: T) => unknown
  /** Pulled down, it is empty until the first page has come; and whoever waits is told. */
  clears?: true
}

const list = <T,>(made: OwnList<T>) => made as unknown as OwnList<object>

function like({ userName, createTime, ...root }: ReceivedLike) {
  return (
    <ReceivedCard name={userName} icon="like" time={createTime} root={root}>
      赞了这条消息
    </ReceivedCard>
  )
}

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

const lists = {
  likes: list({ title: '收到的赞', endpoint: 'zan/queryByRootId', row: like }),
  rewards: list({ title: '我的奖惩', endpoint: 'outcome/query', row: reward, clears: true }),
}

/** What the member has got: likes from others, rewards and punishments from the organisation. */
export default defineComponent((props: { list: keyof typeof lists }) => {
  const vek = useVek()
  const { title, endpoint, row, clears }: OwnList<object> = lists[props.list]
  const pages = usePages<object>(vek, endpoint, undefined, clears ? { nowait: false } : { noload: true })
  if (clears) pages.refresh = pages.restart
  return () => (
    <Page title={title}>
      <PagedList pages={pages} row={row} />
    </Page>
  )
})
