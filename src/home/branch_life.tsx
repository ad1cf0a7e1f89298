/*
 * Draws the branch's landing screen: a line with the first notice, a menu of tiles, and two rows
 * of cards for activities and meetings. The setup function creates the three lists, and the render
 * function reads them afresh each time, so a part fills in when its own list arrives. Cards
 * receives a list together with the function that draws one of its records, which lets it serve
 * both rows and choose between records, a retry line and the empty text. It is a const declared
 * below the screen; that works because it is read during rendering, after the module has been
 * evaluated.
 */
import { defineComponent } from 'vue'
import { storedAddress } from '../core/client/stored_files'
import { useVek } from '../core/client/vek'
import { Avatar } from '../core/kit/display/avatar'
import { Icon } from '../core/kit/display/icon'
import { RowPicture } from '../core/kit/display/row_picture'
import { type Tile, TileMenu } from '../core/kit/display/tile_menu'
import { type Pages, usePages } from '../core/kit/lists/pages'
import { useWholeRows } from '../core/kit/lists/whole_rows'
import { Page } from '../core/kit/page/page'
import { RetryLine } from '../core/kit/page/retry'
import { DayMark } from '../meets/day_mark'
import type { AttendanceRecord, MeetingParams } from '../meets/meeting_record'
import { type ActivityRecord, viewsOf } from '../notice/activities/activity_record'
import type { Params } from '../platform/windows/windows'
import { MoreHeading } from './more_heading'

/**
 * page and id go to vek.open unchanged. params is a function, because the branch id depends on who
 * is signed in and is not known when the module loads.
 */
interface Entry extends Tile {
  page: string
  id?: string
  params?: (branch?: string) => Params
}

export const branchEntries: Entry[] = [
  { label: '党务公开', icon: 'speech', page: '../manage/partyAffairs/newslist.html' },
  { label: '支部动态', icon: 'flag', page: '../mine/bumenMine.html', params: bumenId => ({ bumenId }) },
  {
    label: '党员朋友圈',
    icon: 'people',
    page: '../forum/tab-webview-subpage-forum.html',
    id: 'forum/tab-webview-subpage-forum.html',
  },
  { label: '党员积分', icon: 'points', page: 'discuss.html' },
]

/** So many of each stand here; a server may send more. */
const most = 5

/**
 * Shared by both kinds of card. flex-none holds the width inside the flex row, which would
 * otherwise squeeze the cards instead of letting the row run on sideways.
 */
const card = 'w-55 flex-none overflow-hidden rounded-xl border border-line text-left'

/** What goes on in the branch: the newest notice, activities and meetings. It is asked for once, at the start. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'never'
  const notices = usePages<{ noticeTitle: string }>(
    vek,
    'noticeDetail/myNoticeDetailList',
    // Invitations to meetings are no notices.
    () => ({ 'ne:mtype|integer': 1 }),
  )
  // The size asked for is the number that Cards draws, so one page is enough to fill the row.
  const activities = usePages<ActivityRecord>(vek, 'manage/activity/findActivitys', () => ({ size: most }))
  const meetings = usePages<AttendanceRecord>(vek, '/app/conference/detail/query', () => ({
    size: most,
    // Meetings of the branch, and records of them.
    'in:conference.type|array-integer': '101,102',
  }))

  // Passed to Cards as its card function. A record without a banner skips storedAddress, and
  // RowPicture then gets the missing value along with the flag icon.
  const activity = (record: ActivityRecord) => {
    const { _id, title, userName, avatar, timeStr, banner } = record
    return (
      <button
        key={_id}
        type="button"
        class={card}
        onClick={() => vek.open('../manage/activityDetail.html', { activityId: _id })}
      >
        <span class="grid aspect-[2/1] place-items-center bg-theme-soft text-theme">
          <RowPicture address={banner && storedAddress(banner)} icon="flag" />
        </span>
        <span class="block p-3">
          <span class="flex items-center gap-2 text-sm text-muted">
            <Avatar class="size-6" fileId={avatar} />
            <span class="truncate">{userName}</span>
          </span>
          <span class="mt-1.5 line-clamp-2 leading-snug font-medium">{title}</span>
          <span class="mt-1.5 flex items-center justify-between gap-2 text-xs text-muted">
            {timeStr}
            <span class="flex items-center gap-1 *:size-3.5" title="阅读次数">
              <Icon name="eye" />
              {viewsOf(record)}
            </span>
          </span>
        </span>
      </button>
    )
  }
  // The details screen gets the _id of the attendance record as detailId, not an id of the
  // conference nested in it, though all the texts come from the conference.
  const meeting = ({ _id, conference }: AttendanceRecord) => {
    const { title, forbumname, meetTypeName, formatAttendtime } = conference
    return (
      <button
        key={_id}
        type="button"
        class={[card, 'flex gap-3 p-3']}
        onClick={() =>
          vek.open('../funmodule/conferActivities/meeting/myjoinmeetingdetails.html', {
            detailId: _id,
          } satisfies MeetingParams)
        }
      >
        <DayMark moment={formatAttendtime} />
        <span class="min-w-0 flex-1 text-xs text-muted">
          <span class="line-clamp-2 text-base leading-snug font-medium text-ink">{title}</span>
          <span class="mt-1 block truncate">{forbumname}</span>
          <span class="block truncate">类型：{meetTypeName}</span>
        </span>
      </button>
    )
  }

  // The user is looked up at the tap, not at setup. With bumenId 'b7' the tile 支部动态 opens its page
  // with { bumenId: 'b7' }; with nobody signed in the value is undefined. Entries without params
  // pass undefined as the third argument.
  const tap = ({ page, id, params }: Entry) => vek.open(page, id, params?.(vek.currentUser()?.bumenId))
  return () => (
    <Page title="支部互动" ground>
      <button
        type="button"
        class="flex h-11 w-full items-center gap-2.5 bg-white px-4 text-left text-sm"
        onClick={() => vek.open('/gaiban/manage/Newnotice')}
      >
        <span class="flex-none text-theme *:size-5">
          <Icon name="bell" />
        </span>
        <span class="sr-only">通知</span>
        <span class="truncate">{notices.items[0]?.noticeTitle}</span>
      </button>
      <div class="grid grid-cols-1 gap-3 p-3">
        <div class="rounded-xl bg-white">
          <TileMenu tiles={branchEntries} onTap={tap} />
        </div>
        <Cards
          title="主题党日"
          pages={activities}
          card={activity}
          onMore={() => vek.open('../manage/activityList.html')}
        />
        <Cards
          title="三会一课"
          pages={meetings}
          card={meeting}
          onMore={() =>
            vek.open('../funmodule/conferActivities/meeting/myagenda.html', { type: 1 } satisfies MeetingParams)
          }
        />
      </div>
    </Page>
  )
})

/**
 * T ties the two together: card must accept exactly the records that pages holds.
 */
interface CardsProps<T> {
  title: string
  pages: Pages<T>
  card: (item: T) => unknown
  onMore: () => void
}

/** The first records of a list side by side; the others are a tap away. */
const Cards = defineComponent(<T,>(props: CardsProps<T>) => {
  // Taken in setup, so that all renders of one Cards instance share the same draw function.
  const draw = useWholeRows()
  const row = () => {
    // Read at each render: destructured in setup, the flags would keep their first values. load is
    // handed on detached from pages, so it must work without its this.
    const { items, failed, ready, load } = props.pages
    // Records come before the failure check, so rows that are already there stay visible if a
    // later request fails. The slice caps the row: of 8 records sent, those at 0 to 4 are drawn.
    if (items.length)
      return (
        <div class="sideways flex gap-3 px-4 pb-4">
          {items.slice(0, most).map((item, at) => draw(props.card, item, at))}
        </div>
      )
    if (failed) return <RetryLine onTap={load} />
    // The paragraph keeps its height while the list is awaited, and the text appears once ready is
    // true; an empty list is therefore not announced too early.
    return <p class="grid h-24 place-items-center text-sm text-muted">{ready && '暂无数据'}</p>
  }
  return () => (
    <section class="rounded-xl bg-white">
      <MoreHeading title={props.title} onMore={props.onMore} />
      {row()}
    </section>
  )
})
