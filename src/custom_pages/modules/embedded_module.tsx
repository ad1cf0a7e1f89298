import { defineComponent, onMounted, onUnmounted, shallowRef } from 'vue'
import { parse } from '../../core/client/session_store'
import { handDown, useVek } from '../../core/client/vek'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'
import { framedLists } from './module_lists'
import { type ModuleHost, ModuleView } from './module_view'
import { publishOnly } from './publish_buttons'
import { PublishFloat, usePublishing } from './publish_float'

const host: ModuleHost = { lists: framedLists, publish: publishOnly, flow: true, still: true }

/** A module inside the page of another screen, which is told how high it is. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'after changes'
  // All that the pieces of this screen ask goes the way of screens inside others.
  handDown({
    ...vek,
    ajax: (url, fields, callback, options) => vek.ajax(url, fields, callback, { ...options, framed: true }),
  })
  const module = parse<FunctionRecord>(vek.getParam('sonData'))
  const content = shallowRef<HTMLElement>()
  const observer = new ResizeObserver(() => {
    const height = content.value?.offsetHeight
    if (height && module) content.value?.closest(`#${CSS.escape(module._id)}`)?.setAttribute('height', `${height}`)
  })
  onMounted(() => observer.observe(content.value!))
  onUnmounted(() => observer.disconnect())
  const publishing = usePublishing()
  return () => (
    <div ref={content}>
      {module && <ModuleView module={module} host={host} publishing={publishing} />}
      <PublishFloat {...publishing} />
    </div>
  )
})
