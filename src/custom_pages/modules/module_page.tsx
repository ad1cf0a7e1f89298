import { defineComponent, shallowRef } from 'vue'
import { parse } from '../../core/client/session_store'
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Carousel, type Slide } from '../../core/kit/display/carousel'
import { type FunctionRecord, type ModuleParams, openClassic } from '../../core/kit/modules/module_tiles'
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

const host: ModuleHost = { lists: moduleLists, publish: publishButtons }
/** Modules with a carousel of the news that their editors keep on top. */
const withCarousel = ['dangJianYaoWen', 'danWenYaoWen']
const assessment = 22

/** A module of the tenant on a screen of its own. */
export default defineComponent(() => {
  const vek = useVek()
  const module = vek.params<ModuleParams>().sonData ?? parse<FunctionRecord>(vek.getParam('sonData') ?? '')
  const sticky = !!module && withCarousel.includes(module.actCode)
  /** Keeps its place until the server has answered. */
  const news = shallowRef<StickyNews[] | null>(sticky ? null : [])
  if (sticky) {
    vek.ajax<{ data?: StickyNews[] }>(
      'reuseSimilarNews/getStickNewList',
      { categoryId: module._id, page: 1 },
      answer => {
        news.value = answer?.data ?? null
      },
      {
        nowait: true,
        ended() {
          news.value ??= []
        },
      },
    )
  }
  const publishing = usePublishing()
  const publish = () => openClassic(vek, 'theme/partyAssess/publish', { functionCategoryId: module?._id })

  const slots = {
    actions: () =>
      Number(module?.functionType) === assessment && (
        <button type="button" class="h-full px-2" onClick={publish}>
          公示
        </button>
      ),
    default: () => (
      <>
        {news.value?.length !== 0 && (
          <Carousel
            class="flex-none"
            slides={(news.value ?? []).map(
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
