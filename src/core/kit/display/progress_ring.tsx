import { Circle } from 'vant'
import type { FunctionalComponent } from 'vue'

interface Props {
  percent: number
  /** The number as it is to be read, when it is not the plain one. */
  text?: string
  /** Stands below the number. */
  label?: string
  /** Tells rings apart that stand side by side: the place among them. */
  colour?: number
}

const colours = ['#1ebfae', '#ffb53e', '#f9243f', '#abedff', '#bf0aea']

/** How much of something is done. */
export const ProgressRing: FunctionalComponent<Props> = (
  { percent, text = String(percent), label, colour },
  { slots },
) => {
  const own = colour !== undefined
  return (
    <Circle
      class="flex-none"
      // Some answers hold it as digits in a text.
      currentRate={Number(percent) || 0}
      size={`${(own ? 76 : 66) / 17}rem`}
      strokeWidth={70}
      color={own ? colours[colour % colours.length] : '#6cb3d6'}
      layerColor="var(--color-line)"
      strokeLinecap="butt"
    >
      <span class="flex h-full flex-col items-center justify-center text-xs leading-tight">
        {slots.default?.() ?? (
          <>
            <span>{text}%</span>
            {label && <span class="text-muted">{label}</span>}
          </>
        )}
      </span>
    </Circle>
  )
}
