import type { FunctionalComponent } from 'vue'
import { defaultColor } from '../../core/client/theme'
import { useVek, type Vek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { showChoice } from '../../platform/windows/dialogs'

interface Props {
  title: string
  /** Is left with the phone's back key alone. */
  bare?: boolean
  onShare?: () => void
  /** The record that the page is about has not come. */
  missing?: boolean
}

/** These pages look the same whatever colours the tenant has. */
export const IntegrityPage: FunctionalComponent<Props> = ({ title, bare, onShare, missing }, { slots }) => {
  const parts = {
    ...slots,
    ...(bare && { lead: () => null }),
    ...(onShare && { actions: () => <TitleButton text="分享" onTap={onShare} /> }),
  }
  return <Page title={title} missing={missing} v-slots={parts} />
}

export function useIntegrityVek(): Vek {
  const vek = useVek()
  vek.setTheme(defaultColor, defaultColor)
  return vek
}

const scenes = { 微信: 'WXSceneSession', 朋友圈: 'WXSceneTimeline' } as const

/** Lets the user say where to share; `done` runs once the other app has confirmed it. */
export async function offerShare(
  vek: Vek,
  shared: { title: string; link: string; summary?: string },
  done: () => void,
): Promise<void> {
  const place = (await showChoice('分享到', Object.keys(scenes))) as keyof typeof scenes | null
  if (!place || vek.gone()) return
  vek.share({ ...shared, scene: scenes[place] }, done)
}
