const medals = [
  { name: '第一名', face: '#f7c948', rim: '#e0a100' },
  { name: '第二名', face: '#ced6de', rim: '#98a5b3' },
  { name: '第三名', face: '#e2a36f', rim: '#b8733a' },
]

/** A place in a ranking, counted from 1: a medal for the first three unless it is to be plain, else the number. */
export function PlaceMark({ place, plain }: { place: number; plain?: boolean }) {
  const medal = plain ? undefined : medals[place - 1]
  if (!medal) return <span class="w-9 flex-none text-center text-lg text-muted tabular-nums">{place}</span>
  const { name, face, rim } = medal
  return (
    <svg class="size-9 flex-none" viewBox="0 0 36 36" role="img" aria-label={name}>
      <path d="m10 2 6 13M26 2l-6 13" stroke="var(--color-bad)" stroke-width="6" />
      <circle cx="18" cy="22" r="11" fill={face} stroke={rim} stroke-width="2" />
      <text x="18" y="27" text-anchor="middle" font-size="14" font-weight="700" fill="#4a3512">
        {place}
      </text>
    </svg>
  )
}
