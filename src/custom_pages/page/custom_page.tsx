/*
 * Loads the record of a page by the id in the window's parameters and draws its components in
 * their stored order, under a header chosen by `hometab`. The answer fills `state`, and that
 * triggers the drawing. Points and unread messages are asked for once the record proves to be a
 * home page, and again on each `refresh`.
 */
import { defineComponent, shallowReactive } from 'vue'
import { parse } from '../../core/client/session_store'
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { PublishFloat, usePublishing } from '../modules/publish_float'
import { componentKinds } from './component_kinds'
import { pageCounters } from './page_counters'
import { HomeHeader, PersonalButton, personalScreens } from './page_headers'
import type { CustomPageRecord, PageComponent } from './page_record'

/** A page that the tenant composed: a header, a background, and components in order. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'after changes'
  const counters = pageCounters(vek)
  const state = shallowReactive({
    page: undefined as CustomPageRecord | undefined,
    components: [] as PageComponent[],
  })

  // Shared by the modules and the float. It is reactive only at the top, so a module has to assign
  // a new `buttons` array; pushing into the old one would not redraw the float.
  const publishing = usePublishing()

  vek.ajax<{ data?: CustomPageRecord }>('app/customPage/queryById', { pageId: vek.getParam('pageid') }, answer => {
    if (!answer?.data) return
    const { hometab, jsonStr } = answer.data
    if (Number(hometab) === 1) askCounters()
    // The text may hold something other than a list, and `map` in the drawing below needs an
    // array.
    const components = parse<PageComponent[]>(jsonStr)
    Object.assign(state, { page: answer.data, components: Array.isArray(components) ? components : [] })
  })
  function askCounters(): void {
    counters.askPoints()
    counters.askUnread()
  }
  vek.window.on('refresh', askCounters)

  return () => {
    const { page, components } = state
    const header = String(page?.hometab ?? '')
    // A `hometab` of 1 puts `HomeHeader` in the header slot; 0, 2 and 3 leave the slot out; any
    // other value, or none, fills it with nothing.
    const slots = {
      ...(header === '1' && { header: () => <HomeHeader logo={page?.appLogo} counters={counters} /> }),
      // A page that did not come can be left by the back button all the same.
      ...((page ? !/^[0-3]$/.test(header) : vek.window.state.waiting !== null) && { header: () => null }),
      actions: () => personalScreens[header] && <PersonalButton screen={personalScreens[header]} />,
      default: () => (
        <div
          class="flex min-h-full flex-col bg-[length:100%_auto] bg-no-repeat pb-3"
          style={
            page?.backgroundImg && { backgroundImage: `url(${JSON.stringify(storedAddress(page.backgroundImg))})` }
          }
        >
          {components.map((component, at) => componentKinds[component.ftype]?.(component, at, publishing))}
          <PublishFloat {...publishing} />
        </div>
      ),
    }
    return <Page title={page?.name} ground missing={!page} v-slots={slots} />
  }
})
