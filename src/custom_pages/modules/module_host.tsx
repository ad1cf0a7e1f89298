/*
 * Looks up a module by the actCode parameter and frames its screen under the module's name. The
 * record found travels inside the frame's address as JSON. Until it is found, or when no code was
 * given, the page counts as missing.
 */
import { defineComponent, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { type FunctionRecord, findModule, moduleParams } from '../../core/kit/modules/module_tiles'
import { Page } from '../../core/kit/page/page'
import { ScreenFrame } from '../../core/kit/page/screen_frame'

/** A page that shows a module of the tenant, named by its code, in a frame as high as the module needs. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'after changes'
  const module = shallowRef<FunctionRecord>()
  const code = vek.getParam('actCode')
  if (code) {
    findModule(vek, code, found => {
      module.value = found
    })
  }
  // The JSON has to be encoded, since a & or # in a module's name would otherwise cut the
  // parameter short.
  const address = (record: FunctionRecord) =>
    `/dy/theme/multistage2?sonData=${encodeURIComponent(JSON.stringify(moduleParams(record).sonData))}`
  return () => (
    <Page title={vek.getParam('pagename') ?? module.value?.name} ground missing={!module.value}>
      {module.value && (
        <section class="m-3 overflow-clip rounded-xl bg-white">
          <h2 class="px-4 pt-4 pb-1 text-lg font-medium">{module.value.name}</h2>
          <ScreenFrame id={module.value._id} address={address(module.value)} />
        </section>
      )}
    </Page>
  )
})
