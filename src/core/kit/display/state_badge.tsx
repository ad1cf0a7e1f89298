/** A state as a code table gives it: a text in its colour; without a ground of its own it gets a tint of that. */
export interface StateLook {
  text: string
  color: string
  background?: string
  border?: string
}

/** What waits for somebody, and what is settled. */
export const pending = (text: string): StateLook => ({
  text,
  color: 'var(--theme)',
  background: 'var(--theme-soft)',
})
export const settled = (text: string): StateLook => ({
  text,
  color: 'var(--color-muted)',
  background: 'var(--color-ground)',
})

export function Badge({ look }: { look: StateLook }) {
  const { text, color, background = `color-mix(in srgb, ${look.color} 8%, transparent)`, border = 'transparent' } = look
  return (
    <span
      class="inline-block rounded border px-1.5 text-xs leading-5 font-normal whitespace-nowrap"
      style={{ color, background, borderColor: border }}
    >
      {text}
    </span>
  )
}

/** Shows nothing for a code that the table does not know. */
export function StateBadge({ table, state }: { table: Record<number, StateLook>; state: unknown }) {
  const look = table[Number(state)]
  return look ? <Badge look={look} /> : null
}
