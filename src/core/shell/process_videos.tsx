/*
 * Shows videos and flow charts in two tabs, each a paged list filled by the same server query.
 * `kinds` holds what differs between them: the type in the query, the type for the viewing screen,
 * the picture and the small texts. Setup makes pages and a row function for each kind, and `Row`
 * draws an item of either by asking its kind for the parts that vary.
 */
import { defineComponent } from 'vue'
import { settings } from '../../settings'
import { storedAddress } from '../client/stored_files'
import { useVek } from '../client/vek'
import { clockText } from '../kit/media_player'
import { Page } from '../kit/page'
import { PagedList } from '../kit/paged_list'
import { usePages } from '../kit/pages'
import { plainText } from '../kit/plain_text'
import { TabPages } from '../kit/tab_pages'

/** A video or a flow chart that explains how party work is done. */
interface Item {
  _id: string
  title: string
  /** Markup. */
  realContent?: string
  /**
   * Must be present, since `Row` slices it without a check; only its first ten characters are
   * shown.
   */
  createTimeFormat: string
  /** Address of a video's cover, and its length in seconds. */
  coverUrl?: string
  duration?: number
  /** File id of a chart's picture, and how often it has been looked at. */
  logo?: string
  times?: number
}

interface Kind {
  title: string
  /**
   * Goes into the list query and is not what the viewing screen gets: videos are queried with 1
   * but opened with true, charts queried with 0 but opened with 2.
   */
  type: number
  /** The parameter `type` of the screen that shows an item. */
  shownAs: unknown
  picture: (item: Item) => string | undefined
  /** What stands on the picture, and at the foot of the row. */
  length?: (item: Item) => string | false
  views?: (item: Item) => string
}

const kinds: Kind[] = [
  {
    title: '视频',
    type: 1,
    shownAs: true,
    picture: item => item.coverUrl,
    // The check against null lets a length of 0 through to `clockText`; a missing length gives
    // false, and `Row` then leaves the label out.
    length: ({ duration }) => duration != null && clockText(duration),
  },
  {
    title: '流程图',
    type: 0,
    shownAs: 2,
    // Without a file id no address is built, and `Row` falls back to the poster from the settings.
    picture: item => item.logo && storedAddress(item.logo),
    views: ({ times }) => `浏览 ${times ?? 0}`,
  },
]

export default defineComponent(() => {
  const vek = useVek()
  const tabs = kinds.map(kind => {
    const fields = { size: 10, 'type|integer': kind.type }
    const pages = usePages<Item>(vek, 'varnostudy/queryStudyList', () => fields)
    const open = ({ _id }: Item) =>
      vek.open('../study/videoSub1.html', 'videoSub1.html', { studyId: _id, type: kind.shownAs })
    const row = (item: Item) => <Row key={item._id} kind={kind} item={item} onTap={() => open(item)} />
    return { title: kind.title, content: () => <PagedList pages={pages} row={row} /> }
  })
  return () => (
    <Page title="党务流程" fixed>
      <TabPages pages={tabs} />
    </Page>
  )
})

function Row({ kind, item, onTap }: { kind: Kind; item: Item; onTap: () => void }) {
  // Worked out once because it is both the condition and the text of the label. A kind without
  // `length` gives undefined and so no label.
  const length = kind.length?.(item)
  return (
    <button type="button" class="flex w-full gap-3 border-b border-line px-4 py-3 text-left" onClick={onTap}>
      <span class="relative h-[88px] w-[132px] flex-none overflow-hidden rounded-md bg-ground">
        <img class="size-full object-cover" src={kind.picture(item) || settings.videoPoster} alt="" loading="lazy" />
        {length && (
          <span class="absolute right-1 bottom-1 rounded-sm bg-black/60 px-1.5 text-xs text-white">{length}</span>
        )}
      </span>
      <span class="flex min-w-0 flex-1 flex-col">
        <span class="line-clamp-2 flex-none leading-snug font-medium">{item.title}</span>
        <span class="mt-0.5 line-clamp-2 text-sm leading-snug text-muted">
          {item.realContent ? plainText(item.realContent) : '暂无内容'}
        </span>
        <span class="mt-auto flex justify-between text-xs text-faint">
          {item.createTimeFormat.slice(0, 10)}
          <span>{kind.views?.(item)}</span>
        </span>
      </span>
    </button>
  )
}
// Declared so that Vue takes these as props only. Undeclared, `onTap` would also fall through to
// the button as a listener for a `tap` event.
Row.props = ['kind', 'item', 'onTap']
