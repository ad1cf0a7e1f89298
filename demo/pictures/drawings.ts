/** Pictures for articles and banners: a motif before a sky, drawn in flat shapes on a ground of 640 × 360. */

const skies = {
  dawn: ['#f9c9a0', '#e8745c', '#a8323a'],
  day: ['#cfe9f5', '#6cb3d6', '#2a6f97'],
  dusk: ['#f3c6b0', '#a86a9a', '#4b3f72'],
  field: ['#f6efc7', '#a8c686', '#4d7c56'],
  gold: ['#fdeec4', '#f0b358', '#b5602c'],
  sea: ['#d8f0ea', '#62b6a8', '#1f6f78'],
  paper: ['#fbe9e0', '#e9a08d', '#b53a36'],
} as const

/**
 * Three tones from light to dark: drawing takes them by position, the first two for the gradient
 * of the sky and the last for hills and motif.
 */
export type Sky = keyof typeof skies

const box = (x: number, y: number, width: number, height: number, fill = '#fff', opacity = 1) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" opacity="${opacity}"/>`
const shape = (d: string, fill = '#fff', opacity = 1) => `<path d="${d}" fill="${fill}" opacity="${opacity}"/>`
/**
 * Without fill none, SVG would fill the area under an open line with black.
 */
const line = (d: string, stroke = '#fff', width = 5, opacity = 1) =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`
const disc = (x: number, y: number, r: number, fill = '#fff', opacity = 1) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" opacity="${opacity}"/>`
/**
 * Joined with nothing between, as an array put into a string would bring commas into the markup.
 */
const each = <T>(list: readonly T[], draw: (item: T, at: number) => string) => list.map(draw).join('')

/**
 * Goes on from a point set before it, as in M338 88, which becomes the upper tip. All steps are
 * relative, so the star can stand anywhere; it reaches 33 to either side and 64 down.
 */
const star = 'l9 22 24 2-18 16 6 24-21-13-21 13 6-24-18-16 24-2Z'

/** Each gets the dark tone of its sky. */
const motifs = {
  // The boxes stack upwards in rows of three: the fourth has at 3, so column 0 and row 1, and lies
  // at x 424 and y 214 - 26 = 188. The lowest row ends at 237, just above the dark shape that
  // begins at 240.
  port: (dark: string) =>
    each([150, 330], x =>
      line(
        `M${x} 276V130M${x + 60} 276V130M${x - 60} 130H${x + 150}M${x + 30} 130V92L${x + 140} 130M${x + 30} 92 ${x - 50} 130M${x} 200H${x + 60}`,
        dark,
        7,
      ),
    ) +
    each(['#e4572e', '#f3a712', '#fff', '#2e86ab', '#e4572e', '#fff'], (fill, at) =>
      box(424 + (at % 3) * 46, 214 - Math.floor(at / 3) * 26, 42, 23, fill),
    ) +
    shape('M392 240H600L574 288H412Z', dark) +
    line('M0 300Q80 290 160 300T320 300T480 300T640 300M60 322Q140 312 220 322T380 322T540 322', '#fff', 4, 0.5),
  // Each pair is left edge and top; the height 300 - y puts all feet on one level. The ground has
  // to come last: below a top of 176 the sixth row of windows starts at 176 + 14 + 110 = 300, and
  // the ground from 292 down hides it.
  city: (dark: string) =>
    each(
      [
        [70, 150],
        [130, 90],
        [196, 176],
        [258, 60],
        [330, 130],
        [396, 100],
        [464, 168],
        [528, 120],
      ],
      ([x, y], at) =>
        box(x, y, 54, 300 - y, dark, 0.6 + (at % 3) * 0.18) +
        each(
          [0, 1, 2, 3, 4, 5],
          row =>
            box(x + 10, y + 14 + row * 22, 12, 10, '#ffe9b8', 0.75) +
            box(x + 32, y + 14 + row * 22, 12, 10, '#ffe9b8', at % 2 ? 0.25 : 0.75),
        ),
    ) + shape('M0 292H640V360H0Z', dark),
  // The hangers grow with the square of their distance from the middle at 315: there the top is at
  // 230, at 420 it is about 230 - 91 = 139. All end on the deck at 246.
  bridge: (dark: string) =>
    line('M170 280V80M470 280V80', dark, 14) +
    line('M0 226Q100 200 170 86Q320 320 470 86Q540 200 640 226', dark, 6) +
    line('M0 246H640', dark, 11) +
    each([210, 245, 280, 315, 350, 385, 420], x => line(`M${x} ${246}V${230 - ((x - 315) / 11) ** 2}`, dark, 3, 0.8)) +
    line('M0 300Q80 290 160 300T320 300T480 300T640 300M40 326Q120 316 200 326T360 326T520 326', '#fff', 4, 0.5),
  // The pages lie over the dark cover. In every line of print the right half mirrors the left
  // around 320, so 150 answers to 490 and 290 to 350.
  book: (dark: string) =>
    shape(
      'M320 292C270 256 190 248 110 262V112C190 98 270 106 320 142C370 106 450 98 530 112V262C450 248 370 256 320 292Z',
      dark,
    ) +
    shape(
      'M314 268C270 238 196 230 126 240V100C196 88 270 98 314 130ZM326 268C370 238 444 230 514 240V100C444 88 370 98 326 130Z',
    ) +
    each([0, 1, 2, 3], at =>
      line(
        `M150 ${130 + at * 26}Q220 ${118 + at * 26} 290 ${148 + at * 26}M350 ${148 + at * 26}Q420 ${118 + at * 26} 490 ${130 + at * 26}`,
        dark,
        5,
        0.28,
      ),
    ),
  // The triples are x, opacity and drop. The two pale flags hang 60 lower and come first, so that
  // the full one in the middle is painted over them.
  flag: (dark: string) =>
    each(
      [
        [180, 0.5, 60],
        [440, 0.5, 60],
        [300, 1, 0],
      ],
      ([x, opacity, drop]) =>
        line(`M${x} 300V${60 + drop}`, dark, 9) +
        shape(
          `M${x + 5} ${66 + drop}C${x + 60} ${36 + drop} ${x + 90} ${104 + drop} ${x + 165} ${72 + drop}V${168 + drop}C${x + 90} ${200 + drop} ${x + 60} ${132 + drop} ${x + 5} ${162 + drop}Z`,
          '#d7263d',
          opacity,
        ),
    ) +
    shape(`M338 88${star}`, '#ffd166') +
    shape('M0 296Q160 270 320 290T640 284V360H0Z', dark),
  tower: (dark: string) =>
    shape('M296 290 308 120H352L364 290Z') +
    shape('M303 190H357L361 236H299Z', '#d7263d') +
    box(300, 96, 60, 26, dark) +
    shape('M296 96 330 64 364 96Z', '#d7263d') +
    shape('M360 100 600 40V150L360 118Z', '#fff3c4', 0.5) +
    shape('M170 300Q320 250 480 300Z', dark) +
    line('M0 306Q80 296 160 306T320 306T480 306T640 306M60 330Q140 320 220 330T380 330T540 330', '#fff', 4, 0.5),
  lotus: (dark: string) =>
    shape('M150 280Q320 236 490 280Q320 330 150 280Z', dark, 0.8) +
    shape(
      'M320 270C240 262 190 210 186 164C250 168 300 206 320 270C340 206 390 168 454 164C450 210 400 262 320 270Z',
      '#f7b2bd',
    ) +
    shape(
      'M320 272C262 236 246 176 262 118C306 146 324 200 320 272C316 200 334 146 378 118C394 176 378 236 320 272Z',
      '#fbd3d9',
    ) +
    shape('M320 272C284 214 288 140 320 90C352 140 356 214 320 272Z', '#fff'),
  people: (dark: string) =>
    each(
      [
        [130, 190],
        [250, 170],
        [390, 170],
        [510, 190],
      ],
      ([x, y], at) =>
        disc(x, y, 34, ['#ffe0c2', '#f6cfa8'][at % 2]) +
        shape(
          `M${x - 58} 320C${x - 58} ${y + 60} ${x - 30} ${y + 44} ${x} ${y + 44}S${x + 58} ${y + 60} ${x + 58} 320Z`,
          at % 2 ? '#d7263d' : dark,
        ),
    ) +
    shape('M0 300H640V360H0Z', '#fff', 0.85) +
    line('M200 326H300M340 326H440', dark, 6, 0.4) +
    shape(`M320 56${star}`, '#fff', 0.9),
  // All furrows meet at (320, 236), where the house, drawn later, stands over their ends.
  farm: (dark: string) =>
    each([0, 1, 2, 3, 4], at =>
      shape(
        `M${at * 128 - 64} 360Q${200 + at * 60} 262 320 236Q${240 + at * 60} 280 ${at * 128 + 10} 360Z`,
        dark,
        0.45,
      ),
    ) +
    each(
      [120, 210, 430, 520],
      (x, at) => line(`M${x} 250V${190 - (at % 2) * 20}`, dark, 8) + disc(x, 170 - (at % 2) * 20, 36, dark, 0.85),
    ) +
    shape('M270 240V186L320 150L370 186V240Z') +
    shape('M256 190 320 140 384 190 374 200 320 158 266 200Z', '#d7263d') +
    box(308, 206, 24, 34, dark),
  train: (dark: string) =>
    shape('M0 160H400C500 160 570 214 590 262H0Z') +
    shape('M436 178C490 186 528 208 548 232H452Q436 232 436 216Z', dark) +
    each([20, 104, 188, 272, 356], x => box(x, 186, 58, 34, dark, 0.75)) +
    box(0, 240, 578, 8, '#d7263d') +
    line('M0 278H640', dark, 8) +
    line('M0 300H640', dark, 4, 0.5),
  // The leaves come in pairs mirrored around 320: 216 and 424 at the bottom, 192 and 448 at the
  // top.
  medal: (dark: string) =>
    shape('M250 40H300L344 150H300ZM390 40H340L296 150H340Z', '#d7263d') +
    disc(320, 208, 76, '#ffd166') +
    disc(320, 208, 58, '#f3a712') +
    shape(`M320 164${star}`, '#fff') +
    each(
      [0, 1, 2, 3],
      at =>
        shape(`M${216 - at * 8} ${280 - at * 34}q-46-6-56-40q44-4 56 40Z`, dark, 0.7) +
        shape(`M${424 + at * 8} ${280 - at * 34}q46-6 56-40q-44-4-56 40Z`, dark, 0.7),
    ),
} as const

export type Motif = keyof typeof motifs

/**
 * Later parts cover earlier ones, so the sky comes first and the motif last. The result is bare
 * markup, not an address, and its gradient has the fixed id s: two drawings inlined in one page
 * would share that id.
 */
export function drawing(motif: Motif, sky: Sky): string {
  const [light, middle, dark] = skies[sky]
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 360" width="640" height="360"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${middle}"/></linearGradient></defs>${box(0, 0, 640, 360, 'url(#s)')}${disc(500, 92, 88, '#fff', 0.16)}${disc(500, 92, 52, '#fff', 0.4)}${shape('M0 220Q110 130 220 196T420 176T640 200V360H0Z', dark, 0.14)}${shape('M0 262Q140 196 300 246T640 232V360H0Z', dark, 0.2)}${motifs[motif](dark)}</svg>`
}
