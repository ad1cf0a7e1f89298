import { files, openFile } from '../../../platform/files'
import { download } from '../../../platform/http'
import { isOutside } from '../../../platform/windows'
import { same } from '../../client/records'
import { cacheKeys } from '../../client/session_store'
import { storedAddress } from '../../client/stored_files'
import { useVek, type Vek } from '../../client/vek'
import { Icon } from './icon'

export interface Attachment {
  /** The file's id, or its address where the server gives nothing else. */
  _id: string
  /** The address at which it is fetched. */
  fileId: string
  fileNames: string
  /** Where it lies on the phone. */
  downUrl?: string
}

/** A list of downloaded attachments in the store, and whether the viewer is told their types. */
export interface AttachmentRegistry {
  key: string
  byType: boolean
}
export const meetingFiles: AttachmentRegistry = { key: cacheKeys.meeringDownloads, byType: true }
export const libraryFiles: AttachmentRegistry = { key: cacheKeys.labordownloads, byType: false }

/** What the system's viewer is told about a file, by its extension. */
export const mimeTypes: Record<string, string> = {
  doc: 'application/msword',
  docx: 'application/msword',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.ms-excel',
  htm: 'text/html',
  html: 'text/html',
  jpeg: 'image/jpeg',
  jpg: 'image/jpeg',
  mov: 'video/quicktime',
  mp3: 'audio/x-mpeg',
  mp4: 'video/mp4',
  mpe: 'video/mpeg',
  mpeg: 'video/mpeg',
  pdf: 'application/pdf',
  png: 'image/png',
  pps: 'application/vnd.ms-powerpoint',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.ms-powerpoint',
  rtf: 'application/rtf',
  txt: 'text/plain',
  wav: 'audio/x-wav',
  wmv: 'audio/x-ms-wmv',
  wps: 'application/vnd.ms-works',
  zip: 'application/x-zip-compressed',
}

const extension = (path: string) => path.match(/\.(\w{1,5})$/)?.[1] ?? ''

export function mimeType(path: string): string {
  const known = extension(path)
  return Object.hasOwn(mimeTypes, known) ? mimeTypes[known] : 'application/octet-stream'
}

/** Files on the object storage, from lists that run parallel. */
export function storedAttachments(ids?: string[] | null, names?: string[] | null): Attachment[] {
  return (ids ?? []).map((id, at) => ({ _id: id, fileId: storedAddress(id), fileNames: names?.[at] ?? id }))
}

/** Escaped, an address cannot lead out of the folder; the extension tells the viewer what the file is. */
export function localPath({ fileId, fileNames }: Attachment): string {
  const ending = extension(new URL(fileId).pathname) || extension(fileNames)
  return `_downloads/${encodeURIComponent(fileId)}${ending && `.${ending}`}`
}

const kept = (vek: Vek, { _id }: Attachment, { key }: AttachmentRegistry) =>
  (vek.getObj<Attachment[]>(key) ?? []).find(file => same(file._id, _id))?.downUrl

/** Shows an attachment. The first time it is downloaded; from then on the copy on the phone opens, also offline. */
export async function openAttachment(vek: Vek, file: Attachment, registry = meetingFiles): Promise<void> {
  const show = (path: string) => openFile(path, registry.byType ? mimeType(path) : undefined, file.fileNames)
  vek.loading()
  const path = kept(vek, file, registry)
  const shown = path && (await show(path))
  vek.unload()
  if (shown) return
  // Script and data addresses are none that a file could come from.
  if (!isOutside(file.fileId)) return vek.alert('打开失败')
  const fresh = await fetchAttachment(vek, file, registry)
  if (fresh && !vek.gone() && !(await show(fresh))) vek.alert('打开失败')
}

/** Downloads an attachment and notes it in the registry; answers its path, or nothing after saying why not. */
async function fetchAttachment(vek: Vek, file: Attachment, registry: AttachmentRegistry): Promise<string | null> {
  vek.toast('开始下载...')
  vek.loading('下载中…')
  const { status, file: content } = await download(file.fileId, { onStart: () => vek.toast('链接到服务器...') })
  // A copy that has gone comes back to where it was.
  const path = content && (kept(vek, file, registry) ?? localPath(file))
  const problem = path
    ? await files.write(path, content).then(
        () => '',
        () => '存储空间不足',
      )
    : status || '网络不通'
  vek.unload()
  vek.toast(problem ? `下载失败：${problem}` : '下载完成！')
  if (problem) return null
  if (!kept(vek, file, registry)) {
    vek.set(registry.key, [...(vek.getObj<Attachment[]>(registry.key) ?? []), { ...file, downUrl: path }])
  }
  return path
}

/** Files by name. */
export function FileRows({ names, onTap }: { names: string[]; onTap: (at: number) => void }) {
  return (
    <ul class="-my-2">
      {names.map((name, at) => (
        <li key={`${at} ${name}`}>
          <button
            type="button"
            class="flex min-h-11 w-full items-center gap-2 py-2 text-left wrap-anywhere"
            onClick={() => onTap(at)}
          >
            <Icon name="clip" class="text-muted" />
            {name}
          </button>
        </li>
      ))}
    </ul>
  )
}

/** Attached files; a tap opens one. */
export function Attachments({ files, registry }: { files: Attachment[]; registry?: AttachmentRegistry }) {
  const vek = useVek()
  const open = (at: number) => openAttachment(vek, files[at], registry)
  return <FileRows names={files.map(({ fileNames }) => fileNames)} onTap={open} />
}
