/*
 * Feeds short JSON texts to the reader and compares the values: a lone null stays, and nulls go
 * from a list only when its other entries are records of one shape.
 */
import { expect, test } from 'vitest'
import { readJson } from '../../src/platform/json'

test('what is null inside an answer reads as missing', () => {
  const cases: [text: string, value: unknown][] = [
    ['null', null],
    ['{"data":null}', { data: undefined }],
    ['{"a":{"b":null,"c":0},"d":""}', { a: { b: undefined, c: 0 }, d: '' }],
    // Records stand close together, each with all of its names.
    ['[null,{"a":null},null,{"a":1}]', [{ a: undefined }, { a: 1 }]],
    // The others count by their places.
    ['["a",null,"c"]', ['a', undefined, 'c']],
    ['[null,[1],null]', [undefined, [1], undefined]],
    ['[0,null,{"page":1},{}]', [0, undefined, { page: 1 }, {}]],
    ['[null]', [undefined]],
    ['[null,null,{"pages":1},{"a":1}]', [undefined, undefined, { pages: 1 }, { a: 1 }]],
  ]
  // The strict comparison matters: toEqual would not tell a key that holds undefined from one that
  // is absent.
  for (const [text, value] of cases) expect(readJson(text)).toStrictEqual(value)
})
