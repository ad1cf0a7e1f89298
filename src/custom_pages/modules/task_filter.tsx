/*
 * Draws a search field with inputs for state, days and organisation, and writes each choice
 * straight into the filter object it was handed. Nothing is handed back through `onSearch`: the
 * owner reads its own object again when that is called. A reset copies `noFilter` over the same
 * object, so the reference that the owner holds stays valid.
 */
import { DayRange } from '../../core/kit/forms/day_range'
import { Chips } from '../../core/kit/lists/chips'
import { SearchFilter } from '../../core/kit/lists/search_filter'
import { taskStates } from '../../workflow/tasks/task_record'
import type { TaskFilter } from './list_kind'
import { noFilter } from './list_panel'

/**
 * The choice for all states goes ahead of the pairs from `taskStates`, which keep their order.
 */
const states = [['', '全部状态'] as const, ...taskStates.map(([code, text]) => [code, text] as const)]

interface Props {
  /** Is changed in place. */
  filter: TaskFilter
  /**
   * Called without arguments, so the owner must keep hold of `filter` to know what to search for.
   */
  onSearch: () => void
}

/** Search and filter over a list of tasks. What is set counts from the next search on. */
export function TaskFilterBar({ filter, onSearch }: Props) {
  return (
    <SearchFilter
      v-model={filter.title}
      placeholder="输入名称进行搜索"
      onSearch={onSearch}
      onReset={() => Object.assign(filter, noFilter)}
    >
      <Chips
        lines
        choices={states}
        chosen={filter.state}
        onChoose={state => {
          // The bar keeps no copy of the choice, so the marked chip moves by itself only if the
          // owner's object is reactive.
          filter.state = state
        }}
      />
      <h3 class="mt-1 font-medium">时间范围</h3>
      <DayRange
        start={filter.start}
        end={filter.end}
        placeholders={{ start: '请选择开始时间', end: '请选择结束时间' }}
        startFirst
        onChange={days => Object.assign(filter, days)}
      />
      <label class="mt-1 grid gap-3 font-medium">
        发布任务的组织
        <input
          v-model={filter.branch}
          class="h-11 rounded-lg bg-ground px-4 font-normal outline-none placeholder:text-faint"
          placeholder="请输入"
        />
      </label>
    </SearchFilter>
  )
}
