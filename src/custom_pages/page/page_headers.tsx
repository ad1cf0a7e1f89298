/*
 * Draws what a composed page puts in its header: the full row of a home page, or a single button
 * to a personal tab. `HomeHeader` only displays the counters; the page that owns them does the
 * asking, and the row redraws when an answer changes one of them.
 */
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { IconButton } from '../../core/kit/display/icon_button'
import type { MineParams } from '../../mine/personal_tabs'
import type { PageCounters } from './page_counters'

/** The personal tab that a button at the right of the header opens, by the page's kind of header. */
export const personalScreens: Record<string, string> = { 2: '/dy/index/me', 3: '/dy/index/meParty' }

/**
 * The caller looks `screen up in `personalScreens` and leaves the button out for a header kind
 * that has no entry.
 */
export function PersonalButton({ screen }: { screen: string }) {
  const vek = useVek()
  return (
    <HeaderButton label="我的" icon="person" onTap={() => vek.open(screen, { isBack: true } satisfies MineParams)} />
  )
}

function HeaderButton({ label, icon, onTap }: { label: string; icon: IconName; onTap: () => void }) {
  return <IconButton icon={icon} label={label} onTap={onTap} />
}

/** The header of a home page: logo, search, scanner, points and messages in one row. */
export function HomeHeader({ logo, counters }: { logo?: string; counters: PageCounters }) {
  const vek = useVek()
  // Read on each drawing, which is what ties the row to these reactive fields; values taken once
  // outside it would never change on screen.
  const { points, size, unread } = counters
  // The user is read at the tap, not when the row is drawn. Without a current user the screen
  // still opens, with id and name undefined.
  const openPoints = () => {
    const { _id, name } = vek.currentUser() ?? {}
    vek.open('/dy/mine/scoreDetailUser', { userId: _id, userName: name })
  }
  // The points shrink as they grow longer: 250 keeps the initial size 20, about 1.18rem, while
  // 12345 has five digits and gets size 15, about 0.88rem. The badge shows 99 as it is and 100 as
  // "99+", and it stays visible at 0. It ignores the pointer, so a tap on it reaches the message
  // button beneath.
  return (
    <header class="title-bar pr-1! pl-3!">
      {logo && <img class="mr-2 h-8 max-w-24 flex-none object-contain" src={storedAddress(logo)} alt="" />}
      <button
        type="button"
        class="flex h-11 min-w-0 flex-1 items-center"
        aria-label="搜索"
        onClick={() => vek.open('/dy/index/search')}
      >
        <span class="flex h-8 flex-1 items-center gap-1.5 truncate rounded-full bg-white/20 px-3 text-sm *:size-4">
          <Icon name="search" />
          搜索
        </span>
      </button>
      <HeaderButton label="扫一扫" icon="scan" onTap={() => vek.open('/dy/index/tools/barcode_scan2')} />
      <button type="button" class="flex h-11 flex-none items-baseline gap-1 px-1 leading-11" onClick={openPoints}>
        <span class="text-xs">积分</span>
        <span class="font-semibold tabular-nums" style={{ fontSize: `${size / 17}rem` }}>
          {points}
        </span>
      </button>
      <span class="relative">
        <HeaderButton
          label="消息"
          icon="message"
          onTap={() => vek.open('/dy/mine/myMessage', '../mine/myMessage.html')}
        />
        <span class="pointer-events-none absolute top-0.5 right-0 min-w-4.5 rounded-full bg-white px-1 text-center text-xs leading-4.5 font-medium text-theme">
          {unread > 99 ? '99+' : unread}
        </span>
      </span>
    </header>
  )
}
