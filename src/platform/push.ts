import { inFront } from './foreground'
import { send } from './http'
import { readJson } from './json'
import { type Message, notifications } from './notifications'
import { pushClientId, runtime } from './runtime'

/** What the push service sends: a notification for the user, or a message for the running app. */
interface Delivery extends Message {
  text?: string
  notify?: boolean
}

/** The message in a line; whatever else a network puts in the answer's place is none. */
function readLine(line: string): Delivery | undefined {
  try {
    const found = readJson<Delivery>(line)
    return found && typeof found.title === 'string' ? found : undefined
  } catch {}
}

/**
 * Listens for messages to this phone until told to stop. The service writes a line for each into an answer that it
 * never ends; one request serves them all, since a browser allows a server only a few at a time.
 */
export function onPush(address: string, receive: (message: Message) => void): () => void {
  const ending = new AbortController()
  const { signal } = ending

  function deliver({ title, text = '', payload, aps, notify }: Delivery): void {
    // iOS shows no notification over the app that it is for.
    if (notify && !(runtime.system === 'ios' && !document.hidden)) notifications.post(title, text, payload, aps)
    else receive({ title, payload, aps })
  }

  async function listen(): Promise<void> {
    const response = await send(`${address}?clientid=${pushClientId()}`, { signal })
    // Only a server without such a service will never have one; any other trouble passes.
    if (response.status === 404) ending.abort()
    if (!response.ok || !response.body) return
    const reader = response.body.pipeThrough(new TextDecoderStream()).getReader()
    let rest = ''
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      const lines = (rest + part.value).split('\n')
      rest = lines.pop()!
      for (const message of lines.map(readLine)) if (message) queueMicrotask(() => deliver(message))
    }
  }

  async function keepListening(): Promise<void> {
    while (!signal.aborted) {
      const begun = performance.now()
      await listen().catch(() => {})
      // What lasted was only cut: a message of the next seconds would be lost.
      if (performance.now() - begun < 20_000) await new Promise(resolve => setTimeout(resolve, 3000))
      // The pages of one browser are one phone: the line goes to the one that the user looks at.
      await inFront()
    }
  }
  if (address) keepListening()
  return () => ending.abort()
}
