import { files, freshPath } from './files'
import { withoutNotes } from './pictures'

/** Runs as soon as there is something to store, which takes a while. */
type Chosen = () => void

/** Pictures and videos that the user takes or picks, as files of the app's folders; null when the user cancels. */
export const camera = {
  takePhoto: (chosen?: Chosen) => choose({ accept: 'image/*', capture: 'environment' }, chosen),
  recordVideo: (chosen?: Chosen) => choose({ accept: 'video/*', capture: 'environment' }, chosen),
  pickPictures: (most: number, chosen?: Chosen) =>
    choose({ accept: 'image/*', ...(most > 1 && { multiple: '' }) }, chosen),
}

async function choose(attributes: Record<string, string>, chosen?: Chosen): Promise<string[] | null> {
  const input = document.createElement('input')
  input.type = 'file'
  input.hidden = true
  for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value)
  // Outside the page it might be gone before the user has chosen.
  document.body.append(input)
  await new Promise(answered => {
    input.onchange = answered
    input.oncancel = answered
    input.click()
  })
  input.remove()
  if (!input.files?.length) return null
  chosen?.()
  await dropOld()
  return Promise.all(Array.from(input.files, keep))
}

async function keep(file: File): Promise<string> {
  const path = freshPath('_doc/camera', file.name)
  await files.write(path, await withoutNotes(file))
  return path
}

const keptFor = 7 * 24 * 3600_000

/** Removes what forms of long ago have left: photos, videos and their smaller copies. */
async function dropOld(): Promise<void> {
  const all = [...(await files.list('_doc')), ...(await files.list('_documents'))]
  for (const path of all) {
    const time = path.match(/^(?:_doc\/camera|_documents)\/(\d{13})\d{6}\.\w+$/)?.[1]
    if (time && Number(time) < Date.now() - keptFor) await files.remove(path)
  }
}
