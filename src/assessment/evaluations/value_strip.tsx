/*
 * Draws a strip of titled values that scrolls sideways when the columns need more than the width.
 * Each column is a tuple of title, value and an optional handler, and the handler alone decides
 * whether the value becomes a button or plain text.
 */
import { textOf } from '../../core/client/texts'
import { scrollArea } from '../../core/kit/page/scroll_area'

type Column = readonly [title: string, value: unknown, onTap?: () => void]

/** Titles with their values below them, side by side; more than fit can be pulled along. */
export function ValueStrip({ columns }: { columns: Column[] }) {
  // Both forms have the same minimum height, so values that can be tapped line up with those that
  // cannot.
  const value = ([, value, onTap]: Column) =>
    onTap ? (
      <button type="button" class="min-h-11 w-full px-2 whitespace-nowrap text-theme" onClick={onTap}>
        {textOf(value)}
      </button>
    ) : (
      <span class="grid min-h-11 place-items-center px-2 whitespace-nowrap">{textOf(value)}</span>
    )
  // The key joins position and title, because two columns may bear the same title.
  return (
    <span {...scrollArea} class="sideways flex border-t border-line text-center text-sm">
      {columns.map((column, at) => (
        <span key={`${at}${column[0]}`} class="min-w-20 flex-1 border-l border-line first:border-l-0">
          <span class="block bg-ground px-2 py-2 whitespace-nowrap text-muted">{column[0]}</span>
          {value(column)}
        </span>
      ))}
    </span>
  )
}
