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

/** Whether the phone can show the picture; what has the name of one may be empty or something else. */
export async function isPicture(path: string): Promise<boolean> {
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
