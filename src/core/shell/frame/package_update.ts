import { files } from '../../../platform/files'
import { onForeground } from '../../../platform/foreground'
import { runtime } from '../../../platform/runtime'
import { type InstallError, screenPackage } from '../../../platform/screen_package'
import { phoneStore } from '../../../platform/storage'
import { showConfirm } from '../../../platform/windows/dialogs'
import { settings } from '../../../settings'
import { same } from '../../client/records'
import type { Vek } from '../../client/vek'

interface Offer {
  fileid?: string
  fileidUrl?: string
}

const metered = ['2g', '3g', '4g']

/** A package that has been installed waits for the next start of this version. */
const installedKey = 'installedPackage'
const installed = (fileid: string) => `${fileid} after ${runtime.packageVersion}`

/** Looks for a newer screen package now and whenever the app comes back, for as long as the calling frame lives. */
export function watchUpdates(vek: Vek): void {
  /** The package whose download began last. */
  let begun: string | undefined
  let asking = false

  function check(): void {
    if (!vek.isLogined()) return
    const cv = runtime.packageVersion
    vek.ajax<Offer>('user/appResume', { cv }, offer => offer?.fileidUrl && consider(offer), { noload: true })
  }

  async function consider({ fileid = '', fileidUrl = '' }: Offer): Promise<void> {
    const network = vek.networkState() ?? ''
    // Without a key every package would be refused.
    if (!settings.packageKey || !screenPackage.possible() || same(fileid, begun) || asking) return
    if (phoneStore.read(installedKey) === installed(fileid)) return
    if (metered.includes(network)) {
      asking = true
      const agreed = await showConfirm(`有新的升级包，目前网络是${network}，是否现在下载？`, '确认')
      asking = false
      if (!agreed || vek.gone()) return
    } else if (network !== 'wifi') return
    begun = fileid
    vek.download(fileidUrl, path => install(path, fileid), 'nothing')
  }

  async function install(from: string, fileid: string): Promise<void> {
    const path = `_downloads/${fileid}`
    try {
      await files.move(from, path)
      await screenPackage.install((await files.read(path))!, settings.packageKey)
      phoneStore.write(installedKey, installed(fileid))
    } catch (error) {
      const { code = 0, message } = error as Partial<InstallError>
      if (!vek.gone()) vek.alert(`更新失败(${code}): ${message}`)
      return
    }
    if (!vek.gone()) vek.confirm('升级包下载完成，是否立即重启？', () => setTimeout(runtime.restart, 1000))
  }

  check()
  const stop = onForeground(shown => shown && check())
  vek.window.on('unload', stop)
}
