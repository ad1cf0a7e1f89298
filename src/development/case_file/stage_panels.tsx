/*
 * Draws a way through stages as a vertical timeline. `StagePanels` takes finished `StagePanel`
 * data and passes each row to `Step`, which draws its circle with `Mark` and wires up its taps.
 * Nothing here holds state or decides whether a step may be taken: `casePanels` in case_rows.ts
 * builds such panels, and the callbacks in the rows carry each tap back to whoever supplied them.
 */
import { textOf } from '../../core/client/texts'
import { Icon } from '../../core/kit/display/icon'

export interface StepRow {
  name: string
  /** A line above it. */
  heading?: string
  done?: boolean
  /** Stands at the right. */
  link?: string
  /** `link` tells whether something is missing, and its colour does so too. */
  lacking?: boolean
  /** What the row opens, and `link` with it unless that does something else. */
  tap?: () => void
  /** What `link` does by itself. */
  act?: () => void
}

export interface StagePanel {
  title: string
  date?: string
  /**
   * In `casePanels` the stage at `present` is current, lower positions are passed and higher ones
   * ahead. A stage code that matches nothing gives position -1, so each panel is then ahead.
   */
  state: 'passed' | 'current' | 'ahead'
  /**
   * For a stage ahead `casePanels` fills in only `name` and `heading`, so such rows show an open
   * circle and cannot be tapped.
   */
  rows: StepRow[]
}

function Mark({ done, ahead }: { done?: boolean; ahead: boolean }) {
  if (!done) return <span class="size-4.5 flex-none rounded-full border-2 border-line" role="img" aria-label="未完成" />
  return (
    <span
      class={['grid size-4.5 flex-none place-items-center rounded-full text-white', ahead ? 'bg-faint' : 'bg-good']}
      role="img"
      aria-label="已完成"
    >
      <Icon name="done" class="size-3.5! stroke-3" />
    </span>
  )
}

function Step({ row: { name, done, link, lacking, tap, act }, ahead }: { row: StepRow; ahead: boolean }) {
  // A real button only where the whole row can be tapped. With `act` the link becomes a second
  // button beside the row, not inside it, since HTML allows no button within a button.
  const Row = tap ? 'button' : 'div'
  // Theme colour marks a link that leads somewhere, but only if `lacking` was left out. With a
  // `tap`, undefined gives text-theme, false gives text-muted and true gives text-bad.
  const leads = lacking === undefined && (tap || act)
  const color = lacking ? 'text-bad' : leads ? 'text-theme' : 'text-muted'
  // In a stage ahead the link gets no colour of its own and takes the faint one of the line around
  // it. Without a `link` nothing is drawn, and then `act` has no button either.
  const shown = link && <span class={['flex-none', !ahead && color]}>{link}</span>
  return (
    <div class={['flex items-stretch border-b border-line', ahead && 'text-faint']}>
      <Row
        type={tap && 'button'}
        class="flex min-h-12 min-w-0 flex-1 items-center gap-2.5 py-2 text-left"
        onClick={tap}
      >
        <Mark done={done} ahead={ahead} />
        <span class="min-w-0 flex-1 wrap-anywhere">{name}</span>
        {!act && shown}
        {tap && !act && <Icon name="next" class="-ml-1 text-faint" />}
      </Row>
      {act && link && (
        <button
          type="button"
          class="-mr-2 min-w-11 flex-none px-2"
          aria-label={`${link}：${textOf(name)}`}
          onClick={act}
        >
          {shown}
        </button>
      )}
    </div>
  )
}

/** The way through the stages from top to bottom, each with the steps that belong to it. */
export function StagePanels({ panels }: { panels: StagePanel[] }) {
  return (
    <ol class="px-4 py-5">
      {panels.map(({ title, date, state, rows }, at) => {
        const ahead = state === 'ahead'
        // The position is part of the key, here and for the rows, so that equal titles or names
        // still give different keys.
        return (
          <li key={`${at} ${title}`} class="relative pb-6 pl-8 last:pb-0">
            {at < panels.length - 1 && (
              <span class={['absolute top-6 bottom-0 left-[9px] w-0.5', ahead ? 'bg-line' : 'bg-theme-soft']} />
            )}
            <span
              class={[
                'absolute top-0.5 left-0 grid size-5 place-items-center rounded-full text-white',
                ahead ? 'bg-line' : 'bg-theme',
              ]}
            >
              {state === 'passed' && <Icon name="done" class="size-4! stroke-3" />}
              {state === 'current' && <span class="size-2 rounded-full bg-white" />}
            </span>
            <header class={['flex flex-wrap items-baseline gap-x-3', ahead && 'text-faint']}>
              <h2 class="flex-1 text-lg leading-6 font-medium">{title}</h2>
              <span class="text-sm whitespace-nowrap text-muted">{date}</span>
            </header>
            {rows.map((row, place) => (
              <div key={`${place} ${row.name}`}>
                {row.heading && <h3 class="pt-4 pb-1 text-sm text-muted">{row.heading}</h3>}
                <Step row={row} ahead={ahead} />
              </div>
            ))}
          </li>
        )
      })}
    </ol>
  )
}
