/*
 * Lets somebody type or paste the text of a QR code on a sheet and hands it to `onCode` in the
 * shape of a scanned code. The parent owns `show`; the sheet only asks to be closed, through
 * `update:show`.
 */
import { Button, Field } from 'vant'
import { defineComponent, type PropType, shallowRef } from 'vue'
import type { ScannedCode } from '../../../platform/scanner'
import { FootSheet } from '../page/foot_sheet'

/** Takes the text of a QR code from the keyboard. */
export const TypedCode = defineComponent({
  props: {
    show: Boolean,
    onCode: { type: Function as PropType<(code: ScannedCode) => void>, required: true },
  },
  emits: ['update:show'],
  setup(props, { emit }) {
    const text = shallowRef('')
    const leave = () => emit('update:show', false)
    // Asks to close before the code is handed on. The text goes out as typed, since trimming only
    // decides whether the button is enabled.
    const submit = () => {
      leave()
      props.onCode({ text: text.value, format: 'qr_code' })
    }
    return () => (
      <FootSheet label="输入二维码内容" show={props.show} closeable onLeave={leave}>
        <h2 class="p-4 text-center text-lg font-medium text-ink">输入二维码内容</h2>
        <div class="px-4 pb-6">
          <Field
            v-model={text.value}
            type="textarea"
            rows={3}
            class="mb-4 rounded-lg bg-ground!"
            aria-label="二维码内容"
            placeholder="粘贴或输入二维码的文字"
          />
          <Button block type="primary" disabled={!text.value.trim()} onClick={submit}>
            确定
          </Button>
        </div>
      </FootSheet>
    )
  },
})
