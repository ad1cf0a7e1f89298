/*
 * Shows a row for each kind of question with its count and points, then the score for incomplete
 * multiple-choice answers and the total. What is typed goes straight into the draft as text, and
 * locks, bank totals and the sum are worked out from that draft at each render.
 */
import { AmountInput } from './amount_input'
import { bankTotal, kinds, type PaperDraft, type ScoreField, settingScoreFun, totalScore } from './paper_draft'

/** How many questions of each kind the paper has, and what each is worth. */
export function ScoreTable({ draft }: { draft: PaperDraft }) {
  // In mode 2 the server draws from whole banks, so the user types the counts and sees beside them
  // how many questions the banks hold. Otherwise tickQuestions sets the counts, and the fields are
  // locked to keep them equal to the ticked questions.
  const drawn = draft.mode === 2
  // A score can be typed only once its kind has questions. The score for left-out options depends
  // on the points of multiple choice instead, so it stays locked while those are 0.
  const score = (field: ScoreField, label: string) => (
    <AmountInput
      label={label}
      value={draft[field]}
      locked={settingScoreFun(draft, field)}
      onType={text => {
        draft[field] = text
      }}
    />
  )
  // The bank column makes four columns of three, and the spans below have to follow: 3 + 1 or 2 +
  // 1.
  return (
    <table class="scores text-left">
      <thead>
        <tr>
          <th>题型</th>
          {drawn && <th class="amount">题库共有</th>}
          <th class="amount">题数</th>
          <th class="amount">每题分值</th>
        </tr>
      </thead>
      <tbody>
        {kinds.map(({ name, count, points }) => (
          <tr key={count}>
            <th>{name}</th>
            {drawn && <td class="amount">{bankTotal(draft, count)}</td>}
            <td>
              <AmountInput
                label={`${name}题数`}
                value={draft[count]}
                locked={!drawn}
                onType={text => {
                  // Nothing is checked against the banks here; a count above their total is
                  // accepted and reported by problemOf.
                  draft[count] = text
                }}
              />
            </td>
            <td>{score(points, `${name}每题分值`)}</td>
          </tr>
        ))}
        <tr>
          <th colspan={drawn ? 3 : 2}>多选题漏选得分</th>
          <td>{score('missingFraction', '多选题漏选得分')}</td>
        </tr>
      </tbody>
      <tfoot>
        <tr>
          <th>总分</th>
          <td colspan={drawn ? 3 : 2} class="amount">
            <strong class="text-2xl text-theme">{totalScore(draft)}</strong> 分
          </td>
        </tr>
      </tfoot>
    </table>
  )
}
