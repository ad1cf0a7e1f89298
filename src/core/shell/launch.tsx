import { defineComponent } from 'vue'
import { phoneStore } from '../../platform/storage'
import { createWindow } from '../../platform/windows'
import { useVek } from '../client/vek'

/** The first window of every run. It leads to the guide once and to the login from then on, and stays beneath. */
export default defineComponent(() => {
  const { window } = useVek()
  const next = phoneStore.read('launchFlag') ? 'login_new' : 'guide'
  createWindow(next, { id: next, opener: window }).show()
  return () => <div class="size-full bg-theme" />
})
