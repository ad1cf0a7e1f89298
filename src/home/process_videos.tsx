import { defineComponent } from 'vue'
import { storedAddress } from '../core/client/stored_files'
import { clockText, textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { ArticleRow } from '../core/kit/display/article_row'
import { plainText } from '../core/kit/display/plain_text'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import { TabPages } from '../core/kit/page/tab_pages'
import { settings } from '../settings'

/** A video or a flow chart that explains how party work is done. */
export interface Item {
  _id: string
  title: string
  /** Markup. */
  realContent?: string
  createTimeFormat?: string
  /** Address of a video's cover, and its length in seconds. */
  coverUrl?: string
  duration?: number
  /** File id of a chart's picture, and how often it has been looked at. */
  logo?: string
  times?: number
}

interface Kind {
  title: string
  type: number
  /** The parameter `type` of the screen that shows an item. */
  shownAs: unknown
  picture: (item: Item) => string | undefined
  whole?: true
  length?: (item: Item) => string | undefined
  times?: (item: Item) => number
}

const kinds: Kind[] = [
  {
    title: '视频',
    type: 1,
    shownAs: true,
    picture: item => item.coverUrl,
    length: ({ duration }) => (duration === undefined ? undefined : clockText(duration)),
  },
  {
    title: '流程图',
    type: 0,
    shownAs: 2,
    picture: item => item.logo && storedAddress(item.logo),
    whole: true,
    times: ({ times }) => times ?? 0,
  },
]

export default defineComponent(() => {
  const vek = useVek()
  const tabs = kinds.map(kind => {
    const fields = { size: 10, 'type|integer': kind.type }
    const pages = usePages<Item>(vek, 'varnostudy/queryStudyList', () => fields)
    const open = ({ _id }: Item) => vek.open('/gaiban/study/videoSub1', { studyId: _id, type: kind.shownAs })
    const row = (item: Item) => (
      <ArticleRow
        key={item._id}
        picture={kind.picture(item) || settings.videoPoster}
        whole={kind.whole}
        length={kind.length?.(item)}
        title={item.title}
        summary={item.realContent ? plainText(item.realContent) : '暂无内容'}
        time={textOf(item.createTimeFormat).slice(0, 10)}
        times={kind.times?.(item)}
        onTap={() => open(item)}
      />
    )
    return { title: kind.title, content: () => <PagedList pages={pages} row={row} /> }
  })
  return () => (
    <Page title="党务流程" fixed>
      <TabPages pages={tabs} />
    </Page>
  )
})
