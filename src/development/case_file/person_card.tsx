import type { FunctionalComponent } from 'vue'
import { Avatar } from '../../core/kit/display/avatar'

interface Props {
  person?: { name?: string; avatar?: string }
  /** The stage that they are at, in the corner. */
  stage?: string
  lines: unknown[]
}

/** Whose way to membership it is; room for a button at the right. */
export const PersonCard: FunctionalComponent<Props> = ({ person, stage, lines }, { slots }) => (
  <header class={['relative m-3 flex items-center gap-4 rounded-xl bg-theme-soft p-4', stage && 'pt-7']}>
    {stage && (
      <span class="absolute top-0 right-0 rounded-tr-xl rounded-bl-xl bg-theme px-3 text-sm leading-6 text-white">
        {stage}
      </span>
    )}
    <Avatar class="size-16" fileId={person?.avatar} />
    <div class="flex min-w-0 flex-1 flex-wrap items-center justify-between gap-3">
      <div class="min-w-0 wrap-anywhere">
        <p class="text-lg font-medium">{person?.name}</p>
        {lines.map((line, at) => (
          <p key={at}>{line}</p>
        ))}
      </div>
      {slots.default?.()}
    </div>
  </header>
)
