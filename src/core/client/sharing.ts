import { type ShareService, sharing } from '../../platform/share'
import { settings } from '../../settings'
import { apiRoot } from './request_client'
import { cutText } from './texts'

export interface Shared {
  title: string
  /** A full address, or a path on the server. */
  link: string
  /** Address of the picture beside the title; the app's own when left out. */
  logo?: string
  /** The title stands in for an empty one. */
  summary?: string
  service?: 'weixin' | 'sinaweibo' | 'qq'
  /** To one friend, or to everyone who follows the user. */
  scene?: 'WXSceneSession' | 'WXSceneTimeline' | ''
}

const ownLogo = () => new URL(`${import.meta.env.BASE_URL}images/logo.svg`, location.href).href

/** The classic edition shares pages of the server itself, too. */
export function sharedAddress(link: string, classic: boolean): string {
  if (link.startsWith('http')) return link
  return (classic && link.includes('.html') ? settings.serverAddress : apiRoot) + link
}

export function shareClient(classic: boolean, gone: () => boolean) {
  let services: Promise<ShareService[]> | undefined

  return {
    /** Sends a link to another app. The callback runs once it has been sent; nothing is said when it has not. */
    async share(shared: Shared, callback?: () => void): Promise<void> {
      const { title, link, logo = ownLogo(), summary, service: wanted = 'weixin', scene = 'WXSceneSession' } = shared
      services ??= sharing.services().catch(() => [])
      const service = (await services).find(({ id }) => id === wanted)
      if (!service || !(service.authorized || (await service.authorize()))) return
      const sent = await service.send({
        href: sharedAddress(link, classic),
        title,
        content: cutText(summary || title, 30, 30, ''),
        thumbs: [logo],
        extra: { scene },
      })
      if (sent && !gone()) callback?.()
    },
  }
}
