/*
 * Maps the `ftype` of a component to the function that draws it, so that a page can be rendered by
 * one lookup per component. Only `special` makes use of the page's shared `publishing` object,
 * which its module needs to offer its buttons. The kinds from `contentSources` are spread in last,
 * so a name added there replaces an entry of the same name above it.
 */
import { NoticeStrip } from '../../core/kit/modules/notice_strip'
import { ModuleComponent } from '../modules/module_component'
import type { Publishing } from '../modules/publish_float'
import { ButtonGroup } from './button_group'
import { ContentComponent, type ContentSource } from './content_component'
import { contentSources, noticeLists } from './content_sources'
import { firstBox, type PageComponent, padding } from './page_record'
import { SubscriptionStrip } from './subscription_strip'

/**
 * `key` is the component's place on the page, which also tells equal kinds apart when the page is
 * drawn again.
 */
type Draw = (component: PageComponent, key: number, publishing: Publishing) => unknown

const buttons: Draw = (component, key) => <ButtonGroup key={key} component={component} />
const content =
  (kind: ContentSource): Draw =>
  ({ attrObj }, key) => <ContentComponent key={key} kind={kind} settings={attrObj} />

/** How each kind of component is drawn; a kind that is not here shows nothing. */
export const componentKinds: Record<string, Draw> = {
  btns: buttons,
  btns9: buttons,
  notices: (component, key, publishing) => {
    const { attrObj } = component
    // An `itemList` of 1 or 2 finds a list of rows under a heading; any other value, or none, goes
    // on to the strip below.
    const kind = noticeLists[String(attrObj.itemList)]
    if (kind) return content(kind)(component, key, publishing)
    // A missing `ismore` counts as true, since only an explicit false takes the link away.
    const { upfunjson, upfunids, itemNums = 0, ismore } = attrObj
    return (
      <div key={key} class="px-3 pt-3" style={padding(attrObj)}>
        <NoticeStrip
          class="rounded-xl"
          module={upfunjson}
          source={upfunids}
          size={Number(itemNums)}
          more={ismore !== false}
          style={firstBox(attrObj)}
        />
      </div>
    )
  },
  // A component without its module yields undefined, which renders as nothing.
  special: ({ attrObj: { upfunjson } }, key, publishing) =>
    upfunjson && <ModuleComponent key={key} module={upfunjson} publishing={publishing} />,
  subscribe: ({ attrObj }, key) => <SubscriptionStrip key={key} settings={attrObj} />,
  ...Object.fromEntries(Object.entries(contentSources).map(([name, kind]) => [name, content(kind)])),
}
