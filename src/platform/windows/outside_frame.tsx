import { Loading } from 'vant'
import { defineComponent, ref } from 'vue'
import { settings } from '../../settings'

const rights = 'allow-scripts allow-forms allow-popups allow-downloads'
const atHome = (address: string) => new URL(address, location.href).origin === location.origin

/** Files that members store and forms that others write lie at the app's own address. */
const shared = [settings.serverAddress, settings.storageRoot, settings.formPath].some(atHome)

/**
 * A page of another server, which cannot leave its frame nor reach this app. A page at the app's own address would be
 * taken for the app itself, and every page can lead its frame to one; so where there may be such pages, the frame has an
 * origin of its own, without cookies and storage.
 */
export const OutsideFrame = defineComponent({
  props: {
    title: { type: String, required: true },
    address: { type: String, required: true },
    /** Another number loads the page anew; the old one stays until the new one is there. */
    times: { type: Number, default: 0 },
  },
  setup(props) {
    const loaded = ref<number>()
    return () => {
      const frames = new Set([loaded.value ?? props.times, props.times])
      return (
        <>
          {[...frames].map((times, at) => (
            <iframe
              key={times}
              class={['outside', at > 0 && 'invisible absolute inset-0 h-full']}
              title={props.title || '网页'}
              src={props.address}
              sandbox={shared || atHome(props.address) ? rights : `${rights} allow-same-origin`}
              onLoad={() => {
                loaded.value = times
              }}
            />
          ))}
          {/* The wait leaves the way back open: such a page may never come. */}
          {loaded.value === undefined && (
            <div class="pointer-events-none absolute inset-0 grid place-items-center" role="status">
              <Loading vertical>加载中...</Loading>
            </div>
          )}
          {/* The frame keeps all touches; at its edge a finger can still pull the window away. */}
          <div class="absolute inset-y-0 left-0 w-4" />
        </>
      )
    }
  },
})
