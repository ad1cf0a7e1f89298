import { onForeground } from '../../../platform/foreground'
import { type Message, notifications } from '../../../platform/notifications'
import { onPush } from '../../../platform/push'
import { runtime } from '../../../platform/runtime'
import { settings } from '../../../settings'
import { parse } from '../../client/session_store'
import type { Vek } from '../../client/vek'
import { openSubject, readers, type Subject } from '../../kit/subjects'

interface PushPayload extends Subject {
  url?: string
  /** The text of the notification. */
  text?: string
  /** The app itself posted the message again as a notification. */
  localMsg?: boolean
}

/** Android hands over JSON text. iOS does too, or the record itself, or, through its own service, text within one. */
export function readPayload({ payload, aps }: Message, system = runtime.system): PushPayload | null {
  const ios = system === 'ios'
  const content = ios && aps ? (payload as { content?: unknown })?.content : payload
  const record = typeof content === 'string' ? parse<PushPayload>(content) : ios && content
  return typeof record === 'object' ? (record as PushPayload) : null
}

/** On iOS a message shows no notification while the app is in front, so the app posts one. */
function postAgain(message: Message): void {
  const payload = readPayload(message)
  if (!payload || payload.localMsg) return
  const text = `${message.title}:${payload.text ?? ''}`
  notifications.post(message.title, text, JSON.stringify({ ...payload, text, localMsg: true }))
}

/** Opens what push messages are about, for as long as the calling frame lives. */
export function routePushes(vek: Vek): void {
  const reader = readers[vek.window.path.startsWith('dy/') ? 'classicPush' : 'revisedPush']
  let inFront = true
  const route = (message: Message) => {
    const payload = readPayload(message)
    if (payload) openSubject(vek, reader, payload)
  }
  const stops = [
    notifications.onTap(route),
    onPush(settings.pushAddress, message => {
      if (runtime.system === 'ios' && inFront) postAgain(message)
      route(message)
    }),
    onForeground(shown => {
      inFront = shown
      if (shown) notifications.setBadge(0)
    }),
  ]
  vek.window.on('unload', () => {
    for (const stop of stops) stop()
  })
}
