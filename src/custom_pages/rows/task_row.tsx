/**
 * Draws tasks as a table made of separate grids: a head that stays at the top while the list
 * scrolls, and a row for each task with a button for its result. Both use the same column widths,
 * which keeps the titles above their cells. A task's state colours its name and decides whether
 * there is a result to open.
 */
export interface TaskRecord {
  _id: string
  title: string
  state: number | string
  stateName: string
}

/** Not begun, at work, and how it ended. */
const colors: Record<number, string> = { 0: 'text-faint', 20: 'text-bad', 21: 'text-good', 22: 'text-warn' }

const columns = 'grid grid-cols-[32px_1fr_64px_64px] items-center gap-2 border-b border-line px-3 text-sm'

export const taskHead = () => (
  <div class={[columns, 'sticky top-0 z-1 min-h-11 bg-ground font-medium']}>
    {['序号', '任务名称', '任务状态', '结果'].map((title, at) => (
      <span key={title} class={at !== 1 && 'text-center'}>
        {title}
      </span>
    ))}
  </div>
)

export function TaskRow({ task, number, onOpen }: { task: TaskRecord; number: number; onOpen: () => void }) {
  // The state can be text, so it is made a number first: "0" disables the button just as 0 does.
  const state = Number(task.state)
  return (
    <div class={[columns, 'min-h-[52px]']}>
      <span class="text-center text-muted">{number}</span>
      <span class="py-2 leading-snug wrap-anywhere">{task.title}</span>
      <span class={['text-center', colors[state]]}>{task.stateName}</span>
      <button
        type="button"
        class="min-h-11 text-theme disabled:text-faint disabled:opacity-50"
        disabled={state === 0}
        onClick={onOpen}
      >
        查看结果
      </button>
    </div>
  )
}
