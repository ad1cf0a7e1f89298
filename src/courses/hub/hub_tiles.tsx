import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'

interface HubTile {
  label: string
  icon: IconName
  page: string
  id: string
}

export const hubTiles: HubTile[] = [
  { label: '党章党规', icon: 'study', page: '../study/partyDiscipline.html', id: 'partyDiscipline.html' },
  { label: '讲话学习', icon: 'speech', page: 'special.html', id: 'special.html' },
  { label: '每日一读', icon: 'news', page: '../funmodule/rudDtuy/oneDay.html', id: 'oneDay.html' },
  { label: '每日一题', icon: 'question', page: '../funmodule/examDaily/readRule.html', id: 'readRule.html' },
]

/** Small posters that carry their names themselves. */
export function HubTiles() {
  const vek = useVek()
  return (
    <div class="grid grid-cols-4 gap-2.5 bg-white p-4">
      {hubTiles.map(({ label, icon, page, id }) => (
        <button
          key={id}
          type="button"
          class="relative overflow-hidden rounded-xl bg-theme text-white"
          aria-label={label}
          onClick={() => vek.open(page, id)}
        >
          <svg class="block w-full" viewBox="0 0 80 96" fill="currentColor" aria-hidden="true">
            <circle cx="66" cy="12" r="30" opacity=".1" />
            <circle cx="10" cy="92" r="24" opacity=".08" />
            <text x="40" y="78" font-size="14" text-anchor="middle">
              {label}
            </text>
          </svg>
          <span class="absolute inset-x-0 top-0 grid h-2/3 place-items-center pt-1 *:size-8">
            <Icon name={icon} />
          </span>
        </button>
      ))}
    </div>
  )
}
