import { defineComponent } from 'vue'
import { mimeType } from '../../core/client/file_types'
import { useVek } from '../../core/client/vek'
import { DocumentFrame } from './document_frame'

interface ViewerParams {
  /** Where the document lies on the phone, and its file id. */
  docUrl: string
  fileid: string
}

/** Shows a document from the phone inside the app. */
export default defineComponent(() => {
  const { docUrl = '', fileid = '' } = useVek().params<ViewerParams>()
  return () => <DocumentFrame path={docUrl} type={mimeType(docUrl)} name={fileid} />
})
