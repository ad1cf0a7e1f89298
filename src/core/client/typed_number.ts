/**
 * Typed or pasted text with its number as it is meant: "8,5" and "8。5" are 8.5, as is "８．５", "1,234.50" is 1234.50,
 * and any dash is a minus. Phones set to some languages have no other signs for it.
 */
export const typedNumber = (text: string): string =>
  text
    .normalize('NFKC')
    .replace(/[‐-―−]/g, '-')
    .replace(/。/g, '.')
    // Marks between thousands; "0,125" has none.
    .replace(/([1-9]\d*)(?:,(?=\d{3}(?!\d))|\.(?=\d{3}[.,]))/g, '$1')
    .replace(/,/g, '.')

/** What remains of a text where only a number may stand. */
export const numberIn = (text: string): string => text.replace(/[^\d.-]/g, '').match(/^-?\d*\.?\d*/)?.[0] ?? ''
