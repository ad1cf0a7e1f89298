/*
 * Shows the branches of one map as markers and narrows them by name. readPlaces turns the server's
 * rows into places once, and a computed list filters these by the text last searched for, so a
 * search makes no new request.
 */
import { computed, defineComponent, shallowReactive } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { SearchBar } from '../../core/kit/lists/search_bar'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { type MapPlace, MapView } from '../../platform/map_view'
import type { MapBranch, MapParams } from './map_record'

/** The branches that have a place; anything but rows is no answer. */
export function readPlaces(answer: unknown): MapPlace[] | undefined {
  const rows = (answer as { data?: unknown } | null)?.data
  // Undefined means that no usable answer came and keeps the page marked as missing; an empty
  // array is a valid answer and opens a map without markers.
  if (!Array.isArray(rows)) return
  return rows.filter(Array.isArray).flatMap((row): MapPlace | never[] => {
    // The values are told apart by position alone, so the gap for the fourth one must stay.
    const [longitude, latitude, name, , address, contact, phone] = row as MapBranch
    const place = { longitude: Number.parseFloat(`${longitude}`), latitude: Number.parseFloat(`${latitude}`) }
    // A row without usable coordinates is dropped, as flatMap adds nothing for an empty array.
    // "116.39" is read as 116.39, while an empty or undefined value gives NaN.
    if (!Object.values(place).every(Number.isFinite)) return []
    const lines = [`地址：${textOf(address)}`, `联系人：${textOf(contact)}`, `联系电话：${textOf(phone)}`]
    return { ...place, name: textOf(name), lines }
  })
}

/** The branches of one map as markers, narrowed by a part of their names. */
export default defineComponent(() => {
  const vek = useVek()
  // A map is pulled from its edge as well.
  vek.window.style.swipeBack = 'none'
  const { mapId } = vek.params<MapParams>()
  // typed follows the field, and sought takes it over on a search, so the markers stay still while
  // the user types.
  const state = shallowReactive({ typed: '', sought: '' })
  const all = useAnswer(vek, 'app/djMap/findMapBumenById', { mapId }, readPlaces)
  // Blank sought text is part of every name and therefore shows all places. Matching respects
  // upper and lower case.
  const places = computed(() => all.value?.filter(({ name }) => name.includes(state.sought)))
  const search = () => {
    state.sought = state.typed
  }
  const lead = () => (
    <button type="button" class="absolute left-0 h-12 px-4" onClick={vek.closeMe}>
      返回
    </button>
  )
  const content = () => (
    <>
      <SearchBar v-model={state.typed} placeholder="请输入关键字" button="搜索" onSearch={search} />
      <div class="min-h-0 flex-1">
        <MapView places={places.value} />
      </div>
    </>
  )
  // The search bar and the map are passed only after an answer has been read; the way back is
  // there from the start.
  return () => <Page fixed missing={!all.value} v-slots={{ lead, ...(all.value && { default: content }) }} />
})
