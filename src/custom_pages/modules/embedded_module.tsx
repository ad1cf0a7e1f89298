import { defineComponent, onMounted, onUnmounted, shallowRef } from 'vue'
import { parse } from '../../core/client/session_store'
import { useVek } from '../../core/client/vek'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { framedLists } from './module_lists'
import { type ModuleHost, ModuleView } from './module_view'
import { publishOnly } from './publish_buttons'

const host: ModuleHost = { lists: framedLists, publish: publishOnly, flow: true, still: true }

/** A module inside the page of another screen, which is told how high it is. */
export default defineComponent(() => {
  const vek = useVek()
  // All that this window asks goes the way of screens inside others, whichever piece of it asks.
  Object.assign(vek, { ajax: vek.ajax2 })
  const module = parse<FunctionRecord>(vek.getParam('sonData'))
  const content = shallowRef<HTMLElement>()
  const observer = new ResizeObserver(() => {
    const height = content.value?.offsetHeight
    if (height && module) content.value?.closest(`#${CSS.escape(module._id)}`)?.setAttribute('height', `${height}`)
  })
  onMounted(() => observer.observe(content.value!))
  onUnmounted(() => observer.disconnect())
  return () => <div ref={content}>{module && <ModuleView module={module} host={host} />}</div>
})
