/*
 * Lets the member pick one of three font sizes from a sheet at the foot of the page. A tap applies
 * the size to this window and marks the button, and closing the sheet offers a restart if
 * something was tapped while it was open. The parent owns the visibility through show and
 * update:show.
 */
import { defineComponent, shallowRef, watch } from 'vue'
import { chooseFontSize, type fontSizes } from '../core/client/page_setup'
import { useVek } from '../core/client/vek'
import { FootSheet } from '../core/kit/page/foot_sheet'
import { runtime } from '../platform/runtime'

const sizes: [label: string, size: keyof typeof fontSizes, example: string][] = [
  ['大', 'big', 'text-2xl'],
  ['中', 'mid', 'text-xl'],
  ['小', 'small', 'text-lg'],
]

/** The choice of the font size. It counts at once here, and everywhere after a restart. */
export const FontSheet = defineComponent({
  props: { show: Boolean },
  emits: ['update:show'],
  setup(props, { emit }) {
    const vek = useVek()
    // Empty until the first tap, so no button is marked before that. The watch below leaves it
    // alone, and the mark is still there when the sheet opens again.
    const marked = shallowRef('')
    // Reset whenever show changes; otherwise an earlier choice would bring up the restart question
    // again after a visit without a tap.
    let chosen = false
    watch(
      () => props.show,
      () => {
        chosen = false
      },
    )
    const choose = (size: keyof typeof fontSizes) => {
      chosen = true
      marked.value = size
      chooseFontSize(vek.window, size)
    }
    const leave = () => {
      if (chosen) vek.confirm('字体大小设置完成，是否立即重启？', runtime.restart)
      emit('update:show', false)
    }
    return () => (
      <FootSheet label="字体大小" show={props.show} closeable onLeave={leave}>
        <h2 class="p-4 text-center font-medium">字体大小</h2>
        <div class="grid grid-cols-3 gap-3 px-4 pb-8">
          {sizes.map(([label, size, example]) => (
            <button
              type="button"
              key={size}
              aria-pressed={marked.value === size}
              class={[
                'h-20 rounded-lg border',
                example,
                marked.value === size ? 'border-theme bg-theme-soft text-theme' : 'border-line',
              ]}
              onClick={() => choose(size)}
            >
              {label}
            </button>
          ))}
        </div>
      </FootSheet>
    )
  },
})
