import { files, freshPath } from '../../platform/files'
import { download } from '../../platform/http'
import type { AppWindow } from '../../platform/windows'
import type { Dialogs } from './dialogs'

export function downloadStore(window: AppWindow, talk: Dialogs, gone: () => boolean) {
  const tell = (progress: number | null) => {
    if (!gone()) window.state.progress = progress
  }
  return {
    /**
     * Fetches a file into `_downloads` and hands on its path, from where the caller moves it. The callback runs also
     * when the screen has been left meanwhile, or the file would be lost: ask `gone` before showing anything.
     */
    async download(address: string, callback: (path: string) => void, silent = false): Promise<void> {
      if (!silent) talk.loading('下载中')
      const { status, file } = await download(address, {
        onStart: () => silent || tell(0),
        onProgress: (done, total) => silent || !total || tell(Math.floor((done / total) * 100)),
      })
      const path = freshPath('_downloads', new URL(address, location.href).pathname)
      const problem = file
        ? await files.write(path, file).then(
            () => '',
            () => '存储空间不足',
          )
        : String(status)
      if (!silent) {
        tell(null)
        talk.unload()
        talk.toast(problem ? `下载失败:${problem}` : '下载完成！')
      }
      if (!problem) callback(path)
    },
  }
}
