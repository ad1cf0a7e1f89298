import { shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { type FunctionRecord, openClassic } from '../../core/kit/modules/module_tiles'
import type { PublishButton } from './publish_buttons'

/** What a page offers to publish: the buttons of the category shown last, whichever of its modules shows it. */
export interface Publishing {
  category?: FunctionRecord
  buttons: PublishButton[]
}

/** For a page to hold: its modules fill it, and `PublishFloat` draws it. */
export const usePublishing = () => shallowReactive<Publishing>({ buttons: [] })

export function PublishFloat({ category, buttons }: Publishing) {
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
