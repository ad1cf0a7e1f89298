import { defineComponent } from 'vue'
import { screenPackage } from '../../platform/screen_package'
import { phoneStore } from '../../platform/storage'
import { createWindow } from '../../platform/windows/windows'
import { defaultColor } from '../client/theme'
import { useVek } from '../client/vek'
import { prepareMain } from './login/edition_switch'

/** The first window of every run. It leads to the guide once and to the login from then on, and stays beneath. */
export default defineComponent(() => {
  const { window } = useVek()
  const next = phoneStore.read('launchFlag') ? 'login_new' : 'guide'
  createWindow(next, { id: next, opener: window }).show()
  screenPackage.started()
  prepareMain()
  return () => <div class="size-full" style={{ background: defaultColor }} />
})
