/*
 * Puts the study tab together: shortcuts, the weekly saying, one fixed link and the collapsible
 * sections. It only keeps track of which sections are open; each child loads its own data.
 */
import { Cell, Collapse } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { Page } from '../../core/kit/page/page'
import { HubSection } from './hub_section'
import { hubSections } from './hub_sections'
import { HubTiles } from './hub_tiles'
import { WeeklySaying } from './weekly_saying'

/** All ways to study. What they lead to is asked for once, with the frame that holds this tab. */
export default defineComponent(() => {
  const vek = useVek()
  // Set during setup, thus before the children are created and make their requests.
  vek.window.renews = 'never'
  // Holds the titles of the open sections, since each item uses its title as name. It starts
  // empty, so all are folded, and several may be open at once.
  const open = shallowRef<string[]>([])
  return () => (
    <Page title="学习" ground>
      <HubTiles />
      <WeeklySaying />
      <Cell
        class="my-2"
        title="学习强国"
        center
        border={false}
        clickable
        onClick={() => vek.open('/gaiban/study/qiantao')}
      >
        {{ icon: () => <Icon name="award" class="mr-3 text-theme" /> }}
      </Cell>
      <Collapse
        v-model={open.value}
        class="[--van-collapse-item-content-padding:0] [--van-collapse-item-content-text-color:var(--color-ink)]"
        border={false}
      >
        {hubSections.map(section => (
          <HubSection key={section.title} section={section} />
        ))}
      </Collapse>
    </Page>
  )
})
