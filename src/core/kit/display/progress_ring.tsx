import { Circle } from 'vant'

interface Props {
  percent: number
  /** The number as it is to be read, when it is not the plain one. */
  text?: string
  /** Stands below the number. */
  label?: string
}

/** How much of something is done. */
export function ProgressRing({ percent, text = String(percent), label }: Props) {
  return (
    <Circle
      class="flex-none"
      // Some answers hold it as digits in a text.
      currentRate={Number(percent) || 0}
      size={`${66 / 17}rem`}
      strokeWidth={70}
      color="#6cb3d6"
      layerColor="var(--color-line)"
      strokeLinecap="butt"
    >
      <span class="flex h-full flex-col items-center justify-center text-xs leading-tight">
        <span>{text}%</span>
        {label && <span class="text-muted">{label}</span>}
      </span>
    </Circle>
  )
}
