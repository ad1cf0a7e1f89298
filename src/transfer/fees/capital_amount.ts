const numerals = '零壹贰叁肆伍陆柒捌玖'
const places = ['', '拾', '佰', '仟']
const groups = ['元', '万', '亿']

/** Four digits at most, from the highest on; the noughts at their end go with their places. */
function inWords(digits: string): string {
  const kept = digits.replace(/0+$/, '')
  if (!kept) return '零'
  return [...kept].map((digit, at) => numerals[Number(digit)] + places[digits.length - 1 - at]).join('')
}

/** An amount in yuan as receipts write it, such as 壹佰零拾壹元; what lies below a fen is dropped. */
export function digitUppercase(amount: number | string): string {
  const [, minus, whole, fraction = ''] = String(amount).match(/^(-?)(\d*)(?:\.(\d+))?$/) ?? []
  if (whole === undefined) return ''
  const small = ['角', '分'].map((unit, at) => (Number(fraction[at]) ? numerals[Number(fraction[at])] + unit : ''))
  let text = ''
  const digits = whole.replace(/^0+/, '')
  for (let end = digits.length, group = 0; end > 0; end -= 4, group++) {
    text = inWords(digits.slice(Math.max(end - 4, 0), end)) + groups[group] + text
  }
  return (minus && '欠') + text.replace(/(零.)*零元/, '元') + small.join('')
}
