import { settings } from '../settings'
import { showChoice } from './windows/dialogs'

interface Recognition extends EventTarget {
  lang: string
  start: () => void
  stop: () => void
  onresult: ((event: { results: ArrayLike<ArrayLike<{ transcript: string }>> }) => void) | null
  onerror: ((event: { error: string }) => void) | null
  onend: (() => void) | null
}

type Recognizer = new () => Recognition

function recognizer(): Recognizer | undefined {
  const { SpeechRecognition, webkitSpeechRecognition } = window as unknown as Record<string, Recognizer | undefined>
  return SpeechRecognition ?? webkitSpeechRecognition
}

/** It has listened, but to nothing. Anything else says that this browser cannot. */
const silent = ['no-speech', 'aborted']

const sentences = ['党费怎么交', '入党需要哪些步骤', '三会一课多久开一次']

/** Against the demo server a sentence can be picked instead of spoken. */
const pick = async () => (await showChoice('语音输入（演示）', sentences)) ?? ''

/** What the phone hears, as text. */
export const speech = {
  /** Whether the app may listen; who has not decided yet is asked by the phone. */
  async allowed(): Promise<boolean> {
    if (!recognizer()) return settings.demo
    const answer = await navigator.permissions?.query({ name: 'microphone' as PermissionName }).catch(() => null)
    return answer?.state !== 'denied'
  },
  /** Listens until the speaker pauses. The text has no punctuation, and is empty when nothing was understood. */
  listen(): { text: Promise<string>; stop: () => void } {
    const Recognizer = recognizer()
    if (!Recognizer) return { text: pick(), stop() {} }
    const recognition = new Recognizer()
    recognition.lang = 'zh-CN'
    const text = new Promise<string>(heard => {
      recognition.onresult = ({ results }) => {
        const words = Array.from(results, found => found[0].transcript).join('')
        heard(words.replace(/[，。？！；、]/g, ''))
      }
      recognition.onerror = ({ error }) => heard(settings.demo && !silent.includes(error) ? pick() : '')
      recognition.onend = () => heard('')
    })
    recognition.start()
    return { text, stop: () => recognition.stop() }
  },
}
