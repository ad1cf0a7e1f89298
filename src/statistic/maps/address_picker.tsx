/*
 * Lets the user find a place by text or pick a point on the map, correct the name of the address,
 * and hand both to the opener. Search and pick write the same point and address, which the map and
 * the field show. Confirming fires the event before the page closes.
 */
import { Button, Field } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { Page } from '../../core/kit/page/page'
import { type MapPoint, MapView } from '../../platform/map_view'
import { findPlace } from '../../platform/place_search'

/** Chooses a point on the map and what its address is called; the opener hears "address" with both. */
export default defineComponent(() => {
  const vek = useVek()
  // A drag that begins at the map's edge should move the map and not leave the page.
  vek.window.style.swipeBack = 'none'
  const state = shallowReactive({ typed: '', address: '', point: undefined as MapPoint | undefined })

  // The name that the last search put into the field. Comparing with it tells a found name from
  // one the user has edited: after a search for "A", picking another point clears "A" but keeps
  // "A, gate 2".
  let known = ''
  function pick(point: MapPoint): void {
    state.point = point
    // The name of the place that was found belongs to that place alone.
    if (state.address === known) state.address = ''
  }
  async function search(): Promise<void> {
    const text = state.typed.trim()
    if (!text) return
    const found = await findPlace(text)
    // The answer may come after the page has closed or the text has changed. A result for "北京" is
    // dropped once the field says "北京站".
    if (vek.gone() || text !== state.typed.trim()) return
    if (!found) return vek.toast('没有找到这个地址')
    const { name, ...point } = found
    known = name
    // Point and name are set together and not through pick, which would clear the name just found.
    Object.assign(state, { point, address: name })
  }
  // A point is required, but the address may be left blank. Without an opener the page simply
  // closes.
  function confirm(): void {
    if (!state.point) return vek.toast('请先在地图上选择位置')
    vek.window.opener?.fire('address', { ...state.point, address: state.address })
    vek.closeMe()
  }
  const foot = () => (
    <Button block type="primary" onClick={confirm}>
      确认选定位置
    </Button>
  )
  return () => (
    <Page title="选择地址" fixed v-slots={{ foot }}>
      <SearchBar v-model={state.typed} placeholder="请输入地址" button="搜索" onSearch={search} />
      <div class="min-h-40 flex-1">
        <MapView picked={state.point} onPick={pick} />
      </div>
      <Field v-model={state.address} class="flex-none" placeholder="当前选中位置的地址" />
      <p class="max-h-[30%] flex-none overflow-y-auto px-4 pb-3 text-sm text-muted">
        请找到大体位置（可以在搜索中输入地址查询）后点击‘+’将地图放到最大，手指长压可以选择手指所在位置，可以反复选择地点，输入框中地址名称可改，确认后位置坐标以地图红点指定位置为准，地址名称以上面输入框为准。
      </p>
    </Page>
  )
})
