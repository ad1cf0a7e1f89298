/** What the system's viewer is told about a file, by its extension. */
const mimeTypes: Record<string, string> = {
  doc: 'application/msword',
  docx: 'application/msword',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.ms-excel',
  htm: 'text/html',
  html: 'text/html',
  jpeg: 'image/jpeg',
  jpg: 'image/jpeg',
  mov: 'video/quicktime',
  mp3: 'audio/x-mpeg',
  mp4: 'video/mp4',
  mpe: 'video/mpeg',
  mpeg: 'video/mpeg',
  pdf: 'application/pdf',
  png: 'image/png',
  pps: 'application/vnd.ms-powerpoint',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.ms-powerpoint',
  rtf: 'application/rtf',
  txt: 'text/plain',
  wav: 'audio/x-wav',
  wmv: 'audio/x-ms-wmv',
  wps: 'application/vnd.ms-works',
  zip: 'application/x-zip-compressed',
}

/** The ending of a path or a name, without the point. */
export const extension = (path: string) => path.match(/\.(\w{1,5})$/)?.[1] ?? ''

export function mimeType(path: string): string {
  const known = extension(path)
  return Object.hasOwn(mimeTypes, known) ? mimeTypes[known] : 'application/octet-stream'
}
