import { isVNode } from 'vue'
import { orNone, textOf } from '../../client/texts'
import { Dated } from './dated'

/** A value may be drawn by hand. */
export type LabelRow = readonly [label: string, value: unknown]

interface Props {
  rows: LabelRow[]
  /** For a few lines inside a card: closer together, in smaller letters. */
  compact?: boolean
}

/** Labels with their values in two columns; a value that is not there says so. */
export function LabelRows({ rows, compact }: Props) {
  const line = compact ? 'py-1' : 'py-2'
  return (
    <dl class={['grid grid-cols-[fit-content(45%)_minmax(0,1fr)]', compact ? 'text-sm' : 'px-4 py-1']}>
      {rows.flatMap(([label, value]) => [
        <dt key={label} class={[line, 'pr-3 text-balance text-muted']}>
          {label}
        </dt>,
        <dd
          key={`${label} `}
          class={[line, 'wrap-anywhere whitespace-pre-line', !isVNode(value) && !textOf(value) && 'text-faint']}
        >
          {isVNode(value) ? value : <Dated text={orNone(value)} />}
        </dd>,
      ])}
    </dl>
  )
}
