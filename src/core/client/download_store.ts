import { files, freshPath, openFile, tapCounts } from '../../platform/files'
import { download } from '../../platform/http'
import { type AppWindow, isOutside } from '../../platform/windows'
import type { Dialogs } from './dialogs'
import { extension, mimeType } from './file_types'
import { same } from './records'
import { cacheKeys, getObj, set } from './session_store'

/** A file that is downloaded once and kept on the phone. */
export interface RemoteFile {
  /** Its id, or its address where the server gives nothing else. */
  id: string
  address: string
  name: string
}

interface Registry {
  /** Where the list of its files is stored. */
  key: string
  /** The fields of an entry that hold the file's id and its place on the phone. */
  id: string
  path: string
  /** What else is noted about a file. */
  note: (file: RemoteFile) => object
  /** The system's viewer is told the type of a file by its ending. */
  typed?: boolean
}

/** The lists of files on the phone. Each knows only its own. */
const registries = {
  meetings: {
    key: cacheKeys.meeringDownloads,
    id: '_id',
    path: 'downUrl',
    note: ({ address, name }) => ({ fileId: address, fileNames: name }),
    typed: true,
  },
  articles: {
    key: cacheKeys.labordownloads,
    id: '_id',
    path: 'downUrl',
    note: ({ address, name }) => ({ fileId: address, name }),
  },
} satisfies Record<string, Registry>

export type DownloadRegistry = keyof typeof registries

type Entry = Record<string, unknown>

/** Escaped, an address cannot lead out of the folder; the ending tells the viewer what the file is. */
export function localPath({ address, name }: RemoteFile): string {
  const ending = extension(new URL(address).pathname) || extension(name)
  return `_downloads/${encodeURIComponent(address)}${ending && `.${ending}`}`
}

/** How a download is told: by a bar, by a word for each step, or not at all. */
type Telling = 'bar' | 'steps' | 'nothing'

export function downloadStore(window: AppWindow, talk: Dialogs, gone: () => boolean) {
  const tell = (progress: number | null) => {
    if (!gone()) window.state.progress = progress
  }

  /** Fetches a file to a place on the phone, and answers whether it lies there now. */
  async function fetchFile(address: string, path: string, telling: Telling): Promise<boolean> {
    const bar = telling === 'bar'
    const steps = telling === 'steps'
    if (steps) talk.toast('开始下载...')
    const wait = talk.wait({ bar: '下载中', steps: '下载中…', nothing: null }[telling])
    const { status, file } = await download(address, {
      signal: wait.signal,
      onStart() {
        if (steps) talk.toast('链接到服务器...')
        if (bar) tell(0)
      },
      onProgress(done, total) {
        wait.renew()
        if (bar && total) tell(Math.floor((done / total) * 100))
      },
    })
    if (wait.left()) return false
    const problem = file
      ? await files.write(path, file).then(
          () => '',
          () => '存储空间不足',
        )
      : status || '网络不通'
    wait.end()
    if (bar || steps) {
      tell(null)
      talk.toast(problem ? `下载失败:${problem}` : '下载完成！')
    }
    return !problem
  }

  /** The place of a file on the phone. One that is not there yet is downloaded and noted; null when that fails. */
  async function downloadOnce(file: RemoteFile, name: DownloadRegistry): Promise<string | null> {
    const { key, id, path, note }: Registry = registries[name]
    const entries = () => getObj<Entry[]>(key) ?? []
    const known = () => entries().find(entry => same(entry[id], file.id))?.[path] as string | undefined
    const kept = known()
    if (kept && (await files.read(kept).catch(() => null))) return kept
    // Script and data addresses are none that a file could come from.
    if (!isOutside(file.address)) {
      talk.alert('文件的地址不正确，请联系管理员')
      return null
    }
    // A copy that has gone comes back to where it was.
    const place = kept ?? localPath(file)
    if (!(await fetchFile(file.address, place, 'steps'))) return null
    if (!known()) set(key, [...entries(), { [id]: file.id, ...note(file), [path]: place }])
    return place
  }

  return {
    /**
     * Fetches a file into `_downloads` and hands on its path, from where the caller moves it. The callback runs also
     * when the screen has been left meanwhile, or the file would be lost: ask `gone` before showing anything.
     */
    async download(address: string, callback: (path: string) => void, silent = false): Promise<void> {
      const path = freshPath('_downloads', new URL(address, location.href).pathname)
      if (await fetchFile(address, path, silent ? 'nothing' : 'bar')) callback(path)
    },
    downloadOnce,
    /** Shows a file. The first time it is downloaded; from then on the copy on the phone opens, also offline. */
    async openOnce(file: RemoteFile, name: DownloadRegistry): Promise<void> {
      const { typed }: Registry = registries[name]
      talk.loading()
      const path = await downloadOnce(file, name)
      talk.unload()
      if (!path || gone()) return
      const show = async () => {
        if (!(await openFile(path, typed ? mimeType(path) : undefined, file.name))) talk.alert('打开失败')
      }
      if (tapCounts()) await show()
      else talk.confirm('下载完成，现在打开？', show)
    },
  }
}
