type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * JSON that somebody else has written. A server writes `null` for what is empty, which reads as missing here, so that
 * defaults hold for it; only the whole can be null. Lists of records go without gaps, any others keep their places, and
 * so does a row of values, told by the paging among them.
 */
export function readJson<T>(text: string): T | null {
  return withoutNulls(JSON.parse(text)) as T | null
}

function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) {
    const found = value.filter(item => item !== null)
    const gapless = found.length > 0 && found.every(item => isRecord(item) && !('pages' in item))
    return (gapless ? found : value).map(item => withoutNulls(item) ?? undefined)
  }
  if (isRecord(value)) {
    for (const name in value) value[name] = withoutNulls(value[name]) ?? undefined
  }
  return value
}
