import { ImagePreview } from 'vant'
import { defineComponent, nextTick, type PropType, shallowRef } from 'vue'
import { useVek } from '../../client/vek'

type Addresses = PropType<string[]>

/**
 * Pictures in rows. A tap shows one over the whole window: by itself, with the others beside it, or in a group that is
 * larger than what stands here.
 */
export const Gallery = defineComponent({
  props: {
    pictures: Array as Addresses,
    /** The same pictures in full size; those shown when left out. */
    previews: Array as Addresses,
    group: [Boolean, Array] as PropType<boolean | string[]>,
  },
  setup(props) {
    const vek = useVek()
    const open = shallowRef<{ images: string[]; startPosition: number }>()
    const shown = shallowRef(false)

    async function preview(at: number): Promise<void> {
      const all = (props.pictures ?? []).map((picture, place) => props.previews?.[place] || picture)
      const images = Array.isArray(props.group) ? props.group : props.group ? all : [all[at]]
      open.value = { images, startPosition: images.indexOf(all[at]) }
      // Built open, the preview would count from its first picture.
      await nextTick()
      shown.value = true
    }

    const tellBroken = ({ target }: Event) => {
      ;(target as HTMLImageElement).alt = '图片加载失败'
    }
    function closeByMouse({ pointerType }: PointerEvent): void {
      if (pointerType === 'mouse') shown.value = false
    }

    return () => (
      <div class="grid grid-cols-3 gap-2">
        {props.pictures?.map((picture, at) => (
          <button
            key={picture}
            type="button"
            class="aspect-square overflow-hidden rounded-lg bg-ground"
            onClick={() => preview(at)}
          >
            <img
              class="size-full object-cover text-xs text-muted"
              src={picture}
              alt={`图片${at + 1}`}
              loading="lazy"
              onError={tellBroken}
            />
          </button>
        ))}
        {open.value && (
          <ImagePreview
            v-model:show={shown.value}
            {...open.value}
            showIndex={open.value.images.length > 1}
            closeOnPopstate={false}
            // A finger closes it by itself, a mouse does not.
            onClick={closeByMouse}
            // Pages that swipe would hold it inside them.
            teleport={`[data-window="${vek.window.serial}"]`}
          />
        )}
      </div>
    )
  },
})
