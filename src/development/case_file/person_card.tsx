import type { FunctionalComponent } from 'vue'
import { Avatar } from '../../core/kit/display/avatar'
import { Badge } from '../../core/kit/display/state_badge'

interface Props {
  person?: { name?: string; avatar?: string }
  /** The stage that they are at. */
  stage?: string
  lines: unknown[]
}

/** Whose way to membership it is; room for a button at the right. */
export const PersonCard: FunctionalComponent<Props> = ({ person, stage, lines }, { slots }) => (
  <header class="m-3 flex items-center gap-4 rounded-xl bg-theme-soft p-4">
    <Avatar class="size-16" fileId={person?.avatar} />
    <div class="min-w-0 flex-1">
      <div class="flex flex-wrap items-center justify-between gap-x-3">
        <p class="text-lg font-medium wrap-anywhere">{person?.name}</p>
        {stage && <Badge look={{ text: stage, color: '#fff', background: 'var(--theme)' }} />}
      </div>
      <div class="flex flex-wrap items-center justify-between gap-x-3">
        <div class="min-w-0">
          {lines.map((line, at) => (
            <p key={at} class="wrap-anywhere">
              {line}
            </p>
          ))}
        </div>
        {slots.default?.()}
      </div>
    </div>
  </header>
)
