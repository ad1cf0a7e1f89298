import type { Registry, RemoteFile } from '../../core/client/download_store'
import { cacheKeys } from '../../core/client/session_store'

/** A document of the materials library. */
export interface MaterialDocument {
  _id: string
  name: string
  /** Markup. */
  synopsis?: string
  /** How often it has been downloaded. */
  clicks?: number
  createTimeFormat: string
  fileidUrl: string
  fileId: string
  size: number
}

export interface MaterialParams {
  datumId: MaterialDocument
  /** "1" when the list holds it for downloaded. */
  downloadType: '0' | '1'
}

export const fileOf = ({ _id, fileidUrl, name, fileId }: MaterialDocument): RemoteFile => ({
  id: _id,
  address: fileidUrl,
  name,
  fileId,
})

const key = cacheKeys.datumDownloads

/** What the list has downloaded. The detail does not know of it, nor the other way round. */
export const listed = { key, id: 'typeId', path: 'url' }

export const listRegistry = ({ name, size }: MaterialDocument): Registry => ({
  ...listed,
  entry: ({ id: typeId }, url) => ({ type: '2', typeId, title: name, url, duration: '0', size }),
  telling: 'words',
  every: true,
})

export const detailRegistry = (document: MaterialDocument): Registry => ({
  key,
  id: '_id',
  path: 'downUrl',
  entry: (_, downUrl) => ({ ...document, downUrl }),
  typed: true,
})
