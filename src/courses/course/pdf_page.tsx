/*
 * Shows a local file at once, or downloads an outside address first and shows the page as missing
 * until `path` is filled.
 */
import { defineComponent, onBeforeUnmount, shallowRef } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { files, isFilePath } from '../../platform/files'
import { isOutside } from '../../platform/windows/windows'
import { DocumentFrame } from '../../study/items/document_frame'

interface PdfParams {
  src: string
}

/** Shows a PDF document from the phone or from an address, of which nothing is kept. */
export default defineComponent(() => {
  const vek = useVek()
  const { src = '' } = vek.params<PdfParams>()
  const path = shallowRef(isFilePath(src) ? src : '')
  if (isOutside(src))
    vek.download(src, found => {
      // Unmounting has already run by then, with an empty `path`, so the late file must be removed
      // here.
      if (vek.gone()) files.remove(found)
      else path.value = found
    })
  onBeforeUnmount(() => {
    // Only a downloaded copy is deleted; a file that was passed in by its path stays.
    if (isOutside(src)) files.remove(path.value)
  })
  return () => (
    <Page title="PDF" fixed missing={!path.value}>
      <DocumentFrame path={path.value} type="application/pdf" name="PDF" />
    </Page>
  )
})
