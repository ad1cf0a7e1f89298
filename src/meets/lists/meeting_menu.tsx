/*
 * Draws one button for each row of `families`; a tap opens the agenda page with that row's number
 * as its `type`. The rows are fixed, so nothing is loaded here.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { Page } from '../../core/kit/page/page'

/**
 * The number is both the key of its button and the `type` handed on, so it must be unique in this
 * table.
 */
const families: [type: number, name: string, icon: IconName][] = [
  [1, '三会一课', 'assembly'],
  [2, '其他会议', 'presentation'],
]

/** Leads to the meetings of two families. */
export default defineComponent(() => {
  const vek = useVek()
  return () => (
    <Page title="组织生活" ground>
      <div class="grid gap-3 p-3">
        {families.map(([type, name, icon]) => (
          <button
            key={type}
            type="button"
            class="flex items-center gap-4 rounded-xl bg-white p-4 text-left text-lg"
            onClick={() => vek.open('meeting/myagenda.html', 'myagenda.html', { type })}
          >
            <span class="grid size-12 place-items-center rounded-xl bg-theme-soft text-theme">
              <Icon name={icon} />
            </span>
            <span class="flex-1">{name}</span>
            <Icon name="next" class="size-5! text-faint" />
          </button>
        ))}
      </div>
    </Page>
  )
})
