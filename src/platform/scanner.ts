import type { BarcodeDetector } from 'barcode-detector/ponyfill'
import { files, freshPath } from './files'

export interface ScannedCode {
  text: string
  format: 'qr_code' | 'ean_8' | 'ean_13'
}

const formats: ScannedCode['format'][] = ['qr_code', 'ean_8', 'ean_13']

/** The browser's own reader, where there is one that knows these codes. */
async function browserDetector(): Promise<BarcodeDetector | undefined> {
  const { BarcodeDetector: Own } = globalThis as { BarcodeDetector?: typeof BarcodeDetector }
  const known = (await Own?.getSupportedFormats()) ?? []
  if (!Own || !formats.every(format => known.includes(format))) return
  const detector = new Own({ formats })
  // It throws on a phone that lacks the service behind it.
  await detector.detect(new ImageData(1, 1))
  return detector
}

/** A large one, which comes with the first scanner. */
async function ownDetector(): Promise<BarcodeDetector> {
  const reader = await import('barcode-detector/ponyfill')
  try {
    await reader.prepareZXingModule({ fireImmediately: true })
  } catch (error) {
    reader.purgeZXingModule()
    throw error
  }
  return new reader.BarcodeDetector({ formats })
}

let detector: Promise<BarcodeDetector> | null = null

function loadDetector(): Promise<BarcodeDetector> {
  detector ??= browserDetector()
    .catch(() => undefined)
    .then(found => found ?? ownDetector())
  detector.catch(() => {
    detector = null
  })
  return detector
}

/** Pictures that cannot be read at all show no code either. */
async function readCode(picture: ImageBitmapSource): Promise<ScannedCode | null> {
  const reader = await loadDetector()
  const [code] = await reader.detect(picture).catch(() => [])
  return code ? { text: code.rawValue, format: code.format as ScannedCode['format'] } : null
}

/** The code in a picture among the app's files; null when it shows none. Rejects when the reader does not load. */
export async function readPicture(path: string): Promise<ScannedCode | null> {
  const picture = await files.read(path)
  return picture ? readCode(picture) : null
}

/** Why a scanner does not start: no permission, no camera, no https, a camera in use, or a reader that does not load. */
export type ScannerProblem = 'refused' | 'missing' | 'insecure' | 'busy' | 'unloaded'

const cameraProblems: Record<string, ScannerProblem> = { NotAllowedError: 'refused', NotReadableError: 'busy' }

/** Shows the camera's picture in the element and looks for codes in it. After one code it rests until started again. */
export function cameraScanner(view: HTMLVideoElement, found: (code: ScannedCode) => void) {
  let stream: MediaStream | null = null
  let turn = 0

  async function look(mine: number): Promise<void> {
    while (mine === turn) {
      const code = await readCode(view)
      if (mine !== turn) return
      if (code) {
        control.pause()
        keepPicture(view).catch(reportError)
        found(code)
        return
      }
      await new Promise(resolve => setTimeout(resolve, 100))
    }
  }

  const control = {
    /** Opens the camera unless it is open, and answers whether it looks now; a later call overtakes an earlier one. */
    async start(): Promise<'looking' | 'overtaken' | ScannerProblem> {
      const mine = ++turn
      const reader = loadDetector().then(
        () => 'looking' as const,
        () => 'unloaded' as const,
      )
      if (!stream) {
        if (!navigator.mediaDevices) return isSecureContext ? 'missing' : 'insecure'
        const video = { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } }
        const opened = await navigator.mediaDevices
          .getUserMedia({ video })
          .catch(({ name }: Error) => cameraProblems[name] ?? ('missing' as const))
        if (typeof opened === 'string') return mine === turn ? opened : 'overtaken'
        if (mine !== turn) {
          close(opened)
          return 'overtaken'
        }
        stream = opened
        view.srcObject = opened
      }
      await view.play().catch(() => {})
      const outcome = await reader
      if (mine !== turn) return 'overtaken'
      if (outcome === 'looking') look(mine).catch(reportError)
      return outcome
    },
    /** Stops looking; the picture stands still. */
    pause(): void {
      turn++
      view.pause()
    },
    /** Gives the camera free. */
    release(): void {
      control.pause()
      if (stream) close(stream)
      stream = null
    },
  }
  return control
}

function close(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop()
}

const kept = 20

/** The pictures of the latest codes stay among the app's files. */
async function keepPicture(view: HTMLVideoElement): Promise<void> {
  const canvas = new OffscreenCanvas(view.videoWidth, view.videoHeight)
  canvas.getContext('2d')!.drawImage(view, 0, 0)
  await files.write(freshPath('_doc/barcode', 'code.jpg'), await canvas.convertToBlob({ type: 'image/jpeg' }))
  const pictures = (await files.list('_doc')).filter(path => path.startsWith('_doc/barcode/')).sort()
  for (const path of pictures.slice(0, -kept)) await files.remove(path)
}
