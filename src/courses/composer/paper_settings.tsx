/*
 * Edits the rules of a paper: its time, pass mark, description and whether the time used is shown.
 * Each field writes straight into the draft it is given, so nothing has to be saved or confirmed
 * here. The numbers stay text, cleaned at each keystroke, and the total score beside the pass mark
 * is worked out anew at each render.
 */
import { typedNumber } from '../../core/client/typed_number'
import type { PaperDraft } from './paper_draft'
import { totalScore } from './paper_draft'
import { SwitchRow } from './switch_row'

/** What has been typed, as far as it is a number. */
const numberText = (typed: string) => typed.replace(/[^\d.]/g, '').match(/^\d*\.?\d*/)![0]

/** What members read about the paper before they begin. */
export function PaperSettings({ draft }: { draft: PaperDraft }) {
  const amount = (field: 'answerTime' | 'qualfraction', label: string, unit: string) => (
    <label class="setting">
      <span>{label}</span>
      <span class="flex items-center gap-2">
        <input
          class="field w-32 text-right"
          inputmode="decimal"
          autocomplete="off"
          aria-label={label}
          value={draft[field]}
          onInput={event => {
            const input = event.target as HTMLInputElement
            // The cleaned text goes back into the input first. If a stray letter leaves the draft
            // as it was, no render follows that would remove the letter from the field. Of
            // "12a.5.3", numberText drops the letter and stops before the second point, which
            // leaves "12.5".
            input.value = numberText(typedNumber(input.value))
            draft[field] = input.value
          }}
        />
        {unit}
      </span>
    </label>
  )
  return (
    <section class="card flex flex-col gap-5 p-6">
      <h2 class="text-lg font-medium">考试规则</h2>
      {amount('answerTime', '答题时长', '分钟')}
      {amount('qualfraction', '合格分数', `分（当前总分 ${totalScore(draft)} 分）`)}
      <label class="setting">
        <span>试卷说明</span>
        <textarea
          class="field h-32 resize-y py-2"
          placeholder="答题前显示给党员"
          value={draft.about}
          onInput={event => {
            draft.about = (event.target as HTMLTextAreaElement).value
          }}
        />
      </label>
      <SwitchRow
        label="显示答题用时"
        on={draft.showTime === '1'}
        onToggle={on => {
          // Kept as the text "1" or "0", since paperFields passes it on unchanged.
          draft.showTime = on ? '1' : '0'
        }}
      />
    </section>
  )
}
