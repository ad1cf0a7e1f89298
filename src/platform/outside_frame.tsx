import { Loading } from 'vant'
import { defineComponent, ref } from 'vue'

const rights = 'allow-scripts allow-forms allow-popups allow-modals allow-downloads'

/**
 * A page of another server, which cannot leave its frame nor reach this app. One from the app's own address would be
 * taken for the app itself, so it gets an origin of its own.
 */
export const OutsideFrame = defineComponent({
  props: {
    title: { type: String, required: true },
    address: { type: String, required: true },
  },
  setup(props) {
    const loaded = ref(false)
    return () => {
      const stranger = new URL(props.address, location.href).origin !== location.origin
      return (
        <>
          <iframe
            class="outside"
            title={props.title}
            src={props.address}
            sandbox={stranger ? `${rights} allow-same-origin` : rights}
            onLoad={() => {
              loaded.value = true
            }}
          />
          {/* The wait leaves the way back open: such a page may never come. */}
          {!loaded.value && (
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
