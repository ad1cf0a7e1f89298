import { Button, Empty } from 'vant'
import { defineComponent } from 'vue'
import { runtime } from '../../platform/runtime'
import { screenPackage } from '../../platform/screen_package'
import type { AppWindow } from '../../platform/windows/windows'
import { useVek } from '../client/vek'
import { Page } from '../kit/page/page'

/** Windows whose screen has been asked for again. */
const tried = new WeakSet<AppWindow>()

function plainPage(title: string, text: string, again?: string) {
  return defineComponent(() => {
    const vek = useVek()
    // A newer build of the host may have it under another name: only the app itself can find that.
    const startAnew = (outdated: boolean) => outdated && !vek.gone() && runtime.restart()
    if (tried.has(vek.window)) screenPackage.outdated().then(startAnew, () => {})
    function reload(): void {
      tried.add(vek.window)
      vek.window.reload()
    }
    return () => (
      <Page title={title}>
        <Empty description={text}>
          {again && (
            <Button type="primary" class="px-8" onClick={reload}>
              {again}
            </Button>
          )}
        </Empty>
      </Page>
    )
  })
}

/** Stands where a path leads to no screen: a tenant may have set up one that this version of the app lacks. */
export const MissingScreen = plainPage('打不开', '当前版本没有这个页面')

/** Stands where a screen could not be loaded or drawn. */
export const BrokenScreen = plainPage('出错了', '页面没能打开，请检查网络后重试', '重新加载')
