import { collection, type Endpoints, Refusal } from '../answers'
import { sampleFiles } from '../pictures/sample_files'
import type { Tenant } from '../tenant/tenant'

/** Uploaded files by id, served back under `files/`. */
const contents = collection(() => new Map<string, File>())

/** Bytes that one request may bring, and that all uploads may take up: they are kept in memory. */
export const uploadLimits = { each: 200 * 2 ** 20, together: 2 ** 30 }

/** Bytes that a form without files may have. */
const textLimit = 2 * 2 ** 20

/**
 * The form that a request brings. One that is too large is read to its end, or its sender would not hear why it is
 * refused.
 */
export async function sentForm(request: Request): Promise<FormData> {
  const type = request.headers.get('content-type') ?? ''
  const limit = type.includes('urlencoded') ? textLimit : uploadLimits.each
  let size = 0
  const counted = new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, form) {
      size += chunk.length
      if (size <= limit) form.enqueue(chunk)
    },
  })
  const headers = { 'Content-Type': type }
  const form = await new Response(request.body?.pipeThrough(counted), { headers }).formData().catch(error => error)
  if (size > limit) throw new Refusal(`文件太大，一次最多上传${limit / 2 ** 20}MB`)
  if (form instanceof FormData) return form
  throw form
}

function takeIn(tenant: Tenant, uploads: [id: string, file: File][]): void {
  const all = [...contents(tenant).values(), ...uploads.map(([, file]) => file)]
  if (all.reduce((sum, { size }) => sum + size, 0) > uploadLimits.together) throw new Refusal('服务器的存储空间已满')
  for (const [id, file] of uploads) keepFile(tenant, id, file)
}

/** The key under which a video may be stored, by the token that allows it once. */
const permits = collection(() => new Map<string, string>())

export const files: Endpoints = {
  'file/uploadPublic'({ files, request, tenant, origin }) {
    const isPrivate = request.headers.get('isPrivate') === 'true'
    const uploads = [...files]
      .sort(([a], [b]) => Number(a.replace(/\D/g, '')) - Number(b.replace(/\D/g, '')))
      .map(([, file]): [string, File] => [tenant.newId(), file])
    takeIn(tenant, uploads)
    return { data: uploads.map(([id]) => (isPrivate ? `${id}~${origin}files/${id}` : id)) }
  },
  'back/super/file/upToken'({ tenant }) {
    const [key, token] = [tenant.newId(), crypto.randomUUID()]
    permits(tenant).set(token, key)
    return { key, token }
  },
}

/** Keeps a file that did not come through the endpoints above. */
export function keepFile(tenant: Tenant, id: string, file: File): void {
  contents(tenant).set(id, file)
}

const drawings = new Map<string, string>()

/** Puts a picture of the demo's own into the storage of every server, and answers its file id. */
export function storeDrawing(id: string, markup: string): string {
  drawings.set(id, markup)
  return id
}

/** The object storage: gives out what was uploaded, whole or the part asked for, and takes videos directly. */
export async function storedFile(tenant: Tenant, request: Request): Promise<Response> {
  // A file can also be asked for with a POST, which then brings none.
  if (request.method === 'POST' && request.headers.get('content-type')?.startsWith('multipart/')) {
    const form = await sentForm(request)
    const [token, file] = [String(form.get('token')), form.get('file')]
    const key = permits(tenant).get(token)
    if (!key || key !== form.get('key')) throw new Refusal('没有上传这个文件的许可')
    if (!(file instanceof File)) throw new Refusal('没有收到文件')
    takeIn(tenant, [[key, file]])
    permits(tenant).delete(token)
    return Response.json({ key })
  }
  const [id] = decodeURIComponent(new URL(request.url).pathname.split('/').at(-1)!).split('!')
  const file = contents(tenant).get(id) ?? sampleFiles[id]
  if (file) return part(file, request.headers.get('range'))
  const drawing = drawings.get(id)
  if (drawing) return svg(drawing)
  const person = id.startsWith('7') ? tenant.person(id.slice(1)) : undefined
  return person ? svg(portrait(person.name[0], Number(person._id))) : new Response('no such file', { status: 404 })
}

/** Players move about in a medium by asking for parts of it. */
function part(file: File, range: string | null): Response {
  // Uploads come from anyone; markup among them must not run as a page of this server.
  const [type] = file.type.split(',')
  const safe = /^(image\/(?!svg)|audio\/|video\/|application\/pdf)/.test(type)
  const headers = {
    'Accept-Ranges': 'bytes',
    'Content-Type': safe ? type : 'application/octet-stream',
    'X-Content-Type-Options': 'nosniff',
  }
  const [, from, to] = range?.match(/^bytes=(\d*)-(\d*)$/) ?? []
  if (!from && !to) return new Response(file, { headers: { ...headers, 'Content-Length': String(file.size) } })
  const start = from ? Number(from) : Math.max(file.size - Number(to), 0)
  const end = from && to ? Math.min(Number(to) + 1, file.size) : file.size
  if (start >= end) return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } })
  return new Response(file.slice(start, end), {
    status: 206,
    headers: {
      ...headers,
      'Content-Length': String(end - start),
      'Content-Range': `bytes ${start}-${end - 1}/${file.size}`,
    },
  })
}

const shades = ['#5b8def', '#3fa796', '#d98e4a', '#b76e79', '#7d6bb0', '#4a90a4', '#8a9a5b', '#c0605a']

function portrait(letter: string, number: number): string {
  const shade = shades[number % shades.length]
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><rect width="80" height="80" fill="${shade}"/><text x="40" y="54" font-size="38" fill="#fff" text-anchor="middle" font-family="sans-serif">${letter}</text></svg>`
}

export function svg(markup: string): Response {
  return new Response(markup, { headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'no-store' } })
}
