import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import type { FunctionRecord, ModuleParams } from '../../core/kit/modules/module_tiles'
import { Page } from '../../core/kit/page/page'
import { treeOf } from '../../core/kit/tree'
import { honourLists } from './honour_lists'
import { type Category, folder, type ModulePart } from './module_layout'
import { type ModuleHost, ModuleView } from './module_view'
import { type PublishButton, publishButtons } from './publish_buttons'
import { PublishFloat, usePublishing } from './publish_float'

/** Always tabs, with chips for the categories directly below them. */
function honourLayout(module: FunctionRecord, categories: Category[]): ModulePart {
  return {
    category: module,
    strips: [],
    tabs: treeOf(categories, module._id).map(({ record, children }) => ({
      category: record,
      strips: [],
      ...(same(record.functionType, folder) && { chips: children.map(child => child.record) }),
    })),
  }
}

const published = [3, 5, 6, 7]

/** The forms open for all members: they aren't told the kind of the category. */
const params: PublishButton['params'] = ({ _id, frameworkType, actCode }) => ({
  type: frameworkType,
  categoryId: _id,
  womanlaunch: `${actCode}Manage`,
})

/** The honours of the tenant, and what else stands with them. */
export default defineComponent(() => {
  const vek = useVek()
  const module = vek.params<ModuleParams>().sonData
  const host: ModuleHost = {
    lists: honourLists,
    layout: honourLayout,
    empty: '没有更多数据了',
    publish: (category, manages) =>
      // A module that is a list by itself takes nothing new.
      same(category._id, module?._id) || !published.includes(Number(category.functionType))
        ? []
        : publishButtons(category, manages).map(button => ({ ...button, params })),
  }
  const publishing = usePublishing()
  return () => (
    <Page title={module?.name} fixed>
      {module && <ModuleView module={module} host={host} publishing={publishing} />}
      <PublishFloat {...publishing} />
    </Page>
  )
})
