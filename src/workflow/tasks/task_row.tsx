/*
 * Draws the list of tasks as a table: `taskHead` gives the sticky header and `TaskRow` one line
 * with a button to the results. Both use the same grid classes, which keep the columns aligned.
 */
import { same } from '../../core/client/records'
import { type TaskRecord, taskStates } from './task_record'

const columns = 'grid grid-cols-[32px_1fr_64px_64px] items-center gap-2 border-b border-line px-3 text-sm'

export const taskHead = () => (
  <div class={[columns, 'sticky top-0 z-1 min-h-11 bg-ground font-medium']}>
    {['序号', '任务名称', '任务状态', '结果'].map((title, at) => (
      <span key={title} class={[at !== 1 && 'text-center']}>
        {title}
      </span>
    ))}
  </div>
)

export function TaskRow({ task, number, onOpen }: { task: TaskRecord; number: number; onOpen: () => void }) {
  // The list supplies only the colour, as the words come from the server. An open or unknown state
  // has none and keeps the normal text colour.
  const color = taskStates.find(([code]) => same(code, task.state))?.[2]
  return (
    <div class={[columns, 'min-h-[52px]']}>
      <span class="text-center text-muted">{number}</span>
      <span class="py-2 leading-snug wrap-anywhere">{task.title}</span>
      <span class={['text-center', color]}>{task.stateName}</span>
      <button
        type="button"
        class="min-h-11 text-theme disabled:text-faint disabled:opacity-50"
        disabled={same(task.state, 0)}
        onClick={onOpen}
      >
        查看结果
      </button>
    </div>
  )
}
