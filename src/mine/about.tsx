/*
 * Shows two version strings from the runtime and, if `withTenant` is set, a text fetched from the
 * server.
 */
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { Avatar } from '../core/kit/display/avatar'
import { Page } from '../core/kit/page/page'
import { useRecord } from '../core/kit/page/record'
import { runtime } from '../platform/runtime'

/** The app's versions, and what the tenant says about itself. */
export default defineComponent({
  props: { withTenant: Boolean },
  // Props are taken apart once, so a later change of `withTenant` neither starts nor drops the
  // request.
  setup({ withTenant }) {
    const vek = useVek()
    // Without `withTenant` nothing is asked and the paragraph stays empty, but it still fills the
    // free height and keeps the versions at the bottom.
    const tenant = withTenant ? useRecord<{ aboutname?: string }>(vek, 'user/getTenant') : undefined
    return () => (
      <Page title="关于我们">
        <div class="flex min-h-full flex-col items-center px-8 pt-16 pb-8 text-center">
          <Avatar class="size-20" />
          <p class="mt-6 flex-1 text-lg whitespace-pre-line">{tenant?.value?.aboutname}</p>
          <p class="text-sm leading-6 text-muted">主版本:{runtime.appVersion}</p>
          <p class="text-sm leading-6 text-muted">小版本:{runtime.packageVersion}</p>
        </div>
      </Page>
    )
  },
})
