import { Button, Empty } from 'vant'
import type { Loaded } from './record'

interface Props {
  onTap: () => void
}

/** Stands in place of a page, or a large part of one, that did not come. */
export function Retry({ onTap }: Props) {
  return (
    <Empty description="没有加载成功">
      <Button type="primary" class="px-8" onClick={() => onTap()}>
        重新加载
      </Button>
    </Empty>
  )
}

/** Stands in place of a few rows that did not come. */
export function RetryLine({ onTap }: Props) {
  return (
    <button type="button" class="min-h-16 w-full text-sm text-muted" onClick={() => onTap()}>
      没有加载成功，点这里重试
    </button>
  )
}

/** Draws what was asked for; until it has come there is nothing, or another try. */
export const part = <T,>({ value, failed, load }: Loaded<T>, draw: (value: T) => unknown, Again = RetryLine) =>
  value === undefined ? failed && <Again onTap={() => load()} /> : draw(value)
