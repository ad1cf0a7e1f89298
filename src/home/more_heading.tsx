import { Icon } from '../core/kit/display/icon'

/** Stands over the first few of something, with the way to all of it. */
export const MoreHeading = ({ title, onMore }: { title: string; onMore: () => void }) => (
  <header class="flex items-center justify-between pl-4">
    <h2 class="text-lg font-medium">{title}</h2>
    <button type="button" class="flex h-12 items-center gap-0.5 px-3 text-sm text-muted" onClick={onMore}>
      查看更多
      <Icon name="next" />
    </button>
  </header>
)
