/*
 * Keeps uploaded files in a map reached through the tenant and serves them back by id. The upload
 * endpoint and keepFile write to that map, and storedFile reads it. When an id is not stored,
 * storedFile tries to read a person out of it and draws a portrait, so a person without an
 * uploaded picture still has one.
 */
import { collection, type Endpoints } from './answers'
import type { Tenant } from './tenant'

/** Uploaded files by id, served back under `files/`. */
const contents = collection(() => new Map<string, File>())

export const files: Endpoints = {
  async 'file/uploadPublic'({ request, tenant, origin }) {
    const form = await request.clone().formData()
    const isPrivate = request.headers.get('isPrivate') === 'true'
    // Sorted by the digits in the field names, so that "file10" follows "file2" and the answered
    // ids keep that order; a name without digits counts as 0.
    const parts = [...form.entries()]
      .filter((entry): entry is [string, File] => entry[1] instanceof File)
      .sort(([a], [b]) => Number(a.replace(/\D/g, '')) - Number(b.replace(/\D/g, '')))
    return {
      data: parts.map(([, file]) => {
        const id = tenant.newId()
        contents(tenant).set(id, file)
        return isPrivate ? `${id}~${origin}files/${id}` : id
      }),
    }
  },
  'back/super/file/upToken': ({ tenant, origin }) => ({ key: tenant.newId(), token: `demo ${origin}` }),
}

/** Keeps a file that did not come through the endpoints above. */
export function keepFile(tenant: Tenant, id: string, file: File): void {
  contents(tenant).set(id, file)
}

export function storedFile(tenant: Tenant, path: string): Response {
  // Whatever follows a "!" is cut off before the lookup: "files/12!small" finds the file "12".
  const [id] = decodeURIComponent(path.split('/').at(-1)!).split('!')
  const file = contents(tenant).get(id)
  if (file) {
    // Uploads come from anyone; markup among them must not run as a page of this server.
    const safe = /^(image\/(?!svg)|audio\/|video\/|application\/pdf)/.test(file.type)
    return new Response(file, { headers: { 'Content-Type': safe ? file.type : 'application/octet-stream' } })
  }
  // A leading 7 marks a person's id, so "742" asks for person "42", but only after no stored file
  // had that id.
  const person = id.startsWith('7') ? tenant.person(id.slice(1)) : undefined
  return person ? svg(portrait(person.name[0], Number(person._id))) : new Response('no such file', { status: 404 })
}

const shades = ['#5b8def', '#3fa796', '#d98e4a', '#b76e79', '#7d6bb0', '#4a90a4', '#8a9a5b', '#c0605a']

function portrait(letter: string, number: number): string {
  // The remainder keeps the index inside the list: person 10 gets shade 10 % 8 = 2, and the same
  // one on every request.
  const shade = shades[number % shades.length]
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><rect width="80" height="80" fill="${shade}"/><text x="40" y="54" font-size="38" fill="#fff" text-anchor="middle" font-family="sans-serif">${letter}</text></svg>`
}

export function svg(markup: string): Response {
  return new Response(markup, { headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'no-store' } })
}
