/*
 * Draws tables that show five rows until a button unfolds them, along with the column layout for
 * star results. A tap does not lengthen the table by itself: `turn` notes the wish in `unfolded`
 * and loads the answer again, the owner calls `arrived`, and that copies the wish to `shown`,
 * which decides the cut. Both values are shared by every table drawn from one `useFoldedTables`
 * call, so tables are told apart by name.
 */
import { shallowReactive } from 'vue'
import { textOf } from '../../core/client/texts'
import type { Loaded } from '../../core/kit/page/record'
import { categories, type StarResult, starsOf } from './life_record'

interface Table<T> {
  heads: readonly string[]
  cells: (row: T) => unknown[]
}

/**
 * Heads and cells both run through `categories` in its order, so a category added there gets its
 * column and its value together.
 */
export const starTable: Table<StarResult> = {
  heads: ['姓名', ...categories.map(([, name]) => name), '确定评定星级'],
  cells: result => [result.userName, ...categories.map(([field]) => result[field]), starsOf(result)],
}

/**
 * Rows drawn when unfolded are capped at 1000. A table of 5 rows or fewer has no button.
 */
const [few, many] = [5, 1000]

/**
 * Tables that show their first rows until they are unfolded, one at a time. The server is asked anew each time, and the
 * rows change when it has answered: `arrived` is to be told.
 */
export function useFoldedTables(answer: () => Loaded<unknown>) {
  // `unfolded` is what was asked for and labels the button; `shown` is what the rows follow. An
  // empty string means that no table is unfolded.
  const state = shallowReactive({ unfolded: '', shown: '' })
  function turn(name: string): void {
    state.unfolded = state.unfolded === name ? '' : name
    // By now `arrived` has made both values equal if rows came. If it has not run, this takes the
    // wish back and the button reads as before.
    const ended = () => {
      state.unfolded = state.shown
    }
    answer().load({ ended })
  }
  function draw<T>(name: string, { heads, cells }: Table<T>, rows: T[] = []) {
    const cut = state.shown === name ? many : few
    return (
      <div class="sideways">
        <table class="w-full text-center text-cell text-balance">
          <thead class="bg-ground">
            <tr>
              {heads.map(head => (
                // A long head is not torn into single letters.
                <th key={head} class="px-1 py-2 text-xs font-medium" style={{ minWidth: `${head.length / 2}em` }}>
                  {head}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {rows.slice(0, cut).map((row, at) => (
              <tr key={at} class="border-b border-line">
                {cells(row).map((cell, column) => (
                  <td key={column} class={['px-1 py-2.5', column === 0 && 'whitespace-nowrap']}>
                    {textOf(cell)}
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
        {rows.length > few && (
          <button type="button" class="min-h-11 w-full text-theme" onClick={() => turn(name)}>
            {state.unfolded === name ? '收起' : '展开全部'}
          </button>
        )}
      </div>
    )
  }
  return {
    arrived() {
      state.shown = state.unfolded
    },
    draw,
  }
}
