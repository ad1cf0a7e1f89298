/** The first sign of each letter, in the order of how Chinese is spoken. */
const firsts = [...'阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥扨它穵夕丫帀']
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const spoken = new Intl.Collator('zh-u-co-pinyin')

/** The initials under which a name stands in alphabetical lists. */
export const initials = (name: string): string =>
  [...name]
    .map(sign =>
      /\p{Script=Han}/u.test(sign) ? letters[firsts.findLastIndex(first => spoken.compare(first, sign) <= 0)] : sign,
    )
    .join('')
    .toUpperCase()

/** People in the order of their initials. */
export const alphabetic = <T extends { upperCaseSpell: string }>(people: readonly T[]): T[] =>
  people.toSorted((a, b) => Number(a.upperCaseSpell > b.upperCaseSpell) - Number(a.upperCaseSpell < b.upperCaseSpell))
