/*
 * Lists the loaded banks with a checkbox and, for each kind of question, the number a bank holds.
 * A tick goes through `tickBank` into the composer's draft and is read back from there, so it does
 * not depend on the rows now in view.
 */
import { textOf } from '../../core/client/texts'
import type { Composer } from './composer'
import { isChosen, kinds, tickBank } from './paper_draft'

/** Whole banks, from which the server draws the questions. */
export function BankChoice({ composer }: { composer: Composer }) {
  const { draft, banks } = composer
  // While `banks.answer` is unset, neither rows nor the empty notice appear, as the notice needs a
  // length of exactly 0. A count that is missing or not a number shows as 0.
  return (
    <div class="min-h-[520px]">
      <table class="choices">
        <thead>
          <tr>
            <th class="table-head text-left">题库名称</th>
            {kinds.map(({ name }) => (
              <th key={name} class="table-head amount">{`${name}(道)`}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {banks.answer?.map(bank => (
            <tr key={bank._id}>
              <td>
                <label>
                  <input
                    type="checkbox"
                    checked={isChosen(draft.banks, bank)}
                    onChange={event => tickBank(draft, bank, (event.target as HTMLInputElement).checked)}
                  />
                  <span>{textOf(bank.name)}</span>
                </label>
              </td>
              {kinds.map(({ count }) => (
                <td key={count} class="amount">
                  {Number(bank[count]) || 0}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
      {banks.answer?.length === 0 && <p class="nothing">暂无题库</p>}
    </div>
  )
}
