import { display } from '../../../platform/display'
import type { Vek } from '../../client/vek'
import { Icon, type IconName } from '../../kit/display/icon'
import './tab_bar.css'

export interface Tab {
  name: string
  /** The screen's path and query; also the id of its window. */
  address: string
  icon?: IconName
  /** Pictures that the server gave, for a tab that is not selected and for one that is. */
  picture?: string
  pictureClick?: string
  /** Only a picture, and a large one. */
  isSpecial?: boolean
}

/** Height of a frame's bar in px, drawn for a height at a width of 320, or of 768 on wide screens. */
export function barHeight(drawn: number, width = display.width, strip = display.strip): number {
  if (width >= 768) return Math.floor((drawn * width) / 768) + strip
  const height = Math.floor((drawn * width) / 320)
  return (height > 50 ? height - 1 : height) + strip
}

interface Props {
  tabs: Tab[]
  selected: Tab | undefined
  height: number
  onTap: (tab: Tab) => void
}

export function TabBar({ tabs, selected, height, onTap }: Props) {
  return (
    <nav class="tab-bar" style={{ height: `${height}px`, paddingBottom: `${display.strip}px` }}>
      {tabs.map((tab, at) => {
        const on = tab === selected
        return (
          <button
            type="button"
            key={at}
            class={{ on, special: tab.isSpecial }}
            aria-label={tab.name}
            aria-current={on ? 'page' : undefined}
            onClick={() => onTap(tab)}
          >
            {tab.icon ? <Icon name={tab.icon} /> : <img src={on ? tab.pictureClick : tab.picture} alt="" />}
            {!tab.isSpecial && <span>{tab.name}</span>}
          </button>
        )
      })}
    </nav>
  )
}

/** Makes the window of a tab inside its frame, above the bar. */
export function tabWindow(vek: Vek, { address }: Tab, height: number) {
  const window = vek.createWindow(address, address, { top: 0, bottom: height, swipeBack: 'none' })
  vek.window.append(window)
  return window
}
