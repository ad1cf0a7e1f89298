/** The app's files in one: a line that lists them as [path, type, size], then their contents one after another. */
export type PackedFile = [path: string, type: string, content: BlobPart]

export function pack(files: PackedFile[]): Promise<ArrayBuffer> {
  const contents = files.map(([, , content]) => new Blob([content]))
  const list = files.map(([path, type], at) => [path, type, contents[at].size])
  const plain = new Blob([`${JSON.stringify(list)}\n`, ...contents])
  return new Response(plain.stream().pipeThrough(new CompressionStream('gzip'))).arrayBuffer()
}

export async function unpack(packed: ArrayBuffer): Promise<Map<string, Blob>> {
  const stream = new Blob([packed]).stream().pipeThrough(new DecompressionStream('gzip'))
  const all = await new Response(stream).arrayBuffer()
  let at = new Uint8Array(all).indexOf(10) + 1
  const list: [path: string, type: string, size: number][] = JSON.parse(new TextDecoder().decode(all.slice(0, at)))
  const files = new Map<string, Blob>()
  // Nobody can lead out of a folder and back into it without knowing its name.
  const folder = `https://app/${crypto.randomUUID()}/`
  for (const [path, type, size] of list) {
    // Outside the app's folder a file could pass for an answer of the server.
    if (!new URL(folder + path).href.startsWith(folder)) throw new Error(`a file outside: ${path}`)
    files.set(path, new Blob([all.slice(at, at + size)], { type }))
    at += size
  }
  if (at !== all.byteLength || !files.has('index.html')) throw new Error('files are missing')
  return files
}
