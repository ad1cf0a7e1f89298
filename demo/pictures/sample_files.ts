import harbour from './harbour.mp4?inline'
import seats from './seats.png?inline'

/** Small real files for records that carry attachments: a text, a picture and a page of print. */

const bytes = (text: string) => Uint8Array.from(text, letter => letter.charCodeAt(0))

/** One page with a heading and lines below it, in a font that every viewer has for Chinese. */
export function pdf(name: string, heading: string, lines: string[]): File {
  const written = (text: string) =>
    `<${[...text].map(letter => letter.charCodeAt(0).toString(16).padStart(4, '0')).join('')}>`
  const text = [
    `BT /F1 24 Tf 72 740 Td ${written(heading)} Tj /F1 14 Tf 0 -20 Td`,
    ...lines.map(line => `0 -28 Td ${written(line)} Tj`),
    'ET',
  ].join('\n')
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${text.length}>>stream\n${text}\nendstream`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[6 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/FontDescriptor 7 0 R/DW 1000/W[1 95 500]>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 6/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>',
  ]
  let file = '%PDF-1.4\n'
  const places = objects.map((object, at) => {
    const place = file.length
    file += `${at + 1} 0 obj\n${object}\nendobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const start = file.length
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`
  file += `trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${start}\n%%EOF`
  return new File([bytes(file)], name, { type: 'application/pdf' })
}

const fromInline = (address: string, name: string, type: string) =>
  new File([bytes(atob(address.split(',')[1]))], name, { type })

/** A slow melody of so many notes, one each second. */
export function melody(name: string, notes: number): File {
  const rate = 8000
  const size = notes * rate
  const file = new DataView(new ArrayBuffer(44 + size))
  const word = (at: number, text: string) => new Uint8Array(file.buffer).set(bytes(text), at)
  word(0, 'RIFF')
  file.setUint32(4, 36 + size, true)
  word(8, 'WAVEfmt ')
  for (const [at, value] of [
    [16, 16],
    [20, 0x10001],
    [24, rate],
    [28, rate],
    [32, 0x80001],
  ])
    file.setUint32(at, value, true)
  word(36, 'data')
  file.setUint32(40, size, true)
  const scale = [262, 330, 392, 523, 440, 392, 330, 294]
  for (let at = 0; at < size; at++) {
    const time = (at % rate) / rate
    const swing = Math.sin(2 * Math.PI * scale[Math.floor(at / rate) % scale.length] * time)
    file.setUint8(44 + at, 128 + 60 * Math.exp(-3 * time) * swing)
  }
  return new File([file], name, { type: 'audio/wav' })
}

const unmarked = '\ufeff'

/** Text that every system reads in its right encoding. */
export const text = (name: string, lines: string[]) =>
  new File([unmarked, lines.join('\n')], name, { type: 'text/plain' })

/** Rows that a spreadsheet opens. */
export const sheet = (name: string, rows: string[][]) =>
  new File([unmarked, rows.map(row => row.join('\t')).join('\n')], name, { type: 'application/vnd.ms-excel' })

/** By the ids under which the storage of every demo server holds them. */
export const sampleFiles: Record<string, File> = {
  'agenda.pdf': pdf('agenda.pdf', '会议议程', [
    '一、传达学习上级会议精神',
    '二、通报支部近期工作',
    '三、讨论发展党员事项',
  ]),
  'details.pdf': pdf('details.pdf', '情况说明', ['一、背景和目的', '二、具体内容和时间要求', '三、联系人和联系方式']),
  'seats.png': fromInline(seats, 'seats.png', 'image/png'),
  'harbour.mp4': fromInline(harbour, 'harbour.mp4', 'video/mp4'),
  'morning.mp3': melody('morning.mp3', 16),
  'reading.txt': new File(
    ['\ufeff学习提纲\n\n1. 通读原文，标出重点段落。\n2. 联系本岗位写一条改进建议。\n'],
    'reading.txt',
    {
      type: 'text/plain',
    },
  ),
}

const meetingFiles = {
  'agenda.pdf': '会议议程.pdf',
  'seats.png': '会场座位图.png',
  'reading.txt': '学习提纲.txt',
}

/** What hangs on a meeting: so many files with the names under which records list them. */
export const attached = (count = 3): [id: string, name: string][] => Object.entries(meetingFiles).slice(0, count)

/** What hangs on anything else, under a name that fits it. */
export const detailsOf = (name: string): [id: string, name: string] => ['details.pdf', `${name}.pdf`]
