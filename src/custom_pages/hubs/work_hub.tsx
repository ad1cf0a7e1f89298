/*
 * Draws the hub named by the prop: a strip of notices on top and groups of tiles below. Setup
 * starts the search for the notices' module, whose callbacks fill strip, and the page redraws from
 * that state. Each group is drawn by one of the layouts, which hand the tapped tile back to be
 * opened.
 */
import { Cell, CellGroup } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { TileMenu } from '../../core/kit/display/tile_menu'
import { type FunctionRecord, findModule, openTile } from '../../core/kit/modules/module_tiles'
import { NoticeStrip } from '../../core/kit/modules/notice_strip'
import { Page } from '../../core/kit/page/page'
import { HubDrawing } from './hub_pictures'
import { type Hub, type HubGroup, type HubTile, hubs } from './hub_tiles'

type Tap = (tile: HubTile) => void

/**
 * All layouts take the same group and tap handler, so the page can call whichever the group names;
 * a group that names none gets tiles.
 */
const layouts = {
  tiles: ({ tiles, columns }: HubGroup, onTap: Tap) => <TileMenu tiles={tiles} columns={columns} onTap={onTap} />,
  list: ({ tiles }: HubGroup, onTap: Tap) => (
    <CellGroup border={false} class="overflow-hidden rounded-xl">
      {tiles.map(tile => (
        <Cell key={tile.label} title={tile.label} center isLink onClick={() => onTap(tile)}>
          {{
            // Passed as a named slot of Cell, in place of its own icon.
            icon: () => (
              <span class="mr-3 text-theme">
                <Icon name={tile.icon} />
              </span>
            ),
          }}
        </Cell>
      ))}
    </CellGroup>
  ),
  // The tile's name is not drawn here, so aria-label is what tells it to a screen reader. The grid
  // has three columns, whatever the group's columns say.
  pictures: ({ tiles }: HubGroup, onTap: Tap) => (
    <div class="grid grid-cols-3 gap-3 p-4">
      {tiles.map(tile => (
        <button
          key={tile.label}
          type="button"
          class="overflow-hidden rounded-lg"
          aria-label={tile.label}
          onClick={() => onTap(tile)}
        >
          {tile.picture && <HubDrawing name={tile.picture} />}
        </button>
      ))}
    </div>
  ),
}

/** The ways into one field of work, under the newest notices of that field. */
export default defineComponent((props: { hub: keyof typeof hubs }) => {
  const hub: Hub = hubs[props.hub]
  const vek = useVek()
  // asked means that no answer is awaited. A hub without notices starts with true, so no empty
  // place is held for a strip that will not come.
  const strip = shallowReactive({ module: undefined as FunctionRecord | undefined, asked: !hub.notices })
  if (hub.notices) {
    const found = (module: FunctionRecord) => {
      strip.module = module
    }
    // If the search ends with no module found, this removes the blank place; with a module, the
    // strip has already taken it.
    const ended = () => {
      strip.asked = true
    }
    findModule(vek, hub.notices, found, { nowait: true, ended })
  }
  const tap = (tile: HubTile) => openTile(vek, tile)
  return () => (
    <Page title={hub.title} ground>
      {strip.module && <NoticeStrip module={strip.module} />}
      {/* Keeps the strip's place, so that nothing moves under the finger. */}
      {!strip.module && !strip.asked && <div class="h-11 bg-white" />}
      <div class="grid gap-3 p-3">
        {hub.groups.map(group => (
          <section key={group.title} class="rounded-xl bg-white">
            {group.title && <h2 class="px-4 pt-4 text-base font-medium">{group.title}</h2>}
            {layouts[group.layout ?? 'tiles'](group, tap)}
          </section>
        ))}
      </div>
    </Page>
  )
})
