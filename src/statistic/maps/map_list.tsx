/*
 * Lists the maps by name and opens the one that is tapped. usePages fetches the records and
 * PagedList draws each through row; only the map's id is handed to the next page, which has to
 * fetch the branches itself.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { MapParams, MapRecord } from './map_record'

/** Maps to choose from. */
export default defineComponent(() => {
  const vek = useVek()
  const maps = usePages<MapRecord>(vek, 'app/djMap/findAllMap', undefined, { once: true, nowait: false })
  // The record's _id is renamed to mapId, the field that MapParams requires, and also serves as
  // the key of the row.
  const row = ({ _id: mapId, name }: MapRecord) => (
    <button
      key={mapId}
      type="button"
      class="flex min-h-15 w-full items-center gap-3 border-t-8 border-ground px-4 py-2 text-left"
      onClick={() => vek.open('mapSt.html', { mapId } satisfies MapParams)}
    >
      <span class="text-theme">
        <Icon name="place" />
      </span>
      <span class="min-w-0 flex-1 wrap-anywhere">{name}</span>
      <Icon name="next" class="text-faint" />
    </button>
  )
  return () => (
    <Page title="党建地图">
      <PagedList pages={maps} row={row} />
    </Page>
  )
})
