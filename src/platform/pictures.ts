import { files } from './files'

/**
 * Writes a copy of a picture at a part of its width, keeping its proportions and its format. Answers false when
 * that cannot be done, as with formats that a browser reads but does not write, or makes nothing smaller.
 */
export async function shrinkPicture(path: string, copy: string, part: number): Promise<boolean> {
  try {
    const source = await files.read(path)
    const picture = await createImageBitmap(source!)
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(picture.width * part)
    canvas.height = Math.round(picture.height * part)
    canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
    picture.close()
    const content = await new Promise<Blob | null>(done => canvas.toBlob(done, source!.type, 0.5))
    if (content?.type !== source!.type || content.size >= source!.size) return false
    await files.write(copy, content)
    return true
  } catch {
    return false
  }
}

/**
 * Whether the phone can show the picture; what has the name of one may be empty or something else. Drawings are not
 * taken: the storage shows them to nobody.
 */
export async function isPicture(path: string): Promise<boolean> {
  if ((await files.read(path))?.type === 'image/svg+xml') return false
  const address = await files.address(path)
  if (!address) return false
  const picture = new Image()
  const shown = await new Promise<boolean>(tell => {
    picture.onload = () => tell(true)
    picture.onerror = () => tell(false)
    picture.src = address
  })
  files.release(address)
  return shown
}

/** Whether a file begins as films do. This phone need not be able to play it. */
export async function isFilm(path: string): Promise<boolean> {
  const head = await (await files.read(path))?.slice(0, 12).arrayBuffer()
  return /^.{4}(ftyp|moov|mdat|wide|free|skip)|^.Eß£|^RIFF/s.test(new TextDecoder('latin1').decode(head))
}

/** "Exif" as a number. */
const exif = 0x45786966

/** Which way up a photo is to be shown, by the camera's notes that begin at a place. */
function turnIn(notes: DataView, start: number): number {
  const little = notes.getUint16(start) === 0x4949
  const list = start + notes.getUint32(start + 4, little)
  for (let row = 0; row < notes.getUint16(list, little); row++) {
    const entry = list + 2 + row * 12
    if (notes.getUint16(entry, little) === 0x0112) return notes.getUint16(entry + 8, little)
  }
  return 1
}

/** A photo without what its camera has noted in it, such as the place; only which way up it is stays. */
export async function withoutNotes(photo: Blob): Promise<Blob> {
  if (photo.type !== 'image/jpeg') return photo
  const content = new DataView(await photo.arrayBuffer())
  const kept: Blob[] = []
  let turn = 1
  let at = 2
  try {
    // Parts with a mark and a length, up to the picture itself.
    while (content.getUint8(at) === 0xff && content.getUint8(at + 1) !== 0xda) {
      const [start, mark] = [at, content.getUint8(at + 1)]
      at += 2 + content.getUint16(at + 2)
      // Some cameras write the same notes again as text.
      if (mark !== 0xe1 && mark !== 0xed) kept.push(photo.slice(start, at))
      else if (content.getUint32(start + 4) === exif) turn = turnIn(content, start + 10)
    }
  } catch {
    // What is damaged stays as it is from there on.
  }
  const notes = `\xff\xe1\0\x22Exif\0\0MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0${String.fromCharCode(turn)}\0\0\0\0\0\0`
  // Behind the picture some cameras put a second one or a film, with notes of their own.
  const bytes = new Uint8Array(content.buffer)
  let end = bytes[at + 1] === 0xda ? bytes.indexOf(0xff, at + 2) : -1
  while (end >= 0 && bytes[end + 1] !== 0xd9) end = bytes.indexOf(0xff, end + 1)
  const picture = photo.slice(at, end < 0 ? undefined : end + 2)
  const head = turn > 1 ? [Uint8Array.from(notes, sign => sign.charCodeAt(0))] : []
  return new Blob([photo.slice(0, 2), ...head, ...kept, picture], { type: photo.type })
}
