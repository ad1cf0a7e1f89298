/*
 * Draws a ranking from its description: where to ask, how to read the answer, how a record becomes
 * a line and what stands on top. A request notes its narrowing in `asked`; when the answer has
 * been read, `read` moves it to `followed` beside the answer itself, and the render function takes
 * both from there. The parent gets a handle to load anew and to learn what the rows in view belong
 * to.
 */
import { defineComponent, type SetupContext, shallowRef } from 'vue'
import { recordOf } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { RankRow } from '../../core/kit/display/rank_row'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { WholeList } from '../../core/kit/lists/whole_list'
import type { ScoreCategory } from './points_record'
import type { AnyRanking, RankHead } from './rankings'

/**
 * The fields go to the server, while the category stays here and is handed on to whatever a row or
 * the head opens.
 */
export interface Narrowing {
  fields: Fields
  category: Partial<ScoreCategory>
}

interface Props {
  ranking: AnyRanking
  /** What it is narrowed to, asked for with each first page. */
  narrowing?: () => Narrowing
}

export interface RankListHandle {
  restart: () => void
  /** What the rows on display were narrowed to. */
  followed: () => Narrowing | undefined
}

/**
 * Places are worked out from this number, so it has to equal the rows of a full page in the
 * answers.
 */
const pageSize = 10

/** The rows of a ranking, numbered as they come, below what it says of the member. */
export const RankList = defineComponent((props: Props, { expose }: SetupContext) => {
  const vek = useVek()
  // Taken apart once during setup, so another `ranking` prop given later to the same instance
  // would not be followed.
  const { endpoint, fields, once, under, medals, row, head } = props.ranking
  const answer = shallowRef<object>()
  /** What the rows on display were narrowed to, and what the next ones are. */
  const followed = shallowRef<Narrowing>()
  // Kept apart from `followed` because the choice may change while a request is under way; the
  // rows in view still belong to the earlier one.
  let asked: Narrowing | undefined

  function ask(): Fields {
    asked = props.narrowing?.()
    // The narrowing is spread last, so it wins over a field of the same name from the ranking.
    return { ...fields?.(vek), ...asked?.fields }
  }

  // Handles both shapes of answer: rows under a name within a record, or the page as the answer
  // itself. When no page can be read it returns nothing before touching `answer` and `followed`,
  // so these keep describing the last good load.
  function read(found: unknown, number: number) {
    const record = recordOf<Record<string, unknown>>(found)
    const page = under ? record && readPage<object>(record[under], number) : readPage<object>(found, number)
    if (!page) return
    answer.value = record ?? {}
    followed.value = asked
    // Whoever slips onto the next page meanwhile does not move those behind.
    const first = (number - 1) * pageSize + 1
    // The place is fixed on each row as its page is read: on page 3, `first` is 2 * 10 + 1 = 21,
    // and the row at index 4 gets 25.
    return { ...page, items: page.items.map((row, at) => ({ ...row, place: first + at })) }
  }

  const pages = usePages(vek, endpoint, ask, { once, read })
  expose({
    restart: pages.restart,
    // Gives nothing until the pages are ready, so the caller needs a fallback of its own.
    followed: () => (pages.ready ? followed.value : undefined),
  } satisfies RankListHandle)
  // Built afresh at each call, so that rows and head get the category of the last answer read, not
  // one just being chosen.
  const look = () => ({ vek, category: followed.value?.category })

  const openingOf = (opens: RankHead['opens']) => opens && (() => vek.open(...opens))

  // A head that opens something becomes a button; one that does not becomes a `dl`, which the
  // label and value pairs of `figures` need around them. The first text takes the free width, and
  // the others keep their own.
  function top({ texts = [], figures = [], opens }: RankHead) {
    const onTap = openingOf(opens)
    const Box = onTap ? 'button' : 'dl'
    const [first, ...others] = texts
    return (
      <Box
        type={onTap && 'button'}
        class={[
          'flex min-h-16 w-full flex-none items-center bg-theme-soft py-3 text-left',
          figures.length ? 'gap-2 px-1' : 'gap-3 px-4',
        ]}
        onClick={onTap}
      >
        {texts.length > 0 && (
          <>
            <Icon name="podium" class="text-theme" />
            <span class="min-w-0 flex-1 font-medium wrap-anywhere">{first}</span>
            {others.map((text, at) => (
              <span key={at} class="flex-none font-medium text-theme">
                {text}
              </span>
            ))}
          </>
        )}
        {figures.map(([label, value]) => (
          <div key={label} class="flex min-w-0 flex-1 flex-col-reverse text-center">
            <dt class="text-sm text-muted">{label}</dt>
            <dd class="text-lg font-medium text-theme">{value}</dd>
          </div>
        ))}
      </Box>
    )
  }

  // The ranking's own `row` supplies the words and the opening, while the place comes from `read`.
  function line(record: { place: number }) {
    const { id, name, line, value, opens } = row(record, look())
    return (
      <RankRow key={id} place={record.place} medals={medals} name={name} line={line} onTap={openingOf(opens)}>
        <span class="font-medium text-theme">{value}</span>
      </RankRow>
    )
  }

  return () => {
    // The head waits for an answer and for ready pages, as it may search the rows, for instance
    // for the member's branch. It may still return nothing, and then no bar is drawn.
    const told = answer.value && pages.ready && head?.(look(), answer.value, pages.items)
    const List = once ? WholeList : PagedList
    return (
      <div class="flex h-full flex-col">
        {told && top(told)}
        <div class="min-h-0 flex-1 overflow-y-auto">
          <List pages={pages} row={line} />
        </div>
      </div>
    )
  }
})
