import { showChoice } from './windows/dialogs'

export interface ShareMessage {
  href: string
  title: string
  content: string
  /** Addresses of small pictures. */
  thumbs: string[]
  extra: { scene: string }
}

export interface ShareService {
  id: string
  authorized: boolean
  /** Both answer whether it was done. */
  authorize: () => Promise<boolean>
  send: (message: ShareMessage) => Promise<boolean>
}

const names = { weixin: '微信', sinaweibo: '新浪微博', qq: 'QQ' }

/** The browser's own share sheet leads to all services; without one the user says how the sending ends. */
export const sharing = {
  services: async (): Promise<ShareService[]> =>
    Object.entries(names).map(([id, name]) => ({
      id,
      authorized: true,
      authorize: async () => true,
      async send({ href, title, content }) {
        if (!navigator.share) return (await showChoice(`分享到${name}（演示）`, ['发送', '拒绝'])) === '发送'
        return navigator.share({ title, text: content, url: href }).then(
          () => true,
          () => false,
        )
      },
    })),
}
