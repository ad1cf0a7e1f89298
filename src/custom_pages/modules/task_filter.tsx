import { Button, Search } from 'vant'
import { defineComponent, type PropType, shallowRef } from 'vue'
import { Icon } from '../../core/kit/display/icon'
import { DayRange } from '../../core/kit/forms/day_range'
import { putKeyboardAway } from '../../core/kit/lists/list_search'
import { FootSheet } from '../../core/kit/page/foot_sheet'
import type { TaskFilter } from './list_kind'
import { noFilter } from './list_panel'

const states = [
  { code: '', name: '全部状态' },
  { code: '0', name: '未开始' },
  { code: '1', name: '进行中' },
  { code: '21', name: '按时完成' },
  { code: '22', name: '超时完成' },
  { code: '20', name: '未完成' },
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
      putKeyboardAway()
      props.onSearch()
    }

    const box = () => (
      <FootSheet show={open.value} onLeave={() => (open.value = false)}>
        <div class="grid gap-3 p-4 pb-6">
          <div class="grid grid-cols-3 gap-2">
            {states.map(({ code, name }) => (
              <button
                key={code}
                type="button"
                aria-pressed={code === filter.state}
                class={['h-11 rounded-lg', code === filter.state ? 'bg-theme-soft text-theme' : 'bg-ground']}
                onClick={() => (filter.state = code)}
              >
                {name}
              </button>
            ))}
          </div>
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
              class="h-11 rounded-lg bg-ground px-3 font-normal outline-none placeholder:text-faint"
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
      <div class="flex flex-none items-center border-b border-line pr-1">
        <Search
          v-model={filter.title}
          class="min-w-0 flex-1 pr-0!"
          shape="round"
          placeholder="输入名称进行搜索"
          onSearch={search}
        />
        <button type="button" class="h-11 flex-none px-3 text-theme" onClick={search}>
          搜索
        </button>
        <button
          type="button"
          class="grid size-11 flex-none place-items-center text-muted"
          aria-label="筛选"
          onClick={() => (open.value = !open.value)}
        >
          <Icon name="filter" />
        </button>
        {box()}
      </div>
    )
  },
})
