import { settings } from '../../settings'

/** Image styles in which the object storage serves a picture. */
export type PictureStyle = 'avatar' | 'news_logo' | 'news_banner' | 'square'

/** Where a public file can be shown: its id, and for pictures the style. */
export function storedAddress(fileId: string, style?: PictureStyle): string {
  return `${settings.storageRoot}${fileId}${style ? `!${style}` : ''}`
}

/** Some records name a file by its full address, others by its id. */
export const fileAddress = (file: string): string => (/^https?:/.test(file) ? file : storedAddress(file))

/** Address of a record's picture. Some records say in letters that they have none. */
export function pictureOf(record: { logo?: string; banner?: string }): string | undefined {
  const found = [record.logo, record.banner].find(id => id && id !== 'undefined')
  return found && storedAddress(found)
}
