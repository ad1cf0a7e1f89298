/*
 * Finds the current leadership team of the user's organisation and then lists its leaders as
 * cards, eight to a page. The team is asked for first, because its `_id` is a parameter of the
 * list request; the team's callback then starts the list. A team without an `_id` leaves a
 * sentence in place of the list.
 */
import dayjs from 'dayjs'
import { defineComponent } from 'vue'
import { recordOrNone, same } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { LineCard } from '../core/kit/display/line_card'
import { Badge, settled } from '../core/kit/display/state_badge'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import { useAnswer } from '../core/kit/page/record'

export interface Leader {
  _id?: string
  name: string
  bumenName?: string
  jobName?: string
  byway?: string
  status?: number | string
  startTime?: number
  endTime?: number
}

const date = (time?: number) => time && dayjs(Number(time)).format('YYYY-MM-D')

/** Who leads the user's organisation, now and before. */
export default defineComponent(() => {
  const vek = useVek()
  // The parameters read `team`, which is declared further down, so they must not be computed
  // before setup has got past it. `later` leaves the first load to the callback of `team`.
  const leaders = usePages<Leader>(
    vek,
    'leadership/queryBumenLeader',
    () => ({ leadershipId: team.value?._id, size: 8 }),
    { later: true },
  )
  // The `ready` check keeps a further answer for the team from loading a list that is already
  // there.
  const team = useAnswer(
    vek,
    'leadership/findNowLeaderShip',
    {},
    recordOrNone<{ _id: string }>,
    ({ _id }) => _id && !leaders.ready && leaders.load(),
  )

  const card = (leader: Leader) => {
    const inOffice = same(leader.status, 1)
    // A missing or zero time comes back from `date` as it is, and the filter below drops its row:
    // a leader with only a `startTime` gets four rows, not five.
    const times = [
      ['开始时间', date(leader.startTime)],
      ['结束时间', date(leader.endTime)],
    ] as const
    return (
      <LineCard
        key={leader._id}
        title={leader.name}
        aside={<Badge look={inOffice ? { text: '在任', color: 'var(--color-good)' } : settled('离职')} />}
        rows={[
          ['所在组织', leader.bumenName],
          ['班子职务', leader.jobName],
          ['任职方式', leader.byway],
          ...times.filter(([, time]) => time),
        ]}
      />
    )
  }
  return () => (
    <Page title="领导班子" ground missing={!team.value}>
      {team.value?._id ? (
        <PagedList pages={leaders} row={card} />
      ) : (
        <p class="p-10 text-center text-sm text-muted">没有该组织的班子信息</p>
      )}
    </Page>
  )
})
