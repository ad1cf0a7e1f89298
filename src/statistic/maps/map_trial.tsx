/*
 * Shows one fixed marker on a map with a scale, below a search field and a distance menu. The
 * marker and the menu's options are built once when the module loads; what the user types or
 * chooses stays in the component's state.
 */
import { DropdownItem, DropdownMenu } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { Page } from '../../core/kit/page/page'
import { MapView } from '../../platform/map_view'
import { settings } from '../../settings'

/**
 * The setting is a pair with the longitude first; swapped values would put the marker elsewhere.
 */
const [longitude, latitude] = settings.mapCentre
const centre = [{ longitude, latitude, name: '党建地图统计', lines: [] }]
/**
 * The value of an option is its position, not a distance: 0 is "附近" and 2 is "1千米". Reordering the
 * texts changes what a chosen number means.
 */
const distances = ['附近', '500米', '1千米', '3千米', '5千米'].map((text, value) => ({ text, value }))

/** A trial of the map; its fields lead to nothing yet. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.style.swipeBack = 'none'
  vek.window.renews = 'never'
  const state = shallowReactive({ typed: '', distance: 0 })
  vek.ajax('app/djMap/findMapById')
  return () => (
    <Page title="党建地图统计" fixed>
      <SearchBar v-model={state.typed} placeholder="请输入关键字" />
      <div class="flex flex-none items-center border-b border-line [--van-dropdown-menu-shadow:none] *:flex-1">
        <DropdownMenu>
          <DropdownItem v-model={state.distance} options={distances} />
        </DropdownMenu>
        <span class="text-center">智能排序</span>
      </div>
      <div class="min-h-0 flex-1">
        <MapView scale places={centre} />
      </div>
    </Page>
  )
})
