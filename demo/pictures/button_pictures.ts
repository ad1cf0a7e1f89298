/** Pictures that the tenant's designer gave the buttons of the custom pages. */

const glyphs = {
  news: 'M4 5h12.5v14.5H6a2 2 0 0 1-2-2ZM16.5 9H20v8.7a1.8 1.8 0 0 1-3.5 0M7 8.5h6.5v4H7ZM7 16h6.5',
  meeting:
    'M12 8a2.2 2.2 0 1 0 0-4.4A2.2 2.2 0 0 0 12 8ZM5.5 11a1.9 1.9 0 1 0 0-3.8 1.9 1.9 0 0 0 0 3.8ZM18.5 11a1.9 1.9 0 1 0 0-3.8 1.9 1.9 0 0 0 0 3.8ZM8.5 14c.2-2 1.6-3.2 3.5-3.2s3.3 1.2 3.5 3.2M3 14.5h18v2.5H3ZM6 17v3.5M18 17v3.5',
  star: 'm12 4 2.4 5 5.6.7-4.1 3.8 1.1 5.5-5-2.7L7 19l1.1-5.5L4 9.7 9.6 9Z',
  file: 'M7 3.5h7L18 8v12.5H7ZM14 3.5V8h4M10 12h5M10 15.5h5',
  award: 'M12 14.5a5.5 5.5 0 1 0 0-11 5.5 5.5 0 0 0 0 11ZM8.3 13 7 20.5l5-2.5 5 2.5-1.3-7.5',
  mail: 'M3.5 5.5h17v13h-17ZM4 6.3l8 6.7 8-6.7',
  tasks: 'M9 5H5.5v15.5h13V5H15M9 3.5h6v3H9ZM8.7 13.3l2.3 2.3 4.3-4.6',
  grid: 'M4 4h6.5v6.5H4ZM13.5 4H20v6.5h-6.5ZM4 13.5h6.5V20H4ZM13.5 13.5H20V20h-6.5Z',
  search: 'M11 4a7 7 0 1 0 0 14 7 7 0 0 0 0-14ZM16 16l4.5 4.5',
  transfer: 'M4 8.5h15M15.5 5 19 8.5 15.5 12M20 15.5H5M8.5 12 5 15.5 8.5 19',
  people:
    'M9 11a3.5 3.5 0 1 0 0-7 3.5 3.5 0 0 0 0 7ZM2.5 20c.3-4 3-6.5 6.5-6.5s6.2 2.5 6.5 6.5M16 4.3a3.5 3.5 0 0 1 0 6.4M18 14c2 .8 3.3 2.9 3.5 6',
  flow: 'M4 5h6v5H4ZM14 14h6v5h-6ZM10 7.5h4.5a2.5 2.5 0 0 1 2.5 2.5v4',
  chart: 'M4.5 4v16H20M8.5 16.5V13M12.5 16.5V8M16.5 16.5v-6',
  talk: 'M3.5 4.5h11.5v8.5H9l-3 2.5V13H3.5ZM18 9h2.5v8.5H18V20l-3-2.5h-4.5',
  globe: 'M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17ZM3.5 12h17M12 3.5c5 5.5 5 11.5 0 17c-5-5.5-5-11.5 0-17Z',
  vote: 'M8 11.5H4V20h16v-8.5h-4M8 14.5V4h8v10.5M10.2 8.2l1.4 1.4 2.3-2.7M7 14.5h10',
}

/**
 * Every path is drawn for a square of 24 units and shows as an outline, never filled. icon moves
 * it by 8 on a ground of 40, which leaves 8 on each side; card enlarges it 3.2 times to 76.8, so
 * from (236, 56) it ends near (313, 133), inside 340 × 152. A new sign must keep to the same
 * square.
 */
export type Glyph = keyof typeof glyphs

/**
 * The first tone begins the gradient and the second ends it; shade picks them by position, so
 * their order matters.
 */
const colours = {
  red: ['#ff7a6b', '#dc2f2f'],
  orange: ['#ffb45e', '#ee7b22'],
  gold: ['#ffd25e', '#e39a12'],
  green: ['#62cf9c', '#1e9c68'],
  blue: ['#74b6ff', '#2f74d8'],
  violet: ['#b3a0ff', '#7258d3'],
  teal: ['#65d3d3', '#16939c'],
  pink: ['#ff97b3', '#d94873'],
}

export type Colour = keyof typeof colours

/**
 * The encoding is needed because a bare # in a colour or in url(#g) would end the data and start a
 * fragment. It escapes nothing for XML, so the markup must already be well formed.
 */
export const address = (markup: string) => `data:image/svg+xml,${encodeURIComponent(markup)}`

/**
 * With x at 0 the colour runs straight down, with 1 from corner to corner. x2 is written out even
 * for 0, since SVG would otherwise take 100%. The id g can be the same everywhere because each
 * picture becomes a document of its own.
 */
const shade = (colour: Colour, x = 0) =>
  `<defs><linearGradient id="g" x2="${x}" y2="1"><stop stop-color="${colours[colour][0]}"/><stop offset="1" stop-color="${colours[colour][1]}"/></linearGradient></defs>`

/** A white sign on a round ground. */
export const icon = (glyph: Glyph, colour: Colour) =>
  address(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" width="96" height="96">${shade(colour)}<rect width="40" height="40" rx="14" fill="url(#g)"/><path transform="translate(8 8)" d="${glyphs[glyph]}" fill="none" stroke="#fff" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round"/></svg>`,
  )

/** A wide picture with its words in it. */
export const card = (title: string, line: string, glyph: Glyph, colour: Colour) =>
  address(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 340 152" width="680" height="304" font-family="sans-serif" fill="#fff">${shade(colour, 1)}<rect width="340" height="152" fill="url(#g)"/><circle cx="286" cy="112" r="92" opacity=".12"/><circle cx="310" cy="30" r="46" opacity=".1"/><text x="28" y="70" font-size="34" font-weight="600">${title}</text><text x="28" y="108" font-size="22" opacity=".9">${line}</text><path transform="translate(236 56) scale(3.2)" d="${glyphs[glyph]}" fill="none" stroke="#fff" stroke-width="1.3" stroke-linecap="round" stroke-linejoin="round" opacity=".55"/></svg>`,
  )
