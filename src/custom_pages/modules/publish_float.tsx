import { shallowReactive } from 'vue'
import { useVek, type Vek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { type FunctionRecord, openClassic } from '../../core/kit/modules/module_tiles'
import type { PublishButton } from './publish_buttons'

interface Floating {
  /** The module that set them last; it draws them. */
  owner?: object
  category?: FunctionRecord
  buttons: PublishButton[]
}

const screens = new WeakMap<Vek, Floating>()

/** The publish buttons of a screen: one place, however many modules the screen shows. */
export function floatingButtons(vek: Vek): Floating {
  const known = screens.get(vek) ?? shallowReactive<Floating>({ buttons: [] })
  screens.set(vek, known)
  return known
}

export function PublishFloat({ floating: { category, buttons } }: { floating: Floating }) {
  const vek = useVek()
  return (
    <div class="pointer-events-none fixed right-4 bottom-6 z-10 grid justify-items-end gap-3">
      {buttons.map(({ label, page, params }) => (
        <button
          key={label}
          type="button"
          class={[
            'pointer-events-auto flex h-12 items-center gap-1 rounded-full pr-5 pl-4 font-medium shadow-lg *:size-5',
            label === '发布' ? 'bg-button text-white' : 'bg-white text-theme',
          ]}
          onClick={() => category && openClassic(vek, page, params(category))}
        >
          <Icon name={label === '发布' ? 'plus' : 'checklist'} />
          {label}
        </button>
      ))}
    </div>
  )
}
