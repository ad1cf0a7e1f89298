import { shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { type FloatButton, FloatButtons } from '../../core/kit/page/float_buttons'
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
    <FloatButtons
      buttons={buttons.map(
        ({ label, page, params }): FloatButton => ({
          label,
          icon: label === '发布' ? undefined : 'checklist',
          quiet: label !== '发布',
          onTap: () => category && vek.open(`/dy/${page}`, params(category)),
        }),
      )}
    />
  )
}
