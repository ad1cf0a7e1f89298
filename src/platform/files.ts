import { clear, createStore, del, get, keys, set } from 'idb-keyval'

/**
 * The app's folders `_downloads`, `_doc` and `_documents`. A file is named by its folder and name, such as
 * "_downloads/123"; the browser's database holds its content.
 */
type Folder = '_downloads' | '_doc' | '_documents'

const store = createStore('files', 'contents')

interface Bytes {
  bytes: ArrayBuffer
  type: string
}

export const files = {
  /** The private windows of iPhones keep bytes, but no files. */
  write: (path: string, content: Blob): Promise<void> =>
    set(path, content, store).catch(async () => {
      await set(path, { bytes: await content.arrayBuffer(), type: content.type } satisfies Bytes, store)
    }),
  async read(path: string): Promise<Blob | undefined> {
    const content = await get<Blob | Bytes>(path, store)
    return !content || content instanceof Blob ? content : new Blob([content.bytes], content)
  },
  remove: (path: string): Promise<void> => del(path, store),
  removeAll: (): Promise<void> => clear(store),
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

/**
 * The type with which a browser shows a file in a page of its own; none when it cannot. Markup would run there with the
 * rights of this app.
 */
async function pageType(content: Blob, given: string): Promise<string | undefined> {
  const type = given.split(';')[0].trim().replace('/x-mpeg', '/mpeg')
  if (/^image\/(jpeg|png|gif|webp|avif|bmp)$/.test(type)) return type
  if (type === 'application/pdf') return (navigator.pdfViewerEnabled ?? true) ? type : undefined
  if (/^(audio|video)\//.test(type)) return document.createElement('video').canPlayType(type) ? type : undefined
  if (type !== 'text/plain') return
  // Without a mark browsers take a text for one in the system's old encoding.
  const text = new TextDecoder('utf-8', { fatal: true })
  try {
    text.decode(await content.arrayBuffer())
    return `${type};charset=utf-8`
  } catch {
    return type
  }
}

/** An address at which a frame can show the file; null when it cannot. Call `release` with it afterwards. */
export async function viewAddress(path: string, type: string): Promise<string | null> {
  const content = await files.read(path)
  const shown = content && (await pageType(content, type))
  return shown ? URL.createObjectURL(new Blob([content], { type: shown })) : null
}

interface Opened {
  type?: string
  name?: string
  /**
   * Browsers open a page only for a tap that they still remember, and those of iPhones forget it while a file is read.
   * Takes what shows the file at the next tap.
   */
  again?: (show: () => void) => void
}

/** Shows a file, or saves it under its name where the browser cannot; answers false when there is no such file. */
export async function openFile(
  path: string,
  { type, name = path.split('/').at(-1)!, again }: Opened,
): Promise<boolean> {
  const content = await files.read(path)
  if (!content) return false
  const shown = await pageType(content, type ?? content.type)
  const blob = new Blob([content], { type: shown ?? type ?? content.type })
  if (shown) {
    if (!openPage(blob)) again?.(() => openPage(blob))
    return true
  }
  const link = document.createElement('a')
  const ending = /\.\w{1,5}$/
  link.download = ending.test(name) ? name : name + (path.match(ending)?.[0] ?? '')
  link.href = briefAddress(blob)
  link.click()
  return true
}

function briefAddress(content: Blob): string {
  const address = URL.createObjectURL(content)
  setTimeout(() => URL.revokeObjectURL(address), 60_000)
  return address
}

/** Answers false when the browser does not let it. */
function openPage(content: Blob): boolean {
  const page = open(briefAddress(content))
  if (page) page.opener = null
  return !!page
}
