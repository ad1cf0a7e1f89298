import { shallowRef } from 'vue'
import { files, freshPath, isFilePath, openFile } from '../../platform/files'
import { download } from '../../platform/http'
import { showAlert } from '../../platform/windows/dialogs'
import { type AppWindow, isOutside } from '../../platform/windows/windows'
import type { Dialogs } from './dialogs'
import { extension, mimeType } from './file_types'
import { same } from './records'
import { cacheKeys, get, parse, set } from './session_store'

/** A file that is downloaded once and kept on the phone. */
export interface RemoteFile {
  /** Its id, or its address where the server gives nothing else. */
  id: string
  address: string
  name: string
  /** Names the copy, its ending included; the address does when left out. */
  fileId?: string
}

/** How a download is told: by a bar, by a word for each step with a dialog or without one, or not at all. */
type Telling = 'bar' | 'steps' | 'words' | 'nothing'

/** A list of the files that have been downloaded, in the phone's store. */
export interface Registry {
  /** Where the list is stored. */
  key: string
  /** The fields of an entry that hold the file's id and its place on the phone. */
  id: string
  path: string
  entry: (file: RemoteFile, place: string, size: number) => object
  /** The system's viewer is told the type of a file by its ending. */
  typed?: boolean
  telling?: Telling
  /** Every download is noted, also one that brings back a copy that had gone. */
  every?: boolean
  /** Each tap downloads the file, also one that lies on the phone already. */
  afresh?: true
  /** Said in an alert when a file does not come, in place of the word that tells why. */
  failed?: string | ((problem: string) => string)
  /** Said when nothing on the phone can show a file. */
  unopened?: string
  /** The title of these alerts. */
  title?: string
  /** The file is asked for in this way. */
  method?: 'POST'
}

/** The lists of files on the phone. Each knows only its own. */
const registries = {
  meetings: {
    key: cacheKeys.meeringDownloads,
    id: '_id',
    path: 'downUrl',
    entry: ({ id, address, name }, downUrl) => ({ _id: id, fileId: address, fileNames: name, downUrl }),
    typed: true,
  },
  articles: {
    key: cacheKeys.labordownloads,
    id: '_id',
    path: 'downUrl',
    entry: ({ id, address, name }, downUrl) => ({ _id: id, fileId: address, name, downUrl }),
  },
} satisfies Record<string, Registry>

/** What has been downloaded from the study library. Films of posts and notes play from there, too. */
export const libraryDownloads = { key: cacheKeys.downloads, id: 'typeId', path: 'url' }

export type DownloadRegistry = keyof typeof registries | Registry

const registryOf = (name: DownloadRegistry): Registry => (typeof name === 'string' ? registries[name] : name)

type Entry = Record<string, unknown>

/** Read once for all rows of a list, and again when the text in the store is another one. */
const read = new Map<string, { text: string | null; entries: Entry[] }>()

/** Draws anew whatever shows which files are on the phone. */
const noted = shallowRef(0)

function entriesOf(key: string): Entry[] {
  const text = get(key)
  const known = read.get(key)
  if (known?.text === text) return known.entries
  const entries = parse<Entry[]>(text)
  read.set(key, { text, entries: Array.isArray(entries) ? entries.filter(entry => entry) : [] })
  return read.get(key)!.entries
}

/** All entries of a list of downloads. */
export function notedEntries<T extends object>(key: string): T[] {
  void noted.value
  return entriesOf(key) as T[]
}

export function noteEntries(key: string, entries: object[]): void {
  set(key, entries)
  noted.value++
}

/** Where the copy of a file lies by the list of downloads; it may have gone since. */
export function notedCopy({ key, id, path }: Pick<Registry, 'key' | 'id' | 'path'>, wanted: unknown) {
  void noted.value
  return entriesOf(key).find(entry => same(entry[id], wanted))?.[path] as string | undefined
}

/** Escaped, an address cannot lead out of the folder; the ending tells the viewer what the file is. */
export function localPath({ address, name, fileId }: RemoteFile): string {
  if (fileId) return `_downloads/${encodeURIComponent(fileId).replace(/^\.+/, dots => '%2E'.repeat(dots.length))}`
  const ending = extension(new URL(address).pathname) || extension(name)
  return `_downloads/${encodeURIComponent(address)}${ending && `.${ending}`}`
}

const dialogs: Record<Telling, string | null> = { bar: '下载中', steps: '下载中…', words: null, nothing: null }

export function downloadStore(window: AppWindow, talk: Dialogs, gone: () => boolean) {
  const tell = (progress: number | null) => {
    if (!gone()) window.state.progress = progress
  }

  /** Fetches a file to a place on the phone, and answers its size once it lies there. */
  async function fetchFile(
    address: string,
    path: string,
    telling: Telling,
    { failed, title = '提示', method }: Partial<Registry> = {},
  ): Promise<number | undefined> {
    const bar = telling === 'bar'
    const steps = telling === 'steps' || telling === 'words'
    if (steps) talk.toast('开始下载...')
    const wait = talk.wait(dialogs[telling])
    const { status, file } = await download(address, {
      method,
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
    if (wait.left()) return
    const problem = file
      ? await files.write(path, file).then(
          () => '',
          () => '存储空间不足',
        )
      : status || '网络不通'
    wait.end()
    if (bar || steps) tell(null)
    if (problem && failed) showAlert(typeof failed === 'string' ? failed : failed(String(problem)), title)
    else if (bar || steps) talk.toast(problem ? `下载失败:${problem}` : '下载完成！')
    return problem ? undefined : file?.size
  }

  /** The place of a file on the phone, if it lies there. */
  async function keptCopy({ id }: RemoteFile, registry: DownloadRegistry): Promise<string | undefined> {
    const place = notedCopy(registryOf(registry), id)
    if (place && (await files.read(place).catch(() => null))) return place
  }

  /** The same; one that is not there yet is downloaded and noted. Null when that fails. */
  async function downloadOnce(file: RemoteFile, name: DownloadRegistry): Promise<string | null> {
    const registry = registryOf(name)
    const kept = !registry.afresh && (await keptCopy(file, registry))
    if (kept) return kept
    // Script and data addresses are none that a file could come from.
    if (!isOutside(file.address)) {
      talk.alert(isFilePath(file.address) ? '文件已不在手机上，请重新下载' : '文件的地址不正确，请联系管理员')
      return null
    }
    // A copy that has gone comes back to where it was.
    const place = notedCopy(registry, file.id) ?? localPath(file)
    const size = await fetchFile(file.address, place, registry.telling ?? 'steps', registry)
    if (size === undefined) return null
    // Nothing may come between looking and noting, as the same file may be on its way twice.
    if (registry.every || !notedCopy(registry, file.id)) {
      noteEntries(registry.key, [...entriesOf(registry.key), registry.entry(file, place, size)])
    }
    return place
  }

  return {
    /**
     * Fetches a file into `_downloads` and hands on its path, from where the caller moves it. The callback runs also
     * when the screen has been left meanwhile, or the file would be lost: ask `gone` before showing anything.
     */
    async download(address: string, callback: (path: string) => void, telling: Telling = 'bar'): Promise<void> {
      const path = freshPath('_downloads', new URL(address, location.href).pathname)
      if ((await fetchFile(address, path, telling)) !== undefined) callback(path)
    },
    keptCopy,
    downloadOnce,
    /** Shows a file. The first time it is downloaded; from then on the copy on the phone opens, also offline. */
    async openOnce(file: RemoteFile, name: DownloadRegistry): Promise<void> {
      const { typed, unopened = '打开失败', title = '提示' } = registryOf(name)
      talk.loading()
      const path = await downloadOnce(file, name)
      talk.unload()
      if (!path || gone()) return
      const type = typed ? mimeType(path) : undefined
      const again = (show: () => void) => talk.confirm('下载完成，现在打开？', show)
      if (!(await openFile(path, { type, name: file.name, again }))) showAlert(unopened, title)
    },
  }
}
