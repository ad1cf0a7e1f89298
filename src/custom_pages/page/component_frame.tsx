import type { FunctionalComponent } from 'vue'
import { Icon } from '../../core/kit/display/icon'
import { type ComponentSettings, firstBox, padding } from './page_record'

interface Props {
  settings: ComponentSettings
  heading: string
  /** Without it the more link is there, but leads nowhere yet. */
  onMore?: () => void
}

/** How the heading stands out, by the style that the page designer chose. */
const looks: Record<string, string> = {
  2: 'bg-theme-soft text-theme',
  3: 'bg-theme text-white',
}

/** A short bar in the colour of the theme. */
const mark =
  'before:mr-2 before:inline-block before:h-4 before:w-1 before:rounded-full before:bg-theme before:align-[-2px]'

/** What all components with a heading share: the white block, the heading and the link to the rest. */
export const ComponentFrame: FunctionalComponent<Props> = ({ settings, heading, onMore }, { slots }) => {
  const look = looks[String(settings.itemStyle)]
  return (
    <section class="px-3 pt-3" style={padding(settings)}>
      <div class="overflow-hidden rounded-xl bg-white">
        <header class={['flex h-12 items-center justify-between pl-4', look]} style={firstBox(settings)}>
          <h2 class={['min-w-0 truncate text-lg font-medium', !look && mark]}>{heading}</h2>
          {settings.upfunjson && settings.ismore !== false && (
            <button
              type="button"
              class={['flex h-full min-h-11 flex-none items-center gap-0.5 px-3 text-sm', !look && 'text-muted']}
              disabled={!onMore}
              onClick={onMore}
            >
              查看更多
              <Icon name="next" />
            </button>
          )}
        </header>
        {slots.default?.()}
      </div>
    </section>
  )
}
