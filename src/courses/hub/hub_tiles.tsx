import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'

interface HubTile {
  label: string
  icon: IconName
  page: string
}

export const hubTiles: HubTile[] = [
  { label: '党章党规', icon: 'study', page: '/gaiban/study/partyDiscipline' },
  { label: '讲话学习', icon: 'speech', page: '/gaiban/index/special' },
  { label: '每日一读', icon: 'news', page: '/gaiban/funmodule/rudDtuy/oneDay' },
  { label: '每日一题', icon: 'question', page: '/gaiban/funmodule/examDaily/readRule' },
]

/** Small posters that carry their names themselves. */
export function HubTiles() {
  const vek = useVek()
  return (
    <div class="grid grid-cols-4 gap-2.5 bg-white p-4">
      {hubTiles.map(({ label, icon, page }) => (
        <button
          key={page}
          type="button"
          class="relative overflow-hidden rounded-xl bg-theme text-white"
          aria-label={label}
          onClick={() => vek.open(page)}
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
