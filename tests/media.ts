import { vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { pause } from './phone'

/** A quiet recording of that many seconds. */
export function recording(seconds: number): Blob {
  const rate = 4000
  const size = seconds * rate
  const head = new DataView(new ArrayBuffer(44))
  const text = (at: number, word: string) => {
    for (const [i, letter] of [...word].entries()) head.setUint8(at + i, letter.charCodeAt(0))
  }
  text(0, 'RIFF')
  head.setUint32(4, 36 + size, true)
  text(8, 'WAVEfmt ')
  head.setUint32(16, 16, true)
  head.setUint16(20, 1, true)
  head.setUint16(22, 1, true)
  head.setUint32(24, rate, true)
  head.setUint32(28, rate, true)
  head.setUint16(32, 1, true)
  head.setUint16(34, 8, true)
  text(36, 'data')
  head.setUint32(40, size, true)
  return new Blob([head, new Uint8Array(size).fill(128)], { type: 'audio/wav' })
}

/** A picture that does not become much smaller by encoding. */
export async function picture(width: number, height: number, type = 'image/jpeg'): Promise<File> {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  const noise = context.createImageData(width, height)
  for (let at = 0; at < noise.data.length; at++) noise.data[at] = at % 4 === 3 ? 255 : (at * 7919) % 251
  context.putImageData(noise, 0, 0)
  return new File([await canvas.convertToBlob({ type })], `图 1.${type.split('/')[1]}`, { type })
}

/** The same photo as a phone writes it that was held upright: turned, with the place where it was taken, twice. */
export async function takenAt(photo: File, place: string): Promise<File> {
  const text = new TextEncoder().encode(place)
  const notes = new DataView(new ArrayBuffer(48 + text.length))
  const written = new Uint8Array(notes.buffer)
  // One segment in little-endian: the head, two entries (orientation 6, the place) and the place itself.
  notes.setUint16(0, 0xffe1)
  notes.setUint16(2, notes.byteLength - 2)
  written.set(new TextEncoder().encode('Exif\0\0II*\0\x08\0\0\0\x02\0'), 4)
  const entries = [
    [0x0112, 3, 1, 6],
    [0x8825, 4, 1, 38],
  ]
  for (const [row, [tag, type, count, value]] of entries.entries()) {
    notes.setUint16(20 + row * 12, tag, true)
    notes.setUint16(22 + row * 12, type, true)
    notes.setUint32(24 + row * 12, count, true)
    notes.setUint32(28 + row * 12, value, true)
  }
  written.set(text, 48)
  return new File([photo.slice(0, 2), written, photo.slice(2), written], photo.name, { type: photo.type })
}

/** What the user will choose the next time the phone asks for files; nothing means that it is cancelled. */
export function willChoose(...files: File[]) {
  const asked = vi.spyOn(HTMLInputElement.prototype, 'click').mockReset()
  return asked.mockImplementationOnce(function (this: HTMLInputElement) {
    const chosen = new DataTransfer()
    for (const file of files) chosen.items.add(file)
    this.files = chosen.files
    this.dispatchEvent(new Event(files.length ? 'change' : 'cancel'))
  })
}

let pressed: Element | undefined
let rested: Promise<unknown> | undefined

/** Starts or pauses what plays with a real tap, which a browser wants for it; never the second of a double tap. */
export async function press(control: Element): Promise<void> {
  if (control !== pressed) await rested
  await userEvent.click(control)
  pressed = control
  rested = pause(400)
}
