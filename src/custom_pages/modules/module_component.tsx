/*
 * Draws a module within a custom page by giving ModuleView one constant host, which all such
 * modules share, while the publishing state stays with the caller.
 */
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { embeddedLists } from './module_lists'
import { type ModuleHost, ModuleView } from './module_view'
import { publishOnly } from './publish_buttons'
import type { Publishing } from './publish_float'

/**
 * With flow the lists scroll with the page.
 */
const host: ModuleHost = { lists: embeddedLists, publish: publishOnly, flow: true, above: true }

/** A module among the components of a custom page. */
export function ModuleComponent({ module, publishing }: { module: FunctionRecord; publishing: Publishing }) {
  return <ModuleView module={module} host={host} publishing={publishing} />
}
