import type { Registry, RemoteFile } from '../../core/client/download_store'
import type { Vek } from '../../core/client/vek'
import { runtime } from '../../platform/runtime'

/** Shows a document that is downloaded once: in the phone's viewer, or inside the app where a phone has none. */
export async function openDocument(vek: Vek, file: RemoteFile, registry: Registry): Promise<void> {
  if (runtime.system !== 'ios') return vek.openOnce(file, registry)
  const docUrl = await vek.downloadOnce(file, registry)
  if (!docUrl || vek.gone()) return
  vek.openWithTitle('/gaiban/study/docViewer', `doc_${file.id}`, { fileid: file.fileId, docUrl }, file.name)
}
