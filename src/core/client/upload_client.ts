import { camera } from '../../platform/camera'
import { files, freshPath } from '../../platform/files'
import { upload } from '../../platform/http'
import { isFilm, isPicture, shrinkPicture } from '../../platform/pictures'
import { runtime } from '../../platform/runtime'
import { settings } from '../../settings'
import { type Dialogs, type Wait, waitLimit } from './dialogs'
import { accepted } from './records'
import { apiRoot, type requestClient } from './request_client'
import { currentToken, parse } from './session_store'
import { type PictureStyle, storedAddress } from './stored_files'

interface Ended {
  /** Runs once however it ends, also after a failure that has been told: the place to release a busy mark. */
  ended?: () => void
}

/** Gets the path of something that was chosen; the user waits until it has been taken in. */
type Take = (path: string) => unknown

const defaultLimit = 600

/** Whether a chosen file is what it should be. */
const checks = { 图片: isPicture, 视频: isFilm }

/** The part of its width that a picture keeps when it has more than `limit` KB. */
export function keptWidth(bytes: number, limit: number): number {
  const share = (limit * 1024) / bytes
  // There the new encoding alone makes the file smaller.
  return runtime.system === 'android' ? 1 : share + (1 - share) * 0.7
}

/** A picture that is small enough to travel: the file itself, or a copy. */
async function prepare(path: string, limit: number): Promise<string> {
  const bytes = (await files.read(path))?.size ?? 0
  if (bytes <= limit * 1024) return path
  const folder = runtime.system === 'android' ? '_documents' : path.slice(0, path.lastIndexOf('/'))
  const copy = freshPath(folder, path)
  return (await shrinkPicture(path, copy, keptWidth(bytes, limit))) ? copy : path
}

/** A form of fields and files; all files may have the same name in it. */
async function fileForm(
  fields: Record<string, string>,
  paths: string[],
  name: (at: number) => string,
  type?: string,
): Promise<FormData> {
  const form = new FormData()
  for (const [field, value] of Object.entries(fields)) form.append(field, value)
  for (const [at, path] of paths.entries()) {
    const content = await files.read(path)
    if (!content) throw new Error(`no file ${path}`)
    form.append(name(at), type ? new Blob([content], { type }) : content, path.slice(path.lastIndexOf('/') + 1))
  }
  return form
}

/** How long an upload may take, in ms: on a very slow network 20 KB travel in a second. */
function uploadLimit(form: FormData): number {
  const bytes = [...form.values()].reduce((sum, value) => sum + (value instanceof Blob ? value.size : 0), 0)
  return waitLimit + bytes / 20
}

/**
 * Photos, videos and pictures for forms, and their way to the server. `room` is how many more the form can take;
 * files are named by their paths in the app's folders, and sizes are limited in KB.
 */
export function uploadClient(talk: Dialogs, { ajax }: ReturnType<typeof requestClient>, gone: () => boolean) {
  /** What the user has chosen without broken files; when something is missing, the reason has been told. */
  async function choose(
    room: number,
    what: keyof typeof checks,
    source: () => Promise<string[] | null>,
  ): Promise<string[]> {
    if (room <= 0) {
      talk.alert(`对不起您不能再添加${what}了`)
      return []
    }
    try {
      const paths = await source()
      if (!paths) talk.toast('取消了选择')
      else if (paths.length > room) talk.alert('对不起，你选择的图片太多了')
      else {
        const whole = await Promise.all(paths.map(checks[what]))
        if (whole.includes(false)) talk.alert(`有${what}是空的、已损坏或格式不支持，没有添加`)
        return paths.filter((_, at) => whole[at])
      }
    } catch (error) {
      reportError(error)
      talk.alert('读取文件失败！')
    }
    return []
  }

  /** Hands on what was chosen once all of it is ready; the user waits, lest a form be sent without it. */
  async function handOn(
    room: number,
    what: keyof typeof checks,
    source: (chosen: () => void) => Promise<string[] | null>,
    callback: Take,
    limit: number,
  ): Promise<void> {
    let wait: Wait | undefined
    const begin = () => {
      wait = talk.wait(undefined, 0)
    }
    try {
      const paths = await choose(room, what, () => source(begin))
      const ready = await Promise.all(paths.map(path => prepare(path, limit).catch(reportError)))
      if (!wait?.left() && !gone()) await Promise.all(ready.map(path => path && callback(path)))
    } finally {
      wait?.end()
    }
  }

  /** Sends a form; answers what came back, or null after saying that it failed. */
  async function transfer<T extends object>(
    address: string,
    form: Promise<FormData>,
    complete: (answer: T) => boolean,
    headers: Record<string, string> = {},
    text = '',
  ): Promise<T | null> {
    let answer: (T & { success?: boolean; message?: string }) | null = null
    const wait = talk.wait(text)
    try {
      const content = await form
      wait.renew(uploadLimit(content))
      const reply = await upload(address, content, { headers, signal: wait.signal })
      if (reply.status === 200) answer = parse(reply.text)
    } catch (error) {
      reportError(error)
    }
    wait.end()
    if (wait.left()) return null
    const refused = !accepted(answer, { bare: true }) || (answer?.message && !answer.success)
    if (answer && !refused && complete(answer)) return answer
    talk.alert(answer?.message || '上传失败！')
    return null
  }

  /** Uploads files; answers their entries, or null after saying that it failed. */
  async function store(paths: string[], isPrivate: boolean, style: string): Promise<string[] | null> {
    const answer = await transfer<{ data?: unknown[] }>(
      `${apiRoot}file/uploadPublic`,
      fileForm({ access_token: currentToken()?.access_token ?? '' }, paths, at => `file${at}`),
      // With fewer entries a record would be saved without what the user has added to it.
      ({ data }) => (data ?? []).length >= paths.length,
      { isPrivate: String(isPrivate), style },
    )
    return answer && (answer.data ?? []).map(String)
  }

  return {
    /** Takes a photo. */
    uploadPictureFromCamera: (room: number, callback: Take, limit = defaultLimit) =>
      handOn(room, '图片', camera.takePhoto, callback, limit),
    uploadVideoFromCamera: (room: number, callback: Take) =>
      handOn(room, '视频', camera.recordVideo, callback, Number.POSITIVE_INFINITY),
    /** Picks pictures from the gallery; the callback runs for each. */
    pickFileUpload: (room: number, callback: Take, limit = defaultLimit) =>
      handOn(room, '图片', chosen => camera.pickPictures(room, chosen), callback, limit),
    /** Picks pictures and uploads them at once; the callback gets each one's address and file id. */
    async pickFileUpload1(
      room: number,
      isPrivate: boolean,
      style: PictureStyle,
      callback: (address: string, id: string) => void,
      { limit = defaultLimit, ended }: Ended & { limit?: number } = {},
    ): Promise<void> {
      try {
        const chosen = await choose(room, '图片', () => camera.pickPictures(room))
        const ready = await Promise.all(chosen.map(path => prepare(path, limit)))
        const entries = ready.length ? await store(ready, isPrivate, style) : null
        for (const entry of entries ?? []) {
          const [id, ...address] = entry.split('~')
          if (!gone()) callback(isPrivate ? address.join('~') : storedAddress(entry, style), id)
        }
      } finally {
        if (!gone()) ended?.()
      }
    },
    /** Uploads files in one request; the callback gets their ids in the same order, and runs only when all arrived. */
    async uploadFiles(
      paths: string[],
      isPrivate: boolean,
      style: PictureStyle | '',
      callback: (ids: string[]) => void,
      { ended }: Ended = {},
    ): Promise<void> {
      try {
        const entries = await store(paths, isPrivate, style)
        if (entries && !gone()) callback(entries.map(entry => entry.split('~')[0]))
      } finally {
        if (!gone()) ended?.()
      }
    },
    /** Uploads videos directly to the object storage, which answers for itself. */
    uploadvideos(paths: string[], isPrivate: boolean, callback: (answer: object) => void, { ended }: Ended = {}): void {
      let sending: Promise<unknown> | undefined
      ajax<{ key: string; token: string }>(
        'back/super/file/upToken',
        { isPrivate, fileName: paths[0]?.split('/').at(-1) },
        permit => {
          if (!permit) return
          const form = fileForm({ key: permit.key, token: permit.token }, paths, () => 'file', 'video/mp4')
          sending = transfer(settings.storageUpload, form, () => true, {}, '上传中，请等待！').then(answer => {
            if (answer && !gone()) callback(answer)
          })
        },
        { ended: () => void Promise.resolve(sending).finally(() => gone() || ended?.()) },
      )
    },
  }
}
