import { onForeground } from './foreground'
import { phoneStore } from './storage'

/** The runtime that the app's screens live in: its versions, the device, restart and quit. */

const agent = navigator.userAgent

export const runtime = {
  system: (/iPhone|iPad|iPod/.test(agent) ? 'ios' : /Android/.test(agent) ? 'android' : 'other') as
    | 'ios'
    | 'android'
    | 'other',
  /** Version of the installed app; a screen package that runs in it was told this one when it was installed. */
  appVersion: document.querySelector<HTMLMetaElement>('meta[name="app-version"]')?.content ?? __APP_VERSION__,
  /** Version of the installed screen package. */
  packageVersion: __APP_VERSION__,
  restart: () => location.reload(),
  /** Hands a link to the system, or to one app of it by its package; tells whether something took it over. */
  openLink(address: string, app?: string): Promise<boolean> {
    if (runtime.system === 'other') return Promise.resolve(false)
    const [scheme, rest] = address.split('://')
    location.href = app ? `intent://${rest}#Intent;scheme=${scheme};package=${app};end` : address
    // Another app in front is the only sign that a browser gives.
    return new Promise(resolve => {
      const stop = onForeground(inFront => inFront || resolve(true))
      setTimeout(() => resolve(false), 1500)
      setTimeout(stop, 1500)
    })
  },
  /** A page cannot close itself; it makes room for one that starts the app again. */
  quit: () => leave(),
}

let leave = () => {}

export function onQuit(action: () => void): void {
  leave = action
}

/** The id under which the push service knows this installation. */
export function pushClientId(): string {
  const known = phoneStore.read('clientId')
  if (known) return known
  const id = Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')
  phoneStore.write('clientId', id)
  return id
}

/** What a login tells the server about this phone. */
export const device = () => ({
  clientid: pushClientId(),
  device: runtime.system === 'ios' ? 'ios' : 'android',
})
