import { Button } from 'vant'
import { defineComponent, onBeforeUnmount, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { files, openFile, viewAddress } from '../../platform/files'

interface Props {
  /** Where the document lies on the phone. */
  path: string
  type: string
  name: string
}

/** Shows a document from the phone in its place, or offers another app where it cannot. */
export const DocumentFrame = defineComponent(({ path, type, name }: Props) => {
  const vek = useVek()
  /** Null when it cannot be shown here. */
  const address = shallowRef<string | null>()
  let left = false
  viewAddress(path, type).then(found => {
    if (left && found) files.release(found)
    else address.value = found
  }, reportError)
  onBeforeUnmount(() => {
    left = true
    if (address.value) files.release(address.value)
  })
  const elsewhere = async () => (await openFile(path, { type, name })) || vek.alert('打开失败')
  return () => {
    if (address.value) return <iframe class="size-full border-0" title={name || '文件'} src={address.value} />
    return (
      address.value === null && (
        <div class="grid justify-items-center gap-4 px-6 py-16 text-center">
          <p class="text-muted">这个文件不能在这里显示</p>
          <Button type="primary" onClick={elsewhere}>
            用其他应用打开
          </Button>
        </div>
      )
    )
  }
})
