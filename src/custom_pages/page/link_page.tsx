import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { OutsideFrame } from '../../platform/windows/outside_frame'
import { isOutside } from '../../platform/windows/windows'
import type { CustomPageParams } from './page_record'

const framed = '?uu='

/** Where a link button leads: the address to show in a frame here, or the one to load in place of this screen. */
export function linkTarget(pageHref: string, pagename: string): { frame: string } | { load: string } {
  const [, frame] = pageHref.split(framed)
  if (frame !== undefined) return { frame }
  return { load: `${pageHref}${pageHref.includes('?') ? '&' : '?'}pagename=${encodeURIComponent(pagename)}` }
}

/** A configured link: a page of another server, or a screen of this app by its path. */
export default defineComponent(() => {
  const vek = useVek()
  const { pageHref = '', pagename = '' } = vek.params<CustomPageParams>()
  const target = linkTarget(pageHref, pagename)
  if ('frame' in target && isOutside(target.frame)) {
    return () => <OutsideFrame title={pagename} address={target.frame} />
  }
  // Scripts and data in place of an address would run as this app.
  const safe = 'load' in target && (isOutside(target.load) || /^[^:?]+(\?|$)/.test(target.load))
  if (safe) vek.window.load(target.load)
  return () => <Page title={pagename}>{safe || <Empty description="这个链接的地址不正确，请联系管理员" />}</Page>
})
