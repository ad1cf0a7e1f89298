/*
 * Shows an HTML page of the configured server in a frame under the app's own title. The path is
 * joined on directly, so `serverAddress` has to end in a slash.
 */
import { defineComponent } from 'vue'
import { Page } from '../core/kit/page/page'
import { OutsideFrame } from '../platform/windows/outside_frame'
import { settings } from '../settings'

export default defineComponent(() => () => (
  <Page title="协议" fixed>
    <OutsideFrame title="协议" address={`${settings.serverAddress}modulepc/argements/kestraagreement.html`} />
  </Page>
))
