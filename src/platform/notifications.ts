import { phoneStore } from './storage'
import { showBanner } from './windows/banners'
import { showChoice } from './windows/dialogs'

/** A message as the phone hands it to the app. */
export interface Message {
  title: string
  payload: unknown
  /** It came through the notification service of iOS. */
  aps?: object
}

const taps = new Set<(message: Message) => void>()

export const notifications = {
  /** "default" while the user has not been asked. */
  permission: (): NotificationPermission =>
    (phoneStore.read('notifications') as NotificationPermission) || globalThis.Notification?.permission || 'default',
  /** Asks for the permission and answers whether it was given. */
  async ask(): Promise<boolean> {
    if (!globalThis.Notification) await notifications.openSettings()
    else if ((await Notification.requestPermission()) !== 'default') phoneStore.write('notifications', '')
    return notifications.permission() === 'granted'
  },
  /** No page can open the settings of the system, so the user chooses here. */
  async openSettings(): Promise<void> {
    const chosen = await showChoice('通知权限', ['允许通知', '不允许通知'])
    if (chosen) phoneStore.write('notifications', chosen === '允许通知' ? 'granted' : 'denied')
  },
  /** Shows a notification beside earlier ones; it goes to the listeners when it is tapped. */
  post(title: string, text: string, payload: unknown, aps?: object): void {
    const tapped = () => {
      for (const tap of [...taps]) tap({ title, payload, aps })
    }
    const inside = () => showBanner({ title, text, tapped })
    const outside = () => {
      const shown = new Notification(title, { body: text })
      shown.onerror = inside
      shown.onclick = () => {
        window.focus()
        tapped()
      }
    }
    if (phoneStore.read('notifications') === 'denied') return
    try {
      if (document.hidden) outside()
      else inside()
    } catch {
      // Browsers of phones have none for a page.
      inside()
    }
  },
  onTap(listener: (message: Message) => void): () => void {
    taps.add(listener)
    return () => taps.delete(listener)
  },
  /** The number on the app's icon; 0 removes it. */
  setBadge: (count: number): void => void navigator.setAppBadge?.(count).catch(() => {}),
}
