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
