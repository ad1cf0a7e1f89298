/*
 * Draws the ranked executors of a task in pages, with a search by name, a filter by state and
 * chips for the branch types. `useRanking` is called once and returns a render function; what is
 * asked and the loaded pages live in its closure. Each call therefore has a filter and a list of
 * its own, and a tapped row goes to the caller's `open`.
 */
import { shallowReactive } from 'vue'
import type { Vek } from '../../core/client/vek'
import { Chips } from '../../core/kit/lists/chips'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { SearchFilter } from '../../core/kit/lists/search_filter'
import { type ExecutionRow, executionStates } from './task_record'

/**
 * The empty code stands for no restriction. The others follow in ascending order, as integer keys
 * do in `Object.entries`, with their codes turned into strings.
 */
const states = [
  ['', '全部状态'] as const,
  ...Object.entries(executionStates).map(([code, { text }]) => [code, text] as const),
]

const columns = 'grid w-full grid-cols-[2.2em_1fr_4.2em_2.6em] items-center gap-2 border-b border-line px-3 text-sm'

function Row({ row, onOpen }: { row: ExecutionRow; onOpen: () => void }) {
  // The code may come as 2 or "2"; both find the same entry. An unknown code gives undefined, and
  // the cell stays empty.
  const state = executionStates[Number(row.executeState)]
  return (
    <button type="button" class={[columns, 'min-h-[52px]']} onClick={onOpen}>
      <span class="text-muted">{row.rank}</span>
      <span class="py-2 text-left text-base leading-snug wrap-anywhere">{row.targetName}</span>
      <span style={{ color: state?.color }}>{state?.text}</span>
      <span class="font-medium">{row.score}</span>
    </button>
  )
}

/** The executors of a task by their score, with a search, a filter and the types of branches over them. */
export function useRanking(
  vek: Vek,
  missionBasicsId: string,
  branchTypes: (readonly [code: string, name: string])[],
  open: (row: ExecutionRow) => void,
) {
  // Starts with the first branch type, so that its chip is marked from the outset. Without types
  // it is an empty string, and no such chips are drawn.
  const asked = shallowReactive({ name: '', executeState: '', bumenType: branchTypes[0]?.[0] ?? '' })
  // The fields come from a function, so each call takes up the values that `asked` holds at that
  // moment.
  const pages = usePages<ExecutionRow>(
    vek,
    'mission/missionExecuteRanking',
    () => ({ missionBasicsId, ...asked, size: 20 }),
    { method: 'GET' },
  )
  return () => (
    <div class="flex h-full flex-col">
      <SearchFilter
        v-model={asked.name}
        placeholder="输入名称进行搜索"
        onSearch={pages.restart}
        onReset={() => {
          asked.executeState = ''
        }}
      >
        <Chips
          lines
          choices={states}
          chosen={asked.executeState}
          onChoose={state => {
            // Only notes the choice; the restart is tied to `onSearch`.
            asked.executeState = state
          }}
        />
      </SearchFilter>
      {branchTypes.length > 0 && (
        <Chips
          choices={branchTypes}
          chosen={asked.bumenType}
          onChoose={type => {
            // Set before the restart, which would otherwise ask for the previous type.
            asked.bumenType = type
            pages.restart()
          }}
        />
      )}
      <div class={[columns, 'min-h-11 flex-none bg-ground text-center font-medium']}>
        {['排名', '名称', '任务状态', '总分'].map((title, at) => (
          <span key={title} class={[at === 1 && 'text-left']}>
            {title}
          </span>
        ))}
      </div>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={pages} row={row => <Row key={row._id} row={row} onOpen={() => open(row)} />} />
      </div>
    </div>
  )
}
