/*
 * Shows a row of coloured shortcuts at the top of the study hub, drawn from a fixed table. It
 * requests nothing; a tap opens the tile's page.
 */
import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'

/**
 * `page` is both the target and the render key, so two tiles must not share one.
 */
interface HubTile {
  label: string
  icon: IconName
  page: string
}

/**
 * The grid has four columns, so these four fill one row and a fifth would begin a second.
 */
export const hubTiles: HubTile[] = [
  { label: '党章党规', icon: 'study', page: '/gaiban/study/partyDiscipline' },
  { label: '讲话学习', icon: 'speech', page: '/gaiban/index/special' },
  { label: '每日一读', icon: 'news', page: '/gaiban/funmodule/rudDtuy/oneDay' },
  { label: '每日一题', icon: 'question', page: '/gaiban/funmodule/examDaily/readRule' },
]

/** Small posters with their names. */
export function HubTiles() {
  // A plain function component runs as a whole on each render, so nothing that must last can be
  // kept here.
  const vek = useVek()
  return (
    <div class="grid grid-cols-4 gap-2.5 bg-white p-4">
      {hubTiles.map(({ label, icon, page }) => (
        <button
          key={page}
          type="button"
          class="relative grid justify-items-center gap-3 overflow-hidden rounded-xl bg-theme px-1 pt-4 pb-3.5 text-[13px] text-balance text-white"
          onClick={() => vek.open(page)}
        >
          <svg class="absolute top-0 right-0 h-full" viewBox="0 0 80 96" fill="currentColor" aria-hidden="true">
            <circle cx="66" cy="12" r="30" opacity=".1" />
            <circle cx="10" cy="92" r="24" opacity=".08" />
          </svg>
          <span class="*:size-8">
            <Icon name={icon} />
          </span>
          {label}
        </button>
      ))}
    </div>
  )
}
