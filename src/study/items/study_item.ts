import type { Reactions } from '../../community/reactions'
import { libraryDownloads, type Registry, type RemoteFile } from '../../core/client/download_store'

/** A film, a recording or a document of the study library. */
export interface StudyItem extends Reactions {
  _id: string
  /** 1 a video, 2 a recording, 3 a document. */
  type: number | string
  title: string
  createTime: string
  /** Markup. */
  content?: string
  /** Full address of the cover. */
  coverUrl?: string
  /** File ids of pictures. */
  cover?: string
  banner?: string
  /** The file's id with its ending, and where it is fetched or played from. */
  fileid: string
  fileidUrl: string
  /** In seconds. */
  duration?: number
  /** In KB. */
  size?: number
}

/** What has been downloaded, as the phone notes it. */
export interface KeptItem {
  type: StudyItem['type']
  typeId: string
  title: string
  fileid?: string
  /** Its place on the phone. */
  url: string
  duration?: number
  /** Of a document as a text. */
  size?: number | string
}

export interface StudyParams {
  studyId: string
}

/** What a category is opened with: its id and its name. */
export interface CategoryParams extends StudyParams {
  title: string
}

export function sizeText(size: unknown): string {
  const number = Number(size) || 0
  return number > 1024 ? `${(number / 1024).toFixed(2)}M` : `${number.toFixed(2)}KB`
}

export const fileOf = ({ _id, fileid, fileidUrl, title }: StudyItem): RemoteFile => ({
  id: _id,
  address: fileidUrl,
  name: title,
  fileId: fileid,
})

const registry = { ...libraryDownloads, typed: true, telling: 'bar', every: true } satisfies Partial<Registry>

export const mediaRegistry = (type: 1 | 2, { title, duration, size }: StudyItem): Registry => ({
  ...registry,
  entry: ({ id: typeId }, url): KeptItem => ({ type, typeId, title, url, duration, size }),
})

export const documentRegistry = ({ title, fileid, size }: StudyItem): Registry => ({
  ...registry,
  entry: ({ id: typeId }, url): KeptItem => ({ type: 3, typeId, title, fileid, url, size: sizeText(size) }),
})
