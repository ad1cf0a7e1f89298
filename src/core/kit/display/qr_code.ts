interface Options {
  /** How much of the code may be hidden or dirty: "H" is the most. */
  level?: 'M' | 'H'
  /** In px; the picture has twice as many, for sharp edges. */
  size?: number
}

/** A text as the picture of a code to scan, black on white. */
export async function drawCode(text: string, { level = 'M', size = 175 }: Options = {}): Promise<string> {
  const { default: QRCode } = await import('qrcode')
  return QRCode.toDataURL(text, { width: 2 * size, margin: 0, errorCorrectionLevel: level })
}
