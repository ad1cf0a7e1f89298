/*
 * Lists what a member has kept, filtered by a bar with one entry for everything and two menus of
 * kinds. The single value `kind` drives it all: the request's type, the marks on the bar and
 * partly the icon of a row. A choice sets it and restarts the pages, and tapping a row opens the
 * kept subject.
 */
import { defineComponent, shallowRef } from 'vue'
import { fileAddress } from '../core/client/stored_files'
import { clockText, cutText, textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { ArticleRow } from '../core/kit/display/article_row'
import { Icon, type IconName } from '../core/kit/display/icon'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { type Panel, PanelBar, PanelChoices } from '../core/kit/lists/panel_bar'
import { Page } from '../core/kit/page/page'
import { openSubject, readers } from '../core/kit/subjects'
import { sizeText } from '../study/items/study_item'
import type { KeptSummary } from './favourites'

/**
 * The numbers are sent to the server as the type, and so is the word 'all'.
 */
type Kind = number | 'all'

/**
 * A kind should stand in one menu only, because each menu marks itself by finding the current kind
 * among its own choices.
 */
const menus: { title: string; choices: [kind: Kind, text: string][] }[] = [
  {
    title: '图文',
    choices: [
      [99, '新闻'],
      [101, '互动'],
      [91, '学习心得'],
    ],
  },
  {
    title: '音视频',
    choices: [
      [1, '视频'],
      [2, '音频'],
    ],
  },
]

/** What the figure of a favourite means goes by its type. */
const figures: Record<number, { icon: IconName; text: (value: unknown) => string } | undefined> = {
  1: { icon: 'play', text: value => clockText(Number(value) || 0) },
  2: { icon: 'play', text: value => clockText(Number(value) || 0) },
  3: { icon: 'file', text: sizeText },
}

/**
 * The chosen kind goes before the favourite's own type: under 91 and 101 every row gets 'like'.
 * Otherwise a row without `typeName` has no icon unless the kind is 99. What remains goes by type,
 * so under 'all' a named favourite of type 3 gets 'file', and one of a type missing from `figures`
 * gets 'eye'.
 */
function figureIcon(kind: Kind, { type, typeName }: KeptSummary): IconName | undefined {
  if (kind === 91 || kind === 101) return 'like'
  if (!typeName && kind !== 99) return
  return figures[Number(type)]?.icon ?? 'eye'
}

/** What the member keeps, one kind at a time or all together. */
export default defineComponent(() => {
  const vek = useVek()
  const kind = shallowRef<Kind>(99)
  // The kind is read inside the function, so a request takes the value at that moment and not the
  // one from setup.
  const pages = usePages<KeptSummary>(vek, 'favor/fpByUserId', () => ({ type: kind.value }), { noload: true })

  // The kind must be set before the restart, or the new request could still carry the old one.
  function choose(chosen: Kind): void {
    kind.value = chosen
    pages.restart()
  }
  // The panel bears the name of its chosen kind, or its own title when the kind lies elsewhere. At
  // the start, with 99, the first menu reads 新闻 and is marked, while the second keeps 音视频; with
  // 'all' both show their titles.
  const menu = ({ title, choices }: (typeof menus)[number]): Panel => {
    const [, chosen] = choices.find(([value]) => value === kind.value) ?? []
    const content = (close: () => void) => (
      <PanelChoices
        choices={choices}
        chosen={kind.value}
        onChoose={value => {
          // The panel closes first, then the list is asked for again.
          close()
          choose(value)
        }}
      />
    )
    return { title: chosen ?? title, marked: !!chosen, content }
  }

  // The key joins type and id, so equal ids of two types stay apart when all kinds are listed
  // together. The figure is worded by type: 1 and 2 as a clock time, with 0 for what is not a
  // number, 3 as a size, and others as plain text.
  const row = (kept: KeptSummary) => {
    const { type, typeId, title, address, crdata, datSose, typeName, imgUrl } = kept
    const icon = figureIcon(kind.value, kept)
    return (
      <ArticleRow
        key={`${type} ${typeId}`}
        picture={imgUrl ? fileAddress(imgUrl) : null}
        title={cutText(title, 20, 19)}
        summary={address}
        time={crdata}
        label={typeName}
        aside={
          <span class="ml-auto flex items-center gap-1 *:size-3.5">
            {icon && <Icon name={icon} />}
            {figures[Number(type)]?.text(datSose) ?? textOf(datSose)}
          </span>
        }
        onTap={() => openSubject(vek, readers.revisedFavourites, kept)}
      />
    )
  }
  return () => (
    <Page title="我的收藏" fixed>
      <PanelBar
        panels={[{ title: '全部', marked: kind.value === 'all', onTap: () => choose('all') }, ...menus.map(menu)]}
      >
        <PagedList pages={pages} row={row} empty="暂无收藏" />
      </PanelBar>
    </Page>
  )
})
