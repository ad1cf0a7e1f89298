/*
 * Draws the classic start screen: a skyline with a panel of tiles, three to a row, pulled up over
 * its lower edge.
 */
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { TileMenu } from '../core/kit/display/tile_menu'
import { openTile } from '../core/kit/modules/module_tiles'
import { Page } from '../core/kit/page/page'
import { homeTiles } from './home_tiles'
import { Skyline } from './skyline'

/** The way into every area of the classic edition. */
export default defineComponent(() => {
  // Taken in setup; the tap handler closes over it and passes it to openTile.
  const vek = useVek()
  return () => (
    <Page title="首页" ground>
      <Skyline />
      <section class="relative mx-3 -mt-4 mb-3 rounded-xl bg-white py-1">
        <TileMenu tiles={homeTiles} columns={3} large onTap={tile => openTile(vek, tile)} />
      </section>
    </Page>
  )
})
