/*
 * Shows one module on a whole screen, with a carousel of sticky news above it for certain modules.
 * The module record arrives with the page and is not requested here. ModuleView writes the
 * category on display and its buttons into the publishing object, and PublishFloat draws from that
 * same object, so both must be given the one made here.
 */
import { defineComponent } from 'vue'
import { parse } from '../../core/client/session_store'
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Carousel, type Slide } from '../../core/kit/display/carousel'
import { usePages } from '../../core/kit/lists/pages'
import type { FunctionRecord, ModuleParams } from '../../core/kit/modules/module_tiles'
import { Page } from '../../core/kit/page/page'
import { openArticle } from '../rows/content_row'
import { moduleLists } from './module_lists'
import { type ModuleHost, ModuleView } from './module_view'
import { publishButtons } from './publish_buttons'
import { PublishFloat, usePublishing } from './publish_float'

interface StickyNews {
  _id: string
  title: string
  banner?: string
}

/**
 * Without a layout of its own this host gets moduleLayout, and without flow each list scrolls by
 * itself below fixed tabs.
 */
const host: ModuleHost = { lists: moduleLists, publish: publishButtons }
/** Modules with a carousel of the news that their editors keep on top. */
const withCarousel = ['dangJianYaoWen', 'danWenYaoWen']
/**
 * The kind that moduleLists shows as evaluations under partyAssess.
 */
const assessment = 22

/** A module of the tenant on a screen of its own. */
export default defineComponent(() => {
  const vek = useVek()
  // The params come first; otherwise the record is read from the text of the sonData parameter.
  const module = vek.params<ModuleParams>().sonData ?? parse<FunctionRecord>(vek.getParam('sonData') ?? '')
  const sticky = !!module && withCarousel.includes(module.actCode)
  const asked = { categoryId: module?._id, page: 1 }
  // Called for every module, since setup runs just once; for one without a carousel, later is set.
  const news = usePages<StickyNews>(vek, 'reuseSimilarNews/getStickNewList', () => asked, {
    once: true,
    later: !sticky,
  })
  const publishing = usePublishing()
  const publish = () => vek.open('/dy/theme/partyAssess/publish', { functionCategoryId: module?._id })

  // The kind is compared through Number, so a functionType that arrives as the text "22" gets the
  // button too.
  const slots = {
    actions: () =>
      Number(module?.functionType) === assessment && (
        <button type="button" class="h-full px-2" onClick={publish}>
          公示
        </button>
      ),
    default: () => (
      <>
        {/* It keeps its place until the server has answered. */}
        {(news.items.length > 0 || (news.loading && !news.ready)) && (
          <Carousel
            class="flex-none"
            slides={news.items.map(
              (item): Slide => ({
                key: item._id,
                picture: item.banner && storedAddress(item.banner),
                title: item.title,
                onTap: () => openArticle(vek, item),
              }),
            )}
          />
        )}
        {module && <ModuleView module={module} host={host} publishing={publishing} />}
        <PublishFloat {...publishing} />
      </>
    ),
  }
  return () => <Page title={module?.name} fixed v-slots={slots} />
})
