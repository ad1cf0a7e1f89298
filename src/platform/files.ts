import { createStore, del, get, keys, set } from 'idb-keyval'

/**
 * The app's folders `_downloads`, `_doc` and `_documents`. A file is named by its folder and name, such as
 * "_downloads/123"; the browser's database holds its content.
 */
export type Folder = '_downloads' | '_doc' | '_documents'

const store = createStore('files', 'contents')

export const files = {
  write: (path: string, content: Blob): Promise<void> => set(path, content, store),
  read: (path: string): Promise<Blob | undefined> => get<Blob>(path, store),
  remove: (path: string): Promise<void> => del(path, store),
  list: async (folder: Folder): Promise<string[]> =>
    (await keys<string>(store)).filter(path => path.startsWith(`${folder}/`)),
  /** Moves a file; one that is already there is replaced. */
  async move(from: string, to: string): Promise<void> {
    const content = await files.read(from)
    if (!content) throw new Error(`no file ${from}`)
    await files.write(to, content)
    if (from !== to) await files.remove(from)
  },
  /** An address at which the page can show or play the file; call `release` with it afterwards. */
  async address(path: string, type = ''): Promise<string | null> {
    const content = await files.read(path)
    if (!content) return null
    // Downloads often come without a type that says how to play them.
    const untyped = !content.type || content.type === 'application/octet-stream'
    return URL.createObjectURL(untyped ? new Blob([content], { type }) : content)
  },
  release: (address: string) => URL.revokeObjectURL(address),
}

/** Whether a text names a file of the app's folders rather than an address. */
export function isFilePath(text: string): boolean {
  return /^_(downloads|doc|documents)\//.test(text)
}

/** A path that no file has yet: digits, the time first, and the extension of the name. */
export function freshPath(folder: string, name: string): string {
  const extension = name.match(/\.\w{1,5}$/)?.[0] ?? ''
  return `${folder}/${Date.now()}${String(Math.random()).slice(2, 8)}${extension}`
}

/** Whether a page may still open by itself: browsers forget a tap after some five seconds. */
export const tapCounts = (): boolean => navigator.userActivation?.isActive ?? true

/** Hands a file to the system's viewer for its type; answers false when there is no such file. */
export async function openFile(path: string, type?: string, name = path.split('/').at(-1)!): Promise<boolean> {
  const content = await files.read(path)
  if (!content) return false
  const address = URL.createObjectURL(type ? new Blob([content], { type }) : content)
  const link = document.createElement('a')
  const shown = /^(image|text|audio|video)\/|pdf$/.test(type ?? content.type)
  // Markup would run with the rights of this app, so it is saved, never opened.
  if (shown && !/html|xml|svg/.test(type ?? content.type)) link.target = '_blank'
  else link.download = name
  link.href = address
  link.click()
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
  return true
}
