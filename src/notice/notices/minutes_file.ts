import type { Vek } from '../../core/client/vek'
import { files, freshPath, openFile } from '../../platform/files'
import { download } from '../../platform/http'
import { showAlert } from '../../platform/windows/dialogs'
import { isOutside } from '../../platform/windows/windows'

const say = (text: string) => void showAlert(text, '我的软件')
const unopened = (why: unknown) => say(`无法打开此文件：${why instanceof Error ? why.message : why}`)

/** Fetches the file that comes with minutes, each time anew since it may have been replaced, and shows it. */
export async function openMinutesFile(vek: Vek, address: string): Promise<void> {
  // Script and data addresses are none that a file could come from.
  if (!isOutside(address)) return unopened('地址不正确')
  vek.toast('文件下载中！')
  const wait = vek.wait('文件下载中...')
  const { status, file } = await download(address, { signal: wait.signal, onProgress: () => wait.renew() })
  wait.end()
  if (wait.left() || vek.gone()) return
  if (!file) return say(`文件打开失败: ${status || '网络不通'}`)
  const path = freshPath('_downloads', new URL(address).pathname)
  try {
    await files.write(path, file)
    const again = (show: () => void) => vek.confirm('下载完成，现在打开？', show)
    if (!(await openFile(path, { again }))) unopened('文件已不在手机上')
  } catch (error) {
    unopened(error)
  }
}
