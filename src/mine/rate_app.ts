import type { Vek } from '../core/client/vek'
import { runtime } from '../platform/runtime'
import { settings } from '../settings'

/** Store apps that may be on an Android phone, in the order in which they are tried. */
const stores = ['com.tencent.android.qqdownloader', 'com.qihoo.appstore']

/** Leads to the place where the app can be rated. */
export async function rateApp(vek: Vek): Promise<void> {
  if (runtime.system === 'ios') return void runtime.openLink(settings.reviewPage)
  for (const store of stores) {
    if (await runtime.openLink(`market://details?id=${settings.packageId}`, store)) return
  }
  vek.alert('360手机助手和应用宝，一个都没装，暂时无法评分，感谢支持')
}
