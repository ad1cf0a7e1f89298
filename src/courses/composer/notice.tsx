import { shallowReactive, shallowRef } from 'vue'

interface Failure {
  text: string
  again: () => void
}

const told = shallowRef('')
/** What has failed stays until it is tried again, by what had asked for it. */
const failures = shallowReactive(new Map<object, Failure>())
let timer = 0

export function say(text: string): void {
  clearTimeout(timer)
  told.value = text
  timer = window.setTimeout(() => {
    told.value = ''
  }, 8000)
}

/** Tells what has failed, and offers another try. */
export const sayFailed = (asker: object, failure: Failure) => void failures.set(asker, failure)

/** It is asked for anew. */
export const dropFailure = (asker: object) => void failures.delete(asker)

/** Tries all of one text again. */
function retry(text: string): void {
  const same = [...failures].filter(([, failure]) => failure.text === text)
  for (const [asker, { again }] of same) {
    dropFailure(asker)
    again()
  }
}

export const NoticeBar = () => (
  <div role="status" class="pointer-events-none fixed inset-x-0 top-5 z-10 flex flex-col items-center gap-2">
    {told.value && <p class="notice">{told.value}</p>}
    {[...new Set([...failures.values()].map(({ text }) => text))].map(text => (
      <p key={text} class="notice">
        <span>{text}</span>
        <button type="button" class="underline underline-offset-4" onClick={() => retry(text)}>
          重试
        </button>
      </p>
    ))}
  </div>
)
