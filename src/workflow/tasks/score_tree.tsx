import { orNone, textOf } from '../../core/client/texts'
import { type TreeNode, treeOf } from '../../core/kit/tree'

interface ScoredItem {
  _id: string
  parentId: string
  orderString: string
}

/** A value or, with a name, a button; both can be tapped only where they lead somewhere. */
export interface ScoreColumn<T> {
  title: string
  value?: (item: T) => unknown
  action?: string
  onTap?: (item: T, depth: number) => (() => void) | false | undefined
}

interface Props<T> {
  items: T[]
  /** What stands over the items below one at the top. */
  heading: (item: T) => string
  text: (item: T, depth: number) => unknown
  columns: ScoreColumn<T>[]
}

/**
 * Scored items in blocks, one for each item at the top, with the two levels below it. The text has a line of its own
 * over the scores, so that all columns find room on a small phone.
 */
export function ScoreTree<T extends ScoredItem>({ items, heading, text, columns }: Props<T>) {
  const line = 'grid grid-cols-[36px_1fr] gap-x-2 border-b border-line px-4'
  const scores = 'col-start-2 grid auto-cols-fr grid-flow-col items-center text-center text-sm'

  const cell = (item: T, depth: number, { title, value, action = textOf(value?.(item)), onTap }: ScoreColumn<T>) => {
    const act = onTap?.(item, depth)
    return value && !act ? (
      <span key={title}>{action}</span>
    ) : (
      <button
        key={title}
        type="button"
        class="min-h-11 text-theme disabled:text-faint disabled:opacity-50"
        disabled={!act}
        onClick={act || undefined}
      >
        {action}
      </button>
    )
  }
  const row = ({ record, children }: TreeNode<T>, depth = 2): unknown => [
    <li key={record._id} class={`${line} pt-2`}>
      <span class="text-muted">{record.orderString}</span>
      <span class={['leading-snug wrap-anywhere whitespace-pre-line', depth > 2 && 'border-l-2 border-line pl-2']}>
        {orNone(text(record, depth))}
      </span>
      <span class={[scores, 'min-h-11']}>{columns.map(column => cell(record, depth, column))}</span>
    </li>,
    depth < 3 && children.map(child => row(child, depth + 1)),
  ]
  return (
    <>
      {treeOf(items, '0').map(({ record, children }) => (
        <section key={record._id} class="border-t-8 border-ground">
          <h2 class="px-4 py-3 font-medium wrap-anywhere">{heading(record)}</h2>
          <div class={[line, 'bg-ground py-2 text-sm text-muted']}>
            <span>序号</span>
            <span>内容</span>
            <span class={[scores, 'pt-1']}>
              {columns.map(({ title }) => (
                <span key={title}>{title}</span>
              ))}
            </span>
          </div>
          <ul>{children.map(child => row(child))}</ul>
        </section>
      ))}
    </>
  )
}
