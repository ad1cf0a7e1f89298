import type { DownloadRegistry, RemoteFile } from '../../client/download_store'
import { storedAddress } from '../../client/stored_files'
import { useVek } from '../../client/vek'
import { Nothing } from '../page/section'
import { Icon } from './icon'

/** Files on the object storage, from lists that run parallel. */
export function storedAttachments(ids?: string[], names?: string[]): RemoteFile[] {
  return (ids ?? []).map((id, at) => ({ id, address: storedAddress(id), name: names?.[at] ?? id }))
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

/** Files that only a computer opens; a tap says so. */
export function FileNames({ names, none, hint }: { names?: string[]; none?: string; hint: string }) {
  const vek = useVek()
  return names?.length ? <FileRows names={names} onTap={() => vek.toast(hint)} /> : <Nothing text={none} />
}

interface Props {
  files: RemoteFile[]
  registry?: DownloadRegistry
}

/** Attached files; a tap opens one. The first tap downloads it, later ones open the copy on the phone. */
export function Attachments({ files, registry = 'meetings' }: Props) {
  const vek = useVek()
  return <FileRows names={files.map(({ name }) => name)} onTap={at => vek.openOnce(files[at], registry)} />
}
