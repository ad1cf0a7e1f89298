/** Small real files for records that carry attachments: a text, a picture and a page of print. */

const bytes = (text: string) => Uint8Array.from(text, letter => letter.charCodeAt(0))
const number = (value: number) => [24, 16, 8, 0].map(shift => (value >>> shift) & 255)

function checksum(data: number[]): number {
  let sum = -1
  for (const byte of data) {
    sum ^= byte
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 ? 0xedb88320 : 0)
  }
  return ~sum
}

/** A picture of plain colours; `paint` tells the colour of each point by its place in the palette. */
function png(name: string, width: number, height: number, palette: string[], paint: (x: number, y: number) => number) {
  const chunk = (kind: string, data: number[]) => {
    const body = [...bytes(kind), ...data]
    return [...number(data.length), ...body, ...number(checksum(body))]
  }
  const rows = Array.from({ length: height }, (_, y) => [0, ...Array.from({ length: width }, (_, x) => paint(x, y))])
  const stored = rows.flatMap((row, y) => {
    const size = row.length
    return [y === height - 1 ? 1 : 0, size & 255, size >> 8, ~size & 255, (~size >> 8) & 255, ...row]
  })
  let [low, high] = [1, 0]
  for (const byte of rows.flat()) {
    low = (low + byte) % 65521
    high = (high + low) % 65521
  }
  const parts = [
    [137, 80, 78, 71, 13, 10, 26, 10],
    chunk('IHDR', [...number(width), ...number(height), 8, 3, 0, 0, 0]),
    chunk(
      'PLTE',
      palette.flatMap(color => number(Number.parseInt(color, 16)).slice(1)),
    ),
    chunk('IDAT', [0x78, 1, ...stored, ...number(high * 65536 + low)]),
    chunk('IEND', []),
  ]
  return new File([new Uint8Array(parts.flat())], name, { type: 'image/png' })
}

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
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/FontDescriptor 7 0 R/DW 1000>>',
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

/** A stage with a speaker's desk, and rows of seats beside an aisle, the taken ones in red. */
function seat(x: number, y: number): number {
  if (y < 40) return x > 130 && x < 190 && y > 14 && y < 30 ? 1 : 2
  const [column, row] = [Math.floor((x - 38) / 28), Math.floor((y - 58) / 26)]
  const onSeat = (x - 38) % 28 < 18 && (y - 58) % 26 < 16
  if (!onSeat || column < 0 || column > 8 || column === 4 || row < 0 || row > 4) return 0
  return (column * 7 + row * 5) % 4 ? 1 : 3
}

/** By the ids under which the storage of every demo server holds them. */
export const sampleFiles: Record<string, File> = {
  'agenda.pdf': pdf('agenda.pdf', '会议议程', [
    '一、传达学习上级会议精神',
    '二、通报支部近期工作',
    '三、讨论发展党员事项',
  ]),
  'seats.png': png('seats.png', 320, 200, ['ffffff', 'b53a36', 'fbe9e0', 'd7d9de'], seat),
  'reading.txt': new File(
    ['\ufeff学习提纲\n\n1. 通读原文，标出重点段落。\n2. 联系本岗位写一条改进建议。\n'],
    'reading.txt',
    {
      type: 'text/plain',
    },
  ),
}

export const sampleNames = {
  'agenda.pdf': '会议议程.pdf',
  'seats.png': '会场座位图.png',
  'reading.txt': '学习提纲.txt',
}

/** The first ones with the names under which records list them. */
export const attached = (count = 3): [id: string, name: string][] => Object.entries(sampleNames).slice(0, count)
