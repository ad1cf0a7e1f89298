/*
 * Supplies a frame with its tabs and decides how a tap moves between their windows. `load` answers
 * at once from the settings and the signed-in user, `atStart` puts the same tabs in another order,
 * and `tap` selects one and hides the window that was current.
 */
import { runtime } from '../../../platform/runtime'
import type { AppWindow } from '../../../platform/windows/windows'
import { settings } from '../../../settings'
import { inBranch } from '../../client/own_branch'
import { same } from '../../client/records'
import type { FrameKind } from './frame'
import type { Tab } from './tab_bar'

const home: Tab = { name: '首页', address: 'index/index1', icon: 'home' }
const interaction: Tab = { name: '支部互动', address: 'index/interaction', icon: 'people' }
const study: Tab = { name: '掌上党校', address: 'index/studyHome', icon: 'study' }
const partWork: Tab = { name: '党务', address: 'index/partWork', icon: 'flag' }
const me: Tab = { name: '我的', address: 'index/me', icon: 'person' }

/**
 * Windows that a tap has left; `tap` passes 0 instead of 300 for them. The set is weak, so it
 * keeps no closed window alive.
 */
const shownBefore = new WeakSet<AppWindow>()

/** Five fixed tabs, made as soon as the first has drawn; exactly one is shown. */
export const revisedTabs: FrameKind = {
  height: 49,
  load(vek, ready) {
    const studyOnly = settings.studyOnlyPhone && same(vek.currentUser()?.phone, settings.studyOnlyPhone)
    ready([...(studyOnly ? [] : [home]), interaction, study, partWork, me])
  },
  // Tabs are matched by identity. Without `home` the order is study, interaction, partWork, me.
  atStart: tabs => [home, study, interaction, partWork, me].filter(tab => tabs.includes(tab)),
  tap(frame, tab) {
    function show(): void {
      const { current } = frame
      const window = frame.windowOf(tab)
      if (window === current) return
      if (current) shownBefore.add(current)
      frame.select(tab, runtime.system === 'ios' || (window && shownBefore.has(window)) ? 0 : 300)
      current?.hide()
    }
    // Here `show` is only a callback: the current tab stays until `inBranch` calls it, and
    // `frame.current` is read then, not at the tap.
    if (tab === partWork) inBranch(frame.vek, 'rebmList', show)
    else show()
  },
}
