import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { settings } from '../settings'

/** Makes room for the outside shop, which knows its visitors by their user id. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.load(`${settings.shoppingUrl}?access_token=${encodeURIComponent(vek.currentUser()?._id ?? '')}`)
  return () => null
})
