import { Button } from 'vant'
import { defineComponent, type PropType, shallowRef } from 'vue'
import { DayRange } from '../../core/kit/forms/day_range'
import { Chips } from '../../core/kit/lists/chips'
import { Funnel } from '../../core/kit/lists/filter_button'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { FootSheet } from '../../core/kit/page/foot_sheet'
import type { TaskFilter } from './list_kind'
import { noFilter } from './list_panel'

const states: [string, string][] = [
  ['', '全部状态'],
  ['0', '未开始'],
  ['1', '进行中'],
  ['21', '按时完成'],
  ['22', '超时完成'],
  ['20', '未完成'],
]

/** Search and filter over a list of tasks. What is set counts from the next search on. */
export const TaskFilterBar = defineComponent({
  props: {
    /** Is changed in place. */
    filter: { type: Object as PropType<TaskFilter>, required: true },
    onSearch: { type: Function as PropType<() => void>, required: true },
  },
  setup(props) {
    const { filter } = props
    const open = shallowRef(false)
    const search = () => {
      open.value = false
      props.onSearch()
    }

    const box = () => (
      <FootSheet show={open.value} onLeave={() => (open.value = false)}>
        <div class="grid gap-3 p-4 pb-6">
          <Chips
            lines
            choices={states}
            chosen={filter.state}
            onChoose={state => {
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
          <div class="mt-2 grid grid-cols-2 gap-3">
            <Button onClick={() => Object.assign(filter, noFilter)}>重置</Button>
            <Button type="primary" onClick={search}>
              确定
            </Button>
          </div>
        </div>
      </FootSheet>
    )
    return () => (
      <SearchBar v-model={filter.title} placeholder="输入名称进行搜索" onSearch={search}>
        <Funnel onTap={() => (open.value = !open.value)} />
        {box()}
      </SearchBar>
    )
  },
})
