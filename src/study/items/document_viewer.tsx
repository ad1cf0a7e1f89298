import { Button } from 'vant'
import { defineComponent, onBeforeUnmount, shallowRef } from 'vue'
import { mimeType } from '../../core/client/file_types'
import { useVek } from '../../core/client/vek'
import { files, openFile, viewAddress } from '../../platform/files'

export interface ViewerParams {
  /** Where the document lies on the phone, and its file id. */
  docUrl: string
  fileid: string
}

/** Shows a document from the phone inside the app. */
export default defineComponent(() => {
  const vek = useVek()
  const { docUrl = '', fileid } = vek.params<ViewerParams>()
  const type = mimeType(docUrl)
  /** Null when it cannot be shown here. */
  const address = shallowRef<string | null>()
  let left = false
  viewAddress(docUrl, type).then(found => {
    if (left && found) files.release(found)
    else address.value = found
  }, reportError)
  onBeforeUnmount(() => {
    left = true
    if (address.value) files.release(address.value)
  })
  const elsewhere = async () => (await openFile(docUrl, type, fileid)) || vek.alert('打开失败')
  return () => {
    if (address.value) return <iframe class="size-full border-0" title={fileid} src={address.value} />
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
