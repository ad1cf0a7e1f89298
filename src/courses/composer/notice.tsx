import { shallowReactive } from 'vue'

const notice = shallowReactive({ text: '', again: undefined as (() => void) | undefined })
let timer = 0

function show(text: string, again?: () => void): void {
  clearTimeout(timer)
  Object.assign(notice, { text, again })
  if (text) timer = window.setTimeout(show, 8000, '')
}

export const say = (text: string) => show(text)

/** Tells what has failed, and offers another try. */
export const sayFailed = (text: string, again: () => void) => show(text, again)

export const NoticeBar = () => (
  <div role="status" class="pointer-events-none fixed inset-x-0 top-5 z-10 flex justify-center">
    {notice.text && (
      <p class="notice">
        <span>{notice.text}</span>
        {notice.again && (
          <button
            type="button"
            class="underline underline-offset-4"
            onClick={() => {
              const { again } = notice
              show('')
              again?.()
            }}
          >
            重试
          </button>
        )}
      </p>
    )}
  </div>
)
