import { PlaceMark } from '../../core/kit/display/place_mark'
import type { AttemptLine, Standing } from './exam_record'
import { PassedMark } from './passed_mark'

/** What a member has made of a paper so far. */
export interface Attempts {
  entity?: Partial<Standing>
  data: AttemptLine[]
}

export function readAttempts(answer: unknown): Attempts | undefined {
  const { success, entity, data = [] } = answer as Partial<Attempts & { success: boolean }>
  if (success && Array.isArray(data)) return { entity, data }
}

/** The best score, whether it was enough, and the attempts below it in the order of the server. */
export function AttemptCard({ attempts }: { attempts: Attempts }) {
  const { entity, data } = attempts
  return (
    <>
      <header class="flex items-center justify-between px-6 py-5">
        <div>
          <p class="text-muted">最高分</p>
          <p class="text-[44px] leading-tight font-semibold tabular-nums">{entity?.score ?? 0}</p>
        </div>
        <PassedMark passed={Number(entity?.state ?? 0) !== 0} />
      </header>
      <ol class="border-t border-line">
        {data.map(({ _id, score, createTimeFormat }, at) => (
          <li key={_id ?? at} class="flex min-h-15 items-center gap-3 border-b border-line px-4">
            <PlaceMark place={at + 1} />
            <span class="flex-1 font-medium">得{score}分</span>
            <span class="text-sm text-muted">{createTimeFormat}</span>
          </li>
        ))}
      </ol>
    </>
  )
}
