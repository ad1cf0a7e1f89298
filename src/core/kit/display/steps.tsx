import { textOf } from '../../client/texts'
import { Icon, type IconName } from './icon'
import { type LabelRow, LabelRows } from './label_rows'

/** How far a step has come: its dot, a sign in it, and whether its words stand back. */
const marks = {
  done: { dot: 'border-theme bg-theme ring-3 ring-theme/20' },
  /** Others have gone on meanwhile. */
  waiting: { dot: 'border-theme bg-white ring-3 ring-theme/20' },
  /** Where things stand now. */
  open: { dot: 'border-faint bg-white', quiet: true },
  /** Came to nothing. */
  stopped: { dot: 'border-faint bg-faint', quiet: true },
  /** Where somebody had to decide. */
  agreed: { dot: 'bg-good', sign: 'done' },
  refused: { dot: 'bg-bad', sign: 'close' },
} satisfies Record<string, Mark>

interface Mark {
  dot: string
  sign?: IconName
  quiet?: true
}

export interface Step {
  title: string
  mark: keyof typeof marks
  rows?: LabelRow[]
  /** Whatever else belongs to it, below its rows. */
  content?: () => unknown
  /** Stands beside the title. Without `onTap` it is there, but dead. */
  action?: { label: string; onTap?: () => void }
}

function StepRow({ step }: { step: Step }) {
  const { title, mark, rows = [], content, action } = step
  const { dot, sign, quiet }: Mark = marks[mark]
  return (
    <li
      class={[
        'relative pb-6 pl-7 last:pb-2',
        'before:absolute before:top-4 before:-bottom-1 before:left-[5px] before:w-0.5 before:bg-line last:before:hidden',
        quiet && 'text-muted',
      ]}
      data-mark={mark}
    >
      {sign ? (
        <span class={['absolute top-0.5 -left-0.5 grid size-4 place-items-center rounded-full text-white', dot]}>
          <Icon name={sign} class="size-3!" />
        </span>
      ) : (
        <span class={['absolute top-1 left-0 size-3 rounded-full border-2', dot]} />
      )}
      <header class="flex items-baseline justify-between gap-3 pb-1">
        <h3 class="leading-snug font-medium wrap-anywhere">{textOf(title)}</h3>
        {action && (
          <button
            type="button"
            class="-my-3 -mr-3 min-h-11 flex-none px-3 text-theme disabled:text-faint"
            disabled={!action.onTap}
            onClick={action.onTap}
          >
            {action.label}
          </button>
        )}
      </header>
      {rows.length > 0 && <LabelRows compact rows={rows} />}
      {content?.()}
    </li>
  )
}

/** What has happened one after the other, from top to bottom. */
export function Steps({ steps }: { steps: Step[] }) {
  return (
    <ol class="px-4 py-5">
      {steps.map((step, at) => (
        <StepRow key={at} step={step} />
      ))}
    </ol>
  )
}
