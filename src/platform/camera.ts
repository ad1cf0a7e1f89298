import { files, freshPath } from './files'

/** Pictures and videos that the user takes or picks, as files of the app's folders; null when the user cancels. */
export const camera = {
  takePhoto: () => choose({ accept: 'image/*', capture: 'environment' }),
  recordVideo: () => choose({ accept: 'video/*', capture: 'environment' }),
  pickPictures: (most: number) => choose({ accept: 'image/*', ...(most > 1 && { multiple: '' }) }),
}

async function choose(attributes: Record<string, string>): Promise<string[] | null> {
  const input = document.createElement('input')
  input.type = 'file'
  input.hidden = true
  for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value)
  // Outside the page it might be gone before the user has chosen.
  document.body.append(input)
  await new Promise(chosen => {
    input.onchange = chosen
    input.oncancel = chosen
    input.click()
  })
  input.remove()
  if (!input.files?.length) return null
  await dropOld()
  return Promise.all(Array.from(input.files, keep))
}

async function keep(file: File): Promise<string> {
  const path = freshPath('_doc/camera', file.name)
  await files.write(path, file)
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
