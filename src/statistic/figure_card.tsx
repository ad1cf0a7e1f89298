/*
 * Draws one loaded card: its heading, its own choices if it has any, and below them the drawings
 * of each figure, with a line to try again where one failed.
 */
import { RetryLine } from '../core/kit/page/retry'
import { Section } from '../core/kit/page/section'
import { ChoiceFields } from './choice_fields'
import { Drawn } from './drawings'
import type { LoadedCard } from './figures'

/** Figures under one heading, with what they can be asked for. */
export function FigureCard({ loaded }: { loaded: LoadedCard }) {
  // This load asks for all figures of the card, as a new choice requires; the one taken from each
  // figure further down repeats that figure alone.
  const { card, scope, figures, load } = loaded
  const { title, note, mark, choices } = card
  const nothing = <p class="py-10 text-center text-muted">暂无数据</p>
  // Undefined drawings are still awaited, while an empty list is an answer without data. A card
  // with choices keeps its heading, or the user could not choose anything else.
  if (!choices && figures.every(({ drawings, failed }) => !failed && drawings?.length === 0))
    return <div class="border-t-8 border-ground">{nothing}</div>
  return (
    <Section title={title} note={typeof note === 'function' ? note(scope) : note} mark={mark}>
      {choices && (
        <div class="mb-4">
          <ChoiceFields choices={choices} scope={scope} onChange={load} />
        </div>
      )}
      {figures.map(({ drawings, failed, load }, at) => (
        <div key={at} class="not-last:has-[figcaption]:mb-6">
          {drawings?.map((drawing, at) => (
            <Drawn key={at} drawing={drawing} />
          ))}
          {drawings?.length === 0 && !failed && nothing}
          {failed && <RetryLine onTap={load} />}
        </div>
      ))}
    </Section>
  )
}
